/*
 * Runs the city and the other scenes registered below. StartLevel opens the main screens, restores
 * the view and requests the data for red dots and offers. Windows that nobody asked for don't open
 * at once: ShowInTurn puts them into waiting_, and Step opens one at a time when only the city's
 * main screen is visible. OnBuildingFunctionCall leads from a building to its panel. Release
 * empties the queue and takes back the callbacks, which are bound to this object.
 */
#include "city/level_manager_city.h"

#include "battle/duel/pvp_data_center.h"
#include "city/function_button.h"
#include "city/ids.h"
#include "city/main_city_panel.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/player_prefer_entries.h"
#include "hero/hero_data_center.h"
#include "hero/ids.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "player/ids.h"
#include "player/new_offers.h"
#include "player/role_data_center.h"
#include "player/shops/combine_shops.h"
#include "player/shops/shop_data_center.h"
#include "player/stamina.h"
#include "pve/campaign/hang_up_data_center.h"
#include "pve/campaign/ids.h"
#include "pve/elite/ids.h"
#include "pvp/ids.h"
#include "scene/background_drag.h"
#include "scene/building.h"
#include "scene/guide_event.h"
#include "scene/ids.h"
#include "scene/screen_adaption.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/audio_mgr.h"
#include "ui/back_key.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/red_points.h"

COMPONENT(LevelManagerCity, LevelManagerBase);
// Several scenes share this manager, so steps meant for the city alone must ask Main::IsInCity()
// first.
LEVEL_MANAGER(LevelManagerCity, Main::GS_CITY, Main::GS_ARENA, Main::GS_ORNAMENT, Main::GS_LEVELMAP, Main::GS_LADDER_MATCH);

