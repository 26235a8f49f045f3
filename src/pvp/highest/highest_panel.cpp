/*
 * Shows the mode's three screens: the overlay of the lobby, the waves of one level and the
 * ranking. They read from the shared `highest` data and redraw when its events arrive, while
 * requests to the server are answered through those same events. The lobby's screen and
 * EnhanceShow work in both directions: the screen tells the stage to show new bosses, and the
 * stage tells the screen which level is in front. A click on a boss opens the wave panel, and a
 * click on a wave asks the server for the battle.
 */
#include "pvp/highest/highest_panel.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/hero_portrait.h"
#include "net/name_lines.h"
#include "net/player_names.h"
#include "player/role_data_center.h"
#include "pve/elite/ids.h"
#include "pvp/highest/highest_stage.h"
#include "pvp/rank_prizes.h"
#include "resources/asset_bundle_loader.h"
#include "scene/game_state.h"
#include "scene/loading_manager.h"
#include "staticdata/battle/waves.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/counted.h"
#include "ui/help_panel.h"
#include "ui/ids.h"

using NorvikLocalization::Get;
using namespace WarhighestDataCenter;

// The level's id doubles as the number of the day: id 3 puts the third numeral into the text. The
// stage uses this too, as the answer to a click on a closed level.
std::string OpenTips(int levelId) { return Get("WARHIGHEST_OPENTIPS_WHATDAY", MUtils::GetUPPERNum(levelId)); }

COMPONENT(WarhighestPveUIpanel, UIPanelCtrlBase, OnBtnViewRankPanelClicked, OnHelpClick);
PANEL(WarhighestPveUIpanel, UIPanelDefine::WarHighestPVEPanel);

void WarhighestPveUIpanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  // Lets the stage reach this screen when another level comes to the front.
  instance = this;
  // Hides the level's details until the stage has chosen one, so no texts without data are seen.
  SetCurLevelInfo(nullptr);
  Follow(EmDataType::WarHighestMyScore, &WarhighestPveUIpanel::ShowMine);
  Follow(EmDataType::WarHighestMyRank, &WarhighestPveUIpanel::ShowMine, false);
  Follow(EmDataType::PLAYERINFO, &WarhighestPveUIpanel::ShowMine);
  Follow(EmDataType::WarHighestLevelDataList, &WarhighestPveUIpanel::ShowLevels);
}
// Rank, score and player data share this method, so a change of one redraws all of them from the
// current values.
void WarhighestPveUIpanel::ShowMine() {
  auto& role = RoleDataCenter::Info();
  roleInfoCtrl->Show({role.roleKey, role.name, role.image, role.headframeId, role.lv, role.vipLv, MemberOf(role)});
  // A rank of 0 or below means that the player isn't ranked yet.
  rankNumLable->SetText(highest->rank > 0 ? std::to_string(highest->rank) : Get("RankingNew_NoRank"));
  totalScore->SetText(highest->totalScore);
}
// The levels are drawn on the stage, not here. ShowBosses ends in Select, which calls
// SetCurLevelInfo with the level in front, so the texts of this screen are renewed by the same
// event.
void WarhighestPveUIpanel::ShowLevels() {
  if (EnhanceShow::instance) EnhanceShow::instance->ShowBosses();
}
// Null stands for a place of the ring without a level. The texts then keep their old values, but
// are hidden with levelObj.
void WarhighestPveUIpanel::SetCurLevelInfo(const WarhighestBean* level) {
  levelObj->SetActive(level);
  if (!level) return;
  levelNameLabel->SetText(LevelName(level->levelId));
  curLevelScore->SetText(level->levelScore);
  levelOpenTipsLabel->SetText(OpenTips(level->levelId));
}
void WarhighestPveUIpanel::CloseClick() {
  // Another change of scene is already under way, and a second one must not start on top of it.
  if (LoadingManager::IsLoading()) return;
  AssetBundleLoader::CancelLoadAsset();  // the city doesn't have to wait for the bosses
  constexpr int hall = 1;
  // The panel has to be named before the city starts to load, since the city opens it on arrival.
  // The argument is the hall's number that EntranceHub reads, so the player returns to the hall of
  // this mode's entrance.
  Main::SetChangeScenePanel(UIPanelDefine::CompetitiveEntranceUIpanel, Args::Of(hall));
  Main::StartCityScene();
}
void WarhighestPveUIpanel::OnHelpClick() { UIHelpPanel::Show(Get("WarhighestPveUIpanel_help")); }

