/*
 * Lays out texts with Pango, shrinks or cuts them to fit their room, and prints them into bitmaps.
 * The functions of Texts build a Layout for a style, and its constructor does the main work: it
 * turns markup into plain text with attributes, breaks the lines, tries smaller letters while the
 * text is too big, and at last drops lines. What is then asked of the Layout only reads that
 * result. Sizes, fits and pictures are remembered under a key made of the style and the direction
 * of the player's language. The Layouts share one Pango context, whose direction each of them sets
 * anew.
 */
#include "engine/ui/text.h"

#include <pango/pangocairo.h>
#include <pango/pangofc-fontmap.h>

#include <charconv>
#include <filesystem>
#include <utility>

#include "engine/log.h"
#include "engine/ui/kept.h"
#include "engine/ui/painter.h"
#include "engine/utf8.h"

#ifdef __SANITIZE_ADDRESS__
// Fontconfig stores distances instead of pointers, so the search for leaks reports its tables.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
#endif

namespace {
// The game's own choice of fonts, so that texts look the same whatever other fonts the machine has. Players write in more
// languages than the game speaks.
constexpr const char* scripts[] = {"Arabic", "Thai",    "Hebrew",   "Devanagari", "Bengali",   "Gurmukhi", "Gujarati",
                                   "Oriya",  "Tamil",   "Telugu",   "Kannada",    "Malayalam", "Sinhala",  "Khmer",
                                   "Lao",    "Myanmar", "Georgian", "Armenian",   "Ethiopic"};
constexpr const char* fontFiles[] = {
    "truetype/noto/NotoSans-Regular.ttf",         "truetype/noto/NotoSans-Bold.ttf",
    "truetype/noto/NotoSansDisplay-Regular.ttf",  "truetype/noto/NotoSansDisplay-Bold.ttf",
    "truetype/noto/NotoSans-Italic.ttf",          "truetype/noto/NotoSans-BoldItalic.ttf",
    "opentype/noto/NotoSansCJK-Regular.ttc",      "opentype/noto/NotoSansCJK-Bold.ttc",
    "truetype/noto/NotoSansSymbols-Regular.ttf",  "truetype/noto/NotoSansSymbols-Bold.ttf",
    "truetype/noto/NotoSansSymbols2-Regular.ttf", "truetype/noto/NotoSansMath-Regular.ttf",
    "truetype/noto/NotoColorEmoji.ttf",           "truetype/dejavu/DejaVuSans.ttf",
    "truetype/dejavu/DejaVuSans-Bold.ttf",
};
// Pango tries the families in this order for each character, so Latin letters come from the first
// one although later fonts have them too.
std::string Families() {
  std::string families = "Noto Sans,Noto Sans CJK SC";
  for (auto* script : scripts) families += Str(",Noto Sans ", script);
  return families + ",Noto Sans Symbols,Noto Sans Symbols2,Noto Sans Math,Noto Color Emoji,DejaVu Sans";
}

PangoContext* MakeContext() {
  // A new configuration knows no fonts, so the machine's others stay out. Files that don't exist
  // are skipped below, and one that loads is enough to avoid the error message.
  auto* fonts = FcConfigCreate();
  bool any = false;
  auto add = [&](const std::string& name) {
    auto file = "/usr/share/fonts/" + name;
    if (std::filesystem::exists(file)) any |= FcConfigAppFontAddFile(fonts, reinterpret_cast<const FcChar8*>(file.c_str()));
  };
  for (auto* file : fontFiles) add(file);
  for (auto* script : scripts)
    for (auto* weight : {"Regular", "Bold"}) add(Str("truetype/noto/NotoSans", script, '-', weight, ".ttf"));
  // Emoji are asked for as a family of that name. They are pictures of one size, which the system's rule fits to the text.
  constexpr const char* emoji =
      "<fontconfig><include ignore_missing='yes'>/usr/share/fontconfig/conf.avail/10-scale-bitmap-fonts.conf</include>"
      "<alias binding='same'><family>emoji</family><prefer><family>Noto Color Emoji</family></prefer></alias></fontconfig>";
  FcConfigParseAndLoadFromMemory(fonts, reinterpret_cast<const FcChar8*>(emoji), FcTrue);
  if (!any) Log::Error("texts can't be shown: install the packages fonts-noto-core and fonts-noto-cjk");
  // The FreeType kind is asked for by name because the cast below needs a font map that works with
  // Fontconfig.
  auto* map = pango_cairo_font_map_new_for_font_type(CAIRO_FONT_TYPE_FT);
  pango_fc_font_map_set_config(PANGO_FC_FONT_MAP(map), fonts);
  auto* context = pango_font_map_create_context(map);
  auto* options = cairo_font_options_create();
  cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
  cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_SLIGHT);
  // Without rounded metrics and glyph positions, a text's width grows evenly with its letters'
  // size. The constructor of Layout relies on that when it computes the next size to try.
  cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
  pango_cairo_context_set_font_options(context, options);
  cairo_font_options_destroy(options);
  pango_context_set_round_glyph_positions(context, false);
  return context;
}

