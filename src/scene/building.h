#pragma once
#include "engine/ui/widgets.h"

enum class EmBuildingName : int {
  None,
  CityInstanceEntrance,
  CityArena,
  CityJuXianTai,
  CityKunLunMirror,
  CityLunHuiFurnase,
  CityGrabField,
  CityShop,
  CityMysteriousShop,
  CityInfiniteTower,
  CityMailOffice,
  CityGuillotineForMonsters,
  CityLookForFairy,
  CityClub,
  CityHarem,
  CityBlackMarketTip,
  CityInstance,
  CityGodClub,
  CityCreationArray,
  CityTreeOfProphet,
  CitySmithy,
  CityDailyInstance,
  CityTavernQuest,
  CityPVPEntry,
  CityChanglleEntry,
  ClubHall = 100,
  ClubTreasury,
  ClubContribution,
  ClubInstance,
  ClubRedEnvelope,
  ClubFight,
  ClubNotice,
  ClubShakeDice,
  ClubWar,
  Flight
};

// A building that leads to a feature. The scene's level manager opens that feature.
class IrregularObject : public Component {
 public:
  SETTING(EmBuildingName, buldingName, EmBuildingName::None);
  SETTING(int, functionID, 0);  // 0: always open

  void OnPress(bool down);
  void OnClick() { CallLater(&IrregularObject::OnFunClick, 0.2f); }  // a moment later, so that the press is seen
  void OnFunClick();
  void HideBorder() { SetBorder(0); }
  void SetBorder(float strength);     // the building shrinks a little while it is pressed
  void SetLockStatus(bool isLocked);  // darkens the building
};
