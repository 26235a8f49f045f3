#pragma once
#include <deque>

#include "core/held.h"
#include "core/per_player.h"
#include "guidance/guide_records.h"
#include "net/asked.h"
#include "staticdata/shared/functions.h"
#include "staticdata/shared/guide.h"

class UIPanelManagerBase;
struct GC_War_End_Msg;

// The beginners' guide leads a new player step by step: it points at what to touch, and people explain. The steps stand in
// BeginnersGuideTemplateVO. All parts of the client report events here, and these open and finish the steps. The server stores
// the player's progress.
namespace BeginnersGuideLogic {
constexpr int skipped = 999;  // stands for a step or group when the player has skipped it
using GuideStep = Row<BeginnersGuideTemplateVO>;

// Consecutive steps about one topic.
struct GuideGroup {
  int groupID = 0;
  int place = -1;  // position among the groups that every player goes through; -1: only an event or another group opens it
  std::vector<GuideStep> steps;
  size_t at = 0;

  int curStep() const { return static_cast<int>(at) + 1; }  // counted from 1, like on the server
  int stepCount() const { return static_cast<int>(steps.size()); }
  bool isFinished() const { return at >= steps.size(); }
  bool isNewbieForcedGuide() const { return groupID < 8000; }  // otherwise it explains a function and the player may leave it
  bool isEventGuide() const;
};

struct Guide {
  std::optional<GC_Load_Newguide_Msg> guideData;  // empty until the server has sent the progress
  std::map<int, GuideGroup> groups;
  std::vector<int> chain;
  GuideGroup* curGroup = nullptr;
  GuideGroup* interruptRecoveryGroup = nullptr;  // plays before curGroup continues if the player left in the middle of it
  bool isAllFinished = false;
  bool isOpen = false;  // the current step's opening event has happened; the step shows as soon as nothing covers it
  Held course;          // runs the current group; releasing it stops the group
  std::deque<std::pair<EmGuideEvent, int>> happened;  // events that the group hasn't handled yet
  Asked awaited;                                      // a request to save progress that must succeed before the next step
  std::deque<Row<NewFunctionTemplateVO>> openedNewFunctionQueue;  // functions that wait to be announced
  std::vector<std::pair<EmGuideEvent, int>> guideCache;           // events that happened while the player wasn't in the city
  int hasMovedCameraForFuncId = 0;
};
extern PerPlayer<Guide> guide;

// Reports an event. EmGuideEvent says what `arg` means for each.
void ProcessEvent(EmGuideEvent e, int arg);
bool TryOpenGuide(EmGuideEvent e, int arg);  // opens the group that waits for this event; does nothing else
void SetCurGroup(GuideGroup& group);         // starts the group; an error if another one is playing
void BeginCourse();                          // starts or continues curGroup
void Leave();                                // stops the current group and hides all that it shows
void PauseGuide();                           // hides the step; it shows again as soon as nothing covers it
bool HasSomethingToSay();                    // whether somebody speaks, or a reported event may still lead to that

bool IsNewbeWaveFinished();
bool IsPlayerFree();
bool IsBeginnersGuideFinished();
bool HasSkippedGuide();  // players who skip the guide don't see lessons either
bool IsPlaying();
bool IsFinishEventGuide(int groupID);  // true as soon as the group has begun
bool IsNotShowGetNewHero();            // true while the guide presents new heroes itself
GuideStep GetCurGuideTemplate();
GuideStep GetShownStep();  // null while the step waits for its event or something covers it
GuideStep GetNextGuideTemplate();
bool HasPlayed();                             // the group that plays is past its first step
bool IsBeginnersGuideJustFinished();          // true if a player who leaves now isn't led back to this group
int GetCurNoneForcementGuideFunctionID();     // the function that the current group explains; 0: none
bool IsGuideNewFunctionOpen(int functionId);  // whether a group is still to explain it
// The next step from startIndex on that points at a post.
GuideStep GetPostGuideIndex(const GuideGroup& group, size_t& startIndex);

// Skips this many steps without their events. Always returns true.
bool NextGuide(int stepCount);
inline bool FinishGuideStep(int stepCount) { return NextGuide(stepCount); }

// Ways to end the guide early.
void FinishCurryGuideGroup();  // ends the current group; the next one may begin
void FinishNoneForcementGuideImmediately();
void WaitGuideMountNotappeared();  // skips the whole guide
void TestOpenAGuide(int groupID, int step);

// Progress on the server.
void OnGuideDataReceived(GC_Load_Newguide_Msg msg);
inline void OnReceiveSaveGuideBack(const GC_Sync_Newguide_Msg&) {}  // the callers wait for the request itself
void SetCurGuideStatusOnSvr(int groupID, int stepID);
Asked SaveCurGuideSatusToSvr();

// The first fight, which the client plays without the server.
void EnterNewbeWave();
void CheckFinishNewWave();  // called at the end of the first fight; the guide continues after it
GC_War_End_Msg GetNewbeWaveRewards();
void TeachWave(int waveID);  // explains what is new in the wave
// Reports to the operator how far new players get: which dialogues they see in the first fight, which waves they reach, and where
// they leave while a scene is loading (isEnterBack is 1 when they return).
void SendTerranoLogNewWarDialog(int dialogId);
void SendTerranoLogNewWarCreatMonster(int spanId);
void SendTerranoLogCreateMonster(int spanId);
void SendTerranoLogLoading(int loadingStep, int isEnterBack);

// Functions that have just opened are announced one after another.
void OnNewFunctionOpened(int functionID);
void TryOpenNewFunction(int functionID);
void ShowOpenNewFunctionTip();
void OnNewFunctionTipFinished();
Row<NewFunctionTemplateVO> GetCurNewFunctionTip();
bool HasNewFunctionTipToShow();
// Moves the city's view to the function's building unless it is visible. Ignored if the last call was for the same function.
bool MoveCamera(int functionID);
void MoveCamera(glm::vec2 pos);  // moves the city's view to this position

// Events that happen outside the city are stored and reported when the player returns to it, the latest first.
void CacheGuideEvt(EmGuideEvent e, int arg);
void ExcuteCacheEvt();
}  // namespace BeginnersGuideLogic
