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
  OPTIONAL_CHILD(Label, timeLbl);  // the hours that the item lets pass at once

  SETTING(bool, showTipsOnClick, false);
  SETTING(std::string, functionName, "");    // a tap calls this operation with the icon, on a parent
  OPTIONAL_CHILD(SceneObject, msgReceiver);  // or on this object
  SETTING(int, functionParamenter, 0);       // a value for that operation to read
  SETTING(bool, showZeroCount, false);
  SETTING(bool, showOneCount, false);                      // SetInfo(name, ...) shows a count of 0 too
  SETTING(std::string, equipStarName, "equipment_star0");  // the stars of gear: this and their number

  void SetInfo(int id, int type, int64_t count = 0, bool formateNum = true);          // hides a count of 0
  void SetInfoWithJudge(const CommonItemInfoBundle& bundle, bool formateNum = true);  // with ownCount as the count
  // The caller gives each part. The name keeps its colour.
  void SetInfo(const std::string& name, int64_t number, int imageID, int grade, int heroUpImg = 0, bool isGoldPurpleHero = false);
  void SetNone();

  // Items in the player's bags, with their counts. Only chips show their names. The features that own the bags define
  // these functions.
  void SetEquipWithOutName(const EquipDataInfo& equip);
  void SetOrnamentWithOutName(const OrnamentDataInfo& ornament);
  void SetItemWithOutName(const ItemDataInfo& item);
  void SetFragmentWithOutName(const FragmentDataInfo& fragment);
  void SetHeroFragmentWithOutName(const HeroDebrisData& fragment);
  void SetOrnamentChips(const OrnamentChipsDataInfo& chips);
  void SetOrnamentChipTempVO(const OrnamentsTemplateVO& ornament);

  void SetStarSpriteWithJudge(int type, int starNum);
  void SetGrey(bool grey);
  // Replaces what a tap does.
  void SetOnClickFunc(std::function<void(UIIconCtrl&)> call);

  int itemType = 0, itemId = 0, itemGrade = 0;

  virtual void OnClick();
  void OnCreate() override { ListenToTaps(); }

 private:
  void ListenToTaps();  // an icon that does nothing leaves taps to the widget below
  std::function<void(UIIconCtrl&)> clicked_;
};
