/*
 * Keeps the line-ups of the game's modes under their tags, with their powers, and the halo of each
 * side. The modes table leads from a tag to the server's number and decides which of two stores
 * holds the line-up. A save takes effect here at once, is then sent if the mode has a number, and
 * is undone if the server refuses; Receive enters what the server sends. For halos
 * CheckHaloEffectID has to run first, because the GetAurora functions only read the result it
 * stored for the side.
 */
#include "hero/lineup/common_formation.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/hero_data_center.h"
#include "hero/ids.h"
#include "hero/lineup/lineup_messages.h"
#include "net/data_bus.h"
#include "player/ids.h"
#include "scene/ids.h"
#include "ui/panel.h"

namespace CommonFormation {
namespace {
struct Mode {
  std::string_view tag;
  // 0 means that the server doesn't know the mode, and such line-ups are never sent.
  int type = 0;  // as the server numbers it
  bool isPvp = false;
  bool beginsWithMain = false;  // uses the main line-up until it has its own
};
constexpr Mode modes[] = {{HangUpFormationTag, 1},
                          {BattleFormationTag, 2},
                          {PVPFormaionTag_NormalPVP, 3, true},
                          {PVPFormaionTag_EliteCopy, 4, true, true},
                          {PVPFormaionTag_Arena, 5, true},
                          {PVPFormaionTag_Mineral, 6, true},
                          {PVPFormationTag_MineralDefense, 101, true},
                          {PVPFormationTag_ArenaNew, 8, true},
                          {PVPFormationTag_ArenaNewDefense, 102, true},
                          {DailyInstanceTag, 9, false, true},
                          {PVPClimbTowerTag, 10, true, true},
                          {ClubBossFormationTag, 11},
                          {AllStarFormationTag, 103},
                          {EliteCopyFormationTarget, 0, false, true}};
const Mode& ModeOf(std::string_view tag) {
  // A tag that isn't in the table acts as a mode of type 0 that isn't against players.
  static constexpr Mode unknown;
  auto mode = std::ranges::find(modes, tag, &Mode::tag);
  return mode == std::end(modes) ? unknown : *mode;
}

using Lineups = std::map<std::string, HeroKeys>;  // by their tags
struct Formations {
  Lineups lineups;
  std::map<std::string, int64_t> powers;  // by tag; "": see GetFormationPower
  int64_t totalPower = 0;
  int64_t highestPower = 0;  // what the next save is compared with
  std::array<Halo, 2> halos;
};
PerPlayer<Formations> formations;
// Line-ups that the server doesn't send at the login. They are kept as long as the program runs, because each morning all players
// have to log in again.
Lineups& Untold() {
  static std::map<std::pair<int32_t, int64_t>, Lineups> ofPlayers;
  return ofPlayers[{Session::serverID, Session::roleKey}];
}
// ConvertType gives no tag for type 0 and for DailyInstanceTag, so those go to Untold and all
// others to the player's formations. Reads and writes must both come through here to meet in the
// same store.
Lineups& KeeperOf(const std::string& tag) { return ConvertType(ConvertTag(tag)).empty() ? Untold() : formations->lineups; }

int64_t PowerOf(const HeroKeys& heroKeys) {
  int64_t power = 0;
  for (auto key : heroKeys)
    if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(key)) power += hero->heroServerData->fightPower;
  return power;
}
// Any side but Mine is the opponent's, which keeps the index within the two halos.
Halo& HaloOf(int side) { return formations->halos[side == Mine ? Mine : Opponent]; }
}  // namespace

void Edit(const std::string& tag, std::function<void()> saved, EditOptions options) {
  Args args = Args::Of(tag, std::move(saved));
  // Opponent and wave share one position among the arguments; an opponent takes precedence.
  args.push_back(options.opponent ? Store(options.opponent) : Store(options.wave));
  args.push_back(Store(options.closes));
  // With an opponent the panel for battles against players opens whatever the tag says.
  bool isAgainstPlayers = options.opponent || IsPvpFormation(tag);
  OpenPanel(isAgainstPlayers ? UIPanelDefine::MineralFormationPanel : UIPanelDefine::BattleFormationPanel, args);
}

