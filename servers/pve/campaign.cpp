#include "servers/pve/campaign.h"

#include "player/role_records.h"
#include "servers/game.h"
#include "staticdata/battle/campaign.h"
#include "staticdata/static_data_center.h"

// The campaign: which waves may be fought, what they cost, and what they give.

int32_t CampaignState::StarsOf(int levelId) const {
  int32_t stars = 0;
  for (auto& [id, wave] : waves)
    if (auto row = BattleNormalSetVODataCenter::GetTemplateVO(id); id / 100 == levelId && row && EnumCollection::IsNormal(*row)) stars += wave.star;
  return stars;
}

namespace {
constexpr int32_t mostStars = 3;

const BattleNormalSetVO& RowOf(int32_t waveId) {
  auto row = BattleNormalSetVODataCenter::GetTemplateVO(waveId);
  if (!row) throw std::invalid_argument(Str("there is no wave ", waveId));
  return *row;
}
WaveInfo& Wave(CampaignState& campaign, int32_t waveId) {
  auto& wave = campaign.waves[waveId];
  wave.waveId = waveId;
  return wave;
}
bool IsWon(const CampaignState& campaign, int32_t waveId) {
  auto at = campaign.waves.find(waveId);
  return at != campaign.waves.end() && at->second.star > 0;
}
bool IsOpen(const CampaignState& campaign, const BattleNormalSetVO& row) {
  return (row.lastWaveID == 0 || IsWon(campaign, row.lastWaveID)) && Me().Get<RoleInfoBean>().lv >= row.activeLevel;
}

// Money, experience, and one of what the wave may drop.
RewardsInfo RewardOf(const BattleNormalSetVO& row, bool isFirst) {
  RewardsInfo rewards;
  auto give = [&](const RewardSlot& reward) {
    if (reward.kind == 0 || reward.count < 1) return;
    Give(reward);
    rewards.rewardDataList.push_back({.rewardKind = reward.kind, .rewardId = reward.id, .rewardCount = reward.count});
  };
  give({ItemKinds::Silver, 0, row.money});
  give({ItemKinds::HeroExp, 0, row.material * Me().Get<RoleInfoBean>().lv});
  if (isFirst) give({ItemKinds::PlayerExp, 0, row.PlayerExp});
  for (int id : row.spoils) {
    auto spoils = BattleSpoilsTemplateVODataCenter::GetTemplateVO(id);
    std::vector<RewardSlot> may;
    for (auto& spoil : spoils ? spoils->spoils : decltype(spoils->spoils)())
      if (spoil.item.kind != 0) may.push_back(spoil.item);
    if (!may.empty()) give(may[static_cast<size_t>(Roll(0, static_cast<int>(may.size()) - 1))]);
  }
  return rewards;
}
void TellLevel(CampaignState& campaign, int32_t levelId) {
  Reply(13641, GC_War_Update_Level_Msg{.WaveInfo = {.levelId = levelId, .levelStar = campaign.StarsOf(levelId)}});
}
// Stars for the hearts that are left.
int32_t Judge(const BattleNormalSetVO& row, int64_t hearts) {
  if (hearts <= 0) return 0;
  return hearts >= row.endHP ? mostStars : hearts * 2 >= row.endHP ? 2 : 1;
}
void Sweep(CampaignState& campaign, int32_t waveId, int32_t times) {
  auto& row = RowOf(waveId);
  auto& wave = Wave(campaign, waveId);
  if (wave.star < mostStars || times < 1 || wave.num + times > row.rePlayTimes || !Pay({ItemKinds::Strength, 0, row.powerCast * times}))
    throw std::runtime_error("the wave can't be swept");
  GC_War_End_Msg result{.win = 1, .isFast = 1, .waveId = waveId, .num = wave.num += times, .star = mostStars};
  while (times--) result.RewardsList.push_back(RewardOf(row, false));
  Reply(13606, result);
}
}  // namespace

AT_LOGIN(CampaignState& campaign) {
  GC_War_Level_Msg stars;
  for (auto* level : BattleLevelInfoVODataCenter::Rows())
    if (auto won = campaign.StarsOf(level->levelID)) stars.WaveInfoList.push_back({.levelId = level->levelID, .levelStar = won});
  Reply(13640, stars);
  Reply(13670, GC_Show_War_Star_Reward_Msg{.ids = {campaign.starRewardsTaken.begin(), campaign.starRewardsTaken.end()}});
}
EVERY_DAY(CampaignState& campaign) {
  for (auto& [id, wave] : campaign.waves) wave.num = wave.resetTimes = 0;
}

