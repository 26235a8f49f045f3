/*
 * Turns touches on the battlefield into actions: dragging and zooming for the field, clicks for
 * posts, heroes, boxes and other things, and casts from the skill bar. A touch is first projected
 * onto the ground and kept in clickedGroundPos. The distance functions then compare this point
 * with the figures as seen on the screen, and OnClick passes the event to the closest one.
 * RaycastGround therefore has to succeed before anything that reads clickedGroundPos.
 */
#include "battle/level/input_manager.h"

#include "battle/actor/end_point.h"
#include "battle/actor/hero.h"
#include "battle/actor/scene_actors.h"
#include "battle/hud/followers.h"
#include "battle/hud/skill_bar.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/tower.h"
#include "battle/path/ground.h"
#include "battle/path/pathfinding_center.h"
#include "battle/skills/skill_ai.h"
#include "core/common_define.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/fingers.h"
#include "engine/ui/widgets.h"
#include "engine/world/camera.h"
#include "engine/world/particles.h"
#include "resources/asset_bundle_loader.h"
#include "scene/background_drag.h"
#include "scene/level_info.h"
#include "show/effect_data.h"
#include "show/ids.h"
#include "ui/audio_mgr.h"
#include "ui/panel.h"

// Passes the touch to an effect that covers the screen, which the player can wipe away.
static void TellScreenEffect(const char* operation) {
  auto* screens = UIPanelManagerLocal::instance.Get();
  if (screens && screens->IsPanelOpen(UIPanelDefine::UIScreenEffectPanel))
    screens->TryGetPanel(UIPanelDefine::UIScreenEffectPanel)->Call(operation);
}

COMPONENT(UIScreenBackgroundMessage, Component, OnClick, OnDragStart, OnDrag, OnDragEnd, OnScroll);
void UIScreenBackgroundMessage::OnCreate() {
  Owner().GetOrAdd<Touchable>();
  backgroundGo = &Owner();
}
void UIScreenBackgroundMessage::OnClick() { InputManager::OnClick(Screen::ToUi(Input::Pointer())); }

void UIScreenBackgroundMessage::OnDragStart() {
  if (auto& field = UIScreenBackgroundDrag::instance) field->OnDragStart();
  TellScreenEffect("OnDragStart");
}
void UIScreenBackgroundMessage::OnDrag(glm::vec2 units) {
  if (auto& field = UIScreenBackgroundDrag::instance) field->OnDrag(units);
  TellScreenEffect("OnDrag");
}
void UIScreenBackgroundMessage::OnDragEnd() {
  if (auto& field = UIScreenBackgroundDrag::instance) field->OnDragEnd();
  TellScreenEffect("OnDragEnd");
}

void UIScreenBackgroundMessage::Zooming() {
  auto fingers = Input::Fingers();
  // Forgets the distance unless exactly two fingers are down, so a new pinch starts from its own
  // first distance and the field doesn't jump.
  if (fingers.size() != 2) return preABDistance_.reset();
  auto between = fingers[1] - fingers[0];
  float apart = glm::dot(between, between);
  // The change is in squared pixels: going from 300 to 310 pixels apart gives 96100 - 90000 =
  // 6100.
  if (preABDistance_) InputManager::OnZooming(apart - *preABDistance_);
  preABDistance_ = apart;
}
void UIScreenBackgroundMessage::OnScroll(float lines) {
  constexpr float perLine = 0.05f;  // a share of the screen's width, squared
  // Uses the same squared pixels as the pinch: one line on a screen 1000 pixels wide gives 50000.
  InputManager::OnZooming(lines * perLine * static_cast<float>(Screen::Width()) * static_cast<float>(Screen::Width()));
}

