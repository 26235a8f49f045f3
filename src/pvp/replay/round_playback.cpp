// The course of the duels: whose round it is, what buffs do, and who comes next.
#include "battle/duel/pvp_data_center.h"
#include "core/td_debug.h"
#include "pvp/replay/level_manager_pvp.h"
#include "pvp/replay/pvp_actor.h"
#include "pvp/replay/pvp_panel.h"
#include "pvp/replay/pvp_pet.h"
#include "show/effect_data.h"
#include "staticdata/battle/buffs.h"
#include "staticdata/battle/skills.h"
#include "staticdata/static_data_center.h"

using PvpDataCenter::duel;

// The duel that is being played, or null once battle_ has moved past the end of the list.
// NextBattle relies on that null to notice that no duel is left.
const PVPBattleInfo* LevelManagerPVP::Battle() const {
  auto& battles = duel->pvpBattleList;
  return battle_ < battles.size() ? &battles[battle_] : nullptr;
}
// Without a current duel this refers to one shared empty list, so callers can loop over it or
// compare with its size and need no null check.
const std::vector<PVPRoundInfo>& LevelManagerPVP::Rounds() const {
  static const std::vector<PVPRoundInfo> none;
  return Battle() ? Battle()->roundInfoList : none;
}
// The result is stored from the left side's view: BATTLE_WIN means that the left side won,
// BATTLE_LOSE that the right one did. For a draw this is false for both sides.
bool LevelManagerPVP::CheckLastAttackWinLose(bool isLeft) const {
  return IsLastRound() && Battle()->win == (isLeft ? PVPBattleInfo::BATTLE_WIN : PVPBattleInfo::BATTLE_LOSE);
}
bool LevelManagerPVP::CheckIsInBattle(const PvpActorAI& actor) const {
  return left.fighter.Get() == &actor || right.fighter.Get() == &actor;
}

// The fighters.
PvpActorAI* LevelManagerPVP::Fighter(bool isLeft) { return Side(isLeft).fighter; }
// Puts the hero at side.current, counted from 0, into the fight. When the line-up has no such
// place, the error is logged and side.fighter stays as it was, which is null after DropFighter.
void LevelManagerPVP::TakeFighter(bool isLeft) {
  auto& side = Side(isLeft);
  if (side.current >= side.actors.size())
    return Log::Error(Str(isLeft ? "My Hero (" : "Enemy Hero (", side.current, ") is not in ", isLeft ? "left" : "right",
                          "ActorList Count=", side.actors.size()));
  side.fighter = side.actors[side.current];
  // The side that is filled first finds no enemy yet. The call for the second side then links both
  // fighters to each other.
  if (auto* enemy = Fighter(!isLeft)) {
    side.fighter->enemyActorAI = enemy;
    enemy->enemyActorAI = side.fighter;
  }
  if (pvpPanel) pvpPanel->Side(isLeft)->InitHero(*side.fighter);
}
// The panel is cleared by place in the line-up, so this happens even if the side has no fighter.
void LevelManagerPVP::DropFighter(bool isLeft) {
  auto& side = Side(isLeft);
  if (pvpPanel) {
    pvpPanel->Side(isLeft)->ClearOneHeroIcon(side.current);
    pvpPanel->ClearBuffStack(isLeft, side.current);
  }
  if (!side.fighter) return;
  side.fighter->Clear();
  side.fighter->Owner().SetActive(false);
  side.fighter = nullptr;
}
// The next hero of the line-up enters the fight, and a hero of the second team comes forward.
void LevelManagerPVP::ChangeFighter(bool isLeft) {
  auto& side = Side(isLeft);
  // The second team stands pvpBattleHeroSize places behind. If that size is 3 and the hero at
  // place 0 leaves, the hero at place 3 comes forward. This must be worked out before side.current
  // is raised.
  auto second = static_cast<size_t>(StaticDataCenter::GetConstVO()->pvp.pvpBattleHeroSize) + side.current;
  if (second < side.actors.size() && side.actors[second]->IsKnown()) side.actors[second]->ComeForward();
  DropFighter(isLeft);
  ++side.current;
  TakeFighter(isLeft);
  round_ = 0;
  // A missing or unknown fighter gets no StartBattle, so the fight is started from here instead.
  if (side.fighter && side.fighter->IsKnown())
    side.fighter->StartBattle();
  else
    StartFight();
}

