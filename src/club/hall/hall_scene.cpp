/*
 * Runs the hall of a club and leads from there to the club's other screens. LevelManagerClub opens
 * the hall's panels when the scene starts and turns clicks on buildings into panels, a shop or
 * requests to the server; the buttons of ClubMainUIPanel are a second way to such functions. Both
 * work on the shared club object, whose public info and showAnnouncement flag decide what the main
 * panel shows when CLUB_PUBLIC_INFO arrives. Leaving goes from CloseClick to ExitClub, which
 * starts the city and then tells the server.
 */
#include "city/scene_ui_panel.h"
#include "club/hall/club_data_center.h"
#include "club/hall/club_messages.h"
#include "club/hall/notice_board.h"
#include "club/ids.h"
#include "club/instance/club_battle_data_center.h"
#include "club/instance/club_battle_messages.h"
#include "club/instance/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/player_prefer_entries.h"
#include "core/text.h"
#include "engine/assets/assets.h"
#include "engine/world/camera.h"
#include "player/function_switches.h"
#include "player/go_to.h"
#include "player/shops/combine_shops.h"
#include "resources/asset_bundle_loader.h"
#include "scene/building.h"
#include "scene/game_state.h"
#include "scene/guide_event.h"
#include "scene/level_manager.h"
#include "scene/loading_manager.h"
#include "show/animation_controller.h"
#include "staticdata/battle/models.h"
#include "staticdata/shared/function_ids.h"
#include "ui/audio_mgr.h"
#include "ui/ids.h"
#include "ui/notices.h"
#include "ui/panel.h"

using namespace ClubDataCenter;
using NorvikLocalization::Get;

// The scene of the club's hall. Its buildings open the club's functions.

class LevelManagerClub : public LevelManagerBase {
 public:
  void InitUIPanel() override { UIPanelManagerLocal::Release(); }
  void StartLevel() override {
    AudioMgr::PlayBackGround(AudioMgr::MUSIC_CITY);
    if (!Main::IsInClub()) return;  // other panels of the club also use this scene
    // The hall's own buttons are opened before the panel that belongs to the buildings.
    for (auto* panel : {UIPanelDefine::ClubMainUIPanel, UIPanelDefine::SceneUIPanelClub}) OpenPanel(panel);
    // The player may have been dismissed from the club while another of its panels was open.
    if (ClubId() < 1) MUtils::ShowNoticeWithoutCancel(Get("Club_You_Exited_Club"), [] { noticeActions::quitClub(); });
  }
  // A function that isn't open yet ends here, before the building is looked at, so the cases below
  // don't check it again.
  void OnBuildingFunctionCall(EmBuildingName buldingName, int functionID) override {
    if (!IsClubFunctionOpenedAndShowTips(functionID)) return;
    switch (buldingName) {
      using enum EmBuildingName;
      case ClubHall:
        OpenPanel(UIPanelDefine::ClubInfoPanel);
        return;
      case ClubTreasury:
        return OpenShop(CombineShopType::CLUBSHOP);
      case ClubContribution:
        // No panel is opened at this point. The click just asks the server for the state of the
        // contributions, as OnContributeBtnClick does.
        ClubCGMessage::CG_Get_Contribute_State(ClubId(), true);
        return;
      case ClubInstance:
        OpenPanel(UIPanelDefine::ClubBossMainPanel);
        return;
      case ClubRedEnvelope:
        OpenPanel(UIPanelDefine::ClubRedPacket);
        return;
      case ClubNotice:
        return ClubNoticeCtrl::ShowNotice();
      case ClubShakeDice:
        OpenPanel(UIPanelDefine::ShakeDicePanel);
        return;
      case ClubWar:
        // The tip appears if the function is switched on but FollowLead returns false. If it is
        // switched off, the && stops at once and the click does nothing, not even show the tip.
        if (!FunctionOpenMgr::CheckFunctionOffByGM(Functions::ClubWar) && !FollowLead(UIPanelDefine::ClubWarMainPanel))
          Tip("ClubWar_Unopen");
        return;
      default:
        return;
    }
  }
  // Asking also sets the stored mark, so a caller that needs the answer twice has to keep it.
  static bool IsFirstTimeEnterClub() {  // returns true only once
    if (PlayerPreferEntries::hasEnteredClub()) return false;
    PlayerPreferEntries::setEnteredClub();
    return true;
  }
  // The city starts even if there is no club info, for example after a dismissal. In that case
  // there is no id to send, and the request is left out.
  static void ExitClub() {
    Main::StartCityScene();
    if (club->clubInfo) ClubCGMessage::CG_Out_Club(club->clubInfo->id, true);
  }
};
COMPONENT(LevelManagerClub, LevelManagerBase);
// One manager serves three game states, which is why StartLevel asks IsInClub before it opens the
// hall's panels.
LEVEL_MANAGER(LevelManagerClub, Main::GS_CLUB, Main::GS_CLUB_BATTLE, Main::GS_CLUB_ARMY_BOSS);

// Hides the weapons that belong to a hero's model.
static void HideArms(const SceneObject& figure) {
  // Goes down the whole tree below the figure, but doesn't test the figure itself. Parts are
  // matched by a piece of their name, so "zhanshi_01" is hidden as well as "zhanshi".
  for (auto& part : figure.Children()) {
    bool isOfFights = part->name.find("zhanshi") != std::string::npos || part->name.find("fumo") != std::string::npos;
    if (isOfFights) part->SetActive(false);
    HideArms(*part);
  }
}

