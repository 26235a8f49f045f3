/*
 * Works out a hero's attack in tower battles, writes attributes as numbers and percentages, and
 * shows changes in lines that rise and fade. The tower attack depends on what the hero wears at
 * the moment of the call, so EquipmentWillChange has to store the old value before a request
 * changes the equipment; Play takes such a value as towerBefore. In the animation, Play ends a
 * running fade and fills the lines, Leave starts Rise, and Rise hides them at its end.
 */
#include "hero/hero_attributes.h"

#include "core/localization.h"
#include "core/text.h"
#include "engine/clock.h"
#include "player/bag_data_center.h"
#include "ui/attribute_icon.h"

COMPONENT(HeroAttributeCtrl, Component);
COMPONENT(HeroAttributeChangingAnimation, Component);

int HeroDataCenter::GetHeroTDAttack(const HeroAttributeBean& hero, bool isModuleAddtion) {
  auto row = HeroTemplateVODataCenter::GetTemplateVO(hero.heroId, true);
  if (!row) return 0;
  double attack = Grown(row->TDattack, &HeroGrowth::TDattackUp, GrowupLvTemplateVODataCenter::GetTemplateVO(hero.lv, true),
                        GrowupNewStarTemplateVODataCenter::GetTemplateVO(row->star));
  if (hero.key <= 0) return MUtils::MathRound(attack);  // GetEquipsOnHero(0) would find the pieces that nobody wears
  for (auto& piece : BagDataCenter::GetEquipsOnHero(hero.key))
    if (piece) attack += piece->equipTemplateVO->TDattack;
  // The server's part comes from the player's own record with this key, not from the record passed
  // in. It is added after rounding: 10.6 from tables and equipment with 5 from the server gives 11
  // + 5 = 16.
  auto own = isModuleAddtion ? GetHeroDataByHeroKey(hero.key) : nullptr;
  return MUtils::MathRound(attack) + (own ? own->heroServerData->tdAttack : 0);
}
void HeroDataCenter::EquipmentWillChange(const HeroAttributeBean& hero) {
  heroes->equipmentChangedHeroKey = hero.key;
  // Without the server's part, because Play also leaves it out of the new value; otherwise the
  // difference would be wrong by that part.
  heroes->equipmentChangedHeroTDAtk = GetHeroTDAttack(hero, false);
}

void HeroAttributeCtrl::SetData(const HeroAttributeBean& hero, bool isModuleAddtion) {
  SetData({.hp = hero.hp,
           .tdAttack = HeroDataCenter::GetHeroTDAttack(hero, isModuleAddtion),
           .attack = hero.attack,
           .armor = hero.armor,
           .magicResistance = hero.magicResistance,
           .hit = hero.hit,
           .dodge = hero.dodge,
           .crit = hero.crit,
           .critDamage = hero.critDamage,
           .tenacity = hero.tenacity,
           .block = hero.block,
           .norvik = hero.norvik},
          hero.hoktDamage, hero.holyDefense);
}
// These attributes carry no holy values, so both are shown as 0.
void HeroAttributeCtrl::SetData(const HeroAttrs& attributes) { SetData(attributes, 0, 0); }
void HeroAttributeCtrl::SetData(const HeroAttrs& a, int holyAttack, int holyDefense) {
  using enum HeroAttributes::EmHeroAttributes;
  auto number = [](Label& label, EmHeroAttributes attribute, int value) {
    label.SetText(value);
    MUtils::AddAttrIcon(&label, attribute);
  };
  number(*labelHealthy, HP, a.hp);
  number(*labelAttack, Attack, a.attack);
  number(*labelTdattack, TDAttack, a.tdAttack);
  number(*labelPhyDef, PhyDefense, a.armor);
  number(*labelMagDef, MagDefense, a.magicResistance);
  shenShengAtkLab->SetText(holyAttack);
  shenShengDefLab->SetText(holyDefense);
  // The values are hundredths of a percent: 1250 is shown as 12.50%. The divisor is a double,
  // which keeps the decimals.
  auto share = [](Label& label, int value) { label.SetText(MUtils::Format("{0:0.00}%", value / 100.)); };
  share(*dodgeLab, a.dodge);
  share(*hitLab, a.hit);
  share(*critLab, a.crit);
  share(*critDamageLab, a.critDamage);
  share(*tenacityLab, a.tenacity);
  share(*blockLab, a.block);
  share(*norvikLab, a.norvik);
}

void HeroAttributeChangingAnimation::OnCreate() {
  // Taken once, before Rise first moves the lines; each reset returns to it.
  start_ = Owner().position.y;
  Hide();
}
void HeroAttributeChangingAnimation::Hide() {
  Owner().position.y = start_;
  for (auto& line : lines) line->Owner().SetActive(false);
}
void HeroAttributeChangingAnimation::Play(const HeroAttributeBean& before, const HeroAttributeBean& after, bool leaves,
                                          std::optional<int> towerBefore) {
  // A fade cut short leaves the lines raised and half transparent, so the position is reset here
  // and the alpha for each line used below.
  leaving_.Stop();
  Owner().position.y = start_;
  struct Change {
    const char* title;
    int by;
  };
  // Uses the present equipment for both records, so a change of equipment alone would give 0. With
  // a towerBefore of 120 and 135 now, the line says +15.
  auto tower = [](auto& hero) { return HeroDataCenter::GetHeroTDAttack(hero, false); };
  const Change changes[] = {{"Id_General_Hp", after.hp - before.hp},
                            {"Id_General_Attack", after.attack - before.attack},
                            {"Id_General_PhyDefense", after.armor - before.armor},
                            {"Id_HeroInfo_TDAttack", tower(after) - (towerBefore ? *towerBefore : tower(before))}};
  // Changed attributes close up from the top: if only the two attacks differ, they take the first
  // two lines and the rest are hidden. The list must not outgrow `lines`, since nothing checks for
  // the end while filling.
  auto line = lines.begin();
  for (auto& [title, by] : changes) {
    if (by == 0) continue;
    (*line)->SetText(Str(by > 0 ? "[00ff00]" : "[ff0000]", NorvikLocalization::Get(title), by > 0 ? "  +" : "  ", by));
    (*line)->SetAlpha(1);
    (*line++)->Owner().SetActive(true);
  }
  for (; line != lines.end(); ++line) (*line)->Owner().SetActive(false);
  if (leaves) Leave();
}
void HeroAttributeChangingAnimation::Leave() {
  // A second call, such as a release after a failed payment, doesn't restart the fade.
  if (!leaving_.Running()) leaving_ = Rise();
}
void HeroAttributeChangingAnimation::Stop() {
  if (!leaving_.Running()) return;
  leaving_.Stop();
  Hide();
}
Routine HeroAttributeChangingAnimation::Rise() {
  constexpr float seconds = 0.5f, height = 120;
  // The lines stand still for 0.6 seconds first. Then, 0.25 seconds into the rise, they are 60
  // higher and at half alpha.
  co_await Seconds(0.6f);
  for (float time = 0; time < seconds; time += Clock::DeltaTime()) {
    Owner().position.y = start_ + height * time / seconds;
    for (auto& line : lines) line->SetAlpha(1 - time / seconds);
    co_await NextFrame();
  }
  Hide();
}
