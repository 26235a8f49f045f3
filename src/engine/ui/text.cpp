#include "engine/ui/text.h"

#include <SDL_ttf.h>
#include <fribidi.h>

#include <charconv>
#include <filesystem>
#include <utility>

#include "engine/log.h"
#include "engine/ui/kept.h"
#include "engine/ui/painter.h"
#include "engine/utf8.h"

namespace {
// The faces, in the order in which a character is looked for.
struct Face {
  const char *regular, *bold;
  int index;           // within a collection
  const char* script;  // how its letters join
};
constexpr Face faces[] = {
    {"truetype/noto/NotoSans-Regular.ttf", "truetype/noto/NotoSans-Bold.ttf", 0, "Latn"},
    {"opentype/noto/NotoSansCJK-Regular.ttc", "opentype/noto/NotoSansCJK-Bold.ttc", 2, "Hani"},
    {"truetype/noto/NotoSansArabic-Regular.ttf", "truetype/noto/NotoSansArabic-Bold.ttf", 0, "Arab"},
    {"truetype/noto/NotoSansThai-Regular.ttf", "truetype/noto/NotoSansThai-Bold.ttf", 0, "Thai"},
    {"truetype/noto/NotoSansHebrew-Regular.ttf", "truetype/noto/NotoSansHebrew-Bold.ttf", 0, "Hebr"},
    {"truetype/noto/NotoSansSymbols-Regular.ttf", "truetype/noto/NotoSansSymbols-Bold.ttf", 0, "Zyyy"},
    {"truetype/noto/NotoSansSymbols2-Regular.ttf", "truetype/noto/NotoSansSymbols2-Regular.ttf", 0, "Zyyy"},
    {"truetype/noto/NotoSansMath-Regular.ttf", "truetype/noto/NotoSansMath-Regular.ttf", 0, "Zyyy"},
    {"truetype/dejavu/DejaVuSans.ttf", "truetype/dejavu/DejaVuSans-Bold.ttf", 0, "Zyyy"},
};

TTF_Font* FontOf(size_t face, int size, bool bold, bool italic) {
  static auto& fonts = *new std::unordered_map<uint32_t, TTF_Font*>;  // never closed: texts may be drawn until the end
  static const bool ready = TTF_Init() == 0;
  auto [at, isNew] = fonts.try_emplace(static_cast<uint32_t>(face << 24 | bold << 17 | italic << 16 | size));
  if (!isNew || !ready) return at->second;
  for (auto* file : {bold ? faces[face].bold : faces[face].regular, faces[face].regular})
    if (auto path = std::string("/usr/share/fonts/") + file; !at->second && std::filesystem::exists(path))
      at->second = TTF_OpenFontIndex(path.c_str(), size, faces[face].index);
  if (!at->second) return nullptr;
  TTF_SetFontHinting(at->second, TTF_HINTING_LIGHT_SUBPIXEL);
  TTF_SetFontScriptName(at->second, faces[face].script);
  if (italic) TTF_SetFontStyle(at->second, TTF_STYLE_ITALIC);
  return at->second;
}

// The first face that has the character.
uint8_t FaceOf(char32_t code) {
  static std::unordered_map<char32_t, uint8_t> known;
  auto [at, isNew] = known.try_emplace(code, 0);
  if (!isNew) return at->second;
  bool any = false;
  for (uint8_t face = 0; face < std::size(faces); ++face)
    if (auto* font = FontOf(face, 24, false, false)) {
      any = true;
      if (TTF_GlyphIsProvided32(font, code)) return at->second = face;
    }
  static bool told = false;
  if (!std::exchange(told, true))
    Log::Error(any ? Str("no installed font has the character U+", std::hex, static_cast<uint32_t>(code),
                         "; the packages fonts-noto-core and fonts-noto-cjk hold most")
                   : std::string("texts can't be shown: install the packages fonts-noto-core and fonts-noto-cjk"));
  return 0;
}

struct Look {
  Color color;
  bool bold = false, italic = false, underlined = false, struck = false;
  bool operator==(const Look&) const = default;
};
struct Letter {
  char32_t code;
  uint16_t look;
  uint8_t face;
  FriBidiLevel level;
};

// Letters that may stand at the end or the start of a line without a space.
bool IsWide(char32_t c) {
  return (c >= 0x2e80 && c < 0xa4d0) || (c >= 0xac00 && c < 0xd7b0) || (c >= 0xf900 && c < 0xfb00) ||
         (c >= 0xff00 && c < 0xffef) || c >= 0x20000;
}
bool ClosesLine(char32_t c) {
  return std::u32string_view(U"，。！？、；：）」』】》〉”’％…·,.!?;:)]}%").find(c) != std::u32string_view::npos;
}
bool OpensLine(char32_t c) { return std::u32string_view(U"（「『【《〈“‘([{").find(c) != std::u32string_view::npos; }

// Spaces, marks and signs that stand in the font of the letter before them.
bool Follows(char32_t c) {
  return c == ' ' || c == '\n' || (c >= 0x300 && c < 0x370) || (c >= 0x200b && c < 0x2010) || (c >= 0x2028 && c < 0x2030) ||
         (c >= 0x2060 && c < 0x2070) || (c >= 0xfe00 && c < 0xfe10);
}

class Layout {
 public:
  explicit Layout(const TextStyle& style) : style_(style), size_(std::max(style.size, 1)) {
    Read();
    Arrange();
    // Widths follow the size, so the overflow tells the next one to try. A line that just fits beats two that are tiny.
    float whole = style_.room.x > 0 && style_.shrinks && lines_.size() > 1 ? WidthOf(0, letters_.size()) : 0;
    int alone = whole > 0 ? static_cast<int>(static_cast<float>(size_) * style_.room.x / whole) : 0;
    for (int least = std::max(8, style.size * 2 / 5); style.shrinks && size_ > least && (broken_ || Overflow() > 1); Arrange()) {
      int next = static_cast<int>(static_cast<float>(size_) / std::max(1.01f, Overflow()));
      size_ = std::clamp(size_ > alone ? std::max(next, alone) : next, least, size_ - 1);
    }
    Cut();
    for (auto& line : lines_) width_ = std::max(width_, line.width);
  }

