/*
 * Finds a picture for a name by its words, and paints it either as a bare symbol or as an item's
 * icon. A table holds the pictures as layers of path strings in a field of 100 by 100. SymbolFor
 * searches it and returns a row's index, and the two drawing functions read such an index from
 * their Drawing. Both fit the field to the wanted size with moves and zooms, then leave the layers
 * to one shared routine. The table is constant and no state is kept between calls, so an index
 * holds only while the rows keep their order.
 */
#include <cmath>

#include "engine/ui/skin.h"

using namespace Tone;

namespace {
// A layer of a symbol, in a field of 100 by 100. Its colour is that of the symbol, lighter or darker, or that of a material.
enum Material { Own, Light, Dark, Gold, Steel, Wood, Paper, Shine };
struct Layer {
  // Not yet a colour: ColorOf works it out from the symbol's own colour at each drawing, so one
  // row can be painted in different hues.
  Material material;
  // Path commands as in SVG. It is null in the layers that a row doesn't list, because the rest of
  // the array is set to zero, and Draw skips those.
  const char* path;
};
// A row's place in the table is its number. A row put in the middle shifts the numbers of all
// later ones. If a word stood in two rows, the earlier row would win.
struct Symbol {
  // Written in lower case and with letters only, since SymbolFor lowers the name's letters and
  // ends a word at any other sign. The first and the last word need their outer space too, or they
  // are never found.
  const char* words;  // the words in a name that choose this symbol, each between spaces
  Color color;        // the symbol's colour if a word has chosen it
  // Turns all layers together around the field's middle, so the paths themselves can be written
  // upright. 0 leaves them as they are.
  double turn;
  // From back to front: a later layer covers the earlier ones where they overlap.
  Layer layers[6];
};

// clang-format off
constexpr Symbol symbols[] = {
    {" gold coin coins money jinbi jinqian silver ", Of(0xf2b632), 0,
     {{Dark, "M 50 8 C 80 8 93 30 93 52 C 93 76 76 94 50 94 C 24 94 7 76 7 52 C 7 30 20 8 50 8 Z"},
      {Own, "M 50 6 C 77 6 91 26 91 47 C 91 71 74 88 50 88 C 26 88 9 71 9 47 C 9 26 23 6 50 6 Z"},
      {Light, "M 50 15 C 71 15 82 31 82 47 C 82 66 69 79 50 79 C 31 79 18 66 18 47 C 18 31 29 15 50 15 Z"},
      {Dark, "M 50 24 L 57 39 L 73 41 L 61 52 L 64 68 L 50 60 L 36 68 L 39 52 L 27 41 L 43 39 Z"}}},
    {" diamond diamonds gem zuanshi rmb ingot ", Of(0x42c6f5), 0,
     {{Own, "M 26 16 H 74 L 94 42 L 50 92 L 6 42 Z"}, {Light, "M 26 16 H 50 L 34 42 H 6 Z"},
      {Shine, "M 50 16 H 74 L 66 42 H 34 Z"},
      {Dark, "M 66 42 H 94 L 50 92 Z"}, {Light, "M 34 42 H 66 L 50 92 Z"}}},
    {" topaz ", Of(0xffc93c), 0,
     {{Own, "M 30 8 H 70 L 92 30 V 70 L 70 92 H 30 L 8 70 V 30 Z"}, {Light, "M 30 8 H 70 L 62 28 H 38 L 28 38 L 8 30 Z"},
      {Shine, "M 38 28 H 62 L 72 38 V 62 L 62 72 H 38 L 28 62 V 38 Z"}, {Dark, "M 92 30 V 70 L 70 92 L 62 72 L 72 62 V 38 Z"}}},
    {" power ", Of(0xf2b632), 0,
     {{Steel, "M 8 6 L 28 11 L 78 61 L 63 76 L 13 26 Z"}, {Steel, "M 92 6 L 87 26 L 37 76 L 22 61 L 72 11 Z"}, {Shine, "M 92 6 L 72 11 L 22 61 L 29 68 Z"},
      {Own, "M 8 62 L 17 53 L 46 82 L 37 91 Z M 92 62 L 83 53 L 54 82 L 63 91 Z"},
      {Wood, "M 19 73 L 27 81 L 13 95 L 5 87 Z M 81 73 L 73 81 L 87 95 L 95 87 Z"}}},
    {" energy stamina tili strength lightning bolt ", Of(0xffc52e), 0,
     {{Own, "M 60 5 L 18 56 H 45 L 36 95 L 82 40 H 54 Z"}, {Light, "M 60 5 L 18 56 H 33 L 56 22 Z"}}},
    {" exp experience jingyan ", Of(0x63d46b), 0,
     {{Own, "M 50 6 L 88 46 H 68 V 70 H 32 V 46 H 12 Z"}, {Light, "M 50 6 L 12 46 H 32 L 50 22 Z"},
      {Own, "M 32 78 H 68 V 92 H 32 Z"}}},
    {" heart aid love life hp friend xueliang ", Of(0xf0526a), 0,
     {{Own, "M 50 92 C 18 70 6 52 6 34 C 6 8 40 4 50 26 C 60 4 94 8 94 34 C 94 52 82 70 50 92 Z"},
      {Light, "M 18 38 C 16 22 30 14 38 22 C 28 24 24 30 24 42 Z"}}},
    {" sword weapon attack atk wuqi mengjiang gongji ", Of(0x8fb4e8), 40,
     {{Steel, "M 50 2 L 60 14 V 66 H 40 V 14 Z"}, {Own, "M 50 2 L 60 14 V 66 H 50 Z"}, {Gold, "M 24 64 H 76 V 74 H 24 Z"},
      {Wood, "M 44 74 H 56 V 90 H 44 Z"}, {Gold, "M 42 88 H 58 V 98 H 42 Z"}}},
    {" shield defence defense def guard armor wufang gedang ", Of(0x4a78d8), 0,
     {{Gold, "M 50 4 L 90 16 V 46 C 90 72 72 88 50 97 C 28 88 10 72 10 46 V 16 Z"},
      {Own, "M 50 14 L 81 23 V 46 C 81 67 67 80 50 87 C 33 80 19 67 19 46 V 23 Z"},
      {Dark, "M 50 14 L 81 23 V 46 C 81 67 67 80 50 87 Z"}, {Gold, "M 50 30 L 64 50 L 50 70 L 36 50 Z"}}},
    {" helmet helm hat toukui renxing ", Of(0x9aa8c8), 0,
     {{Own, "M 14 60 C 12 20 34 10 50 10 C 66 10 88 20 86 60 L 78 88 L 60 80 V 54 H 40 V 80 L 22 88 Z"},
      {Dark, "M 50 10 C 66 10 88 20 86 60 L 78 88 L 60 80 V 54 H 50 Z"}, {Gold, "M 45 4 H 55 V 54 H 45 Z"}}},
    {" boots shoes speed xie ", Of(0xa8643a), 0,
     {{Own, "M 30 8 H 62 V 56 C 78 60 92 66 92 84 H 28 Z"}, {Gold, "M 26 8 H 66 V 22 H 26 Z"},
      {Wood, "M 26 82 H 94 V 94 H 26 Z"},
      {Light, "M 36 24 H 44 V 76 H 36 Z"}}},
    {" ring ornament jiezhi ", Of(0xe05ad0), 0,
     {{Gold, "M 50 32 C 74 32 86 48 86 64 C 86 84 70 96 50 96 C 30 96 14 84 14 64 C 14 48 26 32 50 32 Z M 50 46 "
       "C 34 46 28 56 28 65 C 28 76 37 83 50 83 C 63 83 72 76 72 65 C 72 56 66 46 50 46 Z"},
      {Own, "M 36 6 H 64 L 76 22 L 50 46 L 24 22 Z"}, {Light, "M 36 6 H 50 L 42 22 H 24 Z"}}},
    {" potion bottle water yao drug elixir ", Of(0xe84a5f), 0,
     {{Shine, "M 38 8 H 62 V 34 C 84 44 90 58 88 70 C 86 88 70 95 50 95 C 30 95 14 88 12 70 C 10 58 16 44 38 34 Z"},
      {Own, "M 17 58 H 83 C 88 84 68 90 50 90 C 32 90 12 84 17 58 Z"}, {Wood, "M 36 3 H 64 V 16 H 36 Z"},
      {Light, "M 24 62 C 24 78 32 82 38 84 L 34 62 Z"}}},
    {" scroll quest task mission renwu paper bu ", Of(0xc0483c), 0,
     {{Paper, "M 20 14 H 80 V 86 H 20 Z"}, {Wood, "M 10 6 H 90 V 20 H 10 Z"}, {Wood, "M 10 80 H 90 V 94 H 10 Z"},
      {Dark, "M 32 34 H 68 V 39 H 32 Z M 32 48 H 68 V 53 H 32 Z"}, {Own, "M 60 60 H 72 V 74 H 60 Z"}}},
    {" book skill jineng skills study ", Of(0x7a52cc), 0,
     {{Dark, "M 14 12 H 78 L 88 20 V 94 H 24 L 14 86 Z"}, {Paper, "M 22 82 H 84 V 90 H 26 Z"},
      {Own, "M 14 10 H 80 V 82 H 14 Z"},
      {Gold, "M 47 28 L 62 46 L 47 64 L 32 46 Z"}, {Gold, "M 14 10 H 22 V 82 H 14 Z"}}},
    {" bow ", Of(0xb87a44), -45,
     {{Own, "M 34 2 C 92 16 92 84 34 98 L 30 88 C 70 74 70 26 30 12 Z"}, {Steel, "M 29 6 H 35 V 94 H 29 Z"},
      {Gold, "M 4 46 H 76 V 54 H 4 Z"}, {Steel, "M 72 36 L 98 50 L 72 64 Z"}}},
    {" gift present ", Of(0xe8506a), 0,
     {{Own, "M 12 44 H 88 V 94 H 12 Z"}, {Light, "M 6 28 H 94 V 48 H 6 Z"}, {Gold, "M 42 28 H 58 V 94 H 42 Z"},
      {Gold, "M 50 30 C 16 30 18 2 34 5 C 44 7 50 18 50 30 C 50 18 56 7 66 5 C 82 2 84 30 50 30 Z"}}},
    {" bag pouch ", Of(0xb87a44), 0,
     {{Own, "M 50 30 C 84 34 96 64 90 84 C 82 97 18 97 10 84 C 4 64 16 34 50 30 Z"}, {Dark, "M 26 8 L 42 14 L 50 6 L 58 14 L 74 8 L 64 34 H 36 Z"},
      {Gold, "M 30 28 H 70 V 39 H 30 Z"}, {Gold, "M 50 50 L 64 65 L 50 80 L 36 65 Z"}}},
    {" chat talk bubble ", Of(0x4fc0e8), 0,
     {{Own, "M 18 10 H 82 C 92 10 96 16 96 24 V 58 C 96 68 92 72 82 72 H 48 L 24 94 V 72 H 18 C 8 72 4 68 4 58 V 24 C 4 16 8 10 18 10 Z"},
      {Paper, "M 20 27 H 80 V 36 H 20 Z"}, {Paper, "M 20 46 H 60 V 55 H 20 Z"}}},
    {" calendar date ", Of(0xe8603c), 0,
     {{Paper, "M 10 20 H 90 V 94 H 10 Z"}, {Own, "M 10 14 H 90 V 40 H 10 Z"}, {Steel, "M 26 4 H 36 V 28 H 26 Z"}, {Steel, "M 64 4 H 74 V 28 H 64 Z"},
      {Own, "M 24 66 L 34 56 L 46 67 L 66 47 L 76 57 L 46 86 Z"}}},
    {" paw ", Of(0xd8925a), 0,
     {{Own, "M 50 48 C 70 48 86 68 81 82 C 76 95 62 90 50 88 C 38 90 24 95 19 82 C 14 68 30 48 50 48 Z"},
      {Own, "M 14 30 C 24 24 32 36 30 48 C 26 58 12 54 10 44 C 8 38 10 32 14 30 Z"},
      {Own, "M 86 30 C 76 24 68 36 70 48 C 74 58 88 54 90 44 C 92 38 90 32 86 30 Z"},
      {Own, "M 36 6 C 46 4 50 18 48 30 C 44 42 30 38 28 26 C 26 14 30 8 36 6 Z"},
      {Own, "M 64 6 C 54 4 50 18 52 30 C 56 42 70 38 72 26 C 74 14 70 8 64 6 Z"}}},
    {" skull monster ", Of(0xd84a3a), 0,
     {{Own, "M 28 36 C 8 34 2 18 7 3 C 14 16 26 18 38 24 Z"}, {Own, "M 72 36 C 92 34 98 18 93 3 C 86 16 74 18 62 24 Z"},
      {Paper, "M 50 20 C 80 20 88 48 79 65 L 70 72 V 92 H 30 V 72 L 21 65 C 12 48 20 20 50 20 Z"},
      {Dark, "M 28 44 L 46 52 L 42 63 L 31 61 Z"}, {Dark, "M 72 44 L 54 52 L 58 63 L 69 61 Z"}}},
    {" packet ", Of(0xdd3c30), 0,
     {{Own, "M 18 5 H 82 V 95 H 18 Z"}, {Dark, "M 18 5 H 82 V 34 L 50 52 L 18 34 Z"}, {Gold, "M 50 36 L 65 51 L 50 66 L 35 51 Z"}}},
    {" trophy cup ", Of(0xf2b632), 0,
     {{Dark, "M 6 16 H 94 C 94 40 84 52 66 54 L 64 44 C 76 42 82 36 82 26 H 18 C 18 36 24 42 36 44 L 34 54 C 16 52 6 40 6 16 Z"},
      {Own, "M 22 6 H 78 C 78 40 70 58 56 62 V 78 H 44 V 62 C 30 58 22 40 22 6 Z"}, {Light, "M 30 12 H 40 C 40 32 42 42 46 52 C 34 46 30 32 30 12 Z"},
      {Wood, "M 26 78 H 74 V 95 H 26 Z"}}},
    {" chest box treasure reward baoxiang award libao double ", Of(0x9c5a2c), 0,
     {{Own, "M 8 44 C 8 12 24 14 50 14 C 76 14 92 12 92 44 V 90 H 8 Z"}, {Dark, "M 8 50 H 92 V 90 H 8 Z"},
      {Gold, "M 8 42 H 92 V 52 H 8 Z"},
      {Gold, "M 18 18 H 28 V 90 H 18 Z M 72 18 H 82 V 90 H 72 Z"}, {Gold, "M 40 38 H 60 V 64 H 40 Z"}}},
    {" key yaoshi ", Of(0xf0c14a), 45,
     {{Own, "M 50 4 C 68 4 76 16 76 28 C 76 40 68 48 57 51 V 94 H 43 V 51 C 32 48 24 40 24 28 C 24 16 32 4 50 4 Z "
       "M 50 17 C 42 17 38 22 38 28 C 38 34 42 39 50 39 C 58 39 62 34 62 28 C 62 22 58 17 50 17 Z"},
      {Own, "M 57 66 H 74 V 76 H 57 Z M 57 82 H 70 V 92 H 57 Z"}}},
    {" ticket token voucher quan card ", Of(0xe08a2e), -12,
     {{Own, "M 6 26 H 94 V 42 C 84 42 84 58 94 58 V 74 H 6 V 58 C 16 58 16 42 6 42 Z"}, {Light, "M 24 34 H 76 V 66 H 24 Z"},
      {Dark, "M 50 36 L 54 46 L 65 47 L 57 54 L 59 64 L 50 59 L 41 64 L 43 54 L 35 47 L 46 46 Z"}}},
    {" finger hand shou ", Of(0xf3cfa4), -28,
     {{Own, "M 40 10 C 40 0 56 0 56 10 V 44 C 78 44 90 50 88 68 C 86 86 76 92 54 92 C 36 92 28 84 20 70 L 12 54 C 8 44 20 40 26 48 L 40 62 Z"},
      {Light, "M 43 11 C 43 4 53 4 53 11 V 20 H 43 Z"}, {Dark, "M 60 48 H 64 V 60 H 60 Z M 72 50 H 76 V 62 H 72 Z"},
      {Wood, "M 32 90 H 80 V 100 H 32 Z"}}},
    {" feather wing yumao shanbi ", Of(0x6fd0e0), 30,
     {{Own, "M 50 4 C 82 24 80 60 56 78 L 53 96 H 47 L 44 78 C 20 60 18 24 50 4 Z"}, {Light, "M 50 4 "
       "C 18 24 20 60 44 78 L 50 50 Z"},
      {Shine, "M 48 18 H 52 V 96 H 48 Z"}}},
    {" crystal stone shard soul hun jing mofang ", Of(0x9a62f0), 0,
     {{Own, "M 50 4 L 70 26 V 74 L 50 96 L 30 74 V 26 Z"}, {Light, "M 50 4 L 30 26 V 74 L 44 66 V 30 Z"},
      {Dark, "M 70 26 V 74 L 50 96 L 56 66 V 32 Z"},
      {Own, "M 16 44 L 27 56 V 82 L 16 92 L 6 82 V 56 Z"}, {Light, "M 84 36 L 94 48 V 80 L 84 92 L 74 80 V 48 Z"}}},
    {" axe ", Of(0x8fb4e8), 35,
     {{Wood, "M 42 4 H 54 V 98 H 42 Z"}, {Steel, "M 54 14 C 68 16 80 8 88 4 C 98 26 98 44 88 62 C 80 56 68 46 54 48 Z"},
      {Own, "M 78 9 L 88 4 C 98 26 98 44 88 62 L 78 55 C 86 40 86 24 78 9 Z"}, {Gold, "M 38 12 H 58 V 22 H 38 Z M 38 40 H 58 V 50 H 38 Z"}}},
    {" jigsaw ", Of(0x58b8d8), 0,
     {{Own, "M 12 32 H 38 C 32 14 40 6 50 6 C 60 6 68 14 62 32 H 88 V 92 H 62 C 68 76 60 70 50 70 C 40 70 32 76 38 92 H 12 Z"},
      {Light, "M 20 40 H 46 C 42 18 44 14 50 14 C 38 12 36 20 44 40 L 30 48 V 84 H 20 Z"}}},
    {" dust powder ", Of(0xd0a878), 0,
     {{Own, "M 4 90 C 22 84 32 40 50 40 C 68 40 78 84 96 90 Z"}, {Light, "M 20 84 C 32 72 36 46 50 46 C 44 60 44 74 34 84 Z"},
      {Shine, "M 50 6 L 54 18 L 66 22 L 54 26 L 50 38 L 46 26 L 34 22 L 46 18 Z"}}},
    {" flag club guild union army ", Of(0xd0403c), 0,
     {{Wood, "M 16 4 H 24 V 96 H 16 Z"}, {Own, "M 24 10 H 88 L 74 34 L 88 58 H 24 Z"}, {Dark, "M 24 46 H 81 "
       "L 88 58 H 24 Z"}, {Gold, "M 12 2 H 28 V 10 H 12 Z"}}},
    {" crown king rank vip arena honor ranking glory ", Of(0xf4c044), 0,
     {{Own, "M 10 78 L 4 26 L 30 48 L 50 12 L 70 48 L 96 26 L 90 78 Z"}, {Dark, "M 10 78 H 90 V 90 H 10 Z"},
      {Light, "M 10 78 L 4 26 L 30 48 L 36 78 Z"}, {Shine, "M 50 44 L 58 56 L 50 68 L 42 56 Z"}}},
    {" fire flame burn huo hot baoji ", Of(0xf4692a), 0,
     {{Own, "M 54 2 C 60 30 90 40 86 70 C 82 104 18 104 14 68 C 12 50 26 42 30 24 C 40 32 44 40 44 48 C 54 34 58 20 54 2 Z"},
      {Light, "M 52 46 C 56 60 70 64 68 78 C 64 96 34 96 32 78 C 31 68 38 64 40 56 Z"}}},
    {" leaf nature wood herb new ", Of(0x58b848), 0,
     {{Own, "M 10 92 C 0 40 30 8 92 8 C 96 62 66 96 22 82 Z"}, {Dark, "M 10 92 C 30 56 54 34 92 8 "
       "C 96 62 66 96 22 82 Z"}, {Light, "M 10 92 C 30 56 50 38 78 22 C 56 40 36 60 18 94 Z"}}},
    {" hammer forge build mine work upgrade weihu qianggong ", Of(0x8a98b8), 30,
     {{Wood, "M 44 30 H 56 V 96 H 44 Z"}, {Own, "M 16 8 H 78 L 90 22 L 78 38 H 16 Z"}, {Light, "M 16 8 H 78 "
       "L 82 14 H 16 Z"}, {Gold, "M 40 6 H 60 V 40 H 40 Z"}}},
    {" whetstone ", Of(0x6fa3a8), -20,
     {{Wood, "M 2 60 H 98 V 82 H 2 Z"}, {Own, "M 10 32 H 90 V 64 H 10 Z"}, {Light, "M 10 32 H 90 V 43 H 10 Z"},
      {Dark, "M 24 50 H 58 V 54 H 24 Z"}, {Shine, "M 78 2 L 82 14 L 94 18 L 82 22 L 78 34 L 74 22 L 62 18 L 74 14 Z"}}},
    {" orb ball magic pearl spirit mingzhong ", Of(0x3ccfc0), 0,
     {{Gold, "M 24 78 H 76 L 84 94 H 16 Z"}, {Own, "M 50 6 C 76 6 88 26 88 44 C 88 68 70 84 50 84 C 30 84 12 68 12 44 "
       "C 12 26 24 6 50 6 Z"},
      {Light, "M 30 24 C 40 12 56 14 58 18 C 40 20 32 30 28 44 C 22 40 24 30 30 24 Z"}}},
    {" mail letter email youjian message ", Of(0xd04a40), 0,
     {{Paper, "M 6 20 H 94 V 82 H 6 Z"}, {Light, "M 6 20 H 94 L 50 58 Z"},
      {Own, "M 50 46 C 60 46 64 52 64 59 C 64 66 59 71 50 71 C 41 71 36 66 36 59 C 36 52 40 46 50 46 Z"}}},
    {" clock time timer hourglass ", Of(0xf0c14a), 0,
     {{Shine, "M 22 12 H 78 C 78 34 60 42 56 50 C 60 58 78 66 78 88 H 22 C 22 66 40 58 44 50 C 40 42 22 34 22 12 Z"},
      {Own, "M 32 30 H 68 C 64 38 54 42 50 50 C 46 42 36 38 32 30 Z M 28 86 C 32 72 46 70 50 62 C 54 70 68 72 72 86 Z"},
      {Wood, "M 14 4 H 86 V 15 H 14 Z M 14 85 H 86 V 96 H 14 Z"}}},
    {" scissors jianzi ", Of(0xc8d2e6), 0,
     {{Own, "M 22 4 L 34 4 L 62 62 L 52 68 Z"}, {Steel, "M 78 4 L 66 4 L 38 62 L 48 68 Z"},
      {Gold, "M 66 60 C 84 60 92 72 90 84 C 86 98 64 98 60 84 C 58 72 60 64 66 60 Z M 70 70 C 66 76 68 86 75 86 C 83 86 83 74 70 70 Z"},
      {Gold, "M 34 60 C 16 60 8 72 10 84 C 14 98 36 98 40 84 C 42 72 40 64 34 60 Z M 30 70 C 34 76 32 86 25 86 C 17 86 17 74 30 70 Z"}}},
    {" dice shaizi ", Of(0xf4f0e4), 0,
     {{Own, "M 12 6 H 88 Q 94 6 94 12 V 88 Q 94 94 88 94 H 12 Q 6 94 6 88 V 12 Q 6 6 12 6 Z"},
      {Dark, "M 22 22 H 36 V 36 H 22 Z M 64 22 H 78 V 36 H 64 Z M 43 43 H 57 V 57 H 43 Z M 22 64 H 36 V 78 H 22 Z M 64 64 H 78 V 78 H 64 Z"}}},
    {" egg ", Of(0xf2b632), 0,
     {{Dark, "M 50 3 C 76 3 92 40 92 62 C 92 86 74 98 50 98 C 26 98 8 86 8 62 C 8 40 24 3 50 3 Z"},
      {Own, "M 50 7 C 73 7 88 41 88 61 C 88 82 72 92 50 92 C 28 92 12 82 12 61 C 12 41 27 7 50 7 Z"},
      {Light, "M 42 16 C 52 14 56 20 50 28 C 36 38 28 50 26 62 C 18 54 24 26 42 16 Z"}}},
    {" setting settings option gear system ", Of(0x9aaacc), 0,
     {{Own, "M 42 4 H 58 L 61 17 L 72 23 L 85 18 L 95 33 L 86 43 V 57 L 95 67 L 85 82 L 72 77 L 61 83 L 58 96 H 42 "
       "L 39 83 L 28 77 L 15 82 L 5 67 L 14 57 V 43 L 5 33 L 15 18 L 28 23 L 39 17 Z "
       "M 50 34 C 40 34 34 41 34 50 C 34 59 40 66 50 66 C 60 66 66 59 66 50 C 66 41 60 34 50 34 Z"}}},
    {" note music yinyue ", Of(0xb07ae8), 0,
     {{Own, "M 34 18 L 88 6 V 66 C 88 82 56 86 54 70 C 52 56 68 52 76 56 V 28 L 46 34 V 78 C 46 94 12 98 10 82 C 8 66 26 64 34 68 Z"},
      {Light, "M 34 18 L 88 6 V 18 L 34 30 Z"}}},
    {" speaker sound sounds ", Of(0x5fa8e8), 0,
     {{Own, "M 6 36 H 26 L 52 12 V 88 L 26 64 H 6 Z"}, {Light, "M 62 34 C 72 42 72 58 62 66 L 68 74 C 82 62 82 38 68 26 Z"},
      {Light, "M 76 18 C 92 36 92 64 76 82 L 82 90 C 102 66 102 34 82 10 Z"}}},
    {" bell notification notifications ", Of(0xf0b840), 0,
     {{Gold, "M 38 76 H 62 C 62 96 38 96 38 76 Z"}, {Own, "M 50 6 C 74 8 78 30 80 52 L 90 76 H 10 L 20 52 C 22 30 26 8 50 6 Z"},
      {Light, "M 36 22 C 28 34 28 50 26 64 H 36 C 36 48 38 34 44 18 Z"}}},
    {" picture graphics ", Of(0x4a80d8), 0,
     {{Paper, "M 4 14 H 96 V 86 H 4 Z"}, {Own, "M 13 23 H 87 V 77 H 13 Z"}, {Light, "M 13 77 L 40 42 L 56 60 L 68 48 L 87 77 Z"},
      {Gold, "M 66 28 H 78 V 40 H 66 Z"}}},
};
// clang-format on

Color ColorOf(Material material, Color own) {
  // Own, Light, Dark and Shine follow the symbol's colour. The other four are the same in every
  // symbol.
  switch (material) {
    case Own:
      return own;
    case Light:
      return Lighter(own, 0.42f);
    case Dark:
      return Darker(own, 0.38f);
    case Gold:
      // This and the next three ignore `own`, so a sword's wooden handle stays brown even when the
      // blade's colour comes from a seed.
      return Of(0xe9b84e);
    case Steel:
      return Of(0xd5dfef);
    case Wood:
      return Of(0x8a5a34);
    case Paper:
      return Of(0xf3e6c6);
    case Shine:
      return Mix(own, Of(0xffffff), 0.75f);
  }
  // Reached only by a value that is none of the enumerators; without it the function could end
  // with no result.
  return own;
}

// Expects a painter on which the field of 100 by 100 already has its place and size. The colour is
// passed apart from the symbol because DrawItem may replace the one in the table.
void Draw(Painter& to, const Symbol& symbol, Color own) {
  // The middle is moved to the origin, turned and moved back. With the turn alone the symbol would
  // swing around the field's corner and partly leave the field.
  to.Save().Move(50, 50).Turn(symbol.turn).Move(-50, -50);
  // The ink of all layers comes before the first fill. If each layer got its ink just before its
  // own fill, the lines of later layers would lie across the earlier ones and cut the symbol into
  // pieces.
  for (auto& layer : symbol.layers)
    if (layer.path) to.Path(layer.path).Stroke(ink, 9);
  // The fills cover the ink that lies within the shapes, so what stays visible is mainly a dark
  // rim around the whole symbol.
  for (auto& layer : symbol.layers)
    if (layer.path) {
      // For Light and Dark the shading of the next line comes on top of the one in ColorOf: a
      // Light layer is lightened by 0.42 here and by another 0.12 at one end of its fill.
      auto color = ColorOf(layer.material, own);
      to.Path(layer.path).Fill(Lighter(color, 0.12f), Darker(color, 0.18f));
    }
  // Takes back the turn, so the caller goes on in its own coordinates.
  to.Restore();
}
}  // namespace

