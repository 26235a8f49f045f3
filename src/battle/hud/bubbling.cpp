/*
 * Lets actors speak in bubbles that follow them. Lines come from two sources: remarks drawn at
 * random while a fight is on, and a wave's dialogue, which is shown at once or waits in waiting_
 * until its time. Both end in BubblingMgr::Say, which picks or clones a bubble and hands it the
 * text and the speaker. From then on the bubble looks after itself: Step decides whether it may be
 * seen, LateStep finds its place and may still hide it, and a bubble switched off is free for the
 * next speaker.
 */
#include "battle/hud/bubbling.h"

#include "battle/actor/end_point.h"
#include "battle/actor/hero.h"
#include "battle/actor/monster.h"
#include "battle/hud/battle_panel.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/tower.h"
#include "core/localization.h"
#include "core/text.h"
#include "engine/clock.h"
#include "engine/random.h"
#include "engine/screen.h"

COMPONENT(BubblingItem, UIFollowMainCam);
COMPONENT(BubblingMgr, Component);

void BubblingItem::SetPosAndDes(const std::string& desId, ActorAIBase& speaker) {
  constexpr float pause = 1, seconds = 3, aboveName = 115;
  owner_ = &speaker;
  text->SetText(NorvikLocalization::Get(desId));
  if (text->back)  // centres the text over its point
    text->Owner().position = glm::vec3(0, text->back->height / 2, 0) - text->back->Owner().position;
  Owner().SetActive(true);
  SetFollow(&speaker.Owner(), {0, speaker.actorHeight + aboveName, 0});
  // The time includes the pause, so the words are visible for three of the four seconds. A bubble
  // taken over from an earlier line goes through the pause again.
  SetDeactiveTime(pause + seconds);
  delay_ = pause;
}
bool BubblingItem::Covers(glm::vec2 place, glm::vec2 halfSize) const {
  if (!text->back || !activeObj->Active()) return false;
  auto rect = text->back->WorldRect();
  // Two boxes overlap if their centres are closer than the sum of their half sizes on both axes. A
  // bubble of 200 by 60 and a half size of (50, 20) give (150, 50); boxes that merely touch don't
  // count.
  auto room = glm::vec2(rect.Width(), rect.Height()) / 2.f + halfSize;
  return glm::all(glm::lessThan(glm::abs(place - rect.Center()), room));
}
// The bubble hides while it would cover a hero's buttons or an announcement.
void BubblingItem::Step() {
  // Switching off the whole object, not just activeObj, is what makes the bubble free for Say.
  if (!owner_ || !owner_->IsAvaliable()) return Owner().SetActive(false);
  delay_ -= Clock::DeltaTime();
  auto* tower = TowerCtrl::selectedTower.Get();
  bool hasButtons = tower && tower->myHero && tower->myHero.Get() == owner_.Get();
  bool isAnnounced = UIBattlePanel::instance && UIBattlePanel::instance->banner->Owner().ActiveSelf();
  activeObj->SetActive(delay_ <= 0 && !hasButtons && !isAnnounced);
}
// Keeps the whole bubble on the screen, even if the speaker stands at the edge or is very tall. If several bubbles overlap, they
// are placed above each other, or side by side where the counters leave no room above.
void BubblingItem::LateStep() {
  // The base class goes first, because the placing below starts from the world position it leaves.
  UIFollowMainCam::LateStep();
  auto* hud = UIBattleLevelPanel::instance.Get();
  if (!text->back || !hud) return;
  glm::vec2 size(text->back->width, text->back->height);
  auto place = hud->RoomForWords(Owner().WorldPosition(), size);
  auto avoidOthers = [&](bool goesUp) {
    for (auto& child : Owner().Parent()->Children()) {
      auto* other = child->Get<BubblingItem>();
      // Only siblings before this one count, so of two overlapping bubbles the later one gives way
      // and they don't push each other back and forth.
      if (other == this) break;
      if (!other || !other->activeObj->Active()) continue;
      auto theirs = other->Owner().WorldPosition();
      auto apart = (size + glm::vec2(other->text->back->width, other->text->back->height)) / 2.f;
      if (std::abs(place.x - theirs.x) >= apart.x || std::abs(place.y - theirs.y) >= apart.y) continue;
      // The new place touches the other bubble without overlapping it: with two bubbles 60 high
      // and the other at y 100, this one goes to y 160.
      goesUp ? place.y = theirs.y + apart.y : place.x = theirs.x + apart.x;
    }
  };
  avoidOthers(true);
  // Moving up may have left the allowed room. Once the place is corrected it can overlap again,
  // and the second pass then solves that sideways.
  place = hud->RoomForWords(place, size);
  avoidOthers(false);
  Owner().SetWorldPosition(place);
  // Comes last, since it tests the rectangle at its final place.
  if (IsHidden()) activeObj->SetActive(false);
}
bool BubblingItem::IsHidden() const {
  if (UIBattlePanel::instance && UIBattlePanel::instance->battleOperation->HidesWords(*text->back)) return true;
  auto* marks = UIBattleDynamicPanel::instance.Get();
  bool isNamed = marks && marks->uiSkillName->Owner().Active();
  return isNamed && Covers(marks->labelSkillName->WorldRect().Center(), marks->labelSkillName->PrintedSize() / 2.f);
}

