/*
 * Puts boxes one at a time on the free marks of a level. Init has to run first; then
 * UpdateBoxGeneration counts the time and lets GenerateBox pick a mark, whose id is 0 while it is
 * free. DestroyBox sets the id back to 0.
 */
#include "battle/level/box_manager.h"

#include "battle/actor/scene_actors.h"
#include "engine/clock.h"
#include "engine/random.h"

void BoxManager::Init(SceneObject& level, int waveID) {
  marks_.clear();
  for (auto* mark : level.AllBelow<BoxMark>()) {
    mark->id = 0;
    marks_.emplace_back(mark);
  }
  boxTimer_ = 0;
  // Without marks the row stays null, which switches off UpdateBoxGeneration.
  battleBoxTemp_ = marks_.empty() ? nullptr : BattleBoxVODataCenter::GetTemplateVO(waveID, true);
  if (!battleBoxTemp_ && !marks_.empty()) battleBoxTemp_ = BattleBoxVODataCenter::First([](auto&) { return true; });
}
void BoxManager::UpdateBoxGeneration(float battleTime) {
  if (!battleBoxTemp_) return;
  auto seconds = [](int milliseconds) { return static_cast<float>(milliseconds) / 1000; };
  float interval = seconds(battleTime < seconds(battleBoxTemp_->time2) ? battleBoxTemp_->interval1 : battleBoxTemp_->interval2);
  boxTimer_ += Clock::DeltaTime();
  if (boxTimer_ < interval) return;
  // Keeps the surplus: at 5.02 seconds with an interval of 5, 0.02 remain for the next box.
  boxTimer_ -= interval;
  GenerateBox();
}
void BoxManager::GenerateBox() {
  // Starts at a random mark and goes round: with 4 marks and start 3, the order is 3, 0, 1, 2.
  auto start = static_cast<size_t>(Random::Decided().Whole(0, static_cast<int>(marks_.size())));
  for (size_t i = 0; i < marks_.size(); ++i) {
    auto& mark = marks_[(start + i) % marks_.size()];
    if (mark->id == 0) return CreateBox(*mark);
  }
}
void BoxManager::CreateBox(BoxMark& mark) const {
  mark.id = CalculateBoxID();
  auto* box = SceneObject::Create("Box", &mark.Owner())->Add<BoxAI>();
  box->boxMark = &mark;
  box->Init(mark.id);
}
void BoxManager::DestroyBox(BoxAI& box) {
  if (box.boxMark) box.boxMark->id = 0;
  Destroy(&box.Owner());
}
int BoxManager::CalculateBoxID() const {
  // Weights of 5000 and 3000 give 1 below 5000, 2 below 8000, else 3. The result is never 0, which
  // would mark the place as free.
  int drawn = Random::Decided().Whole(0, 10000);
  int first = battleBoxTemp_->boxes[0].weight, second = battleBoxTemp_->boxes[1].weight;
  return drawn < first ? 1 : drawn < first + second ? 2 : 3;
}
void BoxManager::Release() {
  for (auto& mark : marks_)
    for (auto* box : mark ? mark->Owner().AllBelow<BoxAI>() : std::vector<BoxAI*>()) DestroyBox(*box);
}