// Returns the row for the first known word in the name, or -1 if there is none. The order of the
// words in the name counts before the order of the rows: "gold_key" gives the coin, "KeyGold"
// gives the key.
int SymbolFor(std::string_view name) {
  std::string word;
  // Looks up the word gathered so far. It holds `word` by reference, so each call sees the present
  // letters.
  auto known = [&]() -> int {
    // Two signs in a row, or one at the start, leave an empty word. It ends here without a search,
    // as do single letters.
    if (word.size() < 2) return -1;
    // The added spaces allow only whole words: "arm" isn't found in " armor ", although its
    // letters are there.
    for (int i = 0; i < static_cast<int>(std::size(symbols)); ++i)
      if (std::string_view(symbols[i].words).find(" " + word + " ") != std::string_view::npos) return i;
    return -1;
  };
  // Zero isn't a lower-case letter, so a capital at the very start doesn't count as the beginning
  // of a further word.
  char before = 0;
  for (char c : name) {
    // A capital begins a word only after a small letter. "SwordItem" is split and "VIP" stays
    // whole, but "VIPCard" is read as "vipcard" and finds nothing. The casts are needed because
    // these functions are undefined for negative values, which bytes beyond ASCII have where char
    // is signed.
    bool letter = std::isalpha(static_cast<unsigned char>(c)),
         begins = std::isupper(static_cast<unsigned char>(c)) && std::islower(static_cast<unsigned char>(before));
    // Has to follow the test above, which still needs the former character.
    before = c;
    // The finished word is looked up before the present character is added. A sign is then
    // dropped, while a capital becomes the first letter of the next word below.
    if (!letter || begins) {
      if (int found = known(); found >= 0) return found;
      word.clear();
    }
    if (letter) word += static_cast<char>(std::tolower(c));
  }
  // The last word has no sign behind it that would end it. In "iron_sword" it is this call that
  // finds "sword". An empty name gives -1 here.
  return known();
}

