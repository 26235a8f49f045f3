/*
 * Fills two panels of the club battle: the ranking of clubs and the screen that ends the fight for
 * a gate. The ranking is requested when its panel opens and drawn when the reply arrives as the
 * argument of a CLUB_BATTLE_CLUB_RANK event. The result panel reads battle->warEndMsg, which has
 * to be set before it opens, plays the matching title and then brings in the OK button, which
 * clears the message and leaves the scene.
 */
#include "battle/hud/result_animations.h"
#include "battle/war_messages.h"
#include "club/instance/club_battle_data_center.h"
#include "club/instance/ids.h"
#include "core/localization.h"
#include "core/text.h"
#include "scene/game_state.h"
#include "ui/ask_until_told.h"
#include "ui/medal.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

using namespace ClubBattleDataCenter;
using NorvikLocalization::Get;

// An id without a row gives an empty text, so the label goes blank instead of reading through a
// null pointer.
static std::string NameOfLevel(int id) {
  auto level = ClubLevelTemplateVODataCenter::GetTemplateVO(id, id > 0);  // 0: the server hasn't told it yet
  return level ? Get(level->levelName) : "";
}

class UIClubFbRankingItem : public UISuperGridCell<ClubBattleRankInfo> {
 public:
  CHILD(Label, rankLabel);
  CHILD(RankMedal, rankIcon);
  CHILD(Label, clubName);
  CHILD(Label, clubLevel);
  CHILD(Label, clubProgress);
  CHILD(Label, clubLeaderNameLabel);
  CHILD(Label, clubMenberNumLabel);
  void Show() override {
    rankIcon->Show(data.rank);
    rankLabel->SetText(data.rank);
    // Players choose these names, so markup is off and a name that contains a colour tag shows as
    // it was typed.
    clubName->markup = clubLeaderNameLabel->markup = false;
    clubName->SetText(data.clubName);
    clubLevel->SetText(Str("LV.", data.level));
    clubProgress->SetText(NameOfLevel(data.progress));
    clubLeaderNameLabel->SetText(data.clubLordName);
    auto level = ClubTemplateVODataCenter::GetTemplateVO(data.level, true);
    // With a limit of 50, a club of 23 shows 23/50. If the level has no row, the size stands in
    // for the limit: 23/23.
    clubMenberNumLabel->SetText(Str(data.clubPeopleNum, '/', level ? level->clubNum : data.clubPeopleNum));
  }
};
COMPONENT(UIClubFbRankingItem, UISuperGridItemCtrl);

// The clubs, ranked by their progress.
class UIClubFbRankingPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, rankItemGrid);
  TEMPLATE(UIClubFbRankingItem, rankItem);
  CHILD(Label, clubFbProgress);
  CHILD(Label, clubFbRanking);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Blank until RankingShow runs, so that whatever the labels held before isn't taken for the
    // answer.
    clubFbProgress->SetText("");
    clubFbRanking->SetText("");
    Follow(EmDataType::CLUB_BATTLE_CLUB_RANK, &UIClubFbRankingPanel::RankingShow, false);
    AskUntilTold(*this, [] { return ClubBattleCGMessage::CG_Club_Battle_Rank(ClubId(), true); });
  }

 private:
  void RankingShow(const Args& args) {
    if (args.empty()) return;
    auto& clubs = args.Get<Ptr<GC_Club_Battle_Rank_Msg>>(0)->clubBattleRankInfoList;
    rankItemGrid->SetInfoList(clubs, rankItem, false, true);
    // Taken from the battle's own state and not from the list, so it also shows when the player's
    // club isn't ranked.
    clubFbProgress->SetText(NameOfLevel(battle->openLevel));
    // The rank is read from the record that is found, not worked out from its position in the
    // list.
    auto own = std::ranges::find(clubs, ClubId(), &ClubBattleRankInfo::clubId);
    clubFbRanking->SetText(own == clubs.end() ? Get("RankingNoRank") : std::to_string(own->rank));
  }
};
COMPONENT(UIClubFbRankingPanel, UIPanelCtrlBase);
PANEL(UIClubFbRankingPanel, UIPanelDefine::ClubFBRankPanel);

// The result of the fight for a gate.
class ClubFbResultPanel : public UIPanelCtrlBase {
 public:
  CHILD(FbJieSuanWinTitleAnimation, wintitleAnimation);
  CHILD(FbJieSuanWinTitleAnimation, losetitleAnimation);
  CHILD(FbJieSuanWinBtnAnimation, okBtnAnimation);
  SETTING(bool, test, false);   // for authors of templates: true plays a title once
  SETTING(bool, isWin, false);  // whether `test` plays the title of a victory or of a defeat
  void Step() override {
    // Resetting test in the same expression keeps the next Step from starting the title again.
    if (std::exchange(test, false)) PlayTitle(isWin);
  }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    for (auto* shownLater : {&wintitleAnimation->Owner(), &losetitleAnimation->Owner(), &okBtnAnimation->Owner()})
      shownLater->SetActive(false);
    if (!battle->warEndMsg) {
      Log::Error("account data is null");
      return okBtnAnimation->Play();  // the only way out
    }
    // A win of 1 is a victory; other values play the title of a defeat.
    PlayTitle(battle->warEndMsg->win == 1);
  }
  void CloseClick() override {}  // only the OK button leaves, because it changes the scene
  void OnBtnOK() {
    // Without this, a later opening that has no new result would show the old one again instead of
    // taking the error branch.
    battle->warEndMsg = nullptr;
    ReturnToCastles();
  }

 private:
  void PlayTitle(bool isWon) {
    auto& title = isWon ? wintitleAnimation : losetitleAnimation;
    title->Owner().SetActive(true);
    // Only one title plays, and its callback starts the button, so the button never depends on
    // which title was chosen.
    title->Play([button = okBtnAnimation] { button->Play(); });
  }
};
COMPONENT(ClubFbResultPanel, UIPanelCtrlBase, OnBtnOK);
PANEL(ClubFbResultPanel, UIPanelDefine::ClubFbResultPanel);
