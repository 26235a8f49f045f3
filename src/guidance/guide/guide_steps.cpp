// How steps are opened, shown and finished by what happens in the game.
#include "battle/level/level_manager_battle.h"
#include "core/analytics.h"
#include "core/format.h"
#include "core/notices.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "guidance/guide/beginners_guide.h"
#include "guidance/guide/drag_hint.h"
#include "guidance/guide/progress_messages.h"
#include "hero/hero_data_center.h"
#include "player/role_data_center.h"
#include "pvp/replay/level_manager_pvp.h"
#include "ui/expected.h"
#include "ui/ids.h"
#include "ui/panel.h"

namespace BeginnersGuideLogic {
using enum EmGuideEvent;
namespace {

void OpenGuidePanel() { OpenPanel(UIPanelDefine::BeginnersGuidePanel); }
void CloseGuidePanel() {
  auto* panels = UIPanelManagerGlobal::instance.Get();
  if (panels && panels->IsPanelOpen(UIPanelDefine::BeginnersGuidePanel)) panels->ClosePanel(UIPanelDefine::BeginnersGuidePanel);
}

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
// By a dialogue that isn't its own.
bool IsInterrupted(const BeginnersGuideTemplateVO& step) {
  return DialogueLogic::IsPlaying() && !DialogueLogic::IsPlaying(step.tipDialogID) && !DialogueLogic::IsPlaying(step.GuideText);
}
// The next of the chain, or one that waits for just this event and hasn't been played.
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
    if (std::ranges::count(firstTimes, e) > 0) break;  // there is only one of these
  }
  return nullptr;
}
bool Open(GuideGroup& group, int step = 1) {
  group.at = static_cast<size_t>(step - 1);
  SetCurGroup(group);
  ShowGuide();
  return true;
}
void Leave() {
  guide->curGroup = nullptr;
  if (!TryOpenGuide(FinishGuide, guide->guideData->step)) CloseGuidePanel();
}

// What a step does to the panels as it ends.
void AfterStep(const BeginnersGuideTemplateVO& step) {
  if (DialogueLogic::IsPlaying(step.GuideText)) DialogueLogic::FinishDialogImmediatly(false);
  if (auto& panel = step.panelToClose; !panel.empty()) ManagerOf(panel)->ClosePanel(PanelNameParser(panel).panelName);
  if (auto& panel = step.panelToOpen; !panel.empty()) OpenPanel(panel);
}
void ShowNext() {
  if (GetCurGuideTemplate()->openEvent == PreStepFinished)
    ShowGuide();
  else
    CloseGuidePanel();
}
void GoOn() {
  if (auto*& replayed = guide->interruptRecoveryGroup) {
    if (!replayed->isFinished()) return ShowNext();
    replayed = nullptr;
    SaveCurGuideSatusToSvr();
    return ShowGuide();
  }
  auto& group = *guide->curGroup;
  if (!group.isFinished()) return ShowNext();
  Log::Info(Str("[BeginnersGuide]Group id = ", group.groupID, " finished!!!"));
  if (group.place + 1 == static_cast<int>(guide->chain.size())) guide->isAllFinished = true;
  Leave();
}

void CheckShow(EmGuideEvent e) {
  switch (e) {
    case EnterCity:
    case LoadingFinish:
    case NewFunctionOpenTipFinished:
    case LevelUpNotePanelClosed:
    case CameraAutoMoveFinished:
    case BgDragTipAnimationFinished:
      return ShowGuide();
    case DialoguePlayStarted:
      return PauseGuide();
    default:
      break;
  }
}
// What comes next builds on what the server has noted: the player can't touch anything until it has. When it refuses, the guide
// goes on all the same.
void BeginWaiting() {
  if (DialogueLogic::IsPlaying()) DialogueLogic::FinishDialogImmediatly(false);
  ForceInputCtrl::ShowForceInputPanel(true);
}
// Looks a frame later, when all that the event brought about has happened.
Routine TryFinishGuideStep(EmGuideEvent e, int arg) {
  co_await NextFrame();
  auto step = GetCurGuideTemplate();
  if (step && (e == DragFinished || IsMet(e, arg, step->finishEvent, step->finishArgument))) {
    if (guide->interruptRecoveryGroup)
      ++guide->interruptRecoveryGroup->at;
    else
      for (int steps = e == DragFinished ? 2 : 1; steps > 0 && guide->curGroup; --steps) {  // a drag is two: from here, to there
        ++guide->curGroup->at;
        SaveCurGuideSatusToSvr();
        if (guide->waitGroupId > 0) {
          BeginWaiting();
          Expected answer = true;
          co_await Until([&] { return guide->waitGroupId == 0 || !answer; });
          ForceInputCtrl::Hide();
          guide->waitGroupId = guide->waitStepId = 0;
        }
      }
    if (!guide->curGroup) co_return;  // the player has left meanwhile
    AfterStep(*step);
    GoOn();
  }
  CheckShow(e);
}
}  // namespace

