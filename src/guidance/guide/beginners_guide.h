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

// The beginners' guide leads a new player step by step: it points at what to touch, and somebody explains. The steps stand in
// BeginnersGuideTemplateVO; the whole client tells here what happens, which opens, shows and finishes them. The server keeps how
// far the player has come.
namespace BeginnersGuideLogic {
constexpr int skipped = 999;  // in place of a step or a group
using GuideStep = Row<BeginnersGuideTemplateVO>;

// Steps that follow each other.
struct GuideGroup {
  int groupID = 0;
  int place = -1;  // in the chain that every player goes through; -1: an event opens it, or only another group leads here
  std::vector<GuideStep> steps;
  size_t at = 0;

  int curStep() const { return static_cast<int>(at) + 1; }  // as the server counts
  int stepCount() const { return static_cast<int>(steps.size()); }
  bool isFinished() const { return at >= steps.size(); }
  bool isNewbieForcedGuide() const { return groupID < 8000; }  // else it explains a function, and may be left
  bool isEventGuide() const;
};

struct Guide {
  std::optional<GC_Load_Newguide_Msg> guideData;  // none until the server has told
  std::map<int, GuideGroup> groups;
  std::vector<int> chain;
  GuideGroup* curGroup = nullptr;
  GuideGroup* interruptRecoveryGroup = nullptr;  // plays before curGroup goes on, for who left in the middle of it
  bool isAllFinished = false;
  bool isOpen = false;  // what the present step waited for has happened: it is shown whenever nothing stands above it
  Held course;          // of the group that plays
  std::deque<std::pair<EmGuideEvent, int>> happened;              // events that the course hasn't looked at yet
  Asked awaited;                                                  // the progress that the server has to confirm first
  std::deque<Row<NewFunctionTemplateVO>> openedNewFunctionQueue;  // to be announced
  std::vector<std::pair<EmGuideEvent, int>> guideCache;           // events that happened while the player wasn't in the city
  int hasMovedCameraForFuncId = 0;
};
extern PerPlayer<Guide> guide;

// What happened, with the number that EmGuideEvent names.
void ProcessEvent(EmGuideEvent e, int arg);
bool TryOpenGuide(EmGuideEvent e, int arg);  // only opens a group
void SetCurGroup(GuideGroup& group);         // refused while another one plays
void BeginCourse();                          // of the group that plays now
void Leave();                                // ends it, wherever it is, with all that it shows and holds
void PauseGuide();                           // puts away what is shown; it comes again when nothing stands above it
bool HasSomethingToSay();                    // now, or once it has looked at what has just happened

bool IsNewbeWaveFinished();
bool IsPlayerFree();
bool IsBeginnersGuideFinished();
bool HasSkippedGuide();  // whether the player has skipped the guide: then he is spared the lessons, too
bool IsPlaying();
bool IsFinishEventGuide(int groupID);  // also one that only began
bool IsNotShowGetNewHero();            // the guide presents heroes itself
GuideStep GetCurGuideTemplate();
GuideStep GetShownStep();  // none while it waits for its event, or something stands above it
GuideStep GetNextGuideTemplate();
bool HasPlayed();                             // the group that plays is past its first step
bool IsBeginnersGuideJustFinished();          // whoever leaves now isn't led back
int GetCurNoneForcementGuideFunctionID();     // the function that the present group explains; 0: none
bool IsGuideNewFunctionOpen(int functionId);  // a group waits to explain it
GuideStep GetPostGuideIndex(const GuideGroup& group, size_t& startIndex);  // from there on, the next that points at a post

// Passes over so many steps without their events. Always true.
bool NextGuide(int stepCount);
inline bool FinishGuideStep(int stepCount) { return NextGuide(stepCount); }

// Ways out.
void FinishCurryGuideGroup();  // of the group that plays; the next one may follow
void FinishNoneForcementGuideImmediately();
void WaitGuideMountNotappeared();  // of the whole guide
void TestOpenAGuide(int groupID, int step);

// The progress and the server.
void OnGuideDataReceived(GC_Load_Newguide_Msg msg);
inline void OnReceiveSaveGuideBack(const GC_Sync_Newguide_Msg&) {}  // who waits for it has kept what he asked
void SetCurGuideStatusOnSvr(int groupID, int stepID);
Asked SaveCurGuideSatusToSvr();

// The first fight, which the client plays without the server.
void EnterNewbeWave();
void CheckFinishNewWave();  // its end: the guide goes on behind it
GC_War_End_Msg GetNewbeWaveRewards();
void TeachWave(int waveID);  // explains what is new in the wave
// The operator wants to know how far new players get: what they hear in the first fight, which waves they meet, and where they
// leave while a scene is loading (1: they came back).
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
bool MoveCamera(int functionID);  // to the building where it is found, unless that is seen; once in a row
void MoveCamera(glm::vec2 pos);   // of the city

// What happens while the player isn't in the city waits for his return; the last comes first then.
void CacheGuideEvt(EmGuideEvent e, int arg);
void ExcuteCacheEvt();
}  // namespace BeginnersGuideLogic