ON(13600, CampaignState& campaign, int32_t isFast, int32_t waveId, int32_t num) {
  if (isFast == 1) return Sweep(campaign, waveId, num);
  auto& row = RowOf(waveId);
  if (!IsOpen(campaign, row)) throw std::runtime_error("the wave isn't open yet");
  if (Wave(campaign, waveId).num >= row.rePlayTimes) throw std::runtime_error("the wave was fought often enough today");
  if (!Pay({ItemKinds::Strength, 0, row.powerCast})) throw std::runtime_error("there isn't enough stamina");
  campaign.fighting = waveId;
  Reply(13602, GC_War_Start_Msg{.secrId = ++campaign.lastFight, .waveId = waveId});
}
ON(13601, CampaignState& campaign, int32_t, int32_t waveId, int32_t num) { Sweep(campaign, waveId, num); }

ON(13607, CampaignState& campaign, int32_t levelId) {
  GC_War_Info_Msg level{.LevelId = levelId, .maxWaveId = Me().Get<RoleWarBean>().maxWave};
  auto row = BattleLevelInfoVODataCenter::GetTemplateVO(levelId);
  if (!row) throw std::invalid_argument(Str("there is no level ", levelId));
  for (auto& [id, wave] : campaign.waves)
    if (id / 100 == levelId) level.WaveInfoList.push_back(wave);
  int32_t stars = campaign.StarsOf(levelId), box = 0;
  for (auto& gift : row->boxes) {
    bool isTaken = campaign.boxesTaken[levelId].contains(++box);
    level.GiftInfoList.push_back({.giftId = box, .state = isTaken ? EmAwardState::ALREADY_GET : stars >= gift.stars ? EmAwardState::CAN_GET : EmAwardState::CAN_NOT_GET});
  }
  Reply(13608, level);
}
ON(13611, CampaignState& campaign, int32_t levelId, int32_t box) {
  auto row = BattleLevelInfoVODataCenter::GetTemplateVO(levelId);
  if (!row || box < 1 || box > static_cast<int32_t>(row->boxes.size())) throw std::invalid_argument("there is no such box");
  auto& gift = row->boxes[static_cast<size_t>(box - 1)];
  if (campaign.StarsOf(levelId) < gift.stars || !campaign.boxesTaken[levelId].insert(box).second) throw std::runtime_error("the box can't be taken");
  for (auto& reward : gift.gift) Give(reward);
  Reply(13612, GC_War_getReward_Msg{.LevelId = levelId, .rewardId = box});
}
ON(13609, int32_t, int32_t, std::vector<HeroXYInfo>) { Reply(13610, Done{}); }

// The course of a fight is told, and needs no answer.
ON(13657, int32_t) {}
ON(13671, CampaignState& campaign, int32_t) { campaign.fighting = 0; }
ON(13673, int32_t, int32_t, std::vector<int32_t>) {}
ON(13675, int32_t) {}

// The client has played the fight; the server judges its record.
ON(13800, CampaignState& campaign, RoleWarBean& war, CG_War_Report_Msg report) {
  int32_t waveId = report.warReportInfo.waveId;
  if (std::exchange(campaign.fighting, 0) != waveId) throw std::runtime_error("another wave was entered");
  auto& row = RowOf(waveId);
  auto& wave = Wave(campaign, waveId);
  bool isFirst = wave.star == 0;
  int32_t stars = Judge(row, report.ep);
  GC_War_End_Msg result{.win = stars > 0, .waveId = waveId, .star = stars};
  if (stars > 0) {
    result.RewardsList.push_back(RewardOf(row, isFirst));
    wave.num++;
    wave.star = std::max(wave.star, stars);
    if (EnumCollection::IsNormal(row)) {
      war.maxTongguanWave = std::max(war.maxTongguanWave, waveId);
      war.maxWave = std::max({war.maxWave, waveId, static_cast<int32_t>(row.nextWaveID)});
    }
    TellLevel(campaign, row.levelID);
  }
  result.num = wave.num;
  Reply(13801, GC_War_Report_Msg{.waveId = waveId});
  Reply(13606, result);
}