  glm::vec2 Size() const { return {width_, Height()}; }
  Texts::Fit FitOf() const { return {size_, isCut_}; }
  PrintedText Print() const;
  glm::vec2 Caret(size_t before) const;

 private:
  struct Line {
    size_t begin, end;
    float width;
  };
  struct Run {
    size_t begin, end;
  };
  void Read();
  bool ReadTag(std::string_view& rest);
  void Arrange();
  void ArrangeParagraph(size_t begin, size_t end);
  void Cut();
  float WidthOf(size_t begin, size_t end) const;
  std::vector<Run> RunsOf(size_t begin, size_t end) const;
  TTF_Font* FontFor(const Run& run, std::string& text) const;
  float LineHeight() const { return std::round(static_cast<float>(size_) * 1.25f); }
  // A line alone counts as high as its letters: the space between lines is no reason to shrink.
  float Height() const {
    return lines_.empty() ? 0 : static_cast<float>(lines_.size() - 1) * LineHeight() + static_cast<float>(size_);
  }
  float Overflow() const {
    float widest = 0;
    for (auto& line : lines_) widest = std::max(widest, line.width);
    float over = style_.room.x > 0 ? widest / style_.room.x : 0;
    float high = style_.room.y > 0 ? Height() / style_.room.y : 0;
    return std::max(over, lines_.size() > 1 ? std::sqrt(high) : high);
  }