// A figure that stands in the hall: a model of InstanceMarkTemplateVO.
class FunctionNpcMark : public WorldView {
 public:
  SETTING(int, id, 0);
  SETTING(bool, isNice, true);  // true: the detailed model
  void OnStart() override {
    auto name = InstanceMarkManager::GetAssetBundleNameByResourseId(id, isNice);
    auto show = Bound(this, [this](const Ptr<const Asset>& asset) {
      // The model becomes a child of this mark. If the asset didn't load, figure is null and the
      // steps below are skipped, so the place stays empty.
      auto* figure = asset ? asset->Instantiate(&Owner()) : nullptr;
      // Works on the new instance, not on the loaded asset, which is const and may serve other
      // figures.
      if (figure) HideArms(*figure);
      auto* controller = figure ? figure->GetBelow<AnimationController>() : nullptr;
      if (controller) controller->PlayAni(AniType::ZhanDouDaiJi01);
    });
    AssetBundleLoader::LoadAsset(name, show);
  }
};
COMPONENT(FunctionNpcMark, WorldView);

// A button for a function of the club. It only works when the function is open.
class ClubFunctionBtnCtrl : public Component {
 public:
  SETTING(int, functionID, 0);  // an EmClubFunctionID
  SETTING(std::string, calls, "");
  // The check comes first, so a closed function neither calls the handler nor plays the button's
  // sound.
  void OnClick() {
    if (!IsClubFunctionOpenedAndShowTips(functionID)) return;
    // The handler is picked by a text from the settings, so the compiler can't notice if a method
    // is renamed.
    CallAbove(*this, calls, {});
    AudioMgr::PlaySound(AudioMgr::AUDIOID_BUTTON);
  }
};
COMPONENT(ClubFunctionBtnCtrl, Component, OnClick);

// The buttons over the hall's scene.
class ClubMainUIPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, noticeGroup);  // shows a new announcement to the members
  CHILD(Label, noticeText);
  CHILD(Label, noticeAuthor);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // The announcement stays hidden until OnClubInfoRequested finds one to show.
    noticeGroup->SetActive(false);
    Follow(EmDataType::CLUB_PUBLIC_INFO, &ClubMainUIPanel::OnClubInfoRequested);
  }
  void CloseClick() override {  // leaves the hall
    if (LoadingManager::IsLoading()) return;
    // Has to come before ExitClub: once the city has started, cancelling could hit the city's own
    // loading too.
    AssetBundleLoader::CancelLoadAsset();  // the city doesn't have to wait for the hall's models
    LevelManagerClub::ExitClub();
  }
  void OnCloseBtnClicked() { CloseClick(); }
  void OnNoticeGroupClicked() {
    noticeGroup->SetActive(false);
    TellGuide(EmGuideEvent::ClosePanelViaClickScreenBlank);
  }
  void OnDonationBtnClick() { OpenPanel(UIPanelDefine::ClubDonationPanel); }
  void OnContributeBtnClick() { ClubCGMessage::CG_Get_Contribute_State(ClubId(), true); }
  void OnClubJobAwardClick() {
    noticeGroup->SetActive(false);
    OpenPanel(UIPanelDefine::ClubJobAwardMainUIPanel);
  }
  // Further clicks are ignored while an earlier entry still waits for its answer. Otherwise each
  // click would send a request and could open the panel again.
  void EnterClubBattle() {
    if (!entering_.Running()) entering_ = EnterWithCastles();
  }

 private:
  Routine EnterWithCastles() {
    ClubBattleDataCenter::RequestBattleStatus();
    // The routine pauses here until the server has answered. If the answer is false, the player
    // stays in the hall and no panel opens.
    if (bool haveCome = co_await ClubBattleCGMessage::CG_Club_Enter_Battle(ClubId()); haveCome)
      OpenPanel(UIPanelDefine::ClubFbEntrancePanel, true);
  }
  void OnClubInfoRequested() {
    if (SceneUIPanel::instance) SceneUIPanel::instance->RefreshStatus();  // a new level may open buildings
    // The buildings were refreshed before this line because a change of level matters even when
    // there is nothing to announce.
    if (!club->clubInfo || !club->showAnnouncement) return;
    // Taking the flag back makes the announcement appear once; later club info doesn't bring it up
    // again until the flag is set anew.
    club->showAnnouncement = false;
    noticeGroup->SetActive(true);
    // Notice and name are written by players, so tags in them must appear as plain text.
    noticeText->markup = noticeAuthor->markup = false;
    noticeText->SetText(ClubAffiche());
    noticeAuthor->SetText(Str(Get("Community_laderName"), ": ", club->clubInfo->leadName));
  }
  // Kept as a member so that EnterClubBattle can see whether the last entry is still running.
  Routine entering_;
};
COMPONENT(ClubMainUIPanel, UIPanelCtrlBase, OnCloseBtnClicked, OnNoticeGroupClicked, OnDonationBtnClick, OnContributeBtnClick,
          OnClubJobAwardClick, EnterClubBattle);
PANEL(ClubMainUIPanel, UIPanelDefine::ClubMainUIPanel);