HeroKeys Load(const std::string& tag) {
  auto& lineups = KeeperOf(tag);
  // Uses find, since operator[] would leave an empty line-up behind for every tag that is asked
  // for.
  auto kept = lineups.find(tag);
  return kept == lineups.end() ? HeroKeys() : kept->second;
}
HeroKeys LoadFormation(const std::string& tag) {
  auto heroKeys = Load(tag);
  // Ends after one step, because the main line-up itself doesn't have beginsWithMain. The totals
  // are then those of the main line-up.
  if (heroKeys.empty() && ModeOf(tag).beginsWithMain) return LoadFormation(BattleFormationTag);
  formations->totalPower = PowerOf(heroKeys);
  if (!heroKeys.empty()) formations->highestPower = GetFormationPower(tag);
  return heroKeys;
}
static void Take(const std::string& tag, const HeroKeys& heroKeys) {
  int64_t power = formations->totalPower = PowerOf(heroKeys);
  KeeperOf(tag)[tag] = heroKeys;
  // Only a new record moves the highest power: after 1000, a line-up of 1200 raises it and one of
  // 900 doesn't. The tag's own power below follows either way.
  if (power > formations->highestPower) formations->powers[""] = formations->highestPower = power;
  formations->powers[tag] = power;
}
// Marks on heroes depend on the line-ups in which they stand.
static void TellHeroes() { DynamicDataCenter::ReceiveSubData(EmDataType::HERO_DATA_LIST); }
Asked SaveFormation(const std::string& tag, const HeroKeys& heroKeys, bool withTips) {
  // Both copies must be made before Take overwrites the originals; they are what a refusal brings
  // back.
  auto before = Load(tag);
  auto powers = formations->powers;
  Take(tag, heroKeys);
  TellHeroes();
  if (tag == HangUpFormationTag) DynamicDataCenter::ReceiveData(EmDataType::BATTLE_FIELD_LEVEL_INFO);
  if (tag == BattleFormationTag) {
    std::vector<ArenaEmbattleInfo> inArena;
    for (size_t i = 0; i < heroKeys.size(); ++i)
      if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(heroKeys[i]))
        inArena.push_back({.heroKey = heroKeys[i], .index = static_cast<int32_t>(i + 1), .heroId = hero->heroTmpl->heroID});
    LineupCGMessage::CG_Arena_Embattle_Hero(inArena, true);
  }
  int type = ConvertTag(tag);
  if (!type) return {};  // the server doesn't keep it
  auto asked = LineupCGMessage::CG_Change_Battle_Array(type, heroKeys);
  // Captures by value, because the answer comes after this function has returned.
  asked.IfRefused([=] {
    KeeperOf(tag)[tag] = before;
    formations->powers = powers;
    TellHeroes();
  });
  if (withTips) asked.IfTaken([] { Tip("SaveFormationSuccess"); });
  return asked;
}
void ClearFormation(const std::string& tag) {
  formations->totalPower = formations->highestPower = 0;
  KeeperOf(tag).erase(tag);
}
void Replace(int64_t leaving, int64_t coming) {
  if (leaving == coming) return;  // some servers give him the old hero's key
  // A copy, because SaveFormation writes to the same stores while the loop runs. The tags of the
  // two stores don't overlap, so the merge loses nothing.
  auto all = formations->lineups;
  all.insert(Untold().begin(), Untold().end());
  for (auto& [tag, heroKeys] : all) {
    if (std::ranges::count(heroKeys, leaving) == 0) continue;
    std::ranges::replace(heroKeys, leaving, coming);
    SaveFormation(tag, heroKeys);
  }
}
void Receive(int formationType, const HeroKeys& heroKeys) {
  auto tag = ConvertType(formationType);
  if (tag.empty()) return;
  // An empty line-up from the server removes the one kept here.
  if (heroKeys.empty()) return ClearFormation(tag);
  // May go straight to formations: a type that has a tag is also one that KeeperOf keeps there.
  // Nothing is sent back.
  formations->lineups[tag] = heroKeys;
  int64_t power = formations->powers[tag] = PowerOf(heroKeys);
  // With several line-ups the last one received that has any power stays under "".
  if (power > 0) formations->powers[""] = power;
}

int64_t TotalPower() { return formations->totalPower; }
int64_t GetFormationPower(const std::string& tag) {
  auto power = formations->powers.find(tag);
  return power == formations->powers.end() ? 0 : power->second;
}
void UpdateFormationPower(const std::string& tag) {
  auto heroKeys = Load(tag);
  int64_t power = formations->totalPower = PowerOf(heroKeys);
  if (heroKeys.empty()) return;
  formations->highestPower = GetFormationPower("");
  // The tag's power is only ever raised here. If it was 1000 and the heroes now add up to 900,
  // 1000 remains, while totalPower is 900.
  if (power > GetFormationPower(tag)) formations->powers[tag] = power;
}

