#pragma once
#include "net/messages.h"
#include "net/reward_data.h"
#include "net/updates.h"
#include "staticdata/gear/artifacts.h"

// What the server says of artifacts.

// One of the six elements that strengthening raises.
struct StrengPropData {
  int32_t propKind = 0;  // an EmHeroAttributes
  int32_t propLevel = 0;
  int32_t propExp = 0;
  Extension extension;
};
// A line that refining fills with an attribute.
struct SuccinctPropData {
  int32_t artifactGrade = 0;
  int32_t propKind = 0;  // an ArtifactRefineTemplateVO, or an ExclusiveTemplateVO
  int32_t attributeGrade = 0;
  int32_t propValue = 0;  // with the next: -1 while the line isn't open, 0 while it holds nothing
  int32_t addPropValue = 0;
  int32_t lockState = 0;      // 1: refining leaves it
  int32_t exclusiveType = 0;  // that of the constants: only this artifact can have the attribute
  Extension extension;

  int State() const { return propValue + addPropValue; }
  bool IsOpen() const { return State() >= 0; }
  bool HasAttribute() const { return propKind != 0 && State() > 0; }
};
struct ArtifactData {
  int32_t serialNumber = 0;  // grows with each change
  int64_t artifactKey = 0;
  int32_t artifactId = 0;
  int32_t artifactGrade = 0;
  int64_t heroKey = 0;       // who wears it; 0: nobody
  int32_t succinctCost = 0;  // what refining has cost so far
  std::vector<SuccinctPropData> succinctPropList;
  std::vector<StrengPropData> StrengPropList;
  Extension extension;
};
struct CommonData {
  int32_t id = 0;
  int32_t value1 = 0;
  Extension extension;
};

struct GC_Show_Artifact_List_Msg {
  int32_t feedback = 0;
  std::vector<ArtifactData> showArtifactList;
  Extension extension;
};
struct GC_UpDate_Artifact_List_Msg {
  int32_t feedback = 0;
  UpdateKind statusType{};  // of all
  std::vector<ArtifactData> updateArtifactList;
  Extension extension;
};
struct GC_Streng_Artifact_Msg {
  int32_t feedback = 0;
  std::vector<CommonData> strengInfo;  // the elements that have gained
  Extension extension;
};
struct GC_Resolve_Show_Artifact_Msg {
  int32_t feedback = 0;
  std::vector<Ptr<RewardData>> rewardDatas;
  Extension extension;
};
struct GC_Show_Browse_Artifact_Msg {
  int32_t feedback = 0;
  ArtifactData formArtifact, toArtifact;  // as they would be
  Extension extension;
};

class ArtifactCGMessage : CGMessage {
 public:
  static Asked CG_Equip_Artifact(int64_t heroKey, int64_t artifactKey, bool needWait);  // 0 takes off what the hero wears
  static Asked CG_Streng_Artifact(int64_t artifactKey, int32_t strengCount, bool needWait);
  static Asked CG_Advance_Artifact(int64_t artifactKey, const std::vector<int64_t>& costArtifactKeys, bool needWait);
  static Asked CG_Succinct_Artifact(int64_t artifactKey, const std::vector<int32_t>& succinctPropList, bool needWait);  // 2 to 6
  static Asked CG_Transmit_Artifact(int64_t formArtifactKey, int64_t toArtifactKey, bool needWait);
  static Asked CG_Resolve_Artifact(int64_t artifactKey, bool needWait);
  static Asked CG_Resolve_Show_Artifact(int64_t artifactKey, bool needWait);
  static Asked CG_Show_Browse_Artifact(int64_t formArtifactKey, int64_t toArtifactKey, bool needWait);
};