namespace {
// One wave with its best player and the player's own score. A click on it starts the battle.
class UIWarhighestChooseItemCtrl : public UISuperGridCell<WarhighestWaveBean> {
 public:
  CHILD(Label, waveName);
  CHILD(SceneObject, bossObj);
  CHILD(Label, roleName);
  CHILD(Label, roleScore);
  CHILD(Label, myScore);
  CHILD(SceneObject, scoreObject);
  CHILD(SceneObject, lockImage);

  void Show() override {
    auto row = StaticDataCenter::GetBattleNormalTemplate(data.waveId);
    // If the wave has no battle row, it counts as an ordinary wave and shows its name.
    bool isOpen = data.isOpen == 1, isBoss = row && row->isXtreme == BattleXtreme::NORMAL_BOSS;
    waveName->SetText(isBoss ? "" : WaveName(data.waveIndex));
    bossObj->SetActive(isBoss);
    // Names are written by players, so signs in them must appear as they are. This has to be set
    // before the text.
    roleName->markup = false;
    roleName->SetText(data.bestRoleName.empty() ? Get("place_vacant") : SystemDataCenter::ServerAboveName(data.bestRoleName));
    roleScore->SetText(data.bestScore);
    myScore->SetText(data.score);
    scoreObject->SetActive(isOpen);
    lockImage->SetActive(!isOpen);
  }
  void OnClick() override {
    if (data.isOpen != 1) return Tip("Warhighest_levelIsOpen");
    // Has to be stored before the request: when the server's answer arrives, Challenge reads the
    // map and the wave's number from here, as the message itself brings just the ids.
    highest->curEnterWaveData = data;
    // The level was set by the panel when it opened. The battle doesn't start here but in
    // GC_WarHighest_Start, and if the request is refused, the lobby's data is asked for again.
    WarhighestCGMessage::CG_WarHighest_Start(highest->curEnterLevelID, data.waveId, true).IfRefused([] {
      WarhighestCGMessage::CG_WarHighest_Enter(true);  // another week may have begun
    });
  }
};
COMPONENT(UIWarhighestChooseItemCtrl, UISuperGridItemCtrl);

class UIWarhighestheroItemCtrl : public UISuperGridCell<Ptr<HeroAttributeBean>> {
 public:
  CHILD(HeroPortraitCtrl, heroiconCtrl);
  void Show() override {
    // A hero without a template row leaves the portrait untouched.
    if (auto row = HeroTemplateVODataCenter::GetTemplateVO(data->heroId)) heroiconCtrl->SetPortrait(row, data.get());
  }
};
COMPONENT(UIWarhighestheroItemCtrl, UISuperGridItemCtrl);

// The waves of a level, and the heroes that are lent for them. Opened with the level's place in the week, from 0.
class WarhighestChooseUIPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, levelNameLabel);
  CHILD(Label, levelGameModeTips);
  CHILD(UISuperGrid, wavelist);
  TEMPLATE(UIWarhighestChooseItemCtrl, waveItem);
  CHILD(UISuperGrid, herogrid);
  TEMPLATE(UIWarhighestheroItemCtrl, heroItem);
  CHILD(Label, curLevelScore);
  CHILD(Label, totalScore);

  // What is already known is drawn at once, then the waves are requested, and the event of their
  // arrival draws them again. A place without a level leaves the panel empty.
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Comes before the check for a level, because _OnClose shows the stage again in either case.
    if (EnhanceShow::instance) EnhanceShow::instance->Show(false);
    auto* level = GetWarhighestLevelDataByIndex(args.Get<int>(0));
    if (!level) return;
    // ShowWaves, the start of a battle and the battle itself all take the level from here, so it
    // must be set before the first of them.
    highest->curEnterLevelID = level->levelId;
    levelNameLabel->SetText(LevelName(level->levelId));
    levelGameModeTips->SetText(Get(Str("warhighest_gamemode_", level->gameMode)));
    curLevelScore->SetText(level->levelScore);
    totalScore->SetText(highest->totalScore);
    herogrid->SetInfoList(GetHerolist(level->levelId), heroItem, false, true);
    ShowWaves();
    AskUntilTold(*this, [id = level->levelId] { return WarhighestCGMessage::CG_WarHighest_Wave(id, true); });
    Follow(EmDataType::WarHighestWaveDataList, &WarhighestChooseUIPanel::ShowWaves, false);
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    if (EnhanceShow::instance) EnhanceShow::instance->Show(true);
  }
  // Just the close button forgets the level. When the panel goes away for a battle, the id stays,
  // and ShowBosses uses it on the return to bring this level to the front and open the panel
  // again.
  void CloseClick() override {
    highest->curEnterLevelID = 0;  // so that the next visit doesn't begin at this level
    UIPanelCtrlBase::CloseClick();
  }
  void OnBtnViewRankPanelClicked() { OpenPanel(UIPanelDefine::WarHighestRankingPanel); }

 private:
  // The event may concern another level, so the list is read by the id of the open one.
  void ShowWaves() { wavelist->SetInfoList(GetCurLevelWaveInfo(highest->curEnterLevelID), waveItem, false, true); }
};
COMPONENT(WarhighestChooseUIPanel, UIPanelCtrlBase, OnBtnViewRankPanelClicked);
PANEL(WarhighestChooseUIPanel, UIPanelDefine::WarHighestChoosePanel);

