/*
 * Runs a scripted scene as one coroutine: the curtain rises, the guest's words pop up and vanish,
 * the curtain falls and a closing line is typed. Play holds the whole timetable and overlaps
 * animations by waiting for less time than they take. It ends by closing the panel, and _OnClose
 * stops it at any earlier point.
 */
#include "core/localization.h"
#include "core/text.h"
#include "gear/palace/guest_panel.h"
#include "gear/palace/ids.h"
#include "staticdata/battle/heroes.h"
#include "ui/anim_center.h"

using NorvikLocalization::Get;

// A little play that the guest puts on. The player only watches.
class UIHaremSleepActivityPanel : public PalaceGamePanel {
 public:
  CHILD(SceneObject, lianziObj);  // the curtain
  CHILD(SceneObject, paopaozi1);  // what the guest says behind it
  CHILD(Label, words);
  CHILD(TypewriterEffectEx, paopaozi2);
  SETTING(float, HightPos, 900);  // where the raised curtain hangs
  SETTING(float, lianziUp, 1.6f);
  SETTING(float, paopaoup1, 0.4f);
  SETTING(float, speaks, 1);             // seconds that the words can be read
  SETTING(std::string, usualWords, "");  // said by guests who have no words of their own

  void _OnOpen(const Args& args) override {
    PalaceGamePanel::_OnOpen(args);
    auto hero = HeroTemplateVODataCenter::GetTemplateVO(args.Get<int>(0), true);
    playing_ = Play(args.Get<int>(0), hero ? Get("Harem_unHaveSleepTips", Get(hero->nameType)) : "");
  }
  void _OnClose() override {
    // The routine goes first, as it could otherwise start another animation after StopAnim.
    playing_.Stop();
    UIAnimCenter::StopAnim(this);
    PalaceGamePanel::_OnClose();
  }

 private:
  // The closing line is taken by value, since the routine outlives the call that starts it.
  Routine Play(int hero, std::string end) {
    glm::vec3 down(0), up(0, HightPos, 0), none(0), full(1);
    auto draw = [this](glm::vec3 from, glm::vec3 to) {
      UIAnimCenter::StartAnim(this, lianziObj, from, to, CurveMethod::Pos_Linear, lianziUp);
    };
    auto grow = [this](glm::vec3 from, glm::vec3 to) {
      UIAnimCenter::StartAnim(this, paopaozi1, from, to, CurveMethod::Scale_EastOut, paopaoup1);
    };
    paopaozi2->SetText("");
    words->SetText(WordsOf(hero, "Palace_Play_", usualWords));
    lianziObj->position = down;
    paopaozi1->scale = none;
    constexpr float rest = 1, almostUp = 1.4f, half = 0.5f;
    co_await Seconds(rest);
    draw(down, up);
    // The curtain needs 1.6 seconds by default, so the words begin to grow 0.2 seconds before it
    // is fully up.
    co_await Seconds(almostUp);
    grow(none, full);
    // The growing counts in this time: of 1 second, 0.6 are left at full size.
    co_await Seconds(speaks);
    grow(full, none);
    co_await Seconds(rest);
    draw(up, down);
    co_await Seconds(almostUp);
    paopaozi2->Type(end);
    co_await Until([this] { return !paopaozi2->isActive(); });
    // Set only once the closing line has been typed; a panel that is closed earlier doesn't get
    // this far.
    isPlayed_ = true;
    co_await Seconds(half + half);
    CloseClick();
  }
  Routine playing_;
};
COMPONENT(UIHaremSleepActivityPanel, PalaceGamePanel);
PANEL(UIHaremSleepActivityPanel, UIPanelDefine::UIHaremSleepActivityPanel);