struct Look {
  Color color;
  bool bold = false, italic = false, underlined = false, struck = false;
  bool operator==(const Look&) const = default;
};

// After construction, `lines_`, `width_` and `size_` describe the final state. The glyph lines
// belong to `layout_` and die when its text, font or width changes, so a change has to be followed
// by Arrange().
class Layout {
 public:
  explicit Layout(const TextStyle& style) : style_(style), size_(std::max(style.size, 1)) {
    static PangoContext* context = MakeContext();
    layout_.reset(pango_layout_new(context));
    Read();
    // A sentence with letters of both directions follows the player's language instead of its
    // first letter. So an Arabic sentence that begins with a Latin name still runs from the right.
    bool isMixed = style.markup && HasLetters(true) && HasLetters(false);
    pango_layout_set_auto_dir(layout_.get(), !isMixed);  // the first letter decides the direction
    // Where there is no letter, as in "10 / 15", the numbers stay in their order in every language.
    pango_context_set_base_dir(context, isMixed && Texts::fromTheRight ? PANGO_DIRECTION_RTL : PANGO_DIRECTION_LTR);
    Arrange();
    // The width grows with the letters' size, so the overflow gives the next size to try. One line that just fits is better than
    // two tiny ones.
    float whole = style_.room.x > 0 && style_.shrinks && lines_.size() > 1 ? WidthInOneLine() : 0;
    // The size at which the text would fit into one line: letters of 30 that need 300 pixels in a
    // room of 200 give 20.
    int alone = whole > 0 ? static_cast<int>(static_cast<float>(size_) * style_.room.x / whole) : 0;
    for (int least = std::max(8, style.size * 2 / 5); style.shrinks && size_ > least && (broken_ || Overflow() > 1); Arrange()) {
      // Letters of 30 with an overflow of 1.5 are tried at 20 next. If that would jump past
      // `alone`, `alone` is tried first. The limit of `size_ - 1` makes each round smaller, so the
      // loop ends, at `least` if nothing fits: 12 for a style of 30.
      int next = static_cast<int>(static_cast<float>(size_) / std::max(1.01f, Overflow()));
      size_ = std::clamp(size_ > alone ? std::max(next, alone) : next, least, size_ - 1);
    }
    Cut();
    for (auto& line : lines_) width_ = std::max(width_, line.width);
  }

  glm::vec2 Size() const { return {width_, Height()}; }
  Texts::Fit FitOf() const { return {size_, isCut_}; }
  PrintedText Print() const;
  glm::vec2 Caret(int lettersBefore) const;

