/*
 * Lets the player cast the heroes' skills from a row of cards and shows the mana available for
 * them. On each step the bar collects the heroes from the towers, sorts them and hands every one a
 * card, unless a skill is being dragged. A card derives its state afresh from its hero, the
 * cooldown and the mana. Dragging a card draws the skill's shape on the field, and releasing it
 * casts the skill through InputManager. The cards share one selection and one drag, so a card has
 * to give up both before it changes its hero or is disabled.
 */
#include "battle/hud/skill_bar.h"

#include "battle/actor/hero.h"
#include "battle/hud/battle_panel.h"
#include "battle/hud/draw_circle.h"
#include "battle/level/input_manager.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/tower.h"
#include "battle/path/pathfinding_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"
#include "engine/input.h"
#include "hero/hero_queries.h"
#include "scene/level_info.h"
#include "show/attachment_points.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/list_items.h"
#include "ui/tweens.h"

COMPONENT(BattleUISkillCtrl, Component, OnClick, OnDragDizzBg, OnDragStart, OnDrag, OnDragEnd, OnOtherFinger);
COMPONENT(BattleSkillBar, Component);

using enum BattleUISkillCtrl::CastState;

// The bar calls this on every step, so an unchanged hero returns at once. Null always passes
// through and hides the card.
void BattleUISkillCtrl::InitSkillCtrl(SkillAIHero* skills) {
  if (skills_ == Handle(skills) && skills) return;
  if (selectedSkillCtrl == Handle(this)) SelectSkill(false);  // the selection belonged to another hero's skill
  EndDrag();
  skills_ = skills;
  Owner().SetActive(skills != nullptr);
  if (!skills) return;
  auto& hero = static_cast<HeroAI&>(*skills->myActor);
  imageIcon->SetImage(hero.heroTemp->piture);
  cooldownCorner->SetText(Str(static_cast<int>(skills->skill1->skillCooldown)));
  labelConstMP->SetText(Str(StaticDataCenter::GetMana(skills->skill1->consumeMana)));
  heroLv->SetText(hero.bean ? NorvikLocalization::Get("MainPlayerLv", hero.bean->lv) : "");
  // Makes Step write the label again even if the new hero has as many seconds left as the old one.
  secondsLeft_.Forget();
}
// Expects a skill with at least one entry in effects. The empty shape is static, because the
// caller gets a reference that must outlive this call.
const SkillTargetTemplateVO& BattleUISkillCtrl::Shape() const {
  static const SkillTargetTemplateVO none;
  auto& first = skills_->skill1->effects[0];
  return first && first->skillTargetTemp ? *first->skillTargetTemp : none;
}

// The first match wins: dizziness, then cooldown, then mana. With 4 seconds left and too little
// mana, the result is CD and not NoMana.
BattleUISkillCtrl::CastState BattleUISkillCtrl::State() const {
  if (!skills_ || !skills_->skill1) return NoSkill;
  auto& hero = *skills_->myActor;
  if (hero.isDizziness > 0) return Dizz;
  if (skills_->skill1->CDTime > 0) return !hero.IsAlive() ? Die : hero.isSilence > 0 ? Silence : CD;
  return LevelManagerBattle::CurrentMana() < skills_->skill1->consumeMana ? NoMana : OK;
}
int64_t BattleUISkillCtrl::getOwnHeroKey() const { return skills_ ? static_cast<HeroAI&>(*skills_->myActor).heroKey : 0; }
void BattleUISkillCtrl::ShowEffectCD() {
  constexpr float seconds = 0.5f;
  if (State() != OK) return;
  cdOkEffect->SetActive(true);
  UIAnimCenter::StartAnim(this, cdOkEffect, 1.f, 0.f, CurveMethod::Alpha_EaseIn, seconds);
}
void BattleUISkillCtrl::Step() {
  auto state = State();
  if (state == NoSkill) return;
  // canCastEffect still holds the state of the previous step here. After the next line it would
  // already be active, and the flash for a skill that has just become ready would be lost.
  if (state == OK && !canCastEffect->ActiveSelf()) ShowEffectCD();
  canCastEffect->SetActive(state == OK);
  // Depends on the mana alone, so a card can show that the skill is affordable while it still
  // cools down.
  bool isPaid = LevelManagerBattle::CurrentMana() >= skills_->skill1->consumeMana;
  objFullConstMp->SetActive(isPaid);
  objNotFullConstMp->SetActive(!isPaid);
  blackDizz->SetActive(state == Dizz);
  imageIcon->grey = state != OK;
  float left = skills_->skill1->CDTime;
  spriteCooldown->Owner().SetActive(left > 0);
  spriteCooldown->fillAmount = skills_->skill1->CDPercent();
  constexpr float inexact = 0.001f;  // rounding: twelve seconds may come out slightly longer
  // Rounds up, so 4.2 seconds show as 5 and 12.0005 as 12. The label is empty once nothing is
  // left.
  if (int seconds = static_cast<int>(std::ceil(left - inexact)); secondsLeft_.Is(seconds))
    labelCoolddown->SetText(seconds > 0 ? Str(seconds) : "");
}

