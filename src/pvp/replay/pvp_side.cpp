/*
 * Fills one side of the duel's screen: the player, the hero who is fighting, and the cards of
 * those waiting. InitPlayerInfo sets up a side for a duel and InitHero its fighter, which must
 * come before SetHeroInfo because it decides how hit points are shown. The line-up is split at
 * TeamSize: the heroes from that place on get the waiting cards. Buff lists belong to an actor
 * instead, so each fighter keeps its own.
 */
#include "pvp/replay/pvp_side.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/players_words.h"
#include "core/quality.h"
#include "player/own_pet.h"
#include "pvp/replay/pvp_actor.h"
#include "pvp/replay/pvp_panel.h"
#include "staticdata/static_data_center.h"
#include "ui/list_items.h"

COMPONENT(PvpheroItemCtrl, Component, ShowAllBuff);
COMPONENT(PvpPanelInfo, Component);
COMPONENT(PvpHeroListEffect, Component, OnBtnClicked);

void ShowHero(HeroPortraitCtrl& card, const HeroBean& hero, const std::string& side) {
  auto row = HeroTemplateVODataCenter::GetTemplateVO(hero.heroId, true);
  card.Owner().SetActive(row.operator bool());
  if (!row) return;
  card.SetPortrait(row, hero.skinList, hero.fightCap, hero.stepLv, 0);
  if (card.heroStar) card.heroStar->SetStar(hero.traitLv);
  auto boss = PvpActorAI::BossOf(hero);
  if (!boss || boss->portrait == 0) return;
  if (card.heroIcon) card.heroIcon->SetImage(boss->portrait);
  card.SetName(MUtils::GetHeroQualityColor(row->star) + MUtils::Literal(side) + "[-]");
}

void PvpheroItemCtrl::SetInfo(const HeroBean& hero) {
  ShowHero(*portrait, hero, "");
  UpdateBuff({});
}
// The icons follow the list as it is, while the details get each id once: 7, 7, 9 gives three
// icons but only 7 and 9 in the details.
void PvpheroItemCtrl::UpdateBuff(const std::vector<int>& buffList) {
  curbuffList_.clear();
  for (int id : buffList)
    if (std::ranges::find(curbuffList_, id) == curbuffList_.end()) curbuffList_.push_back(id);
  ProvideItems(icons_, *buffGrid, buffIcon, static_cast<int>(buffList.size()));
  ShowBuffIcons(icons_, buffList);
}
void PvpheroItemCtrl::ShowAllBuff() {
  if (auto* panel = Owner().GetInParents<PvpPanel>()) panel->buffDetailsObj->SetPvpBuffDetails(curbuffList_, Owner());
}

static size_t TeamSize() { return static_cast<size_t>(StaticDataCenter::GetConstVO()->pvp.pvpBattleHeroSize); }