// A duel begins.
void LevelManagerPVP::InitBattle() {
  // Prepares the first round of the current duel. An init round is used up here and StartRound
  // begins with round 1; any other first round is left at 0 for StartRound to play.
  round_ = 0;
  hasBegun_ = false;
  if (state == STATE_BATTLE_OVER || Rounds().empty()) return;
  auto& first = Rounds().front();
  if (first.Is(PVPRoundInfo::IS_INIT_ROUND)) {
    isEnemyTurn_ = first.Is(PVPRoundInfo::IS_DEFEND_ROUND);
    // Fighter takes true for the left side. If the enemy's turn comes first, Fighter(true) is the
    // left hero, who waits, and Fighter(false) is the right one, who begins.
    if (auto* waits = Fighter(isEnemyTurn_)) waits->StopRound();
    if (auto* begins = Fighter(!isEnemyTurn_)) begins->InitRound(first);
    round_ = 1;
  }
  CheckRemoveBuff(first);
  if (battle_ > 0)
    for (bool isLeft : {true, false}) PetBuff(isLeft);
}
// Gives one side its magic points and the buffs of the init round. It may be called several times
// for a duel: buffs already held are skipped, and once hasBegun_ is set it does nothing.
void LevelManagerPVP::PetBuff(bool isLeft) {
  if (hasBegun_ || Rounds().empty() || !Rounds().front().Is(PVPRoundInfo::IS_INIT_ROUND)) return;
  auto& first = Rounds().front();
  // mymp belongs to the side that acts in the round, enemymp to the other. In a defend round the
  // left side gives true != true, so it isn't acting and takes enemymp.
  bool isActing = isLeft != first.Is(PVPRoundInfo::IS_DEFEND_ROUND);
  if (auto* hero = Fighter(isLeft)) hero->InitRoundMp(isActing ? first.mymp : first.enemymp);
  for (auto& buff : first.buffList) {  // a hero who stays from the duel before already has some of them
    auto& held = Side(isLeft).buffs;
    // heroIndex counts from 1. A 0 wraps round to a huge number, which the comparison with the
    // size then rejects.
    size_t place = buff.heroIndex - 1u;
    bool isHeld = place < held.size() && std::ranges::count(held[place], buff.buffId) > 0;
    if (buff.type == PVPBuffInfo::Add && buff.IsLeft() == isLeft && !isHeld) ApplyBuff(buff);
  }
}

// Rounds. The first ones of a duel, with the number 0, are its tactics.
void LevelManagerPVP::StartRound() {
  if (state == STATE_BATTLE_OVER) return;
  if (round_ >= Rounds().size()) return StopRound();
  auto& round = Rounds()[round_];
  // In the first duel god beasts give these buffs when they appear. A side whose beast hasn't done so yet gets them now, as this
  // round may already remove them.
  if (battle_ == 0)
    for (bool isLeft : {true, false}) PetBuff(isLeft);
  // Must come after the calls of PetBuff above, which give nothing once this is set.
  hasBegun_ = true;
  TDDebug::LogPVP(
      Str("PVPRoundInfo(", round_, ") type=", round.attackType, " damage=", round.enemyDamagehp, " cure=", round.myCurehp));
  // The helper of the round before leaves first, so that his place is free if this round calls
  // another one.
  HelpActorBack();
  ApplyBuffs(round, PVPBuffInfo::Activate);
  bool isLeft = !round.Is(PVPRoundInfo::IS_DEFEND_ROUND);
  isEnemyTurn_ = !isLeft;
  ApplyBuffs(round, PVPBuffInfo::Update);
  if (auto* waits = Fighter(!isLeft)) waits->StopRound();
  // A number other than 0 means that a helper attacks in this round. Then both fighters stand
  // still, and PlayHelpRound plays the round.
  if (round.attackHeroIndex != 0) {
    if (auto* waits = Fighter(isLeft)) waits->StopRound();
    CallHelper(isLeft, round);
  } else if (auto* acts = Fighter(isLeft))
    acts->PlayRound(round);
}
// Can be called too early without harm: it goes on only when both fighters and any helpers have
// ended their actions.
void LevelManagerPVP::NextRound() {
  if (state == STATE_BATTLE_OVER || !left.fighter || !right.fighter) return;
  for (auto* side : {&left, &right})
    if (!side->fighter->isActionEnd || (side->helper && !side->helper->isActionEnd)) return;
  ++round_;
  StartRound();
}
void LevelManagerPVP::StopRound() {
  if (!Battle()) return;
  auto win = Battle()->win;
  // A win hides the damage on the right panel, a loss or a draw that on the left one.
  if (pvpPanel) pvpPanel->Side(win != PVPBattleInfo::BATTLE_WIN)->HideDamage();
  for (bool isLeft : {true, false})
    if (auto* hero = Fighter(isLeft)) {
      hero->StopRound();
      // In a draw neither comparison holds, so both heroes are told that they have lost.
      hero->WinLose(win == (isLeft ? PVPBattleInfo::BATTLE_WIN : PVPBattleInfo::BATTLE_LOSE));
    }
}