// Selecting a card replaces the selection of any other, as they share one pointer and one tip.
// Selecting requires skills_, which the callers check, while deselecting works without it.
void BattleUISkillCtrl::SelectSkill(bool sel) {
  auto& bar = *BattleSkillBar::instance;
  selectedSkillCtrl = sel ? this : nullptr;
  bar.skillTipFrame->SetActive(sel);
  if (!sel) return HideAim();
  auto& skill = *skills_->skill1;
  auto& hero = static_cast<HeroAI&>(*skills_->myActor);
  // The "[-]" ends the colour that starts before the name, so the rest of the tip keeps its own.
  auto name = MUtils::GetHeroQualityColor(0) + NorvikLocalization::Get(hero.heroTemp->nameType) + "[-]";
  bar.skillTip->SetText(NorvikLocalization::Get("ID_SkillTip", name, StaticDataCenter::GetMana(skill.consumeMana),
                                                skill.SkillTip(), static_cast<int>(skill.skillCooldown)));
}
void BattleUISkillCtrl::OnClick() {
  if (skills_) SelectSkill(selectedSkillCtrl != Handle(this));
}
void BattleUISkillCtrl::OnDisabled() {
  // The bar may already be gone when the scene is torn down, and SelectSkill relies on it.
  if (selectedSkillCtrl == Handle(this) && BattleSkillBar::instance) SelectSkill(false);
  EndDrag();
}
// Does nothing unless this very card is being dragged, so it can be called at any time without
// ending another card's drag.
void BattleUISkillCtrl::EndDrag() {
  if (!IsDragged()) return;
  Owner().position.y = restHeight_;
  dragged_ = nullptr;
  if (BattleSkillBar::instance) BattleSkillBar::instance->cancleSkillObj->SetActive(false);
}

