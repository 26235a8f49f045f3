/*
 * Lets the player put a hero's model on the ground by touch and watch its entrance. Opening the
 * panel loads the model; once loaded, it is parked far outside the picture and handed to
 * ArModelHit through hitTransform. While the pointer is held there, Step moves the model along,
 * and the first touch also starts the entrance, which can be replayed. Closing clears hitTransform
 * and the flags.
 */
#include "show/ar_viewer.h"

#include "core/localization.h"
#include "engine/input.h"
#include "engine/screen.h"
#include "engine/world/particles.h"
#include "show/attachment_points.h"
#include "show/display_model_manager.h"
#include "ui/audio_mgr.h"

COMPONENT(ArModelHit, Component, OnClick);
COMPONENT(ArGameManager, UIPanelCtrlBase, RePlayModelAnimation, onTestClick, OnClick, hideText, close);
PANEL(ArGameManager, UIPanelDefine::ArGamePanel);

static constexpr glm::vec3 parked{10000};  // out of sight, until a place is touched

void ArModelHit::Step() {
  if (!hitTransform || !Input::PointerHeld() || Input::Touched(Input::Pointer()) != &Owner()) return;
  TouchScreen(Input::Pointer());
}
void ArModelHit::OnClick() { Owner().GetInParents<ArGameManager>()->OnClick(); }
void ArModelHit::TouchScreen(glm::vec2 position) {
  // A placed model has its x limited to the room on the screen, so only a parked one is this far
  // out. This must be read before the model is moved.
  bool isFirst = hitTransform->WorldPosition().x >= parked.x;
  constexpr glm::vec2 figure{220, 700};  // the model's room from its feet to each side and up, so that it is seen whole
  // For a screen of 1920 by 1080 this is (740, -160): x stays within 740 to either side and y is
  // at most -160.
  auto room = Screen::Size() / 2.f - figure;
  auto at = glm::min(Screen::ToUi(position), room);
  at.x = std::max(at.x, -room.x);
  hitTransform->SetWorldPosition({at.x, at.y, 0});
  if (isFirst) Owner().GetInParents<ArGameManager>()->RePlayModelAnimation();
}

void ArGameManager::OpenGame(int modelId, bool niceModel, int heroId) {
  OpenPanel(UIPanelDefine::ArGamePanel, modelId, niceModel, heroId);
}
void ArGameManager::OnPause(bool isPaused) {
  if (isInArGame && isPaused && instance_) instance_->ShowText(NorvikLocalization::Get("resume_ar"));
}
void ArGameManager::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  if (!instance_) instance_ = this;
  isInArGame = true;
  heroId_ = args.Get<int>(2);
  ShowText(NorvikLocalization::Get("Ar_TouchGround"));
  // This screen shows models now, and its hero enters.
  DisplayModelManager::ShowModel(0, true, EmModelDisplayType::ArModelHit, nullptr, false,
                                 HeroTemplateVODataCenter::GetTemplateVO(heroId_));
  ShowArModel(args.Get<int>(0), args.Get<bool>(1));
}
void ArGameManager::_OnClose() {
  if (arModelHit->hitTransform) modelController->Release();
  arModelHit->hitTransform = nullptr;
  isInArGame = isModelInBorn = false;
  DisplayModelManager::Release();
  UIPanelCtrlBase::_OnClose();
}

void ArGameManager::ShowArModel(int modelId, bool niceModel) {
  // Does nothing while a model is there, so it can't exchange one for another.
  if (modelId <= 0 || modelController->modelObj || arModelHit->hitTransform) return;
  modelController->isModelGray = false;
  modelController->LoadModel(modelId, DisplayModelManager::GetDisplayInfo(EmModelDisplayType::ArModelHit), niceModel,
                             Bound(this, [this](float time) { OnModelLoaded(time); }));
}
void ArGameManager::OnModelLoaded(float time) {
  constexpr float metres = 0.002f;
  modelBornTime_ = time;
  auto& model = *modelController->modelObj;
  model.scale = glm::vec3(metres);
  model.rotation = Upright(180);  // facing the player
  for (auto* system : model.AllBelow<ParticleSystem>()) system->Owner().SetActive(false);
  // From here on touches count: Step and RePlayModelAnimation do nothing without it.
  arModelHit->hitTransform = &model;
  model.SetWorldPosition(parked);
}
void ArGameManager::RePlayModelAnimation() {
  if (!modelController->modelObj || !arModelHit->hitTransform) return;
  modelController->SetAnimaArray(DisplayModelManager::GetDisplayInfo(EmModelDisplayType::ArModelHit)->animationArray);
  if (auto row = HeroSkillTemplateVODataCenter::GetTemplateVO(heroId_)) AudioMgr::PlaySound(row->chusheng);
  hideText();
  isModelInBorn = true;
  // The end of an earlier entrance must not count for this one: replaying a 3-second entrance
  // after 2 seconds would otherwise clear isModelInBorn at 3 instead of 5.
  CancelCalls();
  CallLater(&ArGameManager::ModelBornOver, modelBornTime_);
}
void ArGameManager::ShowText(const std::string& content) {
  promptText->SetText(content);
  promptText->Owner().SetActive(true);
}
void ArGameManager::OnClick() {
  // Runs over a copy, so that a handler may add or remove handlers.
  for (auto& clicked : std::vector(arClickEvent)) clicked(Input::Pointer());
}
