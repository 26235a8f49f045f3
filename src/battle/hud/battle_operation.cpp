/*
 * Places the buttons for a posted hero around him and decides in each step what is visible. Step
 * derives the hero from TowerCtrl::selectedTower, so taps change the selection or a flag and the
 * next step shows the result. ShowOperation fills the buttons, and then ShowLevelUpTips puts marks
 * over the other heroes, which give way to those buttons. The Covers functions let other parts of
 * the screen avoid the same area. The menu at a post and the reminder about empty posts are
 * independent of this cycle.
 */
#include "battle/hud/battle_operation.h"

#include <span>

#include "battle/actor/hero.h"
#include "battle/hud/battle_panel.h"
#include "battle/hud/ids.h"
#include "battle/level/input_manager.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/tower.h"
#include "core/localization.h"
#include "core/notices.h"
#include "engine/clock.h"
#include "engine/screen.h"
#include "engine/world/camera.h"
#include "player/role_data_center.h"
#include "ui/anim_center.h"
#include "ui/audio_mgr.h"
#include "ui/images.h"
#include "ui/list_items.h"

COMPONENT(BattleOperation, Component, OnHeroSell, OnHeroLevelUp, OnSetGuardPos, OnLevelUpTip);
COMPONENT(TowerMenuPanel, Component, OnClickTower, OnClickSell);

// The marks over heroes and the name titles of the preparation screen both depend on this test. A
// hero who passes it loses his title, so that the mark can take its place.
bool BattleOperation::CanBeRaisedNow(const HeroAI& hero) {
  return hero.CanLevelUp() && hero.GetLevelUpRes(0) > 0 && hero.HasResToLevelUp();
}

