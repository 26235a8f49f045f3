#pragma once
#include "net/messages.h"
#include "net/reward_data.h"
#include "net/updates.h"
#include "staticdata/gear/artifacts.h"

// The artifacts in the server's messages.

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
  int32_t propValue = 0;  // added to addPropValue: -1 while the line is closed, 0 while it is empty
  int32_t addPropValue = 0;
  int32_t lockState = 0;      // 1: locked, so refining doesn't change it
  int32_t exclusiveType = 0;  // GearConstants::exclusiveValue: only this artifact can have the attribute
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
  int64_t heroKey = 0;       // the hero who wears it; 0: none
  int32_t succinctCost = 0;  // the material that refining it has cost so far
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
  static constexpr int16_t wireId = 14200;
  int32_t feedback = 0;
  std::vector<ArtifactData> showArtifactList;
  Extension extension;
};
struct GC_UpDate_Artifact_List_Msg {
  static constexpr int16_t wireId = 14201;
  int32_t feedback = 0;
  UpdateKind statusType{};  // applies to all listed artifacts
  std::vector<ArtifactData> updateArtifactList;
  Extension extension;
};
struct GC_Streng_Artifact_Msg {
  static constexpr int16_t wireId = 11018;
  int32_t feedback = 0;
  std::vector<CommonData> strengInfo;  // the elements that have gained
  Extension extension;
};
struct GC_Resolve_Show_Artifact_Msg {
  static constexpr int16_t wireId = 14219;
  int32_t feedback = 0;
  std::vector<Ptr<RewardData>> rewardDatas;
  Extension extension;
};
struct GC_Show_Browse_Artifact_Msg {
  static constexpr int16_t wireId = 14221;
  int32_t feedback = 0;
  ArtifactData formArtifact, toArtifact;  // as they will be afterwards
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Equip_Artifact_Msg = BareReply<14203>;
using GC_Advance_Artifact_Msg = BareReply<14207>;
using GC_Succinct_Artifact_Msg = BareReply<14209>;
using GC_Transmit_Artifact_Msg = BareReply<14211>;
using GC_Resolve_Artifact_Msg = BareReply<14213>;

class ArtifactCGMessage : CGMessage {
 public:
  static constexpr Request<14202, int64_t, int64_t> CG_Equip_Artifact{"heroKey",
                                                                      "artifactKey"};  // 0 takes off what the hero wears
  static constexpr Request<11017, int64_t, int32_t> CG_Streng_Artifact{"artifactKey", "strengCount"};
  static constexpr Request<14206, int64_t, std::vector<int64_t>> CG_Advance_Artifact{"artifactKey", "costArtifactKeys"};
  static constexpr Request<14208, int64_t, std::vector<int32_t>> CG_Succinct_Artifact{"artifactKey",
                                                                                      "succinctPropList"};  // lines 2 to 6
  static constexpr Request<14210, int64_t, int64_t> CG_Transmit_Artifact{"formArtifactKey", "toArtifactKey"};
  static constexpr Request<14212, int64_t> CG_Resolve_Artifact{"artifactKey"};
  static constexpr Request<14218, int64_t> CG_Resolve_Show_Artifact{"artifactKey"};
  static constexpr Request<14220, int64_t, int64_t> CG_Show_Browse_Artifact{"formArtifactKey", "toArtifactKey"};
};