void BattleUISkillCtrl::OnDragDizzBg() { Tip("PVE_Dizzy_HeroSkill"); }
// Only a ready skill can be dragged, and only one at a time. A dizzy hero gets an explanation
// instead.
void BattleUISkillCtrl::OnDragStart() {
  if (State() == Dizz) return OnDragDizzBg();
  if (State() != OK || dragged_ || !LevelManagerBattle::CanCastSkill()) return;
  SelectSkill(true);
  dragged_ = this;
  UIBattlePanel::instance->SetCancleSkillObjVisable(true, static_cast<HeroAI&>(*skills_->myActor));
  constexpr float lift = 24;
  // The height must be saved before the card is lifted, since EndDrag returns the card to it.
  restHeight_ = Owner().position.y;
  Owner().position.y += lift;
}
static bool IsOverBar() {
  auto* touched = Input::Touched(Input::Pointer());
  return touched && touched->GetInParents<BattleSkillBar>();
}
void BattleUISkillCtrl::OnDrag(glm::vec2) {
  if (!IsDragged() || !skills_) return;
  auto screen = Screen::ToUi(Input::Pointer());
  // RaycastGround stores the point it hits in clickedGroundPos, which DrawAim reads, so it has to
  // run first. Over the bar it isn't called at all, and the last point aimed at remains.
  if (IsOverBar() || !InputManager::RaycastGround(screen)) return HideAim();
  aim_ = DrawAim(screen);
}
// Draws the shape for the last point hit on the ground and returns it, so that HideAim can switch
// it off later.
SceneObject* BattleUISkillCtrl::DrawAim(glm::vec2 screen) const {
  auto& shape = Shape();
  auto* field = LevelInfo::instance ? &LevelInfo::instance->Owner() : nullptr;
  auto hero = skills_->myActor->Position(), ground = InputManager::clickedGroundPos;
  switch (shape.castRange) {
    case SkillRangeType::Line: {
      auto* line = DrawCircle::DrawSkillRangeLine(field, hero, shape.castRadius, shape.castAngle);
      auto way = ground - hero;
      // The angle is measured from the z axis towards the x axis. A way of 3 along x and 3 along z
      // gives 45 degrees.
      line->rotation = Upright(glm::degrees(std::atan2(way.x, way.z)));
      return line;
    }
    case SkillRangeType::ThroughScreen: {
      auto* band = DrawCircle::DrawHeroSkillThrouthScreen(BattleSkillBar::instance->screenSkillTrans, shape.castRadius);
      // The band follows the pointer only up and down and stays centred at x = 0.
      band->SetWorldPosition({0, screen.y, 0});
      return band;
    }
    case SkillRangeType::RangeX: {
      auto* cross = DrawCircle::DrawHeroRangeX(field, shape.castRadius, shape.minRadius);
      cross->SetWorldPosition(ground);
      return cross;
    }
    case SkillRangeType::FullScreen:
      return DrawCircle::DrawHeroSkillFullScreen(field);
    default: {
      using enum ECircleType;
      bool isAroundHero = shape.castCenter == SkillRangeCenter::mine;
      // Damage below 1 marks a healing skill, which gets its circle wherever it points. A damaging
      // skill around the hero is independent of the pointer, so only one aimed at the ground can
      // look forbidden, namely away from the road.
      auto type = skills_->skill1->SkillDamage() < 1                             ? HealRange
                  : isAroundHero || PathfindingCenter::IsPointInRoadArea(ground) ? SkillPointCircle
                                                                                 : SkillRangeForbid;
      return DrawCircle::DrawSkillCircle(field, static_cast<float>(shape.castRadius), isAroundHero ? hero : ground, type);
    }
  }
}
void BattleUISkillCtrl::HideAim() {
  if (aim_) aim_->SetActive(false);
}
void BattleUISkillCtrl::OnDragEnd() {
  if (!IsDragged()) return;
  bool isOverBar = IsOverBar();  // must be asked before the area for putting skills back disappears
  EndDrag();
  // Takes the point of release as the target, as the pointer may have moved since the last OnDrag.
  if (!isOverBar) InputManager::RaycastGround(Screen::ToUi(Input::Pointer()));
  // In the first fight the player learns to drag skills. There a skill that is dropped on the bar is cast where it was last
  // aimed.
  bool isMeant = !isOverBar || Main::waveID == LevelManagerBattle::newbieWave;
  // The hero may have vanished during the drag, so skills_ is checked again. The selection ends
  // afterwards in either case, which also hides the aim.
  if (skills_ && isMeant) PlaySkill();
  SelectSkill(false);
}
// The kind of shape decides what is passed on. A line needs a direction: from a hero at (2, 0, 1)
// to the ground at (5, 0, 5) it is (3, 0, 4). A band across the screen takes the pointer's place
// on the screen, and the others take the point on the ground.
void BattleUISkillCtrl::PlaySkill() {
  auto screen = Screen::ToUi(Input::Pointer());
  auto ground = InputManager::clickedGroundPos;
  auto shape = Shape().castRange;
  if (shape == SkillRangeType::Line) UIBattlePanel::instance->battleOperation->Hide();
  bool isPlayed =
      shape == SkillRangeType::Line
          ? InputManager::PlayHeroSkillDirection(*skills_, ground - skills_->myActor->Position())
          : InputManager::PlayHeroSkill(*skills_, shape == SkillRangeType::ThroughScreen ? glm::vec3(screen, 0) : ground);
  WaveRecord::CastSkill(true, isPlayed);
}

