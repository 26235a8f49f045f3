#include "guidance/guide/progress_messages.h"
#include "guidance/guide_records.h"
#include "player/function_switches.h"
#include "player/role_records.h"
#include "servers/game.h"
#include "servers/promises.h"
#include "staticdata/shared/functions.h"

COMES_UNASKED(GC_Update_OpenFunction_Msg);
COMES_AT_LOGIN(GC_Load_Newguide_Msg, GC_Load_OpenFunction_Msg, GC_Offon_Msg);

// The player's progress in the guide, and the functions that his level and waves have opened.

namespace {
struct Guide {
  int32_t step = 0, detailedStep = 0;
  std::set<int32_t> events;
  bool wasFirstFightPaid = false;
};
struct OpenFunctions {
  std::set<int32_t> all;
  bool isTold = false;  // true after the first login; functions that were open before aren't announced
};

// Opens the functions that the player has reached, and returns the new ones.
std::vector<OpenFunctionBean> Open(OpenFunctions& functions) {
  auto& role = Me().Get<RoleInfoBean>();
  auto& war = Me().Get<RoleWarBean>();
  std::vector<OpenFunctionBean> opened;
  for (auto* row : NewFunctionTemplateVODataCenter::Rows())
    if (role.lv >= row->openLv && (row->openWaveType == 1 ? war.maxTongguanWave : war.maxWave) >= row->openWave &&
        functions.all.insert(row->ID).second)
      opened.push_back({row->ID});
  return opened;
}
void TellOpened(OpenFunctions& functions) {
  if (auto opened = Open(functions); !opened.empty() && functions.isTold)
    Reply(GC_Update_OpenFunction_Msg{.openFunctionList = opened});
}
}  // namespace

// Functions that the operator has switched off for all players. In world.json: "FunctionSwitches": {"all": [[30, 0]]}.
struct FunctionSwitches {
  std::vector<OffOnBean> all;
};
AT_LOGIN(Shared<FunctionSwitches> switches) { Reply(GC_Offon_Msg{.offOnDataList = switches->all}); }

AT_LOGIN(Guide& guide, OpenFunctions& functions) {
  std::vector events(guide.events.begin(), guide.events.end());
  Reply(GC_Load_Newguide_Msg{.step = guide.step, .detailedStep = guide.detailedStep, .eventIdList = events});
  Open(functions);
  GC_Load_OpenFunction_Msg open;
  for (int id : functions.all) open.openFunctionList.push_back({id});
  functions.isTold = true;
  Reply(open);
}
CHANGED(RoleInfoBean&, OpenFunctions& functions) { TellOpened(functions); }
CHANGED(RoleWarBean&, OpenFunctions& functions) { TellOpened(functions); }

// Larger numbers aren't progress: they tell how much of a lesson was watched, which this server doesn't count.
ON(GuideProgressCGMessage::CG_Sync_Newguide, Guide& guide, int32_t step, int32_t detailedStep) {
  constexpr int32_t lastStep = 999, firstFightWon = 120;
  if (detailedStep <= lastStep) {
    guide.step = step;
    guide.detailedStep = detailedStep;
  }
  if (guide.step == firstFightWon && !guide.wasFirstFightPaid) {
    guide.wasFirstFightPaid = true;
    Give({ItemKinds::Diamond, 0, 100});
  }
  Reply(GC_Sync_Newguide_Msg{.step = step, .detailedStep = detailedStep});
}
ON(GuideProgressCGMessage::CG_Eventguide, Guide& guide, int32_t group, int32_t step) {
  guide.events.insert(group);
  Reply(GC_Sync_Newguide_Msg{.step = group, .detailedStep = step});
}
