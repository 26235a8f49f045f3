#include "ui/slide_message.h"

#include "engine/clock.h"

namespace {
// Tells of swipes that begin in the region. Lists that scroll to the side keep their swipes.
class UISlideMessage : public Component {
 public:
  SETTING(float, slideRegionX, 0);  // from the middle of the screen
  SETTING(float, slideRegionY, 0);
  SETTING(float, slideRegionWidth, 1920);
  SETTING(float, slideRegionHeight, 1080);
  SETTING(std::string, msgHandle, "OnSlide");
  OPTIONAL_CHILD(SceneObject, msgReceiver);  // else the nearest component above that has the operation

  void OnDragStart() {
    auto from = glm::abs(Screen::ToUi(Input::Pointer()) - glm::vec2(slideRegionX, slideRegionY)) * 2.f;
    startSlide = from.x <= slideRegionWidth && from.y <= slideRegionHeight;
    dragAmount = {0, 0};
    dragStartTime = Clock::GameTime();
  }
  void OnDrag(glm::vec2 units) { dragAmount += units; }
  void OnDragEnd() {
    constexpr double longest = 0.3;
    constexpr float shortest = 50, straight = 0.9f;
    if (!startSlide) return;
    startSlide = false;
    if (Clock::GameTime() - dragStartTime > longest) return;
    if (std::abs(dragAmount.x) < shortest || std::abs(dragAmount.x) <= straight * glm::length(dragAmount)) return;
    auto way = Store(dragAmount.x > 0 ? EmSlideDirection::right : EmSlideDirection::left);
    if (msgReceiver)
      msgReceiver->Tell(msgHandle, way);
    else
      CallAbove(*this, msgHandle, way);
  }

 private:
  bool startSlide = false;
  glm::vec2 dragAmount{0};
  double dragStartTime = 0;
};
COMPONENT(UISlideMessage, Component, OnDragStart, OnDrag, OnDragEnd);
}  // namespace
COMPONENT(UIDotItem, UISuperGridItemCtrl);