class UIWarHighestRankingPanel : public RankPrizesPanel {
 public:
  // The player's own row is shown from known data at once; the list waits for the answer to Ask.
  void _OnOpen(const Args& args) override {
    RankPrizesPanel::_OnOpen(args);
    ShowOwn();
    Follow(EmDataType::WarHighestRankInfo, &UIWarHighestRankingPanel::ShowRanks, false);
    Follow(EmDataType::WarHighestMyRank, &UIWarHighestRankingPanel::ShowOwn, false);
    Follow(EmDataType::WarHighestMyScore, &UIWarHighestRankingPanel::ShowOwn, false);
  }

 private:
  void Ask() override {
    AskUntilTold(*this, [] { return WarhighestCGMessage::CG_WarHighest_Rank(true); });
  }
  std::vector<RankPrize> Prizes() override {
    std::vector<RankPrize> prizes;
    // A row covers the ranks from rankUp to rankDown. The last value names the rank if there is
    // just one: 1 to 1 gives 1, while 4 to 10 gives 0.
    for (auto* row : WarhighestRewardTemplateVODataCenter::Rows())
      prizes.push_back({row->rankUp, row->rankDown, Counted(row->rewards), row->rankUp == row->rankDown ? row->rankUp : 0});
    return prizes;
  }
  // Turns the server's entries into the rows of the shared ranking panel, with the club's flag
  // joined to the name.
  void ShowRanks() {
    std::vector<RankRow> rows;
    for (auto& one : highest->warhighestRankList)
      rows.push_back({.rank = one.rank,
                      .player = {one.roleKey, SystemDataCenter::CombineClubAndName(one.roleName, one.clubFlag), one.image, 0,
                                 one.roleLevel, one.roleVip},
                      .value = std::to_string(one.score)});
    rankGrid->SetInfoList(rows, rankItem);
  }
  void ShowOwn() { ShowMine(highest->rank, highest->totalScore); }
};
COMPONENT(UIWarHighestRankingPanel, RankPrizesPanel);
PANEL(UIWarHighestRankingPanel, UIPanelDefine::WarHighestRankingPanel);
}  // namespace