namespace {
// Where the player left the city, to find the same view after a battle.
struct CityView {
  // Empty until the city has been left once, and again after StartLevel has found a new function
  // to announce. RestoreView then uses (0, 0).
  std::optional<glm::vec2> preMainCityCameraPos;
};
PerPlayer<CityView> view;
ANSWERS(Main::leavingCity, [] {
  if (UIScreenBackgroundDrag::instance) view->preMainCityCameraPos = UIScreenBackgroundDrag::instance->CameraPos();
});

// The panels that the city's buildings open, some with an argument.
const std::map<EmBuildingName, std::string>& Entrances() {
  using enum EmBuildingName;
  auto with = [](const char* panel, int argument) { return Str(panel, '|', argument); };
  // Built at the first call, not at program start, so it doesn't depend on the order in which
  // constants of other files are initialised.
  static const std::map<EmBuildingName, std::string> entrances = {
      {CityInstanceEntrance, UIPanelDefine::UIFbLevelPanel},
      {CityKunLunMirror, UIPanelDefine::DailyInstance},
      {CityLunHuiFurnase, UIPanelDefine::UIRetrievePanel},
      {CityGrabField, UIPanelDefine::UIOrnamentPickPanel},
      {CityShop, UIPanelDefine::UIOrnamentPickPanel},
      {CityMysteriousShop, with(UIPanelDefine::CombineShopPanel, static_cast<int>(CombineShopType::MYSTERSHOP))},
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

// Drops the announcement of a new level after a fight. The first levels come too quickly for it, and the arena shows panels of
// its own.
static void DropLevelUp() {
  auto& fight = Main::fight.kind;
  // Despite its name, lvupbanlevel is compared with the highest wave and not with the player's
  // level. If it were 10301, the announcement would be dropped at wave 10215 and kept from 10301
  // on.
  bool isEarly = RoleDataCenter::War().maxWave < StaticDataCenter::GetConstVO()->role.lvupbanlevel;
  bool isOfArena = fight.pvpType == EmPVPType::Arena && fight.battleType == Main::NORMAL_BATTLE;
  if (isEarly || isOfArena) RoleDataCenter::role->isShowLevelUpPanel = false;
}
void LevelManagerCity::InitUIPanel() {
  UIPanelManagerLocal::Release();
  DropLevelUp();
}

void LevelManagerCity::StartLevel() {
  AudioMgr::PlayBackGround(Main::IsInPVPCity() ? AudioMgr::MUSIC_PVPCITY : AudioMgr::MUSIC_CITY);
  if (Main::IsInCity()) {
    OpenPanel(UIPanelDefine::MainCityPanel);
    OpenPanel(UIPanelDefine::SceneUIPanelCity);
    // The animation belongs to the arrival from the login. After a fight the camera stays null and
    // the player gets his view back without it.
    auto* camera = Main::prevState == Main::GS_LOGIN ? Scene::FindComponent<ScreenAdaption>() : nullptr;
    if (camera) camera->PlayFocusAnimation();
    remindGuest();
  }
  playPendingDialogue();
  CheckRedPoint();
  TellGuide(EmGuideEvent::EnterCity);
  if (hasNewFunctionTip()) {
    Main::CancelChangeScenePanel();
    // Must happen before RestoreView below, which then shows the city from its default position
    // instead of where the player left it.
    view->preMainCityCameraPos.reset();
  } else if (Main::IsInCity())
    RedPointManager::Publish("NewFunctionOpen", 0);  // the red dot on the way to the city isn't needed any more
  // The steps from here on are for the city itself. The other scenes have their music, dialogue,
  // red dots and guide by now.
  if (!Main::IsInCity()) return;
  RestoreView();
  if (FunctionOpenMgr::hideInReview) OpenPanel(UIPanelDefine::UIAdPanel);
  ShowAdvAndSignByOrder();
  DynamicDataCenter::RequestData(EmDataType::OperationShowStageGift, Bound(this, &LevelManagerCity::ShowStageGift), true);
  if (isPlayerFree()) showWaitingGifts();  // otherwise they could cover what the guide points at
}
void LevelManagerCity::Release(bool half) {
  LevelManagerBase::Release(half);
  waiting_.clear();
  // The callback must be given with the same object and method as in the request, so that the
  // right entry is found. Without the removal, later news would reach a manager that has been
  // released.
  DynamicDataCenter::RemoveCallBack(EmDataType::OperationActivityShowList,
                                    Bound(this, &LevelManagerCity::CheckIfOpenLimitActivityPanel));
  DynamicDataCenter::RemoveCallBack(EmDataType::OperationShowStageGift, Bound(this, &LevelManagerCity::ShowStageGift));
}

// Opens offers when the player has just logged in and no step of the guide is running.
void LevelManagerCity::ShowAdvAndSignByOrder() {
  if (Main::prevState != Main::GS_LOGIN || !isPlayerFree()) return;
  // Lets the callback act once for this login. The data can arrive more than once, and without the
  // flag each arrival would start the check again.
  doOffersWait_ = true;
  DynamicDataCenter::RequestData(EmDataType::OperationActivityShowList,
                                 Bound(this, &LevelManagerCity::CheckIfOpenLimitActivityPanel), true);
}
void LevelManagerCity::CheckIfOpenLimitActivityPanel(const Args&) {
  constexpr int timesADay = 3;
  using namespace PlayerPreferEntries;
  if (!doOffersWait_ || GetLimitPanelAutoOpenThisApproch() != 0) return;
  // Leaves doOffersWait_ set, so that news arriving after the function has opened can still bring
  // up the offer.
  if (!RoleDataCenter::IsFunctionOpened(Functions::LimitActivity)) return;
  doOffersWait_ = false;
  auto* panel = hasLimitActivity() ? UIPanelDefine::OperationLimitActivityPanel : UIPanelDefine::UIMonthCardPanel;
  // A new day starts the count again at 0. With 2 stored, the panel is queued and 3 is stored; the
  // next login finds 3 and stops at timesADay.
  int times = SystemDataCenter::newDay ? 0 : GetLimitPanelAutoOpenTimes();
  if (times >= timesADay || UIPanelManagerLocal::instance->IsPanelOpen(panel)) return;
  SetLimitPanelAutoOpenTimes(times + 1);
  ShowInTurn(panel);
  SetLimitPanelAutoOpenThisApproch(1);
}
// Shows the gift for a stage of the campaign, while its activity offers one.
void LevelManagerCity::ShowStageGift(const Args& gift) {
  // The request is made in the city, but its news may come when the player is elsewhere, so the
  // place is checked again here.
  if (Main::IsInCity() && !gift.empty() && isGuideFinished() && RoleDataCenter::IsFunctionOpened(Functions::StageGift) &&
      CityButtons::HasSomethingToShow(Functions::StageGift))
    ShowInTurn(UIPanelDefine::OperationSecondsKillPanel, gift);
}

void LevelManagerCity::ShowInTurn(const std::string& panel, const Args& args) {
  // In a scene with another manager the cast gives null and the window is dropped, not kept for
  // later.
  auto* city = dynamic_cast<LevelManagerCity*>(Main::GetLevelManager());
  if (!city || UIPanelManagerLocal::instance->IsPanelOpen(panel)) return;
  // A panel waits only once. A second request removes the first, takes the last place in the queue
  // and brings its newer arguments.
  std::erase_if(city->waiting_, [&](auto& window) { return window.panel == panel; });
  city->waiting_.push_back({panel, args});
}
void LevelManagerCity::Step() {
  auto& screens = UIPanelManagerLocal::instance;
  auto isFree = [&] {
    return screens && screens->CheckIsMainSceneAndOnlyMainCityUI() && !ReturnUtil::IsSceneCovered() &&
           !UIPanelManagerGlobal::isFlower();  // the reply to an open request may open a panel
  };
  if (!isFree() || hasNewFunctionTip()) return;
  ShopDataCenter::CheckIsShowBlackMarket();
  // The exchange sets the id back to 0, so each guest is announced once. As this waits for an
  // empty queue, windows that are already waiting come first.
  if (int& guest = HeroDataCenter::heroes->newHaremHeroId; guest != 0 && waiting_.empty())
    ShowInTurn(UIPanelDefine::GetNewHaremHeroPanel, Args::Of(std::exchange(guest, 0)));
  // Asked a second time because the check of the black market may have opened a panel since the
  // first.
  if (waiting_.empty() || !isFree()) return;
  // Copied and removed before the panel opens, since opening it may call ShowInTurn, which changes
  // the vector and would make a reference invalid.
  auto next = waiting_.front();
  waiting_.erase(waiting_.begin());
  OpenPanel(next.panel, next.args);
}

void LevelManagerCity::RestoreView() {
  if (auto& camera = UIScreenBackgroundDrag::instance) camera->SetCameraPos(view->preMainCityCameraPos.value_or(glm::vec2(0)));
}
// Requests the data that the city's red dots depend on.
void LevelManagerCity::CheckRedPoint() {
  RoleDataCenter::AskForFunctions({Functions::Arena, Functions::SignIn, Functions::Recruit, Functions::MysteryShop,
                                   Functions::InfiniteTower, Functions::WorldBoss, Functions::DailyInstance});
  // Special prices, gifts and offers.
  RoleDataCenter::AskForFunctions({Functions::Ornament, Functions::Shop, Functions::LevelRedPacket, Functions::NewLimitRecruit,
                                   Functions::LimitTimeOffer, Functions::LimitActivity});
  // Finished errands, boxes of the lost hymn, stamina for cards, and what the pet carries.
  RoleDataCenter::AskForFunctions({Functions::TavernQuest, Functions::LostBattleHymn, Functions::EliteCopyNew, Functions::Pet});
  // Also starts the chat's translation and the team fights.
  RoleDataCenter::AskForFunctions({Functions::Translate, Functions::TeamFighting});
  // A clubId of 0 means there is no club whose data could be requested.
  if (RoleDataCenter::Info().clubId > 0) RoleDataCenter::AskForFunctions({Functions::Club});
  static constexpr int nextMeal = 0;
  AskUntilTold([] { return PhysicalCGMessage::CG_Get_Count_Down(nextMeal, true); });
}

void LevelManagerCity::OnBuildingFunctionCall(EmBuildingName buldingName, int functionID) {
  using enum EmBuildingName;
  // These clicks end without a word, whereas a function that isn't open yet tells the player so in
  // the next check.
  if (functionID == Functions::BlackMarket /* it has an entry of its own */ || FunctionOpenMgr::CheckFunctionOffByGM(functionID))
    return;
  if (!RoleDataCenter::IsFunctionOpenedAndShowTips(functionID)) return;
  // The table comes first. The branches after it are for buildings that need something known only
  // at the click, such as the current wave or whether the black market is open. A building that
  // fits none of them does nothing.
  if (auto entrance = Entrances().find(buldingName); entrance != Entrances().end())
    OpenPanel(entrance->second);
  else if (buldingName == CityInstance)
    OpenPanel(Str(UIPanelDefine::UIFbLevelPanel, '|', HangUpDataCenter::WaveId()));
  else if (buldingName == CityClub)
    GoToClub();
  else if (buldingName == CityArena) {
    // If the lead can't be followed, the player gets a tip instead of a click without effect.
    if (!FollowLead(UIPanelDefine::LabberMatchPanel)) Tip("LadderMatch_DontOpen");
  } else if (buldingName == CityBlackMarketTip && ShopDataCenter::IsBlackMarketOpen())
    OpenPanel(Str(UIPanelDefine::CombineShopPanel, "|1,1"));
}
