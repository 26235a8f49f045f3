#pragma once
#include "ui/images.h"
#include "ui/rewards.h"

struct EquipDataInfo;
struct FragmentDataInfo;
struct HeroDebrisData;
struct ItemDataInfo;
struct OrnamentChipsDataInfo;
struct OrnamentDataInfo;
struct OrnamentsTemplateVO;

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
  SETTING(std::string, functionName, "");    // the operation that a tap calls with this icon, found as a button's
  OPTIONAL_CHILD(SceneObject, msgReceiver);  // or here
  SETTING(int, functionParamenter, 0);       // for it to read
  SETTING(bool, showZeroCount, false);
  SETTING(bool, showOneCount, false);                      // the same for what is shown part by part
  SETTING(std::string, equipStarName, "equipment_star0");  // and a number: the stars of gear

  void SetInfo(int id, int type, int64_t count = 0, bool formateNum = true);          // no count for 0
  void SetInfoWithJudge(const CommonItemInfoBundle& bundle, bool formateNum = true);  // with ownCount as the count
  // Part by part, with the name as it is.
  void SetInfo(const std::string& name, int64_t number, int imageID, int grade, int heroUpImg = 0, bool isGoldPurpleHero = false);
  void SetNone();

  // What lies in the player's bags, with its count; the name stands elsewhere on those screens, but for chips. The bags' own
  // features fill them in.
  void SetEquipWithOutName(const EquipDataInfo& equip);
  void SetOrnamentWithOutName(const OrnamentDataInfo& ornament);
  void SetItemWithOutName(const ItemDataInfo& item);
  void SetFragmentWithOutName(const FragmentDataInfo& fragment);
  void SetHeroFragmentWithOutName(const HeroDebrisData& fragment);
  void SetOrnamentChips(const OrnamentChipsDataInfo& chips);
  void SetOrnamentChipTempVO(const OrnamentsTemplateVO& ornament);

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
