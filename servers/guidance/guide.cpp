#include "guidance/guide_records.h"

#include "servers/game.h"

// How far the guide has come, and the functions that are open.

namespace {
struct Guide {
  int32_t step = 0, detailedStep = 0;
  std::set<int32_t> events;
};
struct OpenFunctions {
  std::vector<int32_t> all;
};
}  // namespace

AT_LOGIN(Guide& guide, OpenFunctions& open) {
  Reply(12201,
        GC_Load_Newguide_Msg{
            .step = guide.step, .detailedStep = guide.detailedStep, .eventIdList = {guide.events.begin(), guide.events.end()}});
  GC_Load_OpenFunction_Msg functions;
  for (int id : open.all) functions.openFunctionList.push_back({id});
  Reply(12202, functions);
}
ON(12200, Guide& guide, int32_t step, int32_t detailedStep) {
  guide.step = step, guide.detailedStep = detailedStep;
  Reply(12209, GC_Sync_Newguide_Msg{.step = step, .detailedStep = detailedStep});
}
ON(12210, Guide& guide, int32_t group, int32_t step) {
  guide.events.insert(group);
  Reply(12209, GC_Sync_Newguide_Msg{.step = group, .detailedStep = step});
}
