#pragma once
#include "engine/routine.h"
#include "hero/recruit/recruit_data_center.h"
#include "ui/countdown.h"
#include "ui/item_icon.h"

// One kind of recruiting: its price for one draw and for ten, and the time to the next free one.
class UIRecruitItemCtrl : public Component {
 public:
  SETTING(int, recruitOnceID, RecruitTypes::LimitRecruitOne);
  SETTING(int, recruitTenTimesID, RecruitTypes::LimitRecruitTen);
  CHILD(UIIconCtrl, consumeItem);  // what it takes, with how many the player has
  CHILD(UIIconCtrl, onceConsumeItem);
  CHILD(UIIconCtrl, tenTimesConsumeItem);
  CHILD(SceneObject, onceConsumeFree);
  CHILD(UICountDownTimer, countdownLable);
  CHILD(SceneObject, firstTenDiaTips);  // until ten were drawn at once for the first time

  void SetData();
  void OnRecruitOnceClick();
  void OnRecruitTenClick();

 private:
  bool IsWaiting() const;
  void MakeSureRecruitOne(bool diamonds);
  void MakeSureRecruitTen(bool diamonds);
  void Recruit(int recruitID, bool diamonds);
  void RecruitHero(const Args& args);
  Routine DelayShow(Args args);

  bool isOnceUseItem_ = true, isTenthUseItem_ = true;
  double waitsUntil_ = 0;
};
