/*
 * Lets heroes guard waves for a reward that is ready after a watch of eight hours. Man puts a hero
 * at a post or removes him, Collect takes a finished reward and starts the next watch, and Tell
 * reports a post to the client. Who stands where is written in three places, the station, the hero
 * and the campaign's wave, and these must agree. Man changes them together, and the CHANGED
 * handler brings station and wave up to date when a hero is gone.
 */
#include "battle/war_messages.h"
#include "player/role_records.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/pve/campaign.h"
#include "servers/refused.h"
#include "staticdata/battle/campaign.h"

COMES_WITH(GC_Update_StationedInfo_Msg, WarCGMessage::CG_StationedInfo, WarCGMessage::CG_AddTime_StationedInfo,
           WarCGMessage::CG_Cancel_StationedInfo);

// Heroes who are stationed at won nightmare waves, and what they earn.

namespace {
constexpr int64_t watch = 8 * hour;
struct Station {
  int64_t heroKey = 0;
  int64_t ready = 0;   // when the reward is ready
  // Counts from 1, with 0 for no added time.
  int32_t timeId = 0;  // a row of BattleHardAddTemplateVO
};
struct Stations {
  // Asking for a wave creates its entry, so there are posts without a hero. Loops have to check
  // heroKey.
  std::map<int32_t, Station> byWave;
};

// Throws unless the wave has a row and was won with three stars, so it also serves as a check
// before a hero is sent.
const BattleHardTemplateVO& YieldOf(int32_t wave) {
  auto row = BattleHardTemplateVODataCenter::GetTemplateVO(wave);
  if (!row || Me().Get<CampaignState>().Wave(wave).star < 3) throw std::runtime_error("nobody can stand guard there");
  return *row;
}
// A free post shows no bonus and no waiting time. A finished reward shows 0 as well, never a
// negative time.
void Tell(int32_t wave, const Station& station) {
  int32_t bonus = station.heroKey ? Me().Get<OwnedHeroes>().Find(station.heroKey).stationedIncome : 0;
  Reply(GC_Update_StationedInfo_Msg{.waveId = wave,
                                    .stationedHerokey = station.heroKey,
                                    .incomeCd = station.heroKey ? std::max<int64_t>(station.ready - Now(), 0) : 0,
                                    .stationedIncome = bonus,
                                    .timeId = station.timeId});
}
// Stations a hero at a wave, or removes him. Both the wave and the hero keep the other's id.
WaveInfo Man(int32_t wave, Station& station, int64_t heroKey) {
  auto& heroes = Me().Get<OwnedHeroes>();
  // The former hero is released first, so that he doesn't keep the id of a wave he has left.
  if (station.heroKey) {
    auto& before = heroes.Find(station.heroKey);
    before.stationedWaveId = 0;
    UpdateHero(before);
  }
  // Starts from nothing: the old watch, its reward and an added time are dropped. Whoever wants
  // the reward has to call Collect before.
  station = {heroKey, heroKey ? Now() + watch : 0, 0};
  if (heroKey) {
    auto& hero = heroes.Find(heroKey);
    hero.stationedWaveId = wave;
    UpdateHero(hero);
  }
  auto& info = Me().Get<CampaignState>().Wave(wave);
  info.stationedHeroKey = heroKey;
  return info;
}
// Adds the reward of a wave. The hero's bonus is in percent.
void AddFinds(std::vector<RewardSlot>& found, int32_t wave, const Station& station, int32_t bonus) {
  auto& yield = YieldOf(wave);
  // Whole numbers round down: 7 items with a bonus of 15 become 7 * 115 / 100 = 8.
  for (auto& reward : yield.rewards) AddTo(found, {reward.item.kind, reward.item.id, reward.item.count * (100 + bonus) / 100});
  // The hero's bonus doesn't apply to the reward for added time. A timeId of 1 stands for the
  // first entry of extra.
  if (station.timeId > 0) AddTo(found, yield.extra.at(static_cast<size_t>(station.timeId - 1)).item);
}
// Returns false and changes nothing if the post is free or the watch still runs.
bool Collect(int32_t wave, Station& station, std::vector<RewardSlot>& found) {
  if (!station.heroKey || station.ready > Now()) return false;
  AddFinds(found, wave, station, Me().Get<OwnedHeroes>().Find(station.heroKey).stationedIncome);
  // Counted from now, so the time a finished reward has waited is lost. If it was ready at 10:00
  // and is taken at 13:00, the next one comes at 21:00. The row of the added time is needed by
  // AddFinds above and may be cleared only here.
  station.ready = Now() + watch;
  station.timeId = 0;
  return true;
}
}  // namespace

