#pragma once
#include "engine/routine.h"
#include "hero/recruit/recruit_data_center.h"
#include "net/asked.h"
#include "ui/countdown.h"
#include "ui/item_icon.h"
#include "ui/particle_effects.h"

// One kind of recruiting: its price for one draw and for ten, and the time to the next free one.
class UIRecruitItemCtrl : public Component {
 public:
  SETTING(int, recruitOnceID, RecruitTypes::LimitRecruitOne);
  SETTING(int, recruitTenTimesID, RecruitTypes::LimitRecruitTen);
  SETTING(bool, asksBeforeTen, true);
  SETTING(std::string, waitTip, "");  // tip for a touch while a draw is running
  SETTING(float, effectBefore, 0);    // seconds that the effect of a draw plays before it is asked for; 0: it plays afterwards
  CHILD(UIIconCtrl, consumeItem);     // the price, with how much of it the player has
  CHILD(UIIconCtrl, onceConsumeItem);
  CHILD(UIIconCtrl, tenTimesConsumeItem);
  CHILD(SceneObject, onceConsumeFree);
  CHILD(UICountDownTimer, countdownLable);
  CHILD(SceneObject, firstTenDiaTips);  // shown until the first draw of ten
  CHILD(UIParticleEffect, effect);      // plays for the draws of this control

  void SetData();
  void OnRecruitOnceClick();
  void OnRecruitTenClick();
  bool IsWaiting() const;             // a draw is running; then a tip says so
  void Cancel() { showing_.Stop(); }  // called when the screen closes; a draw that wasn't sent yet won't be

 private:
  void MakeSureRecruitOne(bool diamonds);
  void MakeSureRecruitTen(bool diamonds);
  bool Decide(int recruitID, bool diamonds);  // false: it can't be paid
  void SendToServer(int recruitID);
  Routine SendLater(int recruitID);
  void Send(int recruitID);
  void PlayEffect();
  void RecruitHero(const Args& args);
  Routine DelayShow(Args args);

  bool isOnceUseItem_ = true, isTenthUseItem_ = true;
  RecruitDataCenter::Draw draw_;  // the last one that was decided
  bool isTenTimesTiped_ = false;  // the player has agreed to ten since the last touch
  bool IsDrawing() const { return asked_.IsOpen() || (asked_.WasTaken() && !hasCome_); }
  Asked asked_;
  bool hasCome_ = false;  // the heroes have come, which may be some frames after the answer
  Routine showing_;       // the effect before the draw, or before its heroes are shown
};