  const TextStyle& style_;
  int size_;
  std::vector<Letter> letters_;
  std::vector<Look> looks_, colors_;
  std::vector<Line> lines_;
  float width_ = 0;
  bool isCut_ = false;
  bool broken_ = false;  // a line had to end within a word, or there were too many
};

// [ff8800] and [-], [80], [b] [i] [u] [s] and their ends. What isn't markup is shown as it stands.
bool Layout::ReadTag(std::string_view& rest) {
  auto end = rest.find(']');
  if (end == rest.npos || end > 12) return false;
  auto tag = rest.substr(1, end - 1);
  auto look = looks_.back();
  auto isHex = [](std::string_view text) { return text.find_first_not_of("0123456789abcdefABCDEF") == text.npos; };
  bool off = tag.starts_with('/');
  auto name = off ? tag.substr(1) : tag;
  if (tag == "-") {
    if (colors_.size() > 1) colors_.pop_back();
    look.color = colors_.back().color;
  } else if ((tag.size() == 6 || tag.size() == 8) && isHex(tag)) {
    look.color = ParseColor(tag);
    if (tag.size() == 6) look.color.a = looks_.front().color.a;
    colors_.push_back(look);
  } else if (tag.size() == 2 && isHex(tag)) {
    int alpha = 0;
    std::from_chars(tag.data(), tag.data() + 2, alpha, 16);
    look.color.a = static_cast<float>(alpha) / 255;
  } else if (name == "b")
    look.bold = !off || style_.bold;
  else if (name == "i")
    look.italic = !off;
  else if (name == "u")
    look.underlined = !off;
  else if (name == "s")
    look.struck = !off;
  else if (name != "c" && name != "sub" && name != "sup")
    return false;
  if (look != looks_.back()) looks_.push_back(look);
  rest.remove_prefix(end + 1);
  return true;
}

void Layout::Read() {
  looks_ = colors_ = {{.color = style_.color, .bold = style_.bold}};
  bool mayTurn = false;
  for (auto rest = style_.text; !rest.empty();) {
    if (style_.markup && rest[0] == '[' && ReadTag(rest)) continue;
    char32_t code = NextLetter(rest);
    if (code == '\r') continue;
    if (code == '\t') code = ' ';
    auto face = !Follows(code) ? FaceOf(code) : letters_.empty() ? uint8_t{0} : letters_.back().face;
    letters_.push_back({code, static_cast<uint16_t>(looks_.size() - 1), face, 0});
    mayTurn |= code >= 0x590 && code < 0x900;
    mayTurn |= code >= 0xfb1d && code < 0xff00;
  }
  if (!mayTurn) return;
  for (size_t begin = 0, end; begin < letters_.size(); begin = end + 1) {
    for (end = begin; end < letters_.size() && letters_[end].code != '\n'; ++end) {}
    auto count = static_cast<FriBidiStrIndex>(end - begin);
    std::vector<FriBidiChar> codes(count + 1);
    std::vector<FriBidiCharType> types(count + 1);
    std::vector<FriBidiBracketType> brackets(count + 1);
    std::vector<FriBidiLevel> levels(count + 1);
    for (int i = 0; i < count; ++i) codes[i] = letters_[begin + i].code;
    fribidi_get_bidi_types(codes.data(), count, types.data());
    fribidi_get_bracket_types(codes.data(), count, types.data(), brackets.data());
    FriBidiParType direction = FRIBIDI_PAR_ON;
    if (!fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), count, &direction, levels.data())) continue;
    for (int i = 0; i < count; ++i) letters_[begin + i].level = levels[i];
  }
}

// Stretches that one font draws in one direction, in reading order.
std::vector<Layout::Run> Layout::RunsOf(size_t begin, size_t end) const {
  std::vector<Run> runs;
  for (size_t at = begin; at < end; ++at) {
    auto& letter = letters_[at];
    if (at > begin) {
      auto& last = letters_[at - 1];
      if (letter.level == last.level && letter.look == last.look && letter.face == last.face &&
          (!style_.spacing || letter.level % 2)) {
        runs.back().end = at + 1;
        continue;
      }
    }
    runs.push_back({at, at + 1});
  }
  return runs;
}

TTF_Font* Layout::FontFor(const Run& run, std::string& text) const {
  auto& first = letters_[run.begin];
  auto& look = looks_[first.look];
  text.clear();
  for (size_t at = run.begin; at < run.end; ++at) AppendLetter(text, letters_[at].code);
  auto* font = FontOf(first.face, size_, look.bold, look.italic);
  if (font) TTF_SetFontDirection(font, first.level % 2 ? TTF_DIRECTION_RTL : TTF_DIRECTION_LTR);
  return font;
}

float Layout::WidthOf(size_t begin, size_t end) const {
  float width = 0;
  std::string text;
  for (auto& run : RunsOf(begin, end)) {
    int w = 0;
    if (auto* font = FontFor(run, text)) TTF_SizeUTF8(font, text.c_str(), &w, nullptr);
    width += static_cast<float>(w + style_.spacing);
  }
  return width;
}

