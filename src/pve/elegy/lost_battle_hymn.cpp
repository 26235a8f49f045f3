/*
 * Holds the player's progress along the chain of outposts and answers questions about it. Server
 * messages overwrite the shared hymn record and then raise events, on which the screens read it
 * again. Whether an outpost is won, its box and its rewards are derived from the present outpost's
 * id and the history of victories. Fight and Watch note the outpost before they start, so that the
 * hymn screen can lead the player back to it.
 */
#include "pve/elegy/lost_battle_hymn.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "hero/lineup/common_formation.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "pve/elegy/ids.h"
#include "scene/game_state.h"
#include "staticdata/battle/robots.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/red_points.h"

namespace LostBattleHymnDataCenter {
PerPlayer<Hymn> hymn;

// Fight hands this record on as the opponent, so the name must already be readable text, and the
// list of heroes is emptied.
static void TakeRobot(const MineralMaster& robot) {
  hymn->CurrentRobotData = robot;
  hymn->CurrentRobotData.heroBeanList.clear();
  hymn->CurrentRobotData.roleName = NorvikLocalization::Get(robot.roleName);
}
void ReceiveLostBattleHymnData(const GC_Request_Elegy_Msg& told) {
  hymn->isTold = true;
  hymn->CurrentLevelID = told.nowPassId;
  hymn->AllLevelData = told.elegyHistoryBeanList;
  TakeRobot(told.monster);
  DynamicDataCenter::ReceiveData(EmDataType::LostBattleHymnInitData);
  // Screens that follow only the update event are refreshed by the first answer too.
  DynamicDataCenter::ReceiveData(EmDataType::LostBattleHymnUpdateData);
}
void ReceiveLostBattleHymnUpdateData(const GC_Update_Elegy_Msg& told) {
  // The exchange returns the old id while storing the new one, so both chapters can be compared.
  // Going from the last outpost of chapter 2 to the first of chapter 3 gives 2 < 3.
  int before = GetChapterID(std::exchange(hymn->CurrentLevelID, told.nowPassId));
  hymn->OpenNewChapter = before < GetChapterID(told.nowPassId);
  TakeRobot(told.monster);
  auto& history = hymn->AllLevelData;
  // An outpost missing from the history has just been won. A known one, for example after its box
  // was opened, is only replaced and doesn't count as a new win. A passId of 0 adds nothing.
  auto known = std::ranges::find(history, told.elegyHistoryBean.passId, &ElegyHistoryBean::passId);
  if (known != history.end())
    *known = told.elegyHistoryBean;
  else if (told.elegyHistoryBean.passId > 0) {
    history.push_back(told.elegyHistoryBean);
    hymn->IsLevelWin = true;
  }
  DynamicDataCenter::ReceiveData(EmDataType::LostBattleHymnUpdateData, told.elegyHistoryBean);
}
void ReceiveLostBattleHymnReportData(const GC_Elegy_Report_Msg& told) {
  // The report isn't stored; it reaches only those who follow the event.
  DynamicDataCenter::ReceiveData(EmDataType::LostBattleHymnBattlefieldReport, told);
}

Standing StandingOf(const elegyOutpostTemplateVO& outpost) {
  // Ids grow along the chain. If 12 is present, 11 is won and 13 isn't open. The last outpost
  // stays present even after its victory, so there the history decides.
  if (outpost.ID != hymn->CurrentLevelID) return outpost.ID < hymn->CurrentLevelID ? Standing::Won : Standing::NotOpen;
  return outpost.IsLast() && GetLevelRewardData(outpost.ID) ? Standing::Won : Standing::Current;
}
// The pointer leads into AllLevelData, so don't keep it beyond the next message, which may replace
// or move the entries.
const ElegyHistoryBean* GetLevelRewardData(int outpost) {
  auto won = std::ranges::find(hymn->AllLevelData, outpost, &ElegyHistoryBean::passId);
  return won == hymn->AllLevelData.end() ? nullptr : &*won;
}
void TellBox(const elegyOutpostTemplateVO& outpost) {
  RedPointManager::Publish(Str("LostBattleHymnLevel", outpost.ID), HasBox(outpost.ID));
}
// Once the outpost is won, the server's list tells what its box holds; before that only the
// table's possibilities are known.
Rewards GetRewardData(const elegyOutpostTemplateVO& outpost) {
  auto* won = GetLevelRewardData(outpost.ID);
  return won ? Rewards(won->rewardList) : GetRewardListFromTemplate(outpost.rewardID);
}
Rewards GetRewardListFromTemplate(int rewardId) {
  Rewards possible;
  // The odds are ignored, and entries without a positive item id are skipped.
  if (auto box = elegyRewardTemplateVODataCenter::GetTemplateVO(rewardId, true))
    for (auto& [item, odds] : box->rewards)
      if (item.id > 0) possible.NewItem(item.kind, item.id, item.count);
  return possible;
}
bool IsComplete() {
  auto now = elegyOutpostTemplateVODataCenter::GetTemplateVO(hymn->CurrentLevelID);
  return now && StandingOf(*now) == Standing::Won;
}

int GetChapterID(int outpost) {
  auto row = elegyOutpostTemplateVODataCenter::GetTemplateVO(outpost);
  return row ? row->passagesID : 0;
}
const std::vector<Outpost>& OutpostsOf(int chapter) { return RowsBy<&elegyOutpostTemplateVO::passagesID>::All(chapter); }
bool ChapterDataHaveReward(int chapter) {
  return std::ranges::any_of(OutpostsOf(chapter), [](auto& outpost) { return HasBox(outpost->ID); });
}
// Relies on chapters being numbered without gaps.
bool IsLastChapter(int chapter) { return !elegyPassagesTemplateVODataCenter::CheckHasID(chapter + 1); }

// The robot's first hero stands for the whole team. If the robot or that hero's row is missing,
// the result is empty; the hero may also be null by itself, so callers check it.
Defender DefenderOf(const elegyOutpostTemplateVO& outpost) {
  auto robot = ElegyRobotTemplateVODataCenter::GetTemplateVO(outpost.robotID, true);
  auto first = robot ? RobotHeroTemplateVODataCenter::GetTemplateVO(robot->hero[0], true) : nullptr;
  if (!first) return {};
  return {HeroTemplateVODataCenter::GetTemplateVO(first->heroID, true), robot->lv};
}

static const FightKind hymnDuel{.battleType = Main::LOSTBATTLEHYMN,
                                .wayBack = Main::BackTo("City/LostBattleHymnEntranceUIpanel"),
                                .scene = "PVPBattle02",
                                .isOpponentUnknown = true,
                                .maySkip = false};
void Fight(int outpost) {
  CommonFormation::Edit(CommonFormation::PVPClimbTowerTag,
                        [outpost] {
                          // The outpost and the awaited duel are noted before the request goes
                          // out, so both are in place when the answer arrives.
                          hymn->CacheCurrentLevelID = outpost;
                          PvpDataCenter::Await(hymnDuel);
                          ElegyCGMessage::CG_Request_Elegy(ElegyCGMessage::Fight, outpost);
                        },
                        {.opponent = Make<MineralMaster>(hymn->CurrentRobotData)});
}
void Watch(const ElegyVideoBean& video, int outpost) {
  constexpr int kind = 62;
  // A replay sets the same id as a duel, so the way back also ends at this outpost's details.
  hymn->CacheCurrentLevelID = outpost;
  PvpDataCenter::Watch(hymnDuel, kind, video.videoId, video.roleId);
}

WHEN_OPENED(Functions::LostBattleHymn,
            AskUntilTold([] { return ElegyCGMessage::CG_Request_Elegy(ElegyCGMessage::ShowAll, 0, false); }));
}  // namespace LostBattleHymnDataCenter