bool IsPvpFormation(const std::string& tag) { return ModeOf(tag).isPvp; }
bool IsInDefFormationByTarget(const std::string& tag, int64_t heroKey) { return std::ranges::count(Load(tag), heroKey) > 0; }
bool IsInMineralDefense(int64_t heroKey) { return IsInDefFormationByTarget(PVPFormationTag_MineralDefense, heroKey); }
bool IsInAnyFormation(int64_t heroKey) {
  auto isThere = [=](auto& lineup) { return std::ranges::count(lineup.second, heroKey) > 0; };
  return std::ranges::any_of(formations->lineups, isThere) || std::ranges::any_of(Untold(), isThere);
}
int GetHeroFormation(int64_t heroKey, std::string& desc) {
  // desc is left untouched when the hero isn't in that line-up.
  if (!IsInDefFormationByTarget(HangUpFormationTag, heroKey)) return 0;
  desc = "此英雄在挂机";
  return ConvertTag(HangUpFormationTag);
}

int ConvertTag(const std::string& tag) { return ModeOf(tag).type; }
std::string ConvertType(int type) {
  auto mode = std::ranges::find(modes, type, &Mode::type);
  // The test for 0 is needed because a mode in the table has that type and would be found.
  bool isTold = type > 0 && mode != std::end(modes) && mode->tag != DailyInstanceTag;  // only this device keeps that one
  return isTold ? std::string(mode->tag) : "";
}

// Heroes of camp 4 count for the camp with the most heroes. Those of camp 5 only make the halo darker.
Halo FindHalo(const std::vector<int>& heroIds) {
  constexpr int joker = 4, dark = 5;
  std::map<int, std::set<int>> camps;  // forms of one hero count once
  for (int id : heroIds)
    if (auto hero = HeroTemplateVODataCenter::GetTemplateVO(id, true)) camps[hero->campType].insert(hero->baseheroID);
  auto take = [&](int camp) {
    // Takes the camp out of the map, so that the two special camps aren't counted among the
    // ordinary ones afterwards.
    auto heroes = camps.extract(camp);
    return heroes ? static_cast<int>(heroes.mapped().size()) : 0;
  };
  int jokers = take(joker), darkHeroes = take(dark);
  std::vector<int> counts;
  for (auto& [camp, heroes] : camps) counts.push_back(static_cast<int>(heroes.size()));
  // Ascending, so the last count is the largest and receives the jokers: camps of 3 and 1 with one
  // joker become {1, 4}.
  std::ranges::sort(counts);
  if (!counts.empty()) counts.back() += jokers;

  auto best = [](const std::vector<int>& counts) {
    Row<AuroraTemplateVO> found;
    for (auto* halo : AuroraTemplateVODataCenter::Rows()) {
      auto wanted = halo->campNum;
      std::ranges::sort(wanted);
      auto left = counts;
      auto takeCamp = [&](int heroes) {
        // With both lists ascending this takes the smallest camp that suffices. For {2, 3} wanted
        // and {2, 3} present, the 2 mustn't use up the camp of 3. Each camp serves one demand,
        // hence the erase.
        auto camp = std::ranges::find_if(left, [&](int count) { return count >= heroes; });
        if (camp == left.end()) return false;
        left.erase(camp);
        return true;
      };
      // all_of is true for an empty list, so a halo without demands has to be ruled out
      // separately.
      bool isReached = !wanted.empty() && std::ranges::all_of(wanted, takeCamp);
      // Among several that are reached, the highest ID wins.
      if (isReached && (!found || halo->ID > found->ID)) found = halo;
    }
    return found;
  };
  auto halo = best(counts);
  if (!halo) {
    // A line-up of jokers alone has no camp to strengthen, so they enter the counts only here:
    // three of them give {3}.
    counts.push_back(jokers);
    halo = best(counts);
  }
  // Dark heroes are reported even without a halo; GetAuroraDarkNum then returns 0 all the same.
  return {halo ? halo->ID : 0, darkHeroes};
}
Row<AuroraTemplateVO> CheckHaloEffectID(const std::vector<int>& heroIds, int side) {
  // Replaces the side's earlier halo also when none is found, so an old one doesn't stay lit.
  HaloOf(side) = FindHalo(heroIds);
  return AuroraTemplateVODataCenter::GetTemplateVO(HaloOf(side).id);
}
int GetAuroraID(int side) { return HaloOf(side).id; }
int GetAuroraDarkNum(int side) {
  auto halo = AuroraTemplateVODataCenter::GetTemplateVO(HaloOf(side).id);
  return halo ? halo->DarkLevel(HaloOf(side).darkHeroes) : 0;
}
std::string GetAuroraIcon(int side) {
  auto halo = AuroraTemplateVODataCenter::GetTemplateVO(HaloOf(side).id);
  int darkness = GetAuroraDarkNum(side);
  // Without darkness the halo keeps its plain picture, and without a halo there is no name at all.
  if (!halo || darkness < 1) return halo ? halo->auroraIcon : "";
  return MUtils::Format("{0}_dark{1:D2}", halo->auroraIcon, darkness);
}
}  // namespace CommonFormation