void PvpPanelInfo::InitPlayerInfo(const PvpPlayerInfo& player) {
  name_ = player.name;
  RemoveAllBuffs();
  bool isOwn = isMe && !PvpDataCenter::duel->isWatched;  // duels don't tell the souls of other players' beasts
  godBeast->InitInfo(player.godBeast.petId, isOwn ? std::optional(ownPetSouls()) : std::nullopt);
  auto& heroes = player.heroBeanList;
  // With a team of 5 and 8 heroes, 3 wait and the first card shows heroes[5]. Without the
  // comparison a short line-up would wrap around to a huge unsigned count.
  size_t waiting = heroes.size() > TeamSize() ? heroes.size() - TeamSize() : 0;
  ProvideItems(heroCtrlList_, *heroGrid, heroCtrl, static_cast<int>(waiting));
  for (size_t i = 0; i < heroCtrlList_.size(); ++i) {
    heroCtrlList_[i]->Owner().SetActive(i < waiting);
    if (i < waiting) heroCtrlList_[i]->SetInfo(heroes[TeamSize() + i]);
  }
  this->waiting->SetActive(waiting > 0);
  teamHeroNumLab->Owner().SetActive(false);
  killObj->SetActive(false);
  damageCtrl->ResetDamage();
  HideDamage();
}
// Level 0 leaves the bare name, and a negative level is shown as question marks.
void PvpPanelInfo::ShowPlayer(const std::string& name, int64_t power, int64_t level) {
  playerName->markup = false;
  playerName->SetText(level == 0 ? name : Str("Lv.", level < 0 ? "??" : std::to_string(level), " ", name));
  playerPower->SetText(power < 0 ? "??????" : std::to_string(power));
}
void PvpPanelInfo::InitHero(const PvpActorAI& actor) {
  auto& hero = actor.thisHeroBean;
  auto boss = PvpActorAI::BossOf(hero);
  // Only a boss in this type of duel gets its bar from hpLeft in percent. SetHeroInfo then leaves
  // that bar alone, so that plain hit points don't overwrite it.
  isBoss_ = boss && PvpDataCenter::pvpType == EmPVPType::HitPlannner;
  ShowHero(*heroPortraitCtrl, hero, name_);
  skillCtrl->Init(hero.skillNum);
  mpPoint->Owner().SetActive(hero.skillNum > 0);
  mpPoint->InitValue(actor.curMp);
  if (isBoss_)
    hpSlider->InitHpByPercent(boss->hpLeft);
  else
    hpSlider->InitHp(actor.maxHp, actor.curHp);
  killObj->SetActive(false);
}
void PvpPanelInfo::SetHeroInfo(int64_t curHp, int64_t maxHp, int curMp) {
  mpPoint->SetValue(curMp);
  if (!isBoss_) hpSlider->SetHp(maxHp, curHp);
}
// A combo of 0 hides the counter. Stop before Play lets the effect start over when it is still
// running from the last win.
void PvpPanelInfo::SetHeroKillCombo(int combo) {
  killObj->SetActive(combo > 0);
  killNum->SetText(combo);
  if (combo < 1) return;
  comboBehavior->Init(*killNum);
  killEffect->Stop();
  killEffect->Play();
}
void PvpPanelInfo::SetHeroNumInfo(int aliveNum, int allNum) {
  // Kept for SetHeroNumInfoWhenDie, which counts down from here.
  alive_ = aliveNum;
  all_ = allNum;
  teamHeroNumLab->Owner().SetActive(true);
  teamHeroNumLab->SetText(Str(aliveNum, isMe ? "[74bcff]/" : "[ff8c8c]/", allNum));
}
// Zero damage is passed on but doesn't bring up a hidden display.
void PvpPanelInfo::ShowDamage(int64_t damage, int roundIndex, int64_t battleHeroKey) {
  if (damage != 0) damageCtrl->Owner().SetActive(true);
  damageCtrl->ShowDamage(damage, roundIndex, battleHeroKey);
}

// Clones the template on an actor's first use, so even a removal creates a list. Since own refers
// to the entry in the map, later calls find the same clone.
PvpPanelBuffCtrl& PvpPanelInfo::BuffsOf(PvpActorAI& actor) {
  auto& own = buffLists_[&actor];
  if (!own) {
    own = buffListCtrl->Owner().Clone(buffListCtrl->Owner().Parent())->Get<PvpPanelBuffCtrl>();
    own->Owner().SetActive(true);
  }
  return *own;
}
void PvpPanelInfo::NextRound() {
  for (auto& [actor, buffs] : buffLists_)
    if (buffs) buffs->NextRound();
}
void PvpPanelInfo::RemoveAllBuffs() {
  for (auto& [actor, buffs] : buffLists_)
    if (buffs) buffs->RemoveAllBuff();
}
// Places below TeamSize have no card here and are ignored; with a team of 5, place 6 is card 1.
void PvpPanelInfo::ChangeHeroBuff(size_t place, const std::vector<int>& buffList) {
  if (place >= TeamSize() && place - TeamSize() < heroCtrlList_.size()) heroCtrlList_[place - TeamSize()]->UpdateBuff(buffList);
}
void PvpPanelInfo::ClearOneHeroIcon(size_t place) {
  if (place >= heroCtrlList_.size()) return;
  heroCtrlList_[place]->SecondTeamHeroEnter();
  if (auto* grid = heroGrid->Get<Grid>()) grid->dirty = true;
}
void PvpPanelInfo::ClearHeroList() {
  for (auto& item : heroCtrlList_) item->Owner().SetActive(false);
}

void PvpHeroListEffect::ShowList(int percent) {
  percent_ = std::clamp(percent, 0, 100);
  panelList->SetActive(percent_ > 0);
  panelList->scale.y = static_cast<float>(percent_) / 100;
}
void PvpHeroListEffect::OnBtnClicked() {
  isShow_ = !isShow_;
  sprListFoldBtn->Owner().rotation = glm::angleAxis(isShow_ ? std::numbers::pi_v<float> : 0, glm::vec3(0, 0, 1));
}
// Moves by 3 percent a step. The clamp in ShowList makes it meet its goal exactly: 99 goes to 102
// and becomes 100, 1 goes to -2 and becomes 0.
void PvpHeroListEffect::Step() {
  constexpr int speed = 3;
  if (percent_ != (isShow_ ? 100 : 0)) ShowList(percent_ + (isShow_ ? speed : -speed));
}
