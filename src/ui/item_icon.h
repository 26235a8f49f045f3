#pragma once
#include "ui/images.h"
#include "ui/rewards.h"

// The icon of anything that has a kind and an id: its picture in the frame of its quality, how many there are, stars, camp and
// marks. What a template leaves out isn't shown: most icons have no name.
//   icon->SetInfo(hero->heroID, ItemKinds::Hero);
class UIIconCtrl : public Component {
 public:
  CHILD(UIImageCtrl, iconImg);
  CHILD(Sprite, qualityBg);
  CHILD(Label, lblNumber);
  OPTIONAL_CHILD(Label, lblName);
  OPTIONAL_CHILD(UIImageCtrl, heroLevelImg);
  OPTIONAL_CHILD(Sprite, stars);
  OPTIONAL_CHILD(Sprite, campType);
  OPTIONAL_CHILD(Sprite, heroFragmentMark);
  OPTIONAL_CHILD(UIImageCtrl, yuHunFrameBg);
  OPTIONAL_CHILD(UIImageCtrl, yuHunPosIcon);
  OPTIONAL_CHILD(UIImageCtrl, yuHunStarImageCtrl);
  OPTIONAL_CHILD(Label, timeLbl);  // how much time the item passes

  SETTING(bool, showTipsOnClick, false);
  SETTING(std::string, functionName, "");  // the operation that a tap calls with this icon, found as a button's
  SETTING(bool, showZeroCount, false);
  SETTING(std::string, equipStarName, "equipment_star0");  // and a number: the stars of gear

  void SetInfo(int id, int type, int64_t count = 0, bool formateNum = true);          // no count for 0
  void SetInfoWithJudge(const CommonItemInfoBundle& bundle, bool formateNum = true);  // with ownCount as the count
  void SetNone();
  void SetStarSpriteWithJudge(int type, int starNum);
  void SetGrey(bool grey);
  // What a tap does instead.
  void SetOnClickFunc(std::function<void(UIIconCtrl&)> call);

  int itemType = 0, itemId = 0, itemGrade = 0;

  virtual void OnClick();
  void OnCreate() override { ListenToTaps(); }

 private:
  void ListenToTaps();  // icons that do nothing leave the tap to what they stand on
  std::function<void(UIIconCtrl&)> clicked_;
};