 private:
  struct Line {
    PangoLayoutLine* glyphs;  // belongs to the layout
    float width;
  };
  struct Freed {
    void operator()(void* object) const { g_object_unref(object); }
  };
  void Read();
  bool HasLetters(bool fromTheRight) const;
  bool ReadTag(std::string_view& rest);
  void Arrange();
  void Cut();
  float WidthInOneLine();
  float LineHeight() const { return std::round(static_cast<float>(size_) * 1.25f); }
  // Leaves out the space below the last line, so that a single line doesn't shrink because of it.
  float HeightOf(size_t lines) const {
    // Two lines of size 30 are 38 + 30 = 68 high, as 37.5 is rounded to 38.
    return lines ? static_cast<float>(lines - 1) * LineHeight() + static_cast<float>(size_) : 0;
  }
  float Height() const { return HeightOf(lines_.size()); }
  float Overflow() const {
    float widest = 0;
    for (auto& line : lines_) widest = std::max(widest, line.width);
    float over = style_.room.x > 0 ? widest / style_.room.x : 0;
    float high = style_.room.y > 0 ? Height() / style_.room.y : 0;
    // Smaller letters make lines lower and also put more words into each, so the height of several
    // lines shrinks about with the square of the size. A text four times too high gives 2, which
    // halves the letters.
    return std::max(over, lines_.size() > 1 ? std::sqrt(high) : high);
  }
  float Left(const Line& line) const {
    bool fromTheRight = pango_layout_line_get_resolved_direction(line.glyphs) == PANGO_DIRECTION_RTL;
    float align = fromTheRight && style_.align == 0 ? 1 : style_.align;  // a short last line ends at the left
    // Lines are aligned within the widest line, not within the room: at 0.5, a line of 150 under
    // one of 200 begins at 25.
    return std::floor((width_ - line.width) * align);
  }

  // Only a reference, so the style and the text it views must outlive the Layout.
  const TextStyle& style_;
  int size_;
  std::unique_ptr<PangoLayout, Freed> layout_;
  std::string text_;  // without its markup
  // The looks at each colour tag, of which [-] uses the colours. The first entry is the style's
  // own and is never removed, so a surplus [-] falls back to it.
  std::vector<Look> colors_;
  Look look_;
  std::vector<Line> lines_;
  float width_ = 0;
  bool isCut_ = false;
  bool broken_ = false;  // a line had to end within a word, or there were too many
};

// Reads a tag: [ff8800] and [-], [80], [b] [i] [u] [s] and their ends. False: it isn't markup, and is shown as it stands.
bool Layout::ReadTag(std::string_view& rest) {
  auto end = rest.find(']');
  // The bracket must close within 13 bytes, so a longer remark in brackets stays text.
  if (end == rest.npos || end > 12) return false;
  auto tag = rest.substr(1, end - 1);
  auto isHex = [](std::string_view text) { return text.find_first_not_of("0123456789abcdefABCDEF") == text.npos; };
  bool off = tag.starts_with('/');
  auto name = off ? tag.substr(1) : tag;
  if (tag == "-") {
    if (colors_.size() > 1) colors_.pop_back();
    // In "[ff0000]a[00ff00]b[-]c" the c is red again. Bold and the like stay as they are, because
    // only the colour is taken back.
    look_.color = colors_.back().color;
  } else if ((tag.size() == 6 || tag.size() == 8) && isHex(tag)) {
    look_.color = ParseColor(tag);
    if (tag.size() == 6) look_.color.a = style_.color.a;
    colors_.push_back(look_);
  } else if (tag.size() == 2 && isHex(tag)) {
    int alpha = 0;
    std::from_chars(tag.data(), tag.data() + 2, alpha, 16);
    // [80] gives 128 / 255, about half. It isn't put on the stack, so the next [-] undoes it too.
    look_.color.a = static_cast<float>(alpha) / 255;
  } else if (name == "b")
    look_.bold = !off || style_.bold;
  else if (name == "i")
    look_.italic = !off;
  else if (name == "u")
    look_.underlined = !off;
  else if (name == "s")
    look_.struck = !off;
  else if (name != "c" && name != "sub" && name != "sup")
    return false;
  // Tags named c, sub and sup also get here and vanish without effect. For an unknown tag `rest`
  // is left untouched, so Read() goes on with the bracket as a letter.
  rest.remove_prefix(end + 1);
  return true;
}