namespace InputManager {
void OnZooming(float delta) {
  if (auto& field = UIScreenBackgroundDrag::instance; field && !Main::isPause && !BattleUISkillCtrl::isAiming())
    field->OnZooming(delta);
}
std::optional<glm::vec3> ScreenPosToGroundPos(glm::vec2 screen) {
  auto* camera = Camera::Tagged("MainCamera");
  return camera ? camera->ScreenToRay(screen).OnGround() : std::nullopt;
}
bool RaycastGround(glm::vec2 screen) {
  auto ground = ScreenPosToGroundPos(screen);
  // A miss keeps the former point, so callers have to look at the result.
  if (ground) clickedGroundPos = *ground;
  return ground.has_value();
}
// The distance on the screen between the finger and a figure, sideways and in height.
static glm::vec2 Beside(glm::vec3 foot, float height) {
  // Needs the main camera, which a successful RaycastGround has already found.
  auto* camera = Camera::Tagged("MainCamera");
  auto low = SeenUpright(*camera, foot);
  // A figure behind the camera gets the largest distance, so it never counts as close on the
  // screen.
  if (low.z <= 0) return glm::vec2(std::numeric_limits<float>::max());
  float top = SeenUpright(*camera, foot + glm::vec3(0, height, 0)).y - low.y;
  glm::vec2 finger(camera->WorldToScreen(clickedGroundPos) - low);
  // The height part is 0 while the finger is between foot and top: with a top of 120, 80 gives 0,
  // 150 gives 30 and -20 gives -20.
  return {finger.x, finger.y - std::clamp(finger.y, 0.f, top)};
}
using BesideTower = glm::vec2(const TowerCtrl& tower);
static glm::vec2 BesideSign(const TowerCtrl& tower) {
  constexpr float height = 90;
  return Beside(tower.Owner().WorldPosition(), height);
}
// The distance to the hero of a post, who may have left it, or else to its sign.
static glm::vec2 BesideFigure(const TowerCtrl& tower) {
  return tower.myHero ? Beside(tower.myHero->Position(), tower.myHero->actorHeight) : BesideSign(tower);
}
static bool IsTouched(const TowerCtrl& tower, BesideTower beside) {
  constexpr float postRadius = 90, halfWidth = 60;
  auto figure = beside(tower);
  // Either the ground close to the post or the figure itself counts. The test for exactly 0 works
  // because Beside subtracts the same number from itself within the figure's height.
  return glm::distance(tower.Owner().WorldPosition(), clickedGroundPos) < postRadius ||
         (figure.y == 0 && std::abs(figure.x) < halfWidth);
}
static float ApartFrom(const TowerCtrl& tower, BesideTower beside = BesideFigure) {
  // Takes the closer of the post's foot and the figure, since a hero may have left the post.
  return std::min(glm::length(Beside(tower.Owner().WorldPosition(), 0)), glm::length(beside(tower)));
}
static TowerCtrl* ClosestTo(glm::vec2 screen, BesideTower beside) {
  if (!RaycastGround(screen)) return nullptr;
  // Locked and hidden posts can't be touched. At equal distances the earlier one in the list
  // stays.
  TowerCtrl* closest = nullptr;
  for (auto& tower : LevelManagerBattle::towerCtrlList)
    if (!tower->isLockOrHide && IsTouched(*tower, beside) &&
        (!closest || ApartFrom(*tower, beside) < ApartFrom(*closest, beside)))
      closest = tower;
  return closest;
}
TowerCtrl* RaycastTower(glm::vec2 screen) { return ClosestTo(screen, BesideFigure); }
TowerCtrl* RaycastPost(glm::vec2 screen) { return ClosestTo(screen, BesideSign); }

// The distance to other things that react to touches: boxes, objects that cast skills, and allies. The ground in front of them
// stays free for sending heroes there.
static glm::vec2 BesideThing(const ActorAIBase& thing) {
  constexpr float leastHeight = 110;
  return Beside(thing.Position(), std::max(thing.actorHeight, leastHeight));
}
static float ApartFrom(const ActorAIBase& thing) { return glm::length(BesideThing(thing)); }
static ActorAIBase* TouchedThing() {
  auto& level = *LevelManagerBattle::instance;
  std::vector<ActorAIBase*> things;
  for (auto* box : level.levelInfo()->Owner().AllBelow<BoxAI>()) things.push_back(box);
  for (auto& thing : level.interactiveList) things.push_back(thing.Get());
  for (auto& endPoint : level.endPointList) things.push_back(endPoint.Get());
  // Empty handles go first, because the tests after that need an object. A box also counts if the
  // touched ground is less than 250 away from it; otherwise the finger must be less than 75 beside
  // the figure and less than 25 above or below it.
  std::erase_if(things, [](auto* thing) {
    constexpr glm::vec2 reach{75, 25};
    constexpr float ofBox = 250;
    if (!thing) return true;
    if (dynamic_cast<BoxAI*>(thing) && Ground::Distance2(thing->Position(), clickedGroundPos) < ofBox * ofBox) return false;
    return !glm::all(glm::lessThan(glm::abs(BesideThing(*thing)), reach));
  });
  auto closest = std::ranges::min_element(things, {}, [](auto* thing) { return ApartFrom(*thing); });
  return closest == things.end() ? nullptr : *closest;
}

void OnClick(glm::vec2 screen) {
  // The raycast comes last, so a click that is refused earlier leaves clickedGroundPos alone.
  if (Main::isPause || !Main::IsInPveBattle() || LevelManagerBattle::IsEnd() || !RaycastGround(screen)) return;
  auto* tower = RaycastTower(screen);
  auto* thing = TouchedThing();
  // The closer one gets the click; at equal distances the post does.
  if (thing && (!tower || ApartFrom(*thing) < ApartFrom(*tower)))
    thing->Owner().Tell("OnMouseClickEvent");
  else if (tower)
    ClickTower(&tower->Owner());
  else
    ClickGround();
}
void ClickTower(SceneObject* object) {
  TowerCtrl::ClearSelectTower();
  object->Tell("OnMouseClickEvent");
}
void ClickGround() {
  auto* tower = TowerCtrl::selectedTower.Get();
  if (!tower) return;
  // Unless a guard place is being chosen, a click on the ground only deselects the post. A guard
  // place that is refused shows the effect for a wrong click.
  if (!tower->isSettingGuardPos) return tower->SelectTower(false);
  if (!tower->OnSetGuardPos(clickedGroundPos) && Main::curState == Main::GS_BATTLE_PVE) PlayClickWrongEffect(clickedGroundPos);
}
void PlayClickWrongEffect(glm::vec3 at) {
  static Handle<SceneObject> feedBackEffect;
  // The place is copied, since loading may end after this function has returned.
  auto show = [at] {
    feedBackEffect->SetWorldPosition(at);
    ParticleSystem::Restart(*feedBackEffect);
  };
  if (feedBackEffect)
    show();
  else
    AssetBundleLoader::LoadAsset("Warning", [show](const Ptr<const Asset>& asset) {
      // The level may be gone when the asset arrives; then nothing is created, and the next call
      // loads again.
      feedBackEffect = asset && LevelInfo::instance ? asset->Instantiate(LevelInfo::instance->GetEffectRoot()) : nullptr;
      if (feedBackEffect) show();
    });
  if (Main::curState == Main::GS_BATTLE_PVE) AudioMgr::PlaySound(AudioMgr::SOUND_CLICKFEED);
}

static bool CanPlay(const SkillAIBase& skills) {
  return LevelManagerBattle::CanCastSkill() && skills.skill1 && skills.skill1->CanCast() && skills.myActor->IsAlive() &&
         !skills.myActor->CannotCastSkill();
}
// Summoned fighters can only appear on the road.
bool PlayHeroSkill(SkillAIBase& skills, glm::vec3 at) {
  if (!CanPlay(skills)) return false;
  // The road test reads clickedGroundPos, so the touch has to pass through RaycastGround before
  // this call.
  if (!skills.skill1->IsSummon() || PathfindingCenter::IsPointInRoadArea(clickedGroundPos)) return skills.PlayHeroSkill(at);
  Tip("Battle_Error1");
  PlayClickWrongEffect(at);
  return false;
}
bool PlayHeroSkillDirection(SkillAIBase& skills, glm::vec3 way) {
  if (!CanPlay(skills)) return false;
  // A direction names no place that could be tested against the road, so summoning is refused
  // here.
  if (!skills.skill1->IsSummon()) return skills.PlayHeroSkillDir(way);
  Tip("Battle_Error1");
  return false;
}
}  // namespace InputManager