void BubblingMgr::StartShowBubbling(BubbleDialogueOpenEvent event, int waveID, int heroId) {
  if (!instance) return;
  for (auto& line : RowsBy<&BubbleDialogueTemplateVO::wave>::All(waveID)) {
    // The first character of the speaker tells its kind and the id starts at the third. The min
    // keeps substr from throwing on a text shorter than two characters.
    auto speaker = std::string_view(line->speaker).substr(std::min<size_t>(line->speaker.size(), 2));
    // At the start of a battle the lines of all speakers are meant; for other events just those
    // whose id equals heroId. An id that can't be parsed equals no number.
    bool isMeant = event == BubbleDialogueOpenEvent::StartBattle || MUtils::Parse<int>(speaker) == heroId;
    if (line->openEvent != event || !isMeant) continue;
    if (line->openTime < 1)
      instance->ShowItem(*line);
    else
      instance->waiting_.push_back({line, static_cast<float>(line->openTime) / 1000});
  }
}
static int GroupOf(const ActorAIBase& actor) {
  if (auto* hero = dynamic_cast<const HeroAI*>(&actor)) return hero->heroTemp->bubbleGroupID;
  auto* monster = dynamic_cast<const MonsterAI*>(&actor);
  // 0 stands for no group, and CheckTimeShowBubbling drops it.
  return monster ? monster->enemyTemp->bubbleGroupID : 0;
}
static ActorAIBase* Anybody(const std::vector<Handle<ActorAIBase>>& actors) {
  return actors.empty() ? nullptr : actors[static_cast<size_t>(Random::Seen().Whole(0, static_cast<int>(actors.size())))].Get();
}
void BubblingMgr::CheckTimeShowMonsterBubbling() {
  auto* monster = Anybody(LevelManagerBattle::instance->monsterList);
  // A boss has its own timer. If the draw hits one here, nobody speaks and the next try comes a
  // full rest later.
  if (monster && !monster->isBoss) CheckTimeShowBubbling(*monster, GroupOf(*monster));
}
void BubblingMgr::CheckTimeShowBossBubbling() {
  if (auto& boss = battleRun.curBossAI) CheckTimeShowBubbling(*boss, GroupOf(*boss));
}
void BubblingMgr::CheckTimeShowHeroBubbling() {
  if (auto* hero = Anybody(LevelManagerBattle::instance->heroList)) CheckTimeShowBubbling(*hero, GroupOf(*hero));
}
void BubblingMgr::Step() {
  constexpr float monsterRest = 10, bossRest = 15, heroRest = 20;
  auto isDue = [](float& timer, float rest) {
    timer -= Clock::DeltaTime();
    if (timer > 0) return false;
    // The rest starts anew whether or not somebody then speaks.
    timer = rest;
    return true;
  };
  if (LevelManagerBattle::IsFighting()) {
    if (isDue(monsterTimer, monsterRest)) CheckTimeShowMonsterBubbling();
    if (isDue(bossTimer, bossRest)) CheckTimeShowBossBubbling();
    if (isDue(heroTimer, heroRest)) CheckTimeShowHeroBubbling();
  }
  // Due lines are copied and erased before they are shown, so ShowItem runs while nothing walks
  // through waiting_. This countdown also goes on outside a fight, unlike the three timers above.
  std::vector<Row<BubbleDialogueTemplateVO>> due;
  for (auto& waiting : waiting_) {
    waiting.seconds -= Clock::DeltaTime();
    if (waiting.seconds <= 0) due.push_back(waiting.line);
  }
  std::erase_if(waiting_, [](auto& waiting) { return waiting.seconds <= 0; });
  for (auto& line : due) ShowItem(*line);
}
void BubblingMgr::ShowItem(const BubbleDialogueTemplateVO& line) {
  // A missing or unreadable id becomes 0, which the first two cases report as an error. An end
  // point needs no id, as the closest one to the origin speaks.
  auto id = MUtils::Parse<int>(std::string_view(line.speaker).substr(std::min<size_t>(line.speaker.size(), 2))).value_or(0);
  auto& level = *LevelManagerBattle::instance;
  switch (line.speaker.empty() ? 0 : line.speaker[0]) {
    case '1':
      return id ? Say(line.textID, level.GetEnemyById(id), false) : Log::Error("parse monsterID failed");
    case '2':
      return id ? Say(line.textID, level.GetHeroById(id), true) : Log::Error("parse heroID failed");
    case '3':
      return Say(line.textID, LevelManagerBattle::FindClosestEndPoint({}), false);
    default:
      return;
  }
}
void BubblingMgr::Say(const std::string& text, ActorAIBase* speaker, bool inItsOwnBubble) {
  if (!speaker) return;
  // With inItsOwnBubble a speaker's new line replaces the one in its bubble, even if that is still
  // visible. Otherwise a hidden bubble is taken, and a new one is cloned when all are in use, so
  // the list grows to the largest number needed at once.
  auto bubbleOf = std::ranges::find_if(bubbles_, [&](auto& item) { return inItsOwnBubble && item->CheckIsSameOwner(speaker); });
  if (bubbleOf == bubbles_.end())
    bubbleOf = std::ranges::find_if(bubbles_, [](auto& item) { return !item->Owner().ActiveSelf(); });
  if (bubbleOf == bubbles_.end())
    bubbleOf = bubbles_.insert(bubbles_.end(), bubble->Owner().Clone(&Owner())->Get<BubblingItem>());
  (*bubbleOf)->SetPosAndDes(text, *speaker);
}

void BubblingMgr::CheckTimeShowBubbling(ActorAIBase& actor, int bubbleGroupID) {
  auto& lines = RowsBy<&BubbleTemplateVO::BubbleGroupID>::All(bubbleGroupID);
  if (!instance || bubbleGroupID <= 0 || lines.empty() || !actor.IsAvaliable()) return;
  instance->Say(lines[static_cast<size_t>(Random::Seen().Whole(0, static_cast<int>(lines.size())))]->textID, &actor, false);
}
void BubblingMgr::StopShowBubbling() {
  if (!instance) return;
  // Without this, lines still waiting would appear after the stop. Silence alone leaves them in
  // the queue.
  instance->waiting_.clear();
  instance->Silence();
}
void BubblingMgr::Silence() {
  for (auto& item : bubbles_)
    if (item) item->Owner().SetActive(false);
}
bool BubblingMgr::Covers(glm::vec2 place, glm::vec2 halfSize) const {
  return std::ranges::any_of(bubbles_, [&](auto& item) { return item->Covers(place, halfSize); });
}