// Goes through the text once and fills `text_` and the attributes side by side. The attributes
// start at byte positions in `text_`, where the tags are already gone, so a look must be added
// before the letter that wears it.
void Layout::Read() {
  look_ = {.color = style_.color, .bold = style_.bold};
  colors_ = {look_};
  auto* attributes = pango_attr_list_new();
  auto add = [&](PangoAttribute* attribute, size_t from) {
    attribute->start_index = static_cast<guint>(from);
    // The list takes over the attribute and replaces what it held of that kind from there on.
    pango_attr_list_change(attributes, attribute);
  };
  if (style_.spacing) add(pango_attr_letter_spacing_new(style_.spacing * PANGO_SCALE), 0);
  if (!style_.markup) add(pango_attr_insert_hyphens_new(false), 0);  // players' words stay as typed, also a long link or code
  // Each attribute holds until the text's end or the next one of its kind.
  auto wear = [&](const Look& look) {
    auto part = [](float value) { return static_cast<guint16>(std::clamp(value, 0.f, 1.f) * 65535); };
    add(pango_attr_foreground_new(part(look.color.r), part(look.color.g), part(look.color.b)), text_.size());
    // 0 would mean that there is no alpha.
    add(pango_attr_foreground_alpha_new(std::max<guint16>(part(look.color.a), 1)), text_.size());
    add(pango_attr_weight_new(look.bold ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_NORMAL), text_.size());
    add(pango_attr_style_new(look.italic ? PANGO_STYLE_ITALIC : PANGO_STYLE_NORMAL), text_.size());
    add(pango_attr_underline_new(look.underlined ? PANGO_UNDERLINE_SINGLE : PANGO_UNDERLINE_NONE), text_.size());
    add(pango_attr_strikethrough_new(look.struck), text_.size());
  };
  wear(look_);
  Look worn = look_;
  // In Arabic texts, a plus or minus would be shown on the wrong side of its number.
  auto isDigit = [](char letter) { return letter >= '0' && letter <= '9'; };
  // In UTF-8, the letters from U+0600 to U+06FF begin with a byte from D8 to DB.
  bool isArabic = std::ranges::any_of(style_.text, [](char byte) { return (byte & 0xfc) == 0xd8; });
  auto isSign = [&](char32_t code, std::string_view rest) {
    if ((code != '+' && code != '-') || rest.empty() || !isDigit(rest[0])) return false;
    char before = text_.empty() ? ' ' : text_.back();
    bool isRange = code == '-' && (before & 0x80);  // a range whose first number has a unit
    // The minus in "5-10" follows a digit and so isn't a sign, but the one in "is -10" is.
    return !isDigit(before) && !isRange;
  };
  for (auto rest = style_.text; !rest.empty();) {
    if (style_.markup && rest[0] == '[' && ReadTag(rest)) continue;
    char32_t code = NextLetter(rest);
    if (code == '\t') code = ' ';
    if (code < ' ' && code != '\n') continue;
    // Compared at a letter and not at a tag, so several tags in a row lead to one change.
    if (look_ != worn) wear(worn = look_);
    constexpr char32_t fromTheLeft = 0x200e, joiner = 0x2060;
    // This mark and the joiner below add letters to `text_` that the style's text doesn't have.
    // They are left out without markup, as in text fields, where Caret() has to count the letters
    // that were typed.
    if (isArabic && style_.markup && isSign(code, rest)) AppendLetter(text_, fromTheLeft);
    bool isHangul = code >= 0xac00 && code <= 0xd7a3;  // Korean lines should end between words, not between syllables
    bool goesOn = !text_.empty() && text_.back() != ' ' && text_.back() != '\n';
    if (isHangul && goesOn && style_.markup && !style_.spacing) AppendLetter(text_, joiner);
    AppendLetter(text_, code);
  }
  pango_layout_set_attributes(layout_.get(), attributes);
  pango_attr_list_unref(attributes);
  // Lines end between words, and within a word only if it is too wide for a line. Arrange()
  // detects that case.
  pango_layout_set_wrap(layout_.get(), PANGO_WRAP_WORD_CHAR);
  pango_layout_set_text(layout_.get(), text_.data(), static_cast<int>(text_.size()));
}

bool Layout::HasLetters(bool fromTheRight) const {
  for (std::string_view rest = text_; !rest.empty();) {
    char32_t letter = NextLetter(rest);  // Hebrew, Arabic and related scripts run from the right
    bool runsSo = (letter >= 0x590 && letter < 0x900) || (letter >= 0xfb1d && letter < 0xff00);
    // Digits and punctuation aren't letters, so they speak for neither direction.
    if (g_unichar_isalpha(letter) && runsSo == fromTheRight) return true;
  }
  return false;
}