// When a stationed hero is used up, his post becomes free, and the player gets a finished reward at once. If he was changed into
// another hero, that one keeps the post under a new key.
CHANGED(OwnedHeroes& owned, Stations& stations, CampaignState& campaign) {
  std::vector<RewardSlot> left;
  for (auto& [wave, station] : stations.byWave) {
    if (!station.heroKey || std::ranges::count(owned.heroes, station.heroKey, &HeroAttributeBean::key) > 0) continue;
    // The new hero is known by the wave he carries, as his key differs. He takes over the running
    // watch and an added time.
    auto successor = std::ranges::find(owned.heroes, wave, &HeroAttributeBean::stationedWaveId);
    if (successor != owned.heroes.end())
      station.heroKey = successor->key;
    else {
      // The hero can't be looked up any more, so his bonus is left out. An unfinished watch brings
      // nothing.
      if (station.ready <= Now()) AddFinds(left, wave, station, 0);
      station = {};
    }
    auto& info = campaign.Wave(wave);
    info.stationedHeroKey = station.heroKey;
    TellSpecialWave(info);
  }
  // Given after the loop, so that the rewards of several posts arrive together.
  if (!left.empty()) GiveAndShow(left);
}

ON(WarCGMessage::CG_Show_StationedInfo, Stations& stations, int32_t wave) { Tell(wave, stations.byWave[wave]); }
ON(WarCGMessage::CG_Income_StationedInfo, Stations& stations, int32_t wave) {
  std::vector<RewardSlot> found;
  if (!Collect(wave, stations.byWave[wave], found)) throw std::runtime_error("nothing has been found yet");
  GiveAndShow(found);
  Tell(wave, stations.byWave[wave]);
}
ON(WarCGMessage::CG_QuickIncome_StationedInfo, Stations& stations) {
  GC_QuickIncome_StationedInfo_Msg collected;
  std::vector<RewardSlot> found;
  // Free posts and running watches are passed over. The reply is sent even if nothing was
  // collected.
  for (auto& [wave, station] : stations.byWave)
    if (Collect(wave, station, found)) collected.WaveInfoList.push_back(Me().Get<CampaignState>().Wave(wave));
  if (!found.empty()) GiveAndShow(found);
  Reply(collected);
}
ON(WarCGMessage::CG_StationedInfo, Stations& stations, int32_t wave, int64_t heroKey) {
  // Called for its checks alone, before anything is changed.
  YieldOf(wave);
  if (Me().Get<OwnedHeroes>().Find(heroKey).stationedWaveId) throw std::runtime_error("the hero stands guard elsewhere");
  TellSpecialWave(Man(wave, stations.byWave[wave], heroKey));
  Tell(wave, stations.byWave[wave]);
}
ON(WarCGMessage::CG_AddTime_StationedInfo, Stations& stations, int32_t wave, int32_t timeId) {
  auto& station = stations.byWave[wave];
  auto row = BattleHardAddTemplateVODataCenter::GetTemplateVO(timeId);
  // Time can be added once per watch, since timeId stays set until the reward is collected or the
  // post changes.
  if (!row || !station.heroKey || station.timeId > 0) throw std::runtime_error("no time can be added");
  if (!Pay({ItemKinds::Diamond, 0, row->addCost}))
    return Reply(GC_AddTime_StationedInfo_Msg{.feedback = Refused::TooFewDiamonds});
  station.timeId = timeId;
  // Moves the planned end, not the present time: 4 hours added to a fresh watch make 12.
  station.ready += row->addHour * hour;
  Reply(GC_AddTime_StationedInfo_Msg{.waveId = wave, .timeId = timeId});
  Tell(wave, station);
}
ON(WarCGMessage::CG_Cancel_StationedInfo, Stations& stations, int32_t wave) {
  std::vector<RewardSlot> found;  // his time may have ended while the player was asked
  // Has to come before Man, which empties the station.
  if (Collect(wave, stations.byWave[wave], found)) GiveAndShow(found);
  TellSpecialWave(Man(wave, stations.byWave[wave], 0));
  Tell(wave, stations.byWave[wave]);
}
// Sends the strongest free heroes to all free waves, first to those with the best rewards.
ON(WarCGMessage::CG_QuickGarrison_StationedInfo, Stations& stations, const OwnedHeroes& owned) {
  GC_QuickGarrison_StationedInfo_Msg sent;
  std::vector<std::pair<int64_t, int64_t>> free;
  for (auto& hero : owned.heroes)
    if (!hero.stationedWaveId) free.emplace_back(hero.fightPower, hero.key);
  // Sorted by power, then by key, with the weakest first. The strongest is taken from the end,
  // where removing is cheap.
  std::ranges::sort(free);
  // A copy, because Man writes to the campaign's waves during the loop.
  auto waves = Me().Get<CampaignState>().waves;
  for (auto& [id, wave] : std::views::reverse(waves)) {
    // The same demands as in YieldOf, but unsuitable waves are skipped here instead of throwing.
    bool isFree = BattleHardTemplateVODataCenter::CheckHasID(id) && wave.star >= 3 && !wave.stationedHeroKey;
    if (!isFree || free.empty()) continue;
    sent.WaveInfoList.push_back(Man(id, stations.byWave[id], free.back().second));
    free.pop_back();
  }
  Reply(sent);
}
