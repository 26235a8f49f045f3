// How groups of steps begin, continue and end.
#include "battle/hud/ids.h"
#include "battle/level/level_manager_battle.h"
#include "core/analytics.h"
#include "core/format.h"
#include "core/notices.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "guidance/guide/drag_hint.h"
#include "guidance/guide/guide_panel.h"
#include "guidance/guide/ids.h"
#include "guidance/guide/mount_point.h"
#include "guidance/guide/progress_messages.h"
#include "hero/hero_data_center.h"
#include "player/role_data_center.h"
#include "pvp/replay/level_manager_pvp.h"
#include "scene/guide_event.h"
#include "scene/loading_manager.h"
#include "ui/ids.h"

namespace BeginnersGuideLogic {
using enum EmGuideEvent;
namespace {
// Events that happen again in the next fight.
constexpr std::array ofFights = {EnterInstance, StartBattle, BattleResourcesChanged};

bool IsMet(EmGuideEvent e, int arg, EmGuideEvent wanted, int wantedArg) {
  return e == wanted && (e == BattleResourcesChanged ? arg >= wantedArg : arg == wantedArg);
}
bool CouldOpenGuide(const BeginnersGuideTemplateVO& first, EmGuideEvent e, int arg) {
  switch (e) {
    case DragFinished:
      return true;
    case MountPointAppearAndHaveHero:
      return IsMet(e, arg, first.openEvent, first.openArgument) &&
             std::ranges::any_of(HeroDataCenter::GetAllHero(),
                                 [&](auto& hero) { return hero->heroServerData->heroId == first.openArgument2; });
    case FirstBattleFiled:
    case FirstGetEliteCopyPvp:
    case FirstEnterEliteCopyPVP:
    case FirstEliteCopyPVPCastSkill:
      return e == first.openEvent;
    default:
      return IsMet(e, arg, first.openEvent, first.openArgument);
  }
}
// The group that this event opens: the next in the order for all players, or else an event group that hasn't been played.
GuideGroup* FindGroupFor(EmGuideEvent e, int arg) {
  auto& data = *guide->guideData;
  auto last = guide->groups.find(data.step);
  bool isOfChain = last != guide->groups.end() && last->second.place >= 0;
  size_t next = data.step == 0 ? 0 : isOfChain ? static_cast<size_t>(last->second.place + 1) : guide->chain.size();
  if (next < guide->chain.size())
    if (auto& group = guide->groups[guide->chain[next]]; CouldOpenGuide(*group.steps[0], e, arg)) return &group;
  constexpr std::array firstTimes = {FirstBattleFiled,           FirstGetEliteCopyPvp,    FirstEnterEliteCopyPVP,
                                     FirstEliteCopyPVPCastSkill, FirstEnterClimbTowerPVP, FirstClimbTowerCastSkill};
  for (auto& [id, group] : guide->groups) {
    if (!group.isEventGuide() || group.steps[0]->openEvent != e) continue;
    if (!IsFinishEventGuide(id) && CouldOpenGuide(*group.steps[0], e, arg)) return &group;
    if (std::ranges::count(firstTimes, e) > 0) break;  // only one group waits for such an event
  }
  return nullptr;
}

PerPlayer<bool> isOfFight;  // whether the current step began during a fight
// Whether a fight is running. The result screen doesn't count.
bool IsFightOn() {
  auto& duel = LevelManagerPVP::instance;
  bool isOver = LevelManagerBattle::IsEnd() || (duel && duel->state >= LevelManagerPVP::STATE_BATTLE_OVER);
  return Main::IsInBattle() && !isOver;
}

GuideGroup* Playing() { return guide->interruptRecoveryGroup ? guide->interruptRecoveryGroup : guide->curGroup; }
void OpenShownStep() {
  auto& screens = UIPanelManagerGlobal::instance;
  if (screens && GetShownStep() && !screens->IsPanelOpen(UIPanelDefine::BeginnersGuidePanel))
    OpenPanel(UIPanelDefine::BeginnersGuidePanel);
}

// Goes to the next step and saves the progress. A group that only leads back to an interrupted one isn't saved; when it ends, the
// interrupted group continues.
Asked Advance() {
  auto*& before = guide->interruptRecoveryGroup;
  ++Playing()->at;
  if (before && !before->isFinished()) return {};
  if (before) Log::Info("[BeginnersGuide]InterruptRecoveryGroup finished: ");
  guide->isOpen = before;
  before = nullptr;
  return SaveCurGuideSatusToSvr();
}
void EndGroup(GuideGroup& group) {
  Log::Info(Str("[BeginnersGuide]Group id = ", group.groupID, " finished!!!"));
  if (group.place + 1 == static_cast<int>(guide->chain.size())) guide->isAllFinished = true;
  auto later = std::exchange(guide->happened, {});  // events that happened while the server was saving
  Leave();
  TryOpenGuide(FinishGuide, guide->guideData->step);
  for (auto [e, arg] : later) ProcessEvent(e, arg);
}

// Runs a group. Each step waits for its opening event, shows while nothing covers it, and ends with its finishing event.
Routine Play(GuideGroup* group) {
  GuideStep seen;
  while (guide->curGroup == group) {
    auto step = GetCurGuideTemplate();
    if (!step) co_return EndGroup(*group);
    bool isNew = guide->isOpen && seen != step;
    if (isNew) {
      seen = step;
      *isOfFight = IsFightOn();
    }
    bool isOfFights = std::ranges::count(ofFights, step->openEvent) > 0;
    if (isOfFights && !Main::IsInBattle()) guide->isOpen = false;
    if (isNew || guide->happened.empty()) OpenShownStep();  // not shown yet if a later event may have ended the step
    if (guide->happened.empty()) {
      co_await NextFrame();
      continue;
    }
    auto [e, arg] = guide->happened.front();
    guide->happened.pop_front();
    auto* before = guide->interruptRecoveryGroup;
    // Entering the city also opens a group that leads back to an interrupted one.
    bool isLedBack = e == EnterCity && before && before->at == 0;
    // The player can win a fight without its lesson. Then the lesson opens in any later fight.
    bool comesAgain = isOfFights && seen == step && e == step->openEvent && e != BattleResourcesChanged;
    if (!guide->isOpen && (isLedBack || comesAgain || IsMet(e, arg, step->openEvent, step->openArgument))) {
      guide->isOpen = true;
      continue;
    }
    if (e != DragFinished && !IsMet(e, arg, step->finishEvent, step->finishArgument)) continue;

    if (auto& panel = BeginnersGuidePanel::instance) panel->SetGuide(nullptr);
    guide->isOpen = false;
    bool leadsBack = guide->interruptRecoveryGroup;
    for (int steps = e == DragFinished ? 2 : 1; steps > 0 && leadsBack == bool(guide->interruptRecoveryGroup); --steps) {
      auto saved = Advance();  // a drag takes two steps: one for its start, one for its end
      auto next = GetCurGuideTemplate();
      if (!next || next->ServerConfirm < 1) continue;
      guide->awaited = saved;
      auto blocked = ForceInputCtrl::ShowForceInputPanel();  // the next step needs the progress that the server is saving
      co_await saved;
      blocked = nullptr;
      ForceInputCtrl::Hide();
    }
    if (auto& panel = step->panelToClose; !panel.empty()) ManagerOf(panel)->ClosePanel(PanelNameParser(panel).panelName);
    if (auto& panel = step->panelToOpen; !panel.empty()) OpenPanel(panel);
    if (auto next = GetCurGuideTemplate(); next && next->openEvent == PreStepFinished) guide->isOpen = true;
  }
}
}  // namespace

void ProcessEvent(EmGuideEvent e, int arg) {
  if (!guide->guideData || TryOpenGuide(e, arg)) return;
  if (guide->curGroup) return guide->happened.emplace_back(e, arg), void();
  if (e == EnterInstance) TeachWave(arg);
  if (e == NewFunctionOpened) TryOpenNewFunction(arg);
}
bool TryOpenGuide(EmGuideEvent e, int arg) {
  if (!guide->guideData || guide->curGroup) return false;
  auto* group = FindGroupFor(e, arg);
  if (!group) return false;
  group->at = 0;
  SetCurGroup(*group);
  return true;
}
void SetCurGroup(GuideGroup& group) {
  if (guide->curGroup) return Log::Error(Str("[BeginnersGuide]", guide->curGroup->groupID, " is playing"));
  guide->curGroup = &group;
  guide->isOpen = true;
  Log::Info(Str("[BeginnersGuide]SetNewGuideGroup: ", group.groupID));
  SaveCurGuideSatusToSvr();
  BeginCourse();
}
void BeginCourse() {
  static const char here = 0;
  guide->course = Held(&here, [course = Play(guide->curGroup)](const void*) mutable { course.Stop(); });
}
void Leave() {
  guide->curGroup = guide->interruptRecoveryGroup = nullptr;
  guide->isOpen = false;
  guide->happened.clear();
  guide->course = nullptr;
}

void CacheGuideEvt(EmGuideEvent e, int arg) { guide->guideCache.emplace_back(e, arg); }
void ExcuteCacheEvt() {
  for (auto cached = std::exchange(guide->guideCache, {}); !cached.empty(); cached.pop_back())
    ProcessEvent(cached.back().first, cached.back().second);
}

GuideStep GetCurGuideTemplate() {
  auto* group = Playing();
  return group && !group->isFinished() ? group->steps[group->at] : nullptr;
}
GuideStep GetNextGuideTemplate() {
  auto* group = Playing();
  return group && group->at + 1 < group->steps.size() ? group->steps[group->at + 1] : nullptr;
}
// The current step if the player can see it now. A dialogue of the step stays visible everywhere until its end. A bubble doesn't,
// as the player can't tap it away.
GuideStep GetShownStep() {
  auto step = GetCurGuideTemplate();
  if (!step || !guide->isOpen) return nullptr;
  bool isLeft = *isOfFight && !Main::IsInBattle();  // the bubble of a step from a fight shows again in the next fight
  if (isLeft && step->presentation != EmGuidePresentation::Tip && DialogueLogic::IsBubble(step->GuideText)) return nullptr;
  if (DialogueLogic::IsPlaying()) {
    bool isItsOwn =
        DialogueLogic::IsPlaying(step->presentation == EmGuidePresentation::Tip ? step->tipDialogID : step->GuideText);
    if (!isItsOwn) return nullptr;
    if (!DialogueLogic::IsBubble()) return step;
  }
  auto& screens = UIPanelManagerLocal::instance;
  auto isRead = [&](const char* lesson) {  // a lesson covers the step, unless the step itself has opened it
    return screens && screens->IsPanelOpen(lesson) && step->triggerToOpen.find(lesson) == std::string::npos;
  };
  bool isCovered = LoadingManager::IsLoading() || GuideBgDragTipAnimation::isPlaying ||
                   isRead(UIPanelDefine::UIBattleTutorialPanel) || isRead(UIPanelDefine::MonsterTutorial);
  return isCovered ? nullptr : step;
}
void PauseGuide() {
  if (auto& panel = BeginnersGuidePanel::instance) panel->ClosePanel();
}
bool HasSomethingToSay() {
  auto& panel = BeginnersGuidePanel::instance;
  return !guide->happened.empty() || guide->awaited.IsOpen() || (panel && panel->IsAboutToSpeak()) ||
         (DialogueLogic::IsPlaying() && !DialogueLogic::IsBubble());
}

bool HasPlayed() { return guide->curGroup && guide->curGroup->curStep() > 1; }
bool IsBeginnersGuideJustFinished() {
  auto* group = guide->curGroup;
  return group && (group->isFinished() || (group->steps[group->at]->stopGuideID == 0 && group->steps[group->at]->goOnID == 0));
}
int GetCurNoneForcementGuideFunctionID() {
  constexpr int functions = 8000;
  return guide->curGroup ? std::max(guide->curGroup->groupID - functions, 0) : 0;
}
GuideStep GetPostGuideIndex(const GuideGroup& group, size_t& startIndex) {
  constexpr int kind = 10000;
  for (; startIndex < group.steps.size(); ++startIndex)
    if (group.steps[startIndex]->finishArgument2 / kind == static_cast<int>(EmGuideBindType::towerMark))
      return group.steps[startIndex];
  return nullptr;
}
bool IsGuideNewFunctionOpen(int functionId) {
  return guide->guideData && std::ranges::any_of(guide->groups, [&](auto& entry) {
           auto& group = entry.second;
           return group.isEventGuide() && group.steps[0]->openEvent == NewFunctionOpenTips &&
                  group.steps[0]->openArgument == functionId && !IsFinishEventGuide(group.groupID);
         });
}

bool NextGuide(int stepCount) {
  auto steps = static_cast<size_t>(std::max(stepCount, 0));
  if (auto*& replayed = guide->interruptRecoveryGroup) {
    replayed->at += steps;
    if (!replayed->isFinished()) return true;
    replayed = nullptr;
  } else if (guide->curGroup)
    guide->curGroup->at += steps;
  if (guide->curGroup) SaveCurGuideSatusToSvr();
  return true;
}
void FinishCurryGuideGroup() {
  if (!guide->curGroup) return;
  auto& group = *guide->curGroup;
  if (group.isEventGuide())
    GuideProgressCGMessage::CG_Eventguide(group.groupID, skipped, true);
  else
    GuideProgressCGMessage::CG_Sync_Newguide(group.groupID, skipped, true);
  Log::Info(Str("[BeginnersGuide]group ", group.groupID, " is left at step ", group.curStep()));
  Leave();
  TryOpenGuide(FinishGuide, guide->guideData->step);
}
void FinishNoneForcementGuideImmediately() {
  if (!guide->curGroup) return;
  if (guide->curGroup->isNewbieForcedGuide())
    return Log::Error("[BeginnersGuide]CurGuide is forced, can't finish it immediately");
  Leave();
}
void WaitGuideMountNotappeared() {
  if (auto step = GetCurGuideTemplate())
    TerranoGameSdk::SendGameLog(TerranoGameSdk::Halvard_Log::BeginnerGuide,
                                MUtils::Format("Skip Guide: PlayerKey:{0}, GuideGroupId:{1}, GuideStep:{2}",
                                               RoleDataCenter::Info().roleKey, step->groupID, step->stepID));
  SetCurGuideStatusOnSvr(skipped, skipped);
  Leave();
  guide->isAllFinished = true;
  DialogueLogic::FinishDialogImmediatly(false);
}
void TestOpenAGuide(int groupID, int step) {
  auto at = guide->groups.find(groupID);
  if (at == guide->groups.end()) return Log::Error(Str("Group id = ", groupID, " is not found "));
  auto& group = at->second;
  Leave();
  group.at = static_cast<size_t>(std::clamp(step, 1, group.stepCount()) - 1);
  SetCurGroup(group);
}

ANSWERS(Main::guideEvent, [](int e, int arg) { ProcessEvent(static_cast<EmGuideEvent>(e), arg); });
ANSWERS(UIPanelCtrlBase::tryOpenGuide, [](int e, int arg) { ProcessEvent(static_cast<EmGuideEvent>(e), arg); });
ANSWERS(LevelManagerPVP::tryOpenGuide, [](EmGuideEvent e) { return TryOpenGuide(e, 0); });
// A duel doesn't wait for a step that is still hidden, or whose target isn't visible.
ANSWERS(LevelManagerPVP::isGuidePlaying, [] {
  auto step = guide->isOpen ? GetCurGuideTemplate() : nullptr;
  bool points = step && step->presentation != EmGuidePresentation::Empty && GetMountPoint(step->finishArgument);
  return HasSomethingToSay() || points;
});
ANSWERS(LevelManagerBattle::isSpokenTo, HasSomethingToSay);
ANSWERS(replayGuideEvents, [] {
  ExcuteCacheEvt();
  ShowOpenNewFunctionTip();  // the player may have left the city during an announcement
});
}  // namespace BeginnersGuideLogic