void BattleOperation::Step() {
  auto* selected = TowerCtrl::selectedTower.Get();
  auto* hero = selected ? selected->myHero.Get() : nullptr;
  if (hero && hero->heroKey <= 0) {  // a hero whom only a lesson provides can't be raised or sold
    TowerCtrl::ClearSelectTower();
    hero = nullptr;
  }
  bool isShown = hero && LevelManagerBattle::IsFormationOrFighting();
  // Comparing with the hero of the previous step finds a new selection, which restarts the
  // animation and unhides the buttons. Show() clears shown_ so that tapping the same post again
  // also counts as new.
  auto before = std::exchange(shown_, isShown ? hero : nullptr);
  if (isShown && before != shown_) {
    constexpr glm::vec3 chest{0, 90, 0};
    constexpr float appearing = 0.2f;
    isHidden_ = false;
    followCam->SetFollow(&hero->Owner(), chest);
    UIAnimCenter::StartAnim(this, &followCam->Owner(), CurveMethod::Scale_Appear, appearing);
    selected->TrySetGuardPos();
  }
  // This stays in every step because isHidden_ can be set while the post remains selected, for
  // example after raising the hero.
  followCam->Owner().SetActive(isShown && !isHidden_);
  if (isShown) ShowOperation(*hero);
  // This must come after the buttons are placed and switched, because IsTaken measures the marks
  // against them.
  ShowLevelUpTips();
  if (DelayCancleSelectTowerTime <= 0) return;
  DelayCancleSelectTowerTime -= Clock::DeltaTime();
  // The delay ends the selection only if the raised post is still the selected one. If the player
  // has gone on to another post in the meantime, that choice stays.
  if (DelayCancleSelectTowerTime <= 0 && TowerCtrl::selectedTower == raised_) TowerCtrl::ClearSelectTower();
}
// Called also if the post was already selected: then the hidden buttons appear again.
void BattleOperation::Show() {
  shown_ = nullptr;
  DelayCancleSelectTowerTime = 0;
}
void BattleOperation::ShowOperation(HeroAI& hero) {
  // During the guide the hero can't be taken back, so the button changes its state and the refund
  // disappears.
  bool canSell = !RoleDataCenter::isGuided();
  heroSell->SetState(canSell);
  sellObjs->SetActive(canSell);
  labelSellGold->SetText(Str("+", hero.GetHeroSellGold()));
  for (auto& price : heroLevelUp->Owner().Children()) price->SetActive(hero.CanLevelUp());
  // The button can still be pressed and then says what is missing.
  for (auto* sprite : heroLevelUp->Owner().AllBelow<Sprite>()) sprite->grey = !hero.HasResToLevelUp();
  labelLevelUp->color = hero.HasResToLevelUp() ? Color{} : Color{1, 0.4f, 0.35f};
  labelLevelUp->SetText(Str(hero.GetLevelUpRes(0)));
  heroSetGuardPos->SetActive(hero.isMelee);
  ShowGuardTip(hero.isMelee);
}
// The hint is shown only where it fits on the screen as a whole.
void BattleOperation::ShowGuardTip(bool isMelee) {
  // Coordinates have their origin in the middle of the screen. On a screen of 1920 by 1080 without
  // a cut-out, x is kept within -560 and 560. Buttons at x = -800 therefore put the hint at -560,
  // which is 240 to the right of them. The limits stay in order only if the screen without its
  // cut-outs is at least 800 wide.
  constexpr float halfTip = 400, halfHigh = 24, above = 138, edge = 100;
  auto half = Screen::Size() / 2.f;
  auto cutOut = Screen::CutOut();
  glm::vec2 buttons(followCam->Owner().WorldPosition());
  float x = std::clamp(buttons.x, cutOut.x + halfTip - half.x, half.x - halfTip - cutOut.z), y = buttons.y + above;
  guardTip->position.x = x - buttons.x;
  auto& panel = *UIBattlePanel::instance;
  // The hint gives way to the banner, to the lower edge (y must be above -440 on a screen 1080
  // high) and to the counters at the top, measured across the hint's own width.
  bool isFree = !panel.banner->Owner().ActiveSelf() && y > edge - half.y &&
                y + halfHigh < panel.levelPanel->LowestFigure(x - halfTip, x + halfTip);
  guardTip->SetActive(isMelee && isFree);
}
// Two boxes overlap if their centres are closer than the sum of their half sizes on both axes. A
// button 80 wide and an area with a half width of 36 overlap below a distance of 76. Boxes that
// merely touch don't count, and neither do inactive parts or parts without a Widget.
bool BattleOperation::Covers(glm::vec2 place, glm::vec2 halfSize) const {
  for (auto& part : followCam->Owner().Children()) {
    auto* widget = part->Active() ? part->Get<Widget>() : nullptr;
    if (!widget) continue;
    auto rect = widget->WorldRect();
    auto room = glm::vec2(rect.Width(), rect.Height()) / 2.f + halfSize;
    if (glm::all(glm::lessThan(glm::abs(place - rect.Center()), room))) return true;
  }
  return false;
}
bool BattleOperation::Covers(const Widget& other) const {
  auto rect = other.WorldRect();
  return Covers(rect.Center(), {rect.Width() / 2, rect.Height() / 2});
}
bool BattleOperation::HidesWords(const Widget& words) const {
  constexpr glm::vec2 halfTip{20, 18};  // the mark's edge may overlap the text
  auto rect = words.WorldRect();
  auto room = glm::vec2(rect.Width(), rect.Height()) / 2.f + halfTip;
  auto isOver = [&](const Handle<UIFollowMainCam>& tip) {
    auto apart = glm::abs(glm::vec2(tip->Owner().WorldPosition()) - rect.Center());
    return tip->Owner().ActiveSelf() && glm::all(glm::lessThan(apart, room));
  };
  // The marks are tested apart from the buttons because they don't belong to the children of
  // followCam. They count with the reduced half size above, not with their real rectangle.
  return Covers(words) || std::ranges::any_of(tips_, isOver);
}
// True if the buttons of the selected hero, or the hint above them, cover this place.
bool BattleOperation::IsTaken(const HeroAI& other, glm::vec3 offset) const {
  constexpr glm::vec2 above{0, 72}, room{250, 76}, halfTip{36, 34};
  auto* camera = Camera::Tagged("MainCamera");
  if (!camera || !followCam->Owner().ActiveSelf()) return false;
  glm::vec2 place(SeenUpright(*camera, other.Position() + offset)), buttons(followCam->Owner().WorldPosition());
  // The first test is a fixed zone around the buttons, 250 to each side and from 4 below to 148
  // above their origin. It covers gaps between the buttons, which Covers alone would leave open.
  return glm::all(glm::lessThan(glm::abs(place - buttons - above), room)) || Covers(place, halfTip);
}
// If heroes stand close together only one of their buttons is shown, because the lower one couldn't be touched.
static bool IsOverAnother(const UIFollowMainCam& tip, std::span<const Handle<UIFollowMainCam>> others) {
  constexpr glm::vec2 size{70, 64};
  return std::ranges::any_of(others, [&](auto& other) {
    glm::vec2 apart(other->Owner().WorldPosition() - tip.Owner().WorldPosition());
    return other->Owner().ActiveSelf() && glm::all(glm::lessThan(glm::abs(apart), size));
  });
}
void BattleOperation::ShowLevelUpTips() {
  auto& towers = LevelManagerBattle::towerCtrlList;
  // The index of a mark is the index of its post. The list of marks may be longer than the list of
  // posts, hence the bounds check in the loop.
  ProvideItems(tips_, *LvBtnsParent, levelUpTip, static_cast<int>(towers.size()));
  bool areTold = LevelManagerBattle::IsFormationOrFighting();
  for (size_t i = 0; i < tips_.size(); ++i) {
    // The selected post is left out, since its hero already has the full set of buttons.
    auto* other = i < towers.size() && towers[i] && towers[i] != TowerCtrl::selectedTower ? towers[i]->myHero.Get() : nullptr;
    glm::vec3 above(0, other ? other->actorHeight + 60 : 0, 0);
    bool isTold = areTold && other && CanBeRaisedNow(*other) && !IsTaken(*other, above);
    if (isTold) tips_[i]->SetFollow(&other->Owner(), above);  // a restarted fight has new heroes
    // The index is stored once as the button's argument and comes back as the parameter of
    // OnLevelUpTip. The order of towerCtrlList must therefore not change while the marks exist.
    if (auto& post = tips_[i]->Owner().Get<Button>()->argument; post.empty()) post = Str(i);
    // A mark is compared only with those before it, which are already decided in this pass. Of two
    // close marks the one with the lower index stays, and if that one is hidden it doesn't
    // suppress the other.
    tips_[i]->Owner().SetActive(isTold && !IsOverAnother(*tips_[i], std::span(tips_).first(i)));
  }
}