void Layout::ArrangeParagraph(size_t begin, size_t end) {
  float whole = WidthOf(begin, end), room = style_.room.x;
  if (room <= 0 || whole <= room) return lines_.push_back({begin, end, whole});
  size_t lineStart = begin;
  float lineWidth = 0;
  auto breakLine = [&](size_t at) {
    size_t last = at;
    while (last > lineStart + 1 && letters_[last - 1].code == ' ') --last;
    lines_.push_back({lineStart, last, WidthOf(lineStart, last)});
    lineStart = at;
    lineWidth = 0;
  };
  for (size_t at = begin; at < end;) {
    // The next piece that stays together: a word with its spaces, or one wide letter.
    size_t next = at + 1;
    while (next < end) {
      auto before = letters_[next - 1].code, after = letters_[next].code;
      if (after != ' ' && !ClosesLine(after) && !OpensLine(before) &&
          (before == ' ' || before == '-' || IsWide(before) || IsWide(after)))
        break;
      ++next;
    }
    size_t trimmed = next;
    while (trimmed > at && letters_[trimmed - 1].code == ' ') --trimmed;
    float bare = WidthOf(at, trimmed);
    if (lineWidth > 0 && lineWidth + bare > room) breakLine(at);
    if (bare > room && next - at > 1) {
      broken_ = true;
      size_t fits = at + 1;
      while (fits < next && WidthOf(at, fits + 1) <= room) ++fits;
      breakLine(fits);
      at = fits;
      continue;
    }
    lineWidth += trimmed == next ? bare : WidthOf(at, next);
    at = next;
  }
  if (lineStart < end) breakLine(end);
}

void Layout::Arrange() {
  lines_.clear();
  broken_ = false;
  for (size_t begin = 0, end; begin < letters_.size(); begin = end + 1) {
    for (end = begin; end < letters_.size() && letters_[end].code != '\n'; ++end) {}
    ArrangeParagraph(begin, end);
  }
  broken_ |= style_.maxLines > 0 && lines_.size() > static_cast<size_t>(style_.maxLines);
}

// Leaves out the lines that don't fit, with dots where the text goes on.
void Layout::Cut() {
  size_t fitting = style_.maxLines > 0 ? std::min<size_t>(style_.maxLines, lines_.size()) : lines_.size();
  while (fitting > 1 && (style_.cuts || style_.shrinks) && style_.room.y > 0 &&
         static_cast<float>(fitting - 1) * LineHeight() + static_cast<float>(size_) > style_.room.y)
    --fitting;
  if (fitting == lines_.size()) return;
  isCut_ = true;
  lines_.resize(fitting);
  auto& last = lines_.back();
  auto dots = letters_[std::max<size_t>(last.end, 1) - 1];
  dots.code = U'…';
  dots.face = 0;
  letters_.resize(last.end);
  letters_.push_back(dots);
  for (; style_.room.x > 0 && last.end > last.begin + 1 && WidthOf(last.begin, letters_.size()) > style_.room.x; --last.end)
    letters_.erase(letters_.end() - 2);
  last.end = letters_.size();
  last.width = WidthOf(last.begin, last.end);
}

glm::vec2 Layout::Caret(size_t before) const {
  glm::vec2 at(0, lines_.empty() ? 0 : static_cast<float>(size_) / 2);
  before = std::min(before, letters_.size());
  for (auto& line : lines_) {
    bool isHere = before <= line.end || &line == &lines_.back();
    if (!isHere) {
      at.y += LineHeight();
      continue;
    }
    float passed = before > line.begin ? WidthOf(line.begin, std::min(before, line.end)) : 0;
    bool leftwards = line.end > line.begin && letters_[line.begin].level % 2;
    at.x = std::floor((width_ - line.width) * style_.align) + (leftwards ? line.width - passed : passed);
    break;
  }
  return at;
}