float Layout::WidthInOneLine() {
  pango_layout_set_width(layout_.get(), -1);
  // Otherwise line feeds would still split the text, although no width is set.
  pango_layout_set_single_paragraph_mode(layout_.get(), true);
  PangoRectangle all;
  pango_layout_get_extents(layout_.get(), nullptr, &all);
  pango_layout_set_single_paragraph_mode(layout_.get(), false);
  // Restores the room's width and replaces `lines_`, whose glyphs became invalid above. `all` was
  // measured before and stays valid.
  Arrange();
  return static_cast<float>(all.width) / PANGO_SCALE;
}

void Layout::Arrange() {
  // Comes first because the new font and width below free the old glyph lines. An empty text keeps
  // no lines and so has the size 0.
  lines_.clear();
  broken_ = false;
  if (text_.empty()) return;
  auto* layout = layout_.get();
  static const std::string families = Families();
  auto* font = pango_font_description_new();
  pango_font_description_set_family(font, (style_.font.empty() ? families : Str(style_.font, ',', families)).c_str());
  // An absolute size is in pixels; the usual one would be in points and depend on the resolution.
  pango_font_description_set_absolute_size(font, size_ * PANGO_SCALE);
  pango_layout_set_font_description(layout, font);
  pango_font_description_free(font);
  pango_layout_set_width(layout, style_.room.x > 0 ? static_cast<int>(std::ceil(style_.room.x) * PANGO_SCALE) : -1);
  int letters = 0;
  auto* breaks = pango_layout_get_log_attrs_readonly(layout, &letters);
  for (auto* at = pango_layout_get_lines_readonly(layout); at; at = at->next) {
    auto* line = static_cast<PangoLayoutLine*>(at->data);
    PangoRectangle size;
    pango_layout_line_get_extents(line, nullptr, &size);
    lines_.push_back({line, static_cast<float>(size.width) / PANGO_SCALE});
    // Such a line was begun by wrapping. If no break is allowed before its first letter, a word
    // was split, and the constructor tries smaller letters. `breaks` has an entry for each
    // character, while `start_index` counts bytes, hence the conversion.
    if (!line->is_paragraph_start)
      broken_ |= !breaks[g_utf8_pointer_to_offset(text_.data(), text_.data() + line->start_index)].is_line_break;
  }
  broken_ |= style_.maxLines > 0 && lines_.size() > static_cast<size_t>(style_.maxLines);
}

// Leaves out the lines that don't fit, with dots where the text goes on.
void Layout::Cut() {
  // The limit of lines holds for every style, the room's height only for those that cut or shrink.
  // The first line stays even if it is too high.
  size_t fitting = style_.maxLines > 0 ? std::min<size_t>(style_.maxLines, lines_.size()) : lines_.size();
  while (fitting > 1 && (style_.cuts || style_.shrinks) && style_.room.y > 0 && HeightOf(fitting) > style_.room.y) --fitting;
  if (fitting == lines_.size()) return;
  isCut_ = true;
  auto* last = lines_[fitting - 1].glyphs;
  // Kept as numbers, since `last` is gone once the text is set below.
  auto begin = static_cast<size_t>(last->start_index), end = begin + static_cast<size_t>(last->length);
  do {
    while (end > begin && text_[end - 1] == ' ') --end;
    text_.replace(end, text_.npos, "…");
    pango_layout_set_text(layout_.get(), text_.data(), static_cast<int>(text_.size()));
    Arrange();
    // If "abc def…" still wraps, "abc de…" is next. The step after this one goes back to the first
    // byte of a letter, so that none is cut in half.
    if (end > begin) --end;  // one letter less, in case the line is still too long
    while (end > begin && (text_[end] & 0xc0) == 0x80) --end;
  } while (lines_.size() > fitting && end > begin);
}

glm::vec2 Layout::Caret(int lettersBefore) const {
  glm::vec2 at(0, lines_.empty() ? 0 : static_cast<float>(size_) / 2);
  if (lines_.empty()) return at;
  auto index = [&](int letter) { return static_cast<int>(Texts::Letters(text_, letter).size()); };
  int number = 0, x = 0;
  // Then the caret stands behind the last letter.
  bool isAtEnd = index(lettersBefore) == std::ssize(text_) && text_.back() != '\n';
  pango_layout_index_to_line_x(layout_.get(), index(isAtEnd ? Texts::CountLetters(text_) - 1 : lettersBefore), isAtEnd, &number,
                               &x);
  auto& line = lines_[std::min<size_t>(number, lines_.size() - 1)];
  // With letters of 30, the caret's middle is at 15 in the first line and at 15 + 38 = 53 in the
  // second.
  return at + glm::vec2(Left(line) + static_cast<float>(x) / PANGO_SCALE, static_cast<float>(number) * LineHeight());
}