// Helpers come for one round.
void LevelManagerPVP::CallHelper(bool isLeft, const PVPRoundInfo& round) {
  auto& side = Side(isLeft);
  size_t place = round.attackHeroIndex - 1u;
  // Heroes are used up in order, so a place before side.current belongs to one who is already out.
  bool hasFallen = place < side.current;
  if (place >= side.actors.size() || hasFallen || !side.actors[place]->IsKnown()) {
    Log::Error(Str("There is no helper ", place));
    // The round is given up, so that playback doesn't wait for a helper who won't come.
    return NextRound();
  }
  auto* helper = side.actors[place].Get();
  side.helper = helper;
  auto skill = SkillTemplateVODataCenter::GetTemplateVO(round.skillId);
  enum { Near = 1, Far = 2 };
  if (skill && skill->helpPosition == Far) helper->InitHelpPos(side.helpFar);
  if (skill && skill->helpPosition == Near) helper->InitHelpPos(side.helpNear);
  // TakeFighter links only the two fighters, so a helper has to be given his enemy here.
  helper->enemyActorAI = Fighter(!isLeft);
  helper->HelpInOrOut(true);
}
void LevelManagerPVP::PlayHelpRound() {
  if (state == STATE_BATTLE_OVER) return;
  if (round_ >= Rounds().size()) return StopRound();
  for (auto* side : {&left, &right})
    if (side->helper && side->helper->helpInBattle) side->helper->PlayRound(Rounds()[round_]);
}
void LevelManagerPVP::HelpActorBack() {
  for (auto* side : {&left, &right}) {
    // Emptying the slot first means that NextRound no longer waits for this helper.
    auto helper = std::exchange(side->helper, nullptr);
    if (!helper) continue;
    if (CheckIsInBattle(*helper))
      helper->helpInBattle = false;  // the helper has become the fighter himself
    else
      helper->HelpInOrOut(false);
  }
}

// Buffs.
void LevelManagerPVP::ApplyBuffs(const PVPRoundInfo& round, PVPBuffInfo::Type type, std::optional<bool> onlyLeft) {
  for (auto& buff : round.buffList)
    if (buff.type == type && (!onlyLeft || *onlyLeft == buff.IsLeft())) ApplyBuff(buff);
}
// Activate and Update touch only the actor and leave at once. Add and Remove also change the
// side's list of held buffs, and go on to redraw the icons at the end.
void LevelManagerPVP::ApplyBuff(const PVPBuffInfo& buff) {
  bool isLeft = buff.IsLeft();
  auto& side = Side(isLeft);
  size_t place = buff.heroIndex - 1u;
  if (place >= side.actors.size()) return;
  auto& actor = *side.actors[place];
  auto& held = side.buffs[place];
  auto row = SkillBuffTemplateVODataCenter::GetTemplateVO(buff.buffId);
  bool isStack = row && (row->type == BuffType::PvpStacks || row->type == BuffType::PvpStacks2);
  switch (buff.type) {
    case PVPBuffInfo::Activate:
      if (actor.GetStackCount() > 0) actor.isInvincible = true;
      return;
    case PVPBuffInfo::Update:
      return actor.UpdateBuff(buff.buffId);
    case PVPBuffInfo::Remove:
      // Takes out a single entry, so a buff that was added twice is still listed once.
      if (auto at = std::ranges::find(held, buff.buffId); at != held.end()) held.erase(at);
      actor.RemoveBuff(buff.buffId);
      if (pvpPanel && isStack) pvpPanel->ClearBuffStack(isLeft, place);
      break;
    case PVPBuffInfo::Add:
      held.push_back(buff.buffId);
      actor.AddBuff(buff.buffId);
      actor.CheckRemoveStackBomb(buff.stackCount);
      if (pvpPanel && isStack) pvpPanel->ShowBuffStack(isLeft, place, buff.stackCount, row->type, actor);
      // Only the hero who is fighting has a health bar to mark. With a stackCount of 2 and a
      // percentValue of 0.1, the limit is 0.2.
      if (pvpPanel && row && row->type == BuffType::PvpCrackHp && place == side.current)
        pvpPanel->Side(isLeft)->ShowHpSliderCrackLimit(static_cast<float>(buff.stackCount) *
                                                       static_cast<float>(row->percentValue));
      break;
    default:
      return;
  }
  if (pvpPanel) pvpPanel->Side(isLeft)->ChangeHeroBuff(place, held);
}

// A duel is over: the next hero takes the loser's place.
void LevelManagerPVP::NextBattle() {
  if (!Battle()) return;
  if (Battle()->win == PVPBattleInfo::BATTLE_DRAW)  // both heroes lose
    for (auto* side : {&left, &right})
      if (side->fighter && !side->fighter->IsGone()) {
        // Each call lets at most one hero lose and then returns. The next duel is reached by a
        // later call, when both are gone.
        if (side->fighter->isActionEnd) side->fighter->WinLose(false);
        return;
      }
  ++battle_;
  if (!Battle()) return AllBattleOver();
  auto next = *Battle();
  // The duel counts heroes from 1, current counts from 0. With current at 1, index 2 keeps the
  // hero and index 3 brings the next one.
  if (next.enemyHeroIndex != right.current + 1) ChangeFighter(false);
  if (next.heroIndex != left.current + 1) ChangeFighter(true);
  InitBattle();
}