void ProcessEvent(EmGuideEvent e, int arg) {
  if (!guide->guideData) return;
  if (e == EnterCity) {
    ExcuteCacheEvt();
    ShowOpenNewFunctionTip();  // the player may have left in the middle of one
  }
  if (TryOpenGuide(e, arg)) return;
  if (e == EnterInstance && !IsPlaying()) TeachWave(arg);
  if (auto step = GetCurGuideTemplate()) {
    if (IsMet(e, arg, step->openEvent, step->openArgument))
      ShowGuide();
    else
      TryFinishGuideStep(e, arg);
  } else if (e == NewFunctionOpened)
    TryOpenNewFunction(arg);
}
bool TryOpenGuide(EmGuideEvent e, int arg) {
  if (!guide->guideData || guide->curGroup || guide->interruptRecoveryGroup) return false;
  auto* group = FindGroupFor(e, arg);
  return group && Open(*group);
}
void CacheGuideEvt(EmGuideEvent e, int arg) { guide->guideCache.emplace_back(e, arg); }
void ExcuteCacheEvt() {
  for (auto cached = std::exchange(guide->guideCache, {}); !cached.empty(); cached.pop_back())
    ProcessEvent(cached.back().first, cached.back().second);
}
void SetCurGroup(GuideGroup& group) {
  if (guide->curGroup) return Log::Error(Str("[BeginnersGuide]", guide->curGroup->groupID, " is playing"));
  guide->curGroup = &group;
  Log::Info(Str("[BeginnersGuide]SetNewGuideGroup: ", group.groupID));
  SaveCurGuideSatusToSvr();
}
void ShowGuide() {
  auto step = GetCurGuideTemplate();
  guide->isDue = step && IsInterrupted(*step);
  if (!step || DialogueLogic::IsPlaying() || GuideBgDragTipAnimation::isPlaying) return;
  OpenGuidePanel();
  if (step->MainUIMove != 0) MoveCamera(glm::vec2(step->MainUIMove, 0));
}
void PauseGuide() {
  if (!guide->curGroup) return;
  auto step = GetCurGuideTemplate();
  if (step && IsInterrupted(*step) && UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::BeginnersGuidePanel))
    guide->isDue = true;
  CloseGuidePanel();
}
void OnDialogueOver() {
  if (guide->isDue) {
    guide->isDue = false;
    ShowGuide();
  }
}

GuideStep GetCurGuideTemplate() {
  auto* group = guide->interruptRecoveryGroup ? guide->interruptRecoveryGroup : guide->curGroup;
  return group && !group->isFinished() ? group->steps[group->at] : nullptr;
}
GuideStep GetNextGuideTemplate() {
  auto* group = guide->interruptRecoveryGroup ? guide->interruptRecoveryGroup : guide->curGroup;
  return group && group->at + 1 < group->steps.size() ? group->steps[group->at + 1] : nullptr;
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
}
void FinishNoneForcementGuideImmediately() {
  if (!guide->curGroup) return;
  if (guide->curGroup->isNewbieForcedGuide())
    return Log::Error("[BeginnersGuide]CurGuide is forced, can't finish it immediately");
  guide->curGroup = nullptr;
  CloseGuidePanel();
}
void WaitGuideMountNotappeared() {
  if (auto step = GetCurGuideTemplate())
    TerranoGameSdk::SendGameLog(TerranoGameSdk::Halvard_Log::BeginnerGuide,
                                MUtils::Format("Skip Guide: PlayerKey:{0}, GuideGroupId:{1}, GuideStep:{2}",
                                               RoleDataCenter::Info().roleKey, step->groupID, step->stepID));
  SetCurGuideStatusOnSvr(skipped, skipped);
  guide->curGroup = guide->interruptRecoveryGroup = nullptr;
  guide->isAllFinished = true;
  CloseGuidePanel();
  if (DialogueLogic::IsPlaying()) DialogueLogic::FinishDialogImmediatly(false);
  Main::Resume();
}
void TestOpenAGuide(int groupID, int step) {
  auto group = guide->groups.find(groupID);
  if (group == guide->groups.end()) return Log::Error(Str("Group id = ", groupID, " is not found "));
  guide->curGroup = nullptr;
  Open(group->second, std::clamp(step, 1, group->second.stepCount()));
}

ANSWERS(Main::guideEvent, [](int e, int arg) { ProcessEvent(static_cast<EmGuideEvent>(e), arg); });
ANSWERS(UIPanelCtrlBase::tryOpenGuide, [](int e, int arg) {
  // Panels that the player taps away tell it of themselves.
  if (static_cast<EmGuideEvent>(e) == ClosePanelViaClickScreenBlank)
    ProcessEvent(ClosePanelViaClickScreenBlank, arg);
  else
    TryOpenGuide(static_cast<EmGuideEvent>(e), arg);
});
ANSWERS(LevelManagerPVP::tryOpenGuide, [](EmGuideEvent e) { return TryOpenGuide(e, 0); });
ANSWERS(LevelManagerPVP::isGuidePlaying, IsPlaying);
}  // namespace BeginnersGuideLogic
