/*
 * Shows a list of coloured and textured quads through SDL, in a window or a picture in memory, and
 * passes the window's events on to Input. Present and Draw both collect a frame with Note, first
 * the scene and then the widgets, and hand the areas to repaint to Paint. When software draws,
 * Present compares the quads with those of the last frame, repaints the areas that differ and
 * keeps a picture of the quads that stand still; with a GPU it repaints the whole screen. The
 * shared state is the one Window behind It(). Open has to succeed before anything can be painted.
 */
#include "engine/screen.h"

#include <SDL.h>
#include <SDL_image.h>
#include <filesystem>

#include "engine/fingers.h"
#include "engine/input.h"
#include "engine/log.h"
#include "engine/runner.h"
#include "engine/ui/canvas.h"
#include "engine/ui/editing.h"
#include "engine/ui/painter.h"
#include "engine/ui/pictures.h"
#include "engine/ui/text.h"
#include "engine/window.h"

namespace {
struct Window {
  int width = 1280, height = 720;
  bool headless = true;
  SDL_Window* window = nullptr;
  SDL_Surface* surface = nullptr;  // the picture of a headless screen
  SDL_Renderer* renderer = nullptr;
  int renderers = 0;    // number of renderers so far; an uploaded picture belongs to one of them
  bool isOurs = false;  // software draws, not a GPU, and the window keeps its content between frames
  struct {              // the first quads of the list, which don't change; they are painted once and kept
    SDL_Surface* picture = nullptr;
    size_t quads = 0, mayBe = 0;
    int frames = 0;  // for how many frames the first `mayBe` quads have stayed the same
  } ground;
  // `damaged` means that the window may not show what `drawn` says, so comparing quads isn't
  // enough. Open, window events and Save set it, and Paint clears it. `isAway` is the presence
  // last reported, so that minimizing or restoring is reported once.
  bool damaged = true, isAway = false;
  glm::vec4 cutOut{0};
  Canvas canvas;
  std::vector<Canvas::Quad> drawn;  // the quads of the last frame
  std::function<void(Canvas&)> sceneView;
};
// The window object is never deleted, so an Uploaded that is destroyed late, even at program exit,
// can still ask it which renderer is current.
Window& It() {
  static auto* window = new Window;
  return *window;
}

// The renderer's copy of a bitmap.
struct Uploaded {
  SDL_Texture* texture;
  int renderer;
  bool opaque;
  Weight weight;
  // SDL destroys a renderer's textures together with the renderer. So the texture is destroyed
  // here only while the renderer that made it is still open; otherwise it would be freed twice.
  ~Uploaded() {
    if (renderer == It().renderers && It().renderer) SDL_DestroyTexture(texture);
  }
};
// The result is kept in `bitmap.shown` and belongs to the bitmap. It is made again when Open has
// counted a new renderer since. Null means that SDL couldn't make a texture.
const Uploaded* Upload(const Bitmap& bitmap) {
  auto& it = It();
  auto* has = static_cast<Uploaded*>(bitmap.shown.get());
  if (has && has->renderer == it.renderers) return has;
  auto* texture = SDL_CreateTexture(it.renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, bitmap.width, bitmap.height);
  if (!texture) return nullptr;
  // The renderer expects colours that aren't multiplied by alpha.
  std::vector<uint32_t> plain(bitmap.pixels);
  bool opaque = true;
  for (auto& pixel : plain) {
    uint32_t alpha = pixel >> 24;
    // Opaque pixels are the same in both forms. Pixels with alpha 0 are left alone too, because
    // the division below would be by zero.
    if (alpha == 255) continue;
    opaque = false;
    if (alpha == 0) continue;
    // Divides by alpha with rounding: a part of 64 at alpha 128 becomes (64 * 255 + 64) / 128 =
    // 128. The limit of 255 keeps a part that is larger than its alpha from spilling into the next
    // one.
    auto part = [&](int shift) { return std::min(255u, ((pixel >> shift & 0xff) * 255 + alpha / 2) / alpha) << shift; };
    pixel = alpha << 24 | part(16) | part(8) | part(0);
  }
  SDL_UpdateTexture(texture, nullptr, plain.data(), bitmap.width * 4);
  SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
  auto uploaded = std::make_shared<Uploaded>(texture, it.renderers, opaque, Weight(plain.size() * sizeof(uint32_t)));
  bitmap.shown = uploaded;
  return uploaded.get();
}

SDL_Color ColorOf(uint32_t packed) {
  auto part = [packed](int shift) { return static_cast<Uint8>(packed >> shift & 0xff); };
  return {part(16), part(8), part(0), part(24)};
}

// The corners run left top, right top, right bottom, left bottom. Only such a quad can be drawn as
// a plain rectangle; a turned or mirrored one, or one whose opposite corners differ in colour,
// goes through SDL_RenderGeometry.
bool IsUpright(const Canvas::Quad& quad) {
  auto& c = quad.corners;
  return c[0].at.y == c[1].at.y && c[1].at.x == c[2].at.x && c[2].at.y == c[3].at.y && c[3].at.x == c[0].at.x &&
         c[0].at.x <= c[1].at.x && c[0].at.y <= c[2].at.y && c[0].color == c[2].color && c[1].color == c[3].color &&
         c[0].texel.x <= c[1].texel.x;
}
bool IsOpaque(const Canvas::Quad& quad, const Uploaded* uploaded) {
  return !quad.glows && quad.corners[0].color >> 24 == 255 && quad.corners[2].color >> 24 == 255 &&
         (!uploaded || uploaded->opaque);
}

// Paints a part of a picture that is one texel wide or high, such as the stretched edge of a frame. Filling lines with one colour
// is far cheaper than stretching. Returns false if the part has another shape.
bool PaintLines(const Bitmap& bitmap, const SDL_Rect& from, const SDL_FRect& at, SDL_Color tint, bool glows) {
  bool isDot = from.w == 1 && from.h == 1;
  // Along its length the part must be drawn at its own size, one texel per pixel; across it may be
  // stretched at will. A single texel may be stretched both ways and counts as a column with one
  // line.
  bool isRow = from.h == 1 && at.w == static_cast<float>(from.w);
  bool isColumn = isDot || (from.w == 1 && at.h == static_cast<float>(from.h));
  if (!isRow && !isColumn) return false;
  int lines = isColumn ? from.h : from.w;
  auto pixel = [&](int i) { return bitmap.pixels[(from.y + (isColumn ? i : 0)) * bitmap.width + from.x + (isColumn ? 0 : i)]; };
  for (int i = 0, next; i < lines; i = next) {
    // Neighbouring texels of the same colour are joined into one rectangle. In a column of 10
    // texels whose first 4 are equal, `next` stops at 4 and one fill covers these 4 lines.
    for (next = i + 1; next < lines && pixel(next) == pixel(i);) ++next;
    if (pixel(i) >> 24 == 0) continue;
    auto color = bitmap.At(from.x + (isColumn ? 0 : i), from.y + (isColumn ? i : 0));
    auto part = [](float value, Uint8 tint) { return static_cast<Uint8>(std::lround(value * static_cast<float>(tint))); };
    SDL_SetRenderDrawColor(It().renderer, part(color.r, tint.r), part(color.g, tint.g), part(color.b, tint.b),
                           part(color.a, tint.a));
    // For a glowing quad the additive mode that Paint has set stays. Otherwise the mode depends on
    // the run's own alpha, as one part can have both opaque and translucent texels.
    if (!glows)
      SDL_SetRenderDrawBlendMode(It().renderer, part(color.a, tint.a) == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
    auto start = static_cast<float>(i), thick = isDot ? at.h : static_cast<float>(next - i);
    SDL_FRect line = isColumn ? SDL_FRect{at.x, at.y + start, at.w, thick} : SDL_FRect{at.x + start, at.y, thick, at.h};
    SDL_RenderFillRectF(It().renderer, &line);
  }
  return true;
}

// Tries the cheapest way first: a filled rectangle without a picture, then PaintLines, then a
// stretched copy, and triangles for quads that aren't upright. The caller has already set the
// renderer's clip rectangle to `clip`.
void Paint(const Canvas::Quad& quad, const glm::ivec4& clip) {
  auto& it = It();
  auto* to = it.renderer;
  auto& c = quad.corners;
  auto color = ColorOf(c[0].color);
  auto* uploaded = quad.bitmap ? Upload(*quad.bitmap) : nullptr;
  if (quad.bitmap && !uploaded) return;
  auto* texture = uploaded ? uploaded->texture : nullptr;
  auto blend = quad.glows ? SDL_BLENDMODE_ADD : IsOpaque(quad, uploaded) ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND;
  if (texture) SDL_SetTextureBlendMode(texture, blend);
  SDL_SetRenderDrawBlendMode(to, blend);

  if (IsUpright(quad)) {
    // The software renderer rounds down place and size separately, which would leave gaps between neighbours.
    auto low = c[0].at, high = c[2].at;
    // Both edges are rounded instead of place and size. With quads from 10.4 to 20.6 and on to
    // 30.2, the second now covers 20 to 30. Rounding its width of 9.6 down to 9 would end it at 29
    // and leave a gap before a neighbour that starts at 30.
    if (it.isOurs || it.headless) {
      low = glm::floor(low);
      high = glm::floor(high);
    }
    SDL_FRect at{low.x, low.y, high.x - low.x, high.y - low.y};
    if (!texture) {
      SDL_SetRenderDrawColor(to, color.r, color.g, color.b, color.a);
      SDL_RenderFillRectF(to, &at);
      return;
    }
    auto pixel = [](float fraction, int size) { return static_cast<int>(std::lround(fraction * static_cast<float>(size))); };
    int width = quad.bitmap->width, height = quad.bitmap->height;
    int left = pixel(c[0].texel.x, width), top = pixel(c[0].texel.y, height);
    // A part that rounds to no texels at all still takes one, because an empty source rectangle
    // would draw nothing.
    SDL_Rect from{left, top, std::max(1, pixel(c[2].texel.x, width) - left), std::max(1, pixel(c[2].texel.y, height) - top)};
    if (PaintLines(*quad.bitmap, from, at, color, quad.glows)) return;
    // Pictures that are stretched far are cut to the visible part here. The software renderer doesn't draw them when less than
    // one texel is visible.
    auto cut = [](float& start, float& length, int texels, int low, int high) {
      constexpr int farStretched = 4;
      if (length < static_cast<float>(texels * farStretched)) return;
      float end = std::min(start + length, static_cast<float>(high));
      start = std::max(start, static_cast<float>(low));
      length = end - start;
    };
    cut(at.x, at.w, from.w, clip.x, clip.z);
    cut(at.y, at.h, from.h, clip.y, clip.w);
    SDL_SetTextureColorMod(texture, color.r, color.g, color.b);
    SDL_SetTextureAlphaMod(texture, color.a);
    SDL_RenderCopyF(to, texture, &from, &at);
    return;
  }
  SDL_Vertex corners[4];
  for (int i = 0; i < 4; ++i) corners[i] = {{c[i].at.x, c[i].at.y}, ColorOf(c[i].color), {c[i].texel.x, c[i].texel.y}};
  // The software renderer reads outside of a mirrored picture that reaches beyond the screen. So it only gets the visible part.
  bool isMirrored = c[0].at.y == c[1].at.y && c[1].at.x == c[2].at.x && c[3].at.x == c[0].at.x && c[0].at.x > c[1].at.x;
  for (int i = 0; isMirrored && i < 4; ++i) {
    float seen = std::clamp(c[i].at.x, 0.f, static_cast<float>(It().width));
    // Moves the texel along with the corner. If corner 0 is at x = 100 with texel 0 and corner 1
    // at -100 with texel 1, corner 1 is moved to x = 0 and gets texel (0 - 100) / (-100 - 100) =
    // 0.5. The divisor can't be zero, since a mirrored quad has corner 0 to the right of corner 1.
    corners[i].tex_coord.x = c[0].texel.x + (c[1].texel.x - c[0].texel.x) * (seen - c[0].at.x) / (c[1].at.x - c[0].at.x);
    corners[i].position.x = seen;
  }
  const int order[] = {0, 1, 2, 0, 2, 3};
  if (texture) {
    SDL_SetTextureColorMod(texture, 255, 255, 255);
    SDL_SetTextureAlphaMod(texture, 255);
  }
  // If corner 3 lies on corner 0, the quad is a triangle, and the second half of the index list
  // would have no surface.
  SDL_RenderGeometry(to, texture, corners, 4, order, c[3].at == c[0].at ? 3 : 6);
}

// Collects the quads of the present frame, without painting them.
void Note() {
  auto& it = It();
  it.canvas.Begin({it.width, it.height});
  if (it.sceneView)
    Guard("scene view", [&] { it.sceneView(it.canvas); });
  else
    it.canvas.Draw(it.canvas.Whole(), {.atlas = "textures", .name = "night"});
  for (auto& placed : WidgetsInOrder()) {
    it.canvas.Place(placed);
    Guard(placed.widget->Class().name, [&] { placed.widget->Draw(it.canvas); });
  }
}

// A rectangle in whole pixels: left, top, right, bottom.
struct Area : glm::ivec4 {
  // Areas that don't meet give a Shared result whose right or bottom edge lies before its left or
  // top one. It counts as 0 pixels, so testing Pixels() is the way to ask whether areas overlap.
  int64_t Pixels() const { return x < z && y < w ? static_cast<int64_t>(z - x) * (w - y) : 0; }
  Area Shared(const Area& o) const { return {{std::max(x, o.x), std::max(y, o.y), std::min(z, o.z), std::min(w, o.w)}}; }
  Area Joined(const Area& o) const { return {{std::min(x, o.x), std::min(y, o.y), std::max(z, o.z), std::max(w, o.w)}}; }
  static Area Whole() { return {{0, 0, It().width, It().height}}; }
  // Corners from 10.2 to 20.7 give 9 to 22. The clip rectangle is applied last, so the extra pixel
  // doesn't reach beyond it.
  static Area Of(const Canvas::Quad& quad) {  // with one more pixel on each side, because smoothed edges can reach it
    glm::vec2 low = quad.corners[0].at, high = low;
    for (auto& corner : quad.corners) {
      low = glm::min(low, corner.at);
      high = glm::max(high, corner.at);
    }
    return Area{{glm::floor(low) - 1.f, glm::ceil(high) + 1.f}}.Shared({quad.clip});
  }
};

// Keeps the areas free of overlaps and at most 8 in number, so that no pixel is painted for two
// areas. An empty area is dropped first, because joining it would enlarge others for nothing.
void Add(std::vector<Area>& areas, Area area) {
  constexpr size_t most = 8;
  if (!area.Pixels()) return;
  for (size_t i = 0; i < areas.size();) {
    // When the list is full, the new area is joined with the first one even if they don't touch.
    // That paints more than needed but limits the number of passes over the quads.
    if (areas.size() < most && !areas[i].Shared(area).Pixels()) {
      ++i;
      continue;
    }
    area = area.Joined(areas[i]);
    areas.erase(areas.begin() + static_cast<ptrdiff_t>(i));
    // The joined area has grown and may now overlap areas that were already passed, so the search
    // starts again.
    i = 0;
  }
  areas.push_back(area);
}

// The areas in which two frames differ.
std::vector<Area> Changes(const std::vector<Canvas::Quad>& before, const std::vector<Canvas::Quad>& now) {
  std::vector<Area> areas;
  size_t both = std::min(before.size(), now.size()), start = 0, end = 0;
  while (start < both && before[start] == now[start]) ++start;
  while (start + end < both && before[before.size() - 1 - end] == now[now.size() - 1 - end]) ++end;
  for (size_t i = start; i < std::max(before.size(), now.size()) - end; ++i) {
    // Places can be compared one by one only if both lists are equally long. Otherwise the whole
    // middle part counts as changed, with its old and its new quads: the old place has to be
    // repainted as well as the new one.
    if (before.size() == now.size() && before[i] == now[i]) continue;
    if (i + end < before.size()) Add(areas, Area::Of(before[i]));
    if (i + end < now.size()) Add(areas, Area::Of(now[i]));
  }
  return areas;
}

// A large opaque quad. What lies behind it needn't be painted.
struct Cover {
  size_t index;
  Area area;
};
std::vector<Cover> Covers(const std::vector<Canvas::Quad>& quads) {
  std::vector<Cover> covers;
  for (size_t i = 0; i < quads.size(); ++i) {
    auto &from = quads[i].corners[0].at, &to = quads[i].corners[2].at;
    // Rounds inwards, so that only pixels which the quad covers completely count as hidden.
    Area area{{std::ceil(from.x), std::ceil(from.y), std::floor(to.x), std::floor(to.y)}};
    area = area.Shared({quads[i].clip});
    // Only quads over more than a quarter of the screen count, at 1280 x 720 more than 230400
    // pixels. The cheap tests come first, because asking for opacity may have to upload the
    // picture.
    if (area.Pixels() * 4 > Area::Whole().Pixels() && IsUpright(quads[i]) &&
        IsOpaque(quads[i], quads[i].bitmap ? Upload(*quads[i].bitmap) : nullptr))
      covers.push_back({i, area});
  }
  return covers;
}

// Paints a part of the frame's quads: from index `from` to the one before `to`.
void PaintWithin(const Area& area, const std::vector<Cover>& covers, size_t from, size_t to) {
  auto& it = It();
  // Starts as an empty area that no visible one equals, so the first call does set the renderer's
  // clip rectangle. Later calls with the same area are skipped.
  Area clip{glm::ivec4(-1)};
  auto clipTo = [&](const Area& seen) {
    if (seen == clip) return;
    clip = seen;
    SDL_Rect rect{clip.x, clip.y, clip.z - clip.x, clip.w - clip.y};
    SDL_RenderSetClipRect(it.renderer, &rect);
  };
  // Covers from index `to` on aren't painted in this call, so they must not hide anything. This
  // matters when KeepGround paints just the first quads.
  auto hides = [&](const Cover& cover) { return cover.index < to && cover.area.Shared(area) == area; };
  // The black fill isn't needed if one cover fills the area, nor if `from` is above 0, because
  // Paint has then already copied the kept ground there.
  if (from == 0 && std::ranges::none_of(covers, hides)) {
    clipTo(area);
    SDL_SetRenderDrawColor(it.renderer, 0, 0, 0, 255);
    SDL_RenderFillRect(it.renderer, nullptr);
  }
  auto paint = [&](const Canvas::Quad& quad, const Area& seen) {
    if (!seen.Pixels()) return;
    clipTo(seen);
    Paint(quad, clip);
  };
  for (size_t i = from; i < to; ++i) {
    auto& quad = it.canvas.quads[i];
    if (!Area::Of(quad).Shared(area).Pixels()) continue;
    auto seen = Area{quad.clip}.Shared(area);
    // Of the later covers, the one that hides most of this quad is chosen. Parts that only other
    // covers hide are painted in vain, which costs time but doesn't change the picture.
    Area hidden{glm::ivec4(0)};
    for (auto& cover : covers)
      if (auto shared = cover.area.Shared(seen); cover.index > i && cover.index < to && shared.Pixels() > hidden.Pixels())
        hidden = shared;
    if (!hidden.Pixels()) {
      paint(quad, seen);
      continue;
    }
    // Paints what remains around the hidden part as four strips: above, below, left and right.
    // With 0, 0, 100, 100 seen and 20, 30, 80, 100 hidden, they are 100 x 30 above, nothing below,
    // and 20 x 70 on either side. A quad that is hidden completely leaves four empty strips.
    paint(quad, {{seen.x, seen.y, seen.z, hidden.y}});
    paint(quad, {{seen.x, hidden.w, seen.z, seen.w}});
    paint(quad, {{seen.x, hidden.y, hidden.x, hidden.w}});
    paint(quad, {{hidden.z, hidden.y, seen.z, hidden.w}});
  }
}

void Paint(const std::vector<Area>& areas) {
  auto& it = It();
  if (!it.renderer) return;
  auto covers = Covers(it.canvas.quads);
  // The first `start` quads are already in the ground picture, so each area gets its part of that
  // picture and then only the quads after them. At 0 there is no ground, and all quads are
  // painted.
  size_t start = it.ground.quads;
  auto* window = start > 0 ? SDL_GetWindowSurface(it.window) : nullptr;
  for (auto& area : areas) {
    SDL_Rect rect{area.x, area.y, area.z - area.x, area.w - area.y};
    if (window) {
      SDL_SetClipRect(window, nullptr);  // the renderer has left its own clip rectangle there
      SDL_BlitSurface(it.ground.picture, &rect, window, &rect);
    }
    PaintWithin(area, covers, start, it.canvas.quads.size());
  }
  // The renderer may still hold commands back. They must have reached the surface before its
  // pixels are shown, copied or read.
  SDL_RenderFlush(it.renderer);
  it.damaged = false;
}

// With `quads` at 0 Paint starts from the first quad again, and with `mayBe` at 0 KeepGround
// starts a new count. Freeing a null surface does nothing, so this can be called at any time.
void ForgetGround() {
  auto& ground = It().ground;
  SDL_FreeSurface(std::exchange(ground.picture, nullptr));
  ground.quads = ground.mayBe = 0;
}
// Most of a scene stands still while figures move on it. The first quads that have stayed the same for some frames are painted
// once and kept as a picture. True: this picture is new, so the whole frame must be painted.
bool KeepGround() {
  constexpr int longEnough = 5;
  constexpr size_t worthIt = 20;
  auto& it = It();
  auto& ground = it.ground;
  auto same = static_cast<size_t>(std::ranges::mismatch(it.drawn, it.canvas.quads).in1 - it.drawn.begin());
  // The kept picture holds exactly the first `ground.quads` quads, so it is useless as soon as one
  // of them changes.
  if (it.damaged || same < ground.quads) ForgetGround();
  // Within one count `mayBe` can only shrink, to the smallest number of equal quads in these
  // frames. Present returns early for a frame without changes, so such frames aren't counted.
  if (ground.mayBe == 0 || same < ground.mayBe) {
    ground.mayBe = same;
    ground.frames = 0;
  }
  ++ground.frames;
  if (ground.frames < longEnough) return false;
  // Setting `mayBe` to 0 starts the next count, in which the ground can be found to be larger than
  // now.
  size_t quads = std::exchange(ground.mayBe, 0);
  // A new picture must hold at least 20 quads more than the present one. With 100 kept, 110 still
  // quads change nothing, while 120 replace the picture.
  if (quads < ground.quads + worthIt) return false;
  ForgetGround();
  // This paints over the figures and widgets that were on the window, which is why the caller has
  // to paint the whole frame afterwards.
  PaintWithin(Area::Whole(), Covers(it.canvas.quads), 0, quads);
  SDL_RenderFlush(it.renderer);
  auto* window = SDL_GetWindowSurface(it.window);
  ground.picture = window ? SDL_ConvertSurface(window, window->format, 0) : nullptr;
  // Without blending the ground replaces the old pixels instead of mixing with them.
  if (ground.picture) SDL_SetSurfaceBlendMode(ground.picture, SDL_BLENDMODE_NONE);
  // If the copy failed, `quads` stays 0 and Paint works without a ground.
  ground.quads = ground.picture ? quads : 0;
  return true;
}

// Keeps both sides at 1 or more, which UnitsPerPixel needs, as it divides by them.
void TakeSize() {
  auto& it = It();
  SDL_GetRendererOutputSize(it.renderer, &it.width, &it.height);
  it.width = std::max(it.width, 1);
  it.height = std::max(it.height, 1);  // a minimized window has no size
}

// Whether the machine has a GPU. Without one OpenGL is only emulated, which takes several times as long as drawing by software.
bool HasGpu() {
  auto isThere = [](const char* device) { return std::filesystem::exists(device); };
  // Without one of these device files the answer is no, and no OpenGL context has to be made to
  // find out.
  if (std::ranges::none_of(std::array{"/dev/dri/renderD128", "/dev/nvidia0", "/dev/dxg"}, isThere)) return false;
  auto* window = SDL_CreateWindow("", 0, 0, 16, 16, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
  auto* context = window ? SDL_GL_CreateContext(window) : nullptr;
  std::string_view name;
  constexpr unsigned glRenderer = 0x1f01;
  using GetString = const char* (*)(unsigned);
  if (auto get = context ? reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString")) : nullptr)
    if (auto* text = get(glRenderer)) name = text;
  bool pretends = std::ranges::any_of(std::array{"llvmpipe", "softpipe", "swrast", "Software", "SWR"},
                                      [&](auto* word) { return name.find(word) != name.npos; });
  // `name` points to text that belongs to the context, so it must be judged before the context is
  // deleted. An empty name, from a context that couldn't be made, counts as no GPU.
  bool has = !name.empty() && !pretends;
  if (context) SDL_GL_DeleteContext(context);
  if (window) SDL_DestroyWindow(window);
  return has;
}

void OnKey(const SDL_Keysym& key) {
  static const std::map<SDL_Keycode, Input::Key> keys = {
      {SDLK_ESCAPE, Input::Key::Back},         {SDLK_AC_BACK, Input::Key::Back}, {SDLK_RETURN, Input::Key::Enter},
      {SDLK_KP_ENTER, Input::Key::Enter},      {SDLK_LEFT, Input::Key::Left},    {SDLK_RIGHT, Input::Key::Right},
      {SDLK_BACKSPACE, Input::Key::Backspace}, {SDLK_DELETE, Input::Key::Delete}};
  static const std::map<SDL_Keycode, Editing::Key> editing = {
      {SDLK_TAB, Editing::Key::Next}, {SDLK_HOME, Editing::Key::Home}, {SDLK_END, Editing::Key::End}};
  if (auto known = keys.find(key.sym); known != keys.end()) return Input::KeyDown(known->second);
  if (auto known = editing.find(key.sym); known != editing.end()) return Editing::Press(known->second);
  // From here on only shortcuts with Ctrl or the GUI key count. Other keys arrive as text through
  // SDL_TEXTINPUT.
  if (!(key.mod & (KMOD_CTRL | KMOD_GUI))) return;
  if (key.sym == SDLK_a) return Editing::Press(Editing::Key::SelectAll);
  if (key.sym == SDLK_v) {
    auto* text = SDL_GetClipboardText();
    Input::Text(text ? text : "");
    // The text from the clipboard belongs to the caller and must be released with SDL_free.
    return SDL_free(text);
  }
  auto selected = Editing::Selected();
  if (selected.empty() || (key.sym != SDLK_c && key.sym != SDLK_x)) return;
  SDL_SetClipboardText(selected.c_str());
  // Cutting is copying followed by a press of Delete, so the selection has to be read before.
  if (key.sym == SDLK_x) Input::KeyDown(Input::Key::Delete);
}

// Logs first, because the SDL calls in Close could replace the error message. Close then releases
// what Open had already made.
bool Fail(const char* what) {
  Log::Error(Str(what, ": ", SDL_GetError()));
  Screen::Close();
  return false;
}
}  // namespace

int Screen::Width() { return It().width; }
int Screen::Height() { return It().height; }
float Screen::UnitsPerPixel() {
  auto& cut = It().cutOut;
  glm::vec2 pixels(Width(), Height()),
      clear = glm::max(pixels - 2.f * glm::max(glm::vec2(cut), glm::vec2(cut.z, cut.w)), pixels / 2.f);
  // The larger ratio makes the design fit both ways. On 1280 x 960 pixels the ratios are 1.5 and
  // 1.125; with 1.5 the screen is 1920 x 1440 units.
  return std::max(designWidth / clear.x, designHeight / clear.y);
}
glm::vec2 Screen::Size() { return glm::vec2(Width(), Height()) * UnitsPerPixel(); }
void Screen::SetCutOut(glm::vec4 pixels) { It().cutOut = glm::max(pixels, 0.f); }
glm::vec4 Screen::CutOut() { return It().cutOut * UnitsPerPixel(); }
glm::vec2 Screen::ToUi(glm::vec2 pixel) {
  // On 1280 x 720 pixels, with 1.5 units each, the top left pixel 0, 0 becomes -960, 540. ToPixel
  // is the inverse.
  return glm::vec2(pixel.x - static_cast<float>(Width()) / 2, static_cast<float>(Height()) / 2 - pixel.y) * UnitsPerPixel();
}
glm::vec2 Screen::ToPixel(glm::vec2 ui) { return glm::vec2(ui.x, -ui.y) / UnitsPerPixel() + glm::vec2(Width(), Height()) / 2.f; }

bool Screen::Open(const Options& options) {
  Close();
  auto& it = It();
  it.width = options.width;
  it.height = options.height;
  it.headless = options.headless;
  if (options.headless) {
    it.surface = SDL_CreateRGBSurfaceWithFormat(0, it.width, it.height, 32, SDL_PIXELFORMAT_ARGB8888);
    if (it.surface) it.renderer = SDL_CreateSoftwareRenderer(it.surface);
    if (!it.renderer) return Fail("can't make a picture in memory");
  } else {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return Fail("can't open a window (--headless needs none)");
    // The hints must be set before the window and its renderer are made, because SDL reads them
    // then.
    if (!HasGpu()) {
      SDL_SetHint(SDL_HINT_RENDER_DRIVER, "software");
      SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");  // otherwise the picture would go to the screen through OpenGL
    }
    it.window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, it.width, it.height,
                                 SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (it.window) it.renderer = SDL_CreateRenderer(it.window, -1, 0);
    if (!it.renderer) return Fail("can't open a window (--headless needs none)");
    // On a dense display the window can have more pixels than the size that was asked for.
    TakeSize();
    SDL_RendererInfo info{};
    it.isOurs = SDL_GetRendererInfo(it.renderer, &info) == 0 && info.flags & SDL_RENDERER_SOFTWARE;
  }
  // The new number makes Upload treat the textures of earlier renderers as gone.
  ++it.renderers;
  it.damaged = true;
  return true;
}

// The renderer goes first, as it draws into the window or the surface. Each pointer is set to
// null, so closing twice does no harm, and an Uploaded that is destroyed later leaves its texture
// alone.
void Screen::Close() {
  auto& it = It();
  ForgetGround();
  if (it.renderer) SDL_DestroyRenderer(std::exchange(it.renderer, nullptr));
  if (it.window) SDL_DestroyWindow(std::exchange(it.window, nullptr));
  SDL_FreeSurface(std::exchange(it.surface, nullptr));
}

bool Screen::PollEvents() {
  auto& it = It();
  if (!it.window) return true;
  // The window's own units may be larger than pixels.
  int windowWidth, windowHeight;
  SDL_GetWindowSize(it.window, &windowWidth, &windowHeight);
  // If a window 640 units wide has 1280 pixels, the zoom is 2 and a click at 100 is at pixel 200.
  float zoom = static_cast<float>(it.width) / static_cast<float>(std::max(1, windowWidth));
  auto pixel = [zoom](int x, int y) { return glm::vec2(x, y) * zoom; };
  for (SDL_Event event; SDL_PollEvent(&event);) switch (event.type) {
      case SDL_QUIT:
        return false;
      case SDL_WINDOWEVENT:
        if (bool leaves = event.window.event == SDL_WINDOWEVENT_MINIMIZED;
            (leaves || event.window.event == SDL_WINDOWEVENT_RESTORED) && it.isAway != leaves) {
          it.isAway = leaves;
          if (Runner::onPresence)
            Guard("coming and going", [leaves] { Runner::onPresence(leaves ? Runner::Presence::Left : Runner::Presence::Back); });
        }
        // Done for all window events, not just a change of size, because the content of the window
        // may be lost, for instance after it was covered.
        TakeSize();
        it.damaged = true;
        break;
      case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT) Input::PointerDown(pixel(event.button.x, event.button.y));
        break;
      case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT) Input::PointerUp(pixel(event.button.x, event.button.y));
        break;
      case SDL_MOUSEMOTION:
        Input::PointerMove(pixel(event.motion.x, event.motion.y));
        break;
      case SDL_FINGERDOWN:
      case SDL_FINGERMOTION:
        // SDL gives the place of a finger as a fraction of the window, from 0 to 1, so it is
        // multiplied by the size in pixels and not by `zoom`.
        Input::FingerAt(event.tfinger.fingerId, glm::vec2(event.tfinger.x, event.tfinger.y) * glm::vec2(it.width, it.height));
        break;
      case SDL_FINGERUP:
        Input::FingerUp(event.tfinger.fingerId);
        break;
      case SDL_MOUSEWHEEL:
        Input::Wheel(Input::Pointer(), event.wheel.preciseY);
        break;
      case SDL_TEXTINPUT:
        Input::Text(event.text.text);
        break;
      case SDL_KEYDOWN:
        OnKey(event.key.keysym);
        break;
    }
  return true;
}

bool Screen::IsSeen() {
  auto* window = It().window;
  return !window || !(SDL_GetWindowFlags(window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN));
}
void Screen::Present() {
  auto& it = It();
  if (!it.window || !it.renderer || !IsSeen()) return;
  Pictures::inTime = true;
  Note();
  Pictures::inTime = false;
  if (!it.damaged && it.canvas.quads == it.drawn) return;
  // A GPU paints the whole frame each time.
  bool isAnew = !it.isOurs || it.damaged;
  // KeepGround has to run even if the whole frame will be painted anyway: it counts the frames and
  // drops the ground of a damaged window. It must come before Paint, which clears `damaged`.
  if (it.isOurs) isAnew |= KeepGround();
  auto areas = isAnew ? std::vector{Area::Whole()} : Changes(it.drawn, it.canvas.quads);
  Paint(areas);
  if (it.isOurs) {
    std::vector<SDL_Rect> changed;
    for (auto& area : areas) changed.push_back({area.x, area.y, area.z - area.x, area.w - area.y});
    // Only the changed rectangles are sent to the screen; the rest of the window still shows the
    // last frame.
    SDL_UpdateWindowSurfaceRects(it.window, changed.data(), static_cast<int>(changed.size()));
  } else {
    SDL_RenderPresent(it.renderer);
  }
  // The painted quads become the ones that the next frame is compared with. Swapping avoids
  // copying the list.
  std::swap(it.drawn, it.canvas.quads);
}

void Screen::Draw() {
  // Without a ground, all quads are painted from the first one on. This doesn't bring the picture
  // to the window, nor does it update `drawn`.
  ForgetGround();
  Note();
  Paint({Area::Whole()});
}

bool Screen::Save(const std::string& path) {
  auto& it = It();
  if (!it.renderer) {
    Log::Error("no screen is open, so it has no picture");
    return false;
  }
  Draw();
  // An error here is ignored, also the one for a path without a folder. If the folder is really
  // missing, writing the picture fails below and is logged.
  std::error_code ignored;
  std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
  auto* picture = SDL_CreateRGBSurfaceWithFormat(0, it.width, it.height, 24, SDL_PIXELFORMAT_RGB24);
  // Stops at the first step that fails. SDL_image reports its errors through SDL_GetError as well,
  // so one message serves all three steps.
  bool saved = picture &&
               SDL_RenderReadPixels(it.renderer, nullptr, SDL_PIXELFORMAT_RGB24, picture->pixels, picture->pitch) == 0 &&
               IMG_SavePNG(picture, path.c_str()) == 0;
  if (!saved) Log::Error(Str("can't save ", path, ": ", SDL_GetError()));
  SDL_FreeSurface(picture);
  // Draw has painted a frame that `drawn` doesn't know of, so the next Present must not rely on
  // comparing quads.
  it.damaged = true;
  return saved;
}

// Only landscape is allowed in either case: both directions when unlocked, a single one, chosen by
// the display's present orientation, when locked.
void Screen::LockOrientation(bool locked) {
  bool isFlipped = SDL_GetDisplayOrientation(0) == SDL_ORIENTATION_LANDSCAPE_FLIPPED;
  SDL_SetHint(SDL_HINT_ORIENTATIONS, !locked ? "LandscapeLeft LandscapeRight" : isFlipped ? "LandscapeLeft" : "LandscapeRight");
}
// An empty function brings back the default background, because Note tests for it in each frame.
void Screen::SetSceneView(std::function<void(Canvas&)> draw) { It().sceneView = std::move(draw); }