bool BattleOperation::OnLevelUp(TowerCtrl& tower) {
  // The hero's own limit is checked before the payment, so that the player is told the right
  // reason.
  if (!tower.myHero || !tower.myHero->CanLevelUp()) {
    Tip("battle_cannot_levelup_tip");
    return false;
  }
  if (!LevelManagerBattle::instance->HeroLevelUp()) {
    Tip("hero_no_enough_resource");
    return false;
  }
  AudioMgr::PlaySound(AudioMgr::LEVELUP_INBATTLE);
  return true;
}
// The post stays selected a little longer, so that the player sees the new range.
void BattleOperation::OnHeroLevelUp() {
  constexpr float seconds = 2;
  auto* tower = TowerCtrl::selectedTower.Get();
  if (!tower || !OnLevelUp(*tower)) return;
  // The buttons would cover the new range, so they disappear while the selection stays. Step
  // counts the delay down and then clears the selection.
  isHidden_ = true;
  DelayCancleSelectTowerTime = seconds;
  raised_ = tower;
}
void BattleOperation::OnLevelUpTip(int post) {
  // The mark acts like a tap on the post itself. The index must be valid, as at() throws
  // otherwise.
  InputManager::ClickTower(&LevelManagerBattle::towerCtrlList.at(static_cast<size_t>(post))->Owner());
}
void BattleOperation::OnHeroSell() { UIBattlePanel::instance->OnHeroSellClick(); }
void BattleOperation::OnSetGuardPos() {
  auto* tower = TowerCtrl::selectedTower.Get();
  // The buttons stay visible if the attempt fails, so the player can still use them.
  if (tower && tower->TrySetGuardPos()) isHidden_ = true;
}

void TowerMenuPanel::OnCreate() {
  instance = this;
  // The instance is set before the object is switched off, so ShowMenu can find it and switch it
  // on again.
  Owner().SetActive(false);
}
void TowerMenuPanel::ShowMenu(SceneObject& towerPoint) {
  auto* camera = Camera::Tagged("MainCamera");
  if (!instance || !camera) return;
  instance->Owner().SetActive(true);
  // The depth from the projection is dropped, because the menu lies flat on the screen.
  instance->Owner().SetWorldPosition(glm::vec3(glm::vec2(camera->WorldToScreen(towerPoint.WorldPosition())), 0));
}
void TowerMenuPanel::Hide() {
  if (instance) instance->Owner().SetActive(false);
}

// Reminds a player who has lost this wave before that a post is empty although he could pay for a hero.
class EmptyTowerTip : public UIPanelCtrlBase {
 public:
  CHILD(UITextureCtrl, roleImage);
  void _OnOpen(const Args& args) override {
    constexpr int adviser = 9000046;
    UIPanelCtrlBase::_OnOpen(args);
    roleImage->SetTexture(adviser);
  }
  void OnSkipBtnClicked() {
    ClosePanel();
    // This goes straight to StartFight and not through the fight button, whose checks have already
    // been passed.
    UIBattlePanel::instance->StartFight();
  }
  // The player returns to the preparation. The next press of the fight button starts the fight,
  // since the panel remembers that it has given this reminder.
  void OnOkBtnClicked() { ClosePanel(); }
};
COMPONENT(EmptyTowerTip, UIPanelCtrlBase, OnSkipBtnClicked, OnOkBtnClicked);
PANEL(EmptyTowerTip, UIPanelDefine::FbEmptyTowerTip);