// Here `number` must be the index of a row. Unlike DrawItem, this function has no other choice for
// SymbolFor's -1.
void DrawSymbol(Painter& to, float width, float height, const Drawing& self) {
  float size = std::min(width, height);
  // Puts the largest square that fits in the middle and keeps a margin of 4 in the field for the
  // ink. With 80 by 40 the square is 40 wide and begins at x = 20; the field then reaches from 20
  // + 0.4 * 4 = 21.6 to 58.4.
  to.Save().Move((width - size) / 2, (height - size) / 2).Zoom(size / 100, size / 100).Move(4, 4).Zoom(0.92, 0.92);
  auto& symbol = symbols[self.number];
  Draw(to, symbol, symbol.color);
  to.Restore();
}

// A negative number is allowed here: symbol and colour then follow from the seed, so a thing whose
// name has no known word still gets the same icon each time.
void DrawItem(Painter& to, float width, float height, const Drawing& self) {
  constexpr float inALine = 60;  // smaller icons stand beside numbers and have no background
  // Width and height are scaled apart, so the icon fills the whole rectangle. One that isn't
  // square stretches the picture, which DrawSymbol avoids.
  to.Save().Zoom(width / 100, height / 100);
  bool asked = self.number >= 0;
  // The remainder depends on the number of rows: adding a row to the table changes the symbols of
  // many seeds.
  auto& symbol = symbols[asked ? self.number : self.seed % std::size(symbols)];
  // The shift comes before the `&`, so this takes bits 8 to 15 and gives 0 to 255/256. The seed
  // 0x1234 has 0x12 = 18 there, which makes a hue of about 0.07.
  auto color = asked ? symbol.color : Hue(static_cast<float>(self.seed >> 8 & 255) / 256, 0.62f, 0.92f);
  // Only the width decides: 59 gives the bare symbol, 60 already has the background.
  if (width < inALine) {
    to.Move(4, 4).Zoom(0.92, 0.92);
    Draw(to, symbol, color);
    // Undoes the Save at the top before leaving early; otherwise the zoom would stay on the
    // painter.
    to.Restore();
    return;
  }
  to.Box(3, 3, 94, 94, 12).Fill(Of(0x121a33));
  // The background takes a part of its colour from the symbol, so icons differ by their glow as
  // well as by their shape.
  to.Glow(Mix(color, Of(0x26355f), 0.45f), Of(0x10172d), 50, 44, 62);
  // The field now lies from 17 to 83 across and from 16 to 82 down, well inside the box, which
  // reaches from 3 to 97.
  to.Save().Move(17, 16).Zoom(0.66, 0.66);
  Draw(to, symbol, color);
  // Two Saves are open here: the first Restore ends the symbol's placing, the second the zoom to
  // the icon's size.
  to.Restore().Restore();
}