PrintedText Layout::Print() const {
  PrintedText printed{Size(), glm::vec2(std::ceil(static_cast<float>(size_) * 0.5f)), nullptr};
  if (lines_.empty() || width_ <= 0) return printed;
  auto whole = glm::min(glm::ceil(Size() + printed.margin * 2.f), 8192.f);  // more than any screen shows
  auto bitmap = std::make_shared<Bitmap>(static_cast<int>(whole.x), static_cast<int>(whole.y));
  Painter painter(*bitmap);
  auto write = [&](cairo_t* onto) {
    // The baseline depends on the size and not on the font, so lines with letters from different
    // fonts keep equal distances. For size 30 it is 26 below the margin.
    float base = printed.margin.y + std::round(static_cast<float>(size_) * 0.86f);
    for (auto& line : lines_) {
      cairo_move_to(onto, printed.margin.x + Left(line), base);
      pango_cairo_show_layout_line(onto, line.glyphs);
      base += LineHeight();
    }
  };
  // The mask holds just the letters' coverage, so coloured words get the same effect colour. It is
  // painted before the text, which then covers its middle.
  if (style_.effect != TextStyle::Effect::None) {
    auto* mask = cairo_image_surface_create(CAIRO_FORMAT_A8, bitmap->width, bitmap->height);
    auto* onto = cairo_create(mask);
    write(onto);
    cairo_destroy(onto);
    float thick = std::max(1.f, std::round(static_cast<float>(size_) / 18));
    if (style_.effect == TextStyle::Effect::Shadow) painter.Mask(mask, thick, thick, style_.effectColor);
    if (style_.effect == TextStyle::Effect::Outline)
      for (int i = 0; i < 8; ++i) {
        // Eight copies, 45 degrees apart, form the outline. With `thick` at 2 they are moved by
        // (2, 0), (1, 1), (0, 2) and so on; the shorter reach keeps the diagonals from standing
        // out.
        auto reach = i % 2 ? thick * 0.7f : thick;
        painter.Mask(mask, std::round(reach * std::cos(static_cast<float>(i) * 0.7854f)),
                     std::round(reach * std::sin(static_cast<float>(i) * 0.7854f)), style_.effectColor);
      }
    cairo_surface_destroy(mask);
  }
  painter.Draw(write);
  printed.picture = std::move(bitmap);
  return printed;
}

// Whatever changes the result must be part of the key. A new field of TextStyle that is missing
// here would bring back the result of another style.
uint64_t KeyOf(const TextStyle& s) {
  return Key(Texts::fromTheRight, s.text, s.font, s.size, s.room.x, s.room.y, s.shrinks, s.cuts, s.maxLines, s.spacing, s.align,
             s.markup, s.bold, s.color, s.effect, s.effectColor);
}
// The three share their keys but not their results, so measuring a text doesn't draw it.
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

// Not remembered: the result also depends on `lettersBefore`, which the key lacks, so each call
// lays out the text anew.
glm::vec2 Texts::Caret(const TextStyle& style, int lettersBefore) { return Layout(style).Caret(lettersBefore); }

int Texts::CountLetters(std::string_view text) {
  // Counts the bytes that begin a UTF-8 letter and passes over those that continue one: "né" has
  // three bytes and two letters.
  return static_cast<int>(std::count_if(text.begin(), text.end(), [](char c) { return (c & 0xc0) != 0x80; }));
}
std::string_view Texts::Letters(std::string_view text, int count) {
  size_t at = 0;
  // Runs on over continuing bytes after the count has reached 0, so the last letter stays whole. A
  // count beyond the end gives the whole text.
  for (; at < text.size() && (count > 0 || (text[at] & 0xc0) == 0x80); ++at) count -= (text[at] & 0xc0) != 0x80;
  return text.substr(0, at);
}