PrintedText Layout::Print() const {
  PrintedText printed{Size(), glm::vec2(std::ceil(static_cast<float>(size_) * 0.5f)), nullptr};
  if (lines_.empty() || width_ <= 0) return printed;
  auto whole = glm::min(glm::ceil(Size() + printed.margin * 2.f), 8192.f);  // more than any screen shows
  auto bitmap = std::make_shared<Bitmap>(static_cast<int>(whole.x), static_cast<int>(whole.y));
  struct Piece {
    SDL_Surface* mask;
    cairo_surface_t* source;
    float x, y, width, base;
    const Look* look;
  };
  std::vector<Piece> pieces;
  std::string text;
  float base = printed.margin.y + std::round(static_cast<float>(size_) * 0.86f);
  for (auto& line : lines_) {
    auto runs = RunsOf(line.begin, line.end);
    // From reading order to the order on the screen: the deepest levels turn first.
    FriBidiLevel deepest = 0;
    for (auto& run : runs) deepest = std::max(deepest, letters_[run.begin].level);
    for (; deepest > 0; --deepest)
      for (auto from = runs.begin(); from != runs.end();) {
        auto deep = [&](const Run& run) { return letters_[run.begin].level >= deepest; };
        from = std::find_if(from, runs.end(), deep);
        auto to = std::find_if_not(from, runs.end(), deep);
        std::reverse(from, to);
        from = to;
      }
    float x = printed.margin.x + std::floor((width_ - line.width) * style_.align);
    for (auto& run : runs) {
      auto* font = FontFor(run, text);
      auto* mask = font ? TTF_RenderUTF8_Shaded(font, text.c_str(), {255, 255, 255, 255}, {0, 0, 0, 255}) : nullptr;
      if (!mask) continue;
      auto* source = cairo_image_surface_create_for_data(static_cast<unsigned char*>(mask->pixels), CAIRO_FORMAT_A8, mask->w,
                                                         mask->h, mask->pitch);
      int width = 0;
      TTF_SizeUTF8(font, text.c_str(), &width, nullptr);
      pieces.push_back({mask, source, x, base - static_cast<float>(TTF_FontAscent(font)), static_cast<float>(width), base,
                        &looks_[letters_[run.begin].look]});
      x += static_cast<float>(width + style_.spacing);
    }
    base += LineHeight();
  }
  Painter painter(*bitmap);
  float thick = std::max(1.f, std::round(static_cast<float>(size_) / 18));
  auto around = [this](const Piece& piece) {  // fades with its letters
    return style_.effectColor.WithAlpha(style_.effectColor.a * piece.look->color.a);
  };
  if (style_.effect == TextStyle::Effect::Shadow)
    for (auto& piece : pieces) painter.Mask(piece.source, piece.x + thick, piece.y + thick, around(piece));
  if (style_.effect == TextStyle::Effect::Outline)
    for (auto& piece : pieces)
      for (int i = 0; i < 8; ++i) {
        auto reach = i % 2 ? thick * 0.7f : thick;
        painter.Mask(piece.source, piece.x + std::round(reach * std::cos(static_cast<float>(i) * 0.7854f)),
                     piece.y + std::round(reach * std::sin(static_cast<float>(i) * 0.7854f)), around(piece));
      }
  for (auto& piece : pieces) {
    painter.Mask(piece.source, piece.x, piece.y, piece.look->color);
    if (piece.look->underlined) painter.Box(piece.x, piece.base + thick * 2, piece.width, thick).Fill(piece.look->color);
    if (piece.look->struck)
      painter.Box(piece.x, piece.base - std::round(static_cast<float>(size_) * 0.3f), piece.width, thick).Fill(piece.look->color);
    cairo_surface_destroy(piece.source);
    SDL_FreeSurface(piece.mask);
  }
  printed.picture = std::move(bitmap);
  return printed;
}

uint64_t KeyOf(const TextStyle& s) {
  return Key(s.text, s.size, s.room.x, s.room.y, s.shrinks, s.cuts, s.maxLines, s.spacing, s.align, s.markup, s.bold, s.color,
             s.effect, s.effectColor);
}
Remembered<PrintedText> printedTexts;
Remembered<glm::vec2> sizes;
Remembered<Texts::Fit> fits;
}  // namespace

glm::vec2 Texts::Measure(const TextStyle& style) {
  return sizes.Get(KeyOf(style), [&] { return Layout(style).Size(); });
}
Texts::Fit Texts::FitOf(const TextStyle& style) {
  return fits.Get(KeyOf(style), [&] { return Layout(style).FitOf(); });
}
const PrintedText& Texts::Print(const TextStyle& style) {
  return printedTexts.Get(KeyOf(style), [&] { return Layout(style).Print(); });
}

glm::vec2 Texts::Caret(const TextStyle& style, int lettersBefore) { return Layout(style).Caret(lettersBefore); }

int Texts::CountLetters(std::string_view text) {
  return static_cast<int>(std::count_if(text.begin(), text.end(), [](char c) { return (c & 0xc0) != 0x80; }));
}
std::string_view Texts::Letters(std::string_view text, int count) {
  size_t at = 0;
  for (; at < text.size() && (count > 0 || (text[at] & 0xc0) == 0x80); ++at) count -= (text[at] & 0xc0) != 0x80;
  return text.substr(0, at);
}