void BattleSkillBar::OnCreate() {
  instance = this;
  // Mana is added when a ball hits, not when ShowEnergyBall sends it off.
  energyBalls->onHit = [](int mana) { LevelManagerBattle::ChangeMana(mana); };
}
void BattleSkillBar::OnEnabled() {
  constexpr float below = 140, seconds = 0.4f;
  // Remembered only the first time. If the bar is enabled again while it is still sliding, its
  // position at that moment would otherwise become its resting place.
  if (!restPlace_) restPlace_ = skillTable->position;
  UIAnimCenter::StartAnim(this, skillTable, *restPlace_ - glm::vec3(0, below, 0), *restPlace_, CurveMethod::Pos_EaseOut, seconds,
                          Bound(this, &BattleSkillBar::FlashAllSkill));
}
void BattleSkillBar::FlashAllSkill() {
  for (auto& each : skills_)
    if (each->Skills()) each->ShowEffectCD();
}
void BattleSkillBar::ShowEnergyBall(glm::vec3 from, int mana) { energyBalls->ShowFlyBall(from, mana); }
// Both amounts are converted to the units on display before they are compared, so the slider is
// touched only when the visible numbers change.
void BattleSkillBar::Step() {
  if (!LevelManagerBattle::instance) return;
  ResetSkillUI();
  std::pair mana{StaticDataCenter::GetMana(battleRun.maxMana), StaticDataCenter::GetMana(LevelManagerBattle::CurrentMana())};
  if (mana_.Is(mana)) ChangeSkillSlider(mana.first, mana.second);
}
void BattleSkillBar::ResetSkillUI() {
  if (BattleUISkillCtrl::isAiming()) return;  // the skill that is being dragged keeps its card, even if another hero dies
  std::vector<std::pair<HeroAI*, SkillAIHero*>> wanted;
  for (auto& tower : LevelManagerBattle::towerCtrlList)  // includes heroes who were tempted to the other side
    if (auto* hero = tower ? tower->myHero.Get() : nullptr; hero && hero->isInited)
      if (auto* skills = hero->Owner().Get<SkillAIHero>(); skills && skills->skill1) wanted.emplace_back(hero, skills);
  // The sort is stable, so heroes that rank equal keep the order of their towers and don't swap
  // cards between steps.
  std::ranges::stable_sort(wanted, {}, [](auto& one) {
    static const HeroAttributeBean unknown;  // heroes provided by the wave may lack the server's data
    auto& hero = *one.first;
    return HeroDataCenter::StortHeroByHeroList(*hero.heroTemp, hero.bean ? *hero.bean : unknown);
  });
  ProvideItems(skills_, *skillTable, skill, static_cast<int>(wanted.size()));
  // Cards beyond the number of heroes get null and hide. With three heroes and five cards, the
  // last two disappear.
  for (size_t i = 0; i < skills_.size(); ++i) skills_[i]->InitSkillCtrl(i < wanted.size() ? wanted[i].second : nullptr);
  energyCtrl->SetActive(!wanted.empty());
  if (auto* grid = skillTable->Get<Grid>()) grid->dirty = true;
}
void BattleSkillBar::ChangeSkillSlider(int maxMana, int curMana) {
  energyText->SetText(Str(curMana, "/", maxMana));
  curMana >= maxMana ? fullEffect->Play() : fullEffect->Stop();
  // Mana of 30 out of 120 fills a quarter. A maximum of 0 leaves the bar empty instead of dividing
  // by zero.
  energy->fillAmount = maxMana > 0 ? static_cast<float>(curMana) / static_cast<float>(maxMana) : 0;
}
