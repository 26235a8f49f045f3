/*
 * Finds the bitmap for a named sprite or picture, from a file if there is one and otherwise from a
 * drawing function, and remembers the result. Pictures::Find makes one key for the look and a
 * second that adds size and scale, and calls FromFile or Drawn when the second isn't remembered
 * yet. While `inTime` is set, it may return the last drawn art of a similar size instead, until
 * the wanted size has come to rest.
 */
#include "engine/ui/pictures.h"

#include <SDL_image.h>

#include <unordered_set>
#include <utility>

#include "engine/assets/assets.h"
#include "engine/files.h"
#include "engine/log.h"
#include "engine/ui/kept.h"
#include "engine/ui/picture_size.h"
#include "engine/ui/skin.h"

namespace {
using BitmapPtr = std::shared_ptr<const Bitmap>;

BitmapPtr Decode(const std::string& bytes, std::string_view name) {
  if (!IsPictureBearable(bytes)) {
    Log::Error(Str("the picture ", name, " is too large"));
    return nullptr;
  }
  auto* read = IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
  auto* plain = read ? SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_ARGB8888, 0) : nullptr;
  // SDL ignores null here, so a failed load needs no branch of its own.
  SDL_FreeSurface(read);
  if (!plain) {
    Log::Error(Str("the picture ", name, " can't be read: ", SDL_GetError()));
    return nullptr;
  }
  auto bitmap = std::make_shared<Bitmap>(plain->w, plain->h);
  // SDL's rows can be padded, hence `pitch`, while the bitmap's rows follow each other directly.
  SDL_PremultiplyAlpha(plain->w, plain->h, SDL_PIXELFORMAT_ARGB8888, plain->pixels, plain->pitch, SDL_PIXELFORMAT_ARGB8888,
                       bitmap->pixels.data(), plain->w * 4);
  SDL_FreeSurface(plain);
  return bitmap;
}

// The file of a sprite or picture; null: there is none. When new files have arrived, only missing ones are searched for again.
const BitmapPtr& FileOf(std::string_view atlas, std::string_view name) {
  static Remembered<BitmapPtr> files;
  static std::unordered_map<uint64_t, int> missing;  // names without a file, and the generation in which they were searched for
  auto key = Key(Assets::Replacements(), atlas, name);
  // Only a name that was missing in another generation is forgotten, which makes Get search again.
  // Files already found stay as they are.
  if (auto since = missing.find(key); since != missing.end() && since->second != Assets::Generation()) {
    missing.erase(since);
    files.Forget(key);
  }
  return files.Get(key, [&]() -> BitmapPtr {
    // The atlas's own folder comes first with all endings, so art/ATLAS/NAME.svg wins over
    // art/NAME.png. A file that can't be decoded also ends the search, with null.
    for (auto& stem : {Str("art/", atlas, "/", name), Str("art/", name)})
      for (auto* ending : {".png", ".jpg", ".svg"})
        if (auto file = stem + ending; Files::IsSafe(file) && Assets::Has(file))
          if (auto bytes = Assets::Read(file)) return Decode(*bytes, file);
    missing[key] = Assets::Generation();
    return nullptr;
  });
}

BitmapPtr Grey(const BitmapPtr& from) {
  // The bitmap is shared with the coloured picture, so the grey goes into a copy.
  auto to = std::make_shared<Bitmap>(*from);
  to->MakeGrey();
  return to;
}

BitmapPtr Stretched(const Bitmap& from, int width, int height) {
  auto to = std::make_shared<Bitmap>(width, height);
  Painter(*to).Zoom(static_cast<double>(width) / from.width, static_cast<double>(height) / from.height).Copy(from);
  return to;
}
// Makes a smaller copy of a picture that is too large, because the renderer drops pixels when it shrinks one.
BitmapPtr Resized(const BitmapPtr& from, int width, int height) {
  // Shrinks only if both sides get smaller: a picture of 100 by 100 that is wanted at 50 by 120 is
  // returned unchanged.
  if (width >= from->width || height >= from->height || width < 1 || height < 1) return from;
  return Stretched(*from, width, height);
}

Art FromFile(const BitmapPtr& file, const Pictures::Wanted& wanted) {
  if (!wanted.sliced || wanted.whole) {
    auto size = glm::round(wanted.pixels);
    return {Resized(file, static_cast<int>(size.x), static_cast<int>(size.y))};
  }
  // A frame's corners are the outer thirds of its file.
  float x = std::floor(static_cast<float>(file->width) / 3), y = std::floor(static_cast<float>(file->height) / 3);
  // A file 90 wide has corners of 30 pixels, which take 60 on the screen at scale 2.
  return {file, {x, y, x, y}, {x * wanted.scale, y * wanted.scale, x * wanted.scale, y * wanted.scale}};
}

