#include "city/level_manager_city.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "player/stamina.h"
#include "scene/background_drag.h"
#include "scene/building.h"
#include "scene/game_state.h"
#include "ui/audio_mgr.h"
#include "ui/panel.h"

COMPONENT(LevelManagerCity, LevelManagerBase);
LEVEL_MANAGER(LevelManagerCity, Main::GS_CITY, Main::GS_ARENA, Main::GS_ORNAMENT, Main::GS_LEVELMAP, Main::GS_LADDER_MATCH);

namespace {
constexpr int guideEnterCity = 4;

// Where the player left the city, to find the same view after a battle.
struct CityView {
  std::optional<glm::vec2> preMainCityCameraPos;
};
PerPlayer<CityView> view;
[[maybe_unused]] const bool remembers = (Main::hooks.leavingCity = [] {
  if (UIScreenBackgroundDrag::instance) view->preMainCityCameraPos = UIScreenBackgroundDrag::instance->CameraPos();
}, true);

// The screens behind the buildings, some with an argument.
const std::map<EmBuildingName, std::string>& Entrances() {
  using enum EmBuildingName;
  auto with = [](const char* panel, int argument) { return Str(panel, '|', argument); };
  constexpr int mysteryShop = 1;  // CombineShopType
  static const std::map<EmBuildingName, std::string> entrances = {
      {CityInstanceEntrance, UIPanelDefine::UIFbLevelPanel},
      {CityKunLunMirror, UIPanelDefine::DailyInstance},
      {CityLunHuiFurnase, UIPanelDefine::UIRetrievePanel},
      {CityGrabField, UIPanelDefine::UIOrnamentPickPanel},
      {CityShop, UIPanelDefine::UIOrnamentPickPanel},
      {CityMysteriousShop, with(UIPanelDefine::CombineShopPanel, mysteryShop)},
      {CityInfiniteTower, with(UIPanelDefine::CompetitiveEntranceUIpanel, 1)},
      {CityMailOffice, UIPanelDefine::MailPanel},
      {CityGuillotineForMonsters, UIPanelDefine::WorldBossUIPanel},
      {CityLookForFairy, UIPanelDefine::TreasureUIPanel},
      {CityHarem, UIPanelDefine::UIHaremPanel},
      {CityGodClub, UIPanelDefine::RecruitPanel},
      {CityCreationArray, UIPanelDefine::heroCompoundPanel},
      {CityTreeOfProphet, UIPanelDefine::DirectionalRecruitPanel},
      {CitySmithy, UIPanelDefine::EquipCompoundPanel},
      {CityTavernQuest, UIPanelDefine::TavernQuestPanel},
      {CityPVPEntry, with(UIPanelDefine::PVPEntranceUIpanel, 1)},
      {CityChanglleEntry, with(UIPanelDefine::CompetitiveEntranceUIpanel, 1)},
  };
  return entrances;
}
}  // namespace

void LevelManagerCity::InitUIPanel() { UIPanelManagerLocal::Release(); }

void LevelManagerCity::StartLevel() {
  AudioMgr::PlayBackGround(Main::IsInPVPCity() ? AudioMgr::MUSIC_PVPCITY : AudioMgr::MUSIC_CITY);
  if (Main::IsInCity()) {
    UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::MainCityPanel);
    UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::SceneUIPanelCity);
    if (Main::prevState == Main::GS_LOGIN && remindGuest) remindGuest();
  }
  CheckRedPoint();
  if (Main::hooks.guideEvent) Main::hooks.guideEvent(guideEnterCity, 0);
  if (Main::IsInCity()) RestoreView();
  NotBuiltYet("LevelManagerCity.ShowAdvAndSignByOrder");
}
void LevelManagerCity::RestoreView() {
  if (auto& camera = UIScreenBackgroundDrag::instance) camera->SetCameraPos(view->preMainCityCameraPos.value_or(glm::vec2(0)));
}
// What the red dots of the city are counted from.
void LevelManagerCity::CheckRedPoint() {
  RoleDataCenter::AskForFunctions({12, 5, 3, 27, 29, 30, 22});
  constexpr int nextMeal = 0;
  PhysicalCGMessage::CG_Get_Count_Down(nextMeal, true);
}

void LevelManagerCity::OnBuildingFunctionCall(EmBuildingName buldingName, int functionID) {
  using enum EmBuildingName;
  constexpr int blackMarket = 132;  // it has an entry of its own
  if (functionID == blackMarket || RoleDataCenter::functionHooks.isSwitchedOff(functionID)) return;
  if (!RoleDataCenter::IsFunctionOpenedAndShowTips(functionID)) return;
  auto& screens = *UIPanelManagerLocal::instance;
  if (auto entrance = Entrances().find(buldingName); entrance != Entrances().end())
    screens.OpenPanel(entrance->second);
  else if (buldingName == CityInstance)
    screens.OpenPanel(Str(UIPanelDefine::UIFbLevelPanel, '|', RoleDataCenter::War().maxOnHookWaveId));
  else if (buldingName == CityClub) {
    NotBuiltYet("ClubCGMessage.CG_Get_Club_Id");
    UIPopTipsManager::PopText("This screen isn't built yet");
  } else if (buldingName == CityArena) {
    NotBuiltYet("LadderDataCenter.IsCheckLadderMatchOpen");
    UIPopTipsManager::PopText(NorvikLocalization::Get("LadderMatch_DontOpen"));
  } else if (buldingName == CityBlackMarketTip) NotBuiltYet("RoleDataCenter.isOpenBlackMarket");
}
