#include "engine/world/figure.h"

#include "engine/clock.h"
#include "engine/ui/canvas.h"
#include "engine/ui/kept.h"

COMPONENT(Figure, Visual);

namespace {
// In each frame only a few new pictures of small figures are drawn, so that a crowd doesn't slow down the game. The other figures
// keep their last picture until it is their turn.
constexpr int newOnesAFrame = 3;
constexpr float large = 220;  // height in pixels; larger figures are drawn more precisely

// Rounds a pose, so that poses without a visible difference share a picture.
Pose Rounded(const Pose& pose, float step) {
  constexpr size_t count = sizeof(Pose) / sizeof(float);
  float parts[count];
  std::memcpy(parts, &pose, sizeof pose);
  for (auto& part : parts) part = std::round(part / step) * step + 0.f;  // never -0
  Pose rounded;
  std::memcpy(&rounded, parts, sizeof parts);
  rounded.cheer = std::round(pose.cheer) + 0.f;
  return rounded;
}
}  // namespace

const Look& Figure::TakeLook() {
  if (model != lookOf_) {
    lookOf_ = model;
    look_ = Look::Named(model);
    shownKey_ = 0;
  }
  return look_;
}
void Figure::Draw(Canvas& canvas, const View& view) {
  TakeLook();
  auto& owner = Owner();
  auto place = view.Find(owner.WorldPosition());
  auto toWorld = owner.WorldMatrix();
  float size = glm::length(glm::vec3(toWorld[1])) * place.scale * canvas.PixelsPerUnit();  // pixels for one unit of the figure
  if (size <= 0 || sharedMaterial->color.a <= 0) return;
  bool isLarge = size * height > large;
  // Sizes are rounded, so that a figure that comes nearer isn't drawn anew for each pixel.
  size = isLarge ? std::round(size * height) / height : std::exp2(std::round(std::log2(size) * 12) / 12);

  glm::vec3 faces(toWorld[2]);
  float degrees = glm::degrees(std::atan2(glm::dot(faces, view.right), -glm::dot(faces, view.ahead)));
  // In a crowd nobody turns fully to the side, so that faces stay visible.
  if (!isLarge) degrees -= 40 * std::sin(glm::radians(degrees));
  float step = isLarge ? 3 : 22.5f;
  degrees = std::round(degrees / step) * step;
  if (degrees <= -180) degrees += 360;

  auto seen = Rounded(pose, isLarge ? 1.5f : 6);
  look_.isGray = sharedMaterial->isGray;
  auto key = Key(look_.seed, look_.arms, look_.isGray, seen, degrees + 0.f, size);
  if (key != shownKey_ && isLarge) {  // a large picture is rarely needed again, and too large to keep
    shown_ = Make(look_, seen, degrees, size);
    shownKey_ = key;
  } else if (key != shownKey_) {
    static Remembered<Picture> pictures;
    static int frame = 0, made = 0;
    if (frame != Clock::FrameCount()) {
      frame = Clock::FrameCount();
      made = 0;
    }
    if (!shown_.bitmap || made < newOnesAFrame || pictures.Has(key)) {
      shown_ = pictures.Get(key, [&] {
        ++made;
        return Make(look_, seen, degrees, size);
      });
      shownKey_ = key;
    }
  }
  canvas.Stamp(place.at, shown_.bitmap, shown_.feet, sharedMaterial->color);
}

Figure::Picture Figure::Make(const Look& look, const Pose& pose, float degrees, float pixelsPerUnit) {
  // Room for a raised weapon on every side, then cut to what is drawn.
  glm::vec2 room(150, 235), below(0, 60);
  int width = static_cast<int>(room.x * 2 * pixelsPerUnit) + 2, whole = static_cast<int>((room.y + below.y) * pixelsPerUnit) + 2;
  Bitmap sheet(width, whole);
  glm::vec2 feet = glm::round(room * pixelsPerUnit);
  {
    Painter painter(sheet);
    painter.Move(feet.x, feet.y).Zoom(pixelsPerUnit, pixelsPerUnit);
    DrawFigure(painter, look, pose, degrees);
  }
  glm::ivec2 low(width, whole), high(0);
  for (int y = 0; y < whole; ++y)
    for (int x = 0; x < width; ++x)
      if (sheet.pixels[static_cast<size_t>(y) * width + x] >> 24) {
        low = glm::min(low, {x, y});
        high = glm::max(high, {x + 1, y + 1});
      }
  if (low.x >= high.x) return {};
  auto cut = std::make_shared<Bitmap>(high.x - low.x, high.y - low.y);
  for (int y = 0; y < cut->height; ++y)
    std::copy_n(&sheet.pixels[static_cast<size_t>(y + low.y) * width + low.x], cut->width,
                &cut->pixels[static_cast<size_t>(y) * cut->width]);
  if (look.isGray) cut->MakeGrey();
  return {cut, feet - glm::vec2(low)};
}

void Figure::LateStep() {
  if (!head && !hand && !trunk) return;
  auto stance = Stance::Of(pose);
  if (head) head->position = stance.head;
  if (hand) hand->position = stance.arms[0].to;
  if (trunk) trunk->position = stance.middle;
}