Art Drawn(const Drawing& drawing, const Pictures::Wanted& wanted) {
  Art art;
  if (!drawing.draw) return art;
  auto size = glm::max(glm::round(wanted.pixels), 1.f);
  double scale = wanted.scale;
  // A frame is drawn small, with a middle of one pixel that is then stretched.
  auto fold = [&](float& length, float fixed, float& before, float& after) {
    // With `fixed` 10 and scale 1.5 a side is 15, so a length of 200 shrinks to 31: two sides and
    // one pixel between them. A negative `fixed` leaves the length as it is.
    float side = std::ceil(fixed * wanted.scale);
    if (fixed < 0 || wanted.whole || length <= side * 2 + 1) return;
    length = side * 2 + 1;
    before = after = side;
  };
  fold(size.x, drawing.fixedX, art.border.left, art.border.right);
  fold(size.y, drawing.fixedY, art.border.top, art.border.bottom);
  art.drawnBorder = art.border;
  // Large landscapes are drawn smaller and stretched once, not in each frame. They are soft anyway.
  auto whole = glm::ivec2(size);
  // 1920 by 1080 is halved once, to 960 by 540. The scale is halved too, so the drawing still gets
  // the same size in units.
  while (drawing.draw == DrawLandscape && size.x * size.y > 1000000) {
    size = glm::round(size / 2.f);
    scale /= 2;
  }
  auto bitmap = std::make_shared<Bitmap>(static_cast<int>(size.x), static_cast<int>(size.y));
  Painter painter(*bitmap, scale);
  drawing.draw(painter, size.x / static_cast<float>(scale), size.y / static_cast<float>(scale), drawing);
  art.bitmap = bitmap->width == whole.x ? std::move(bitmap) : Stretched(*bitmap, whole.x, whole.y);
  return art;
}

Remembered<Art> arts;

// How a picture was last drawn.
struct Last {
  glm::vec2 pixels{0};
  float scale = 0;
  uint64_t key = 0;
  bool IsNear(const Pictures::Wanted& wanted) const {
    // Compares the ratio both ways: at a factor of 1.5, sizes between about 67 and 150 are near
    // 100.
    auto near = [](float a, float b) { return a < b * Pictures::farthest && b < a * Pictures::farthest; };
    return near(scale, wanted.scale) && near(pixels.x, wanted.pixels.x) && near(pixels.y, wanted.pixels.y);
  }
};

// Whether the previous frame has asked for the same picture.
bool Rests(uint64_t key) {
  static std::unordered_set<uint64_t> now, before;
  static int frame = 0;
  // The first call in a new frame turns the current keys into the previous ones. If frames were
  // left out in between, those keys are too old and are dropped.
  int last = std::exchange(frame, Clock::FrameCount());
  if (last != frame) {
    before = std::exchange(now, {});
    if (last != frame - 1) before.clear();
  }
  now.insert(key);
  return before.contains(key);
}
}  // namespace

Art Pictures::Find(const Wanted& w) {
  auto pixels = glm::ivec2(glm::round(w.pixels));
  auto file = FileOf(w.atlas, w.name);
  // A drawing doesn't depend on files, so its key takes 0 and stays valid when the replacements
  // change.
  int origin = file ? Assets::Replacements() : 0;
  auto picture = Key(origin, w.atlas, w.name, w.sliced, w.grey, w.whole), key = Key(picture, pixels, w.scale);
  static std::unordered_map<uint64_t, Last> lastDrawn;
  auto& last = lastDrawn[picture];
  // Rests stands last because it also notes the key. When the same size is asked for in two
  // successive frames, it is true and the picture is drawn anew.
  if (inTime && last.key != key && last.IsNear(w) && arts.Has(last.key) && !arts.Has(key) && !Rests(key)) {
    auto art = arts.Get(last.key, [] { return Art(); });
    auto& border = art.drawnBorder;
    // Corners drawn 20 wide at scale 2 become 25 wide at scale 2.5.
    for (auto* side : {&border.left, &border.top, &border.right, &border.bottom}) *side *= w.scale / last.scale;
    return art;
  }
  last = {w.pixels, w.scale, key};
  return arts.Get(key, [&] {
    auto art = file ? FromFile(file, w) : Drawn(DrawingFor(w.atlas, w.name), w);
    if (w.grey && art.bitmap) art.bitmap = Grey(art.bitmap);
    return art;
  });
}

glm::vec2 Pictures::NaturalSize(std::string_view atlas, std::string_view name) {
  auto& file = FileOf(atlas, name);
  return file ? glm::vec2(file->width, file->height) : DrawingFor(atlas, name).size;
}
