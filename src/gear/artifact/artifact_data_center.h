#pragma once
#include "core/per_player.h"
#include "gear/artifact/artifact_records.h"
#include "hero/bag/bag_entry.h"

// The player's artifacts, and their rules. Only the replies' handlers change them.

struct ArtifactDataInfo {
  ArtifactData artifactBagInfo;
  Row<ArtifactTemplateVO> artifactTempVO;  // never empty for the player's artifacts

  explicit ArtifactDataInfo(ArtifactData told);
  // A new artifact of this kind, which nobody owns.
  explicit ArtifactDataInfo(Row<ArtifactTemplateVO> kind);
  int64_t Key() const { return artifactBagInfo.artifactKey; }
  bool IsWorn() const { return artifactBagInfo.heroKey != 0; }
  int Level(int element) const;
  int Value(EmHeroAttributes element) const;  // how much this element adds; 0 while it has no level
  int GetArtifactStrengSum() const;           // the sum of all elements' levels
  static bool BagListSortFunc(const Ptr<ArtifactDataInfo>& a, const Ptr<ArtifactDataInfo>& b);  // the order of lists
};

namespace ArtifactDataCenter {
// The elements, in the order in which they are shown.
inline constexpr std::array<EmHeroAttributes, 6> elements{HeroAttributes::Attack,     HeroAttributes::HP,
                                                          HeroAttributes::TDAttack,   HeroAttributes::PhyDefense,
                                                          HeroAttributes::HOLYDAMAGE, HeroAttributes::HOLYDEFENSE};
using ArtifactList = std::vector<Ptr<ArtifactDataInfo>>;
struct State {
  ArtifactList artifactInBag;                     // the highest grade first
  bool isAdvance = false;                         // the player has advanced an artifact, whose new grade hasn't come yet
  bool advingPlaying = false;                     // the effect of advancing still plays
  ArtifactList advanced;                          // the artifact before and after, until ShowAdvance shows both
  int64_t heirKey = 0;                            // the artifact to which the player hands on another one's levels
  bool doStrongTrick = false;                     // the player strengthens in small steps, so changed values shine
  GC_Streng_Artifact_Msg strengthenArtifactCrit;  // what the last strengthening has raised
};
extern PerPlayer<State> artifacts;
inline const ArtifactList& GetServerArtifactList() { return artifacts->artifactInBag; }

void ReceiveArtifactInBag(const GC_Show_Artifact_List_Msg& message);
void UpdateArtifactInBag(const GC_UpDate_Artifact_List_Msg& message);
bool IsChaosData(const ArtifactData& src, const ArtifactData& dest);  // `dest` is older than `src`, the known state
void ReceiveStrengthenResult(const GC_Streng_Artifact_Msg& message);
void ReceiveSplitArtifactResult();
void ReceiveSplitShowItem(const Ptr<GC_Resolve_Show_Artifact_Msg>& message);
void ReceiveTransmitPrew(const Ptr<GC_Show_Browse_Artifact_Msg>& message);
void ReceiveInheritanceData();
void ShowAdvance();  // shows the new grade once it is known and the effect has ended

Ptr<ArtifactDataInfo> GetArtifactByKey(int64_t key);
int GetServerArtifactIndex(int64_t key);  // -1: the player doesn't own it
int GetArtifactCountByID(int id);         // how many of a kind the player owns
Ptr<ArtifactDataInfo> GetArtifactOnHero(int64_t heroKey);
ArtifactList GetArtifactListByHeroID(int baseHeroID);  // the artifacts that this hero could wear
inline bool HasArtifactInBagByHeroID(int baseHeroID) { return !GetArtifactListByHeroID(baseHeroID).empty(); }
ArtifactList GetStrongArtifactListByHero(const HeroData& hero);  // the same, but empty if the hero already wears one
// Copies that advancing uses up, the least raised first: of the same kind and grade, worn by nobody.
ArtifactList GetCanBeMaterialArtifactList(const ArtifactDataInfo& artifact, int grade);
Ptr<ArtifactDataInfo> GetCanBeMaterialArtifact(const ArtifactDataInfo& artifact, int grade);  // the first of them
int GetCanBeMaterialArtifactCountByID(const ArtifactDataInfo& artifact, int grade);

ArtifactDataInfo GetNextGradeInfo(ArtifactDataInfo artifact);  // the artifact as it would be one grade higher
bool IsFunctionOpenByHero(int64_t heroKey);                    // the player owns the hero, and it may wear an artifact
int GetTotalLevel(const Ptr<ArtifactDataInfo>& artifact);      // the sum of all elements' levels; 0 without an artifact
bool CheckIsInitArtifact(const ArtifactDataInfo& artifact);    // it has never been raised
bool IsGrown(const ArtifactDataInfo& artifact);                // whether its elements are as high as its grade allows
bool CanStrong(const ArtifactDataInfo& artifact);
bool CanUpGrade(const ArtifactDataInfo& artifact);     // enough copies and silver, and the right hero; the server checks the rest
int GetInheritanceCost(const ArtifactData& artifact);  // diamonds for handing its levels on to another one
bool HasHeroFor(const ArtifactDataInfo& artifact, int star);  // the player owns its hero as a legendary one with this star

bool CanLockAtt(const ArtifactData& artifact, int locked);  // one more line may be locked; at least one stays free

// About the last strengthening.
int GetCurFiveTypeByIndex(int index);  // the element that gained, by its place in the answer; -1 after the last
bool GetIsStrengthenCrit(int type);
int GetStrengthenAddExp(const ArtifactData& before, const ArtifactData& after, int type);

std::string NameOf(const ArtifactTemplateVO& kind, int grade = 0);  // in the colour of the grade; 0: in that of plain names
BagEntry EntryOf(const ArtifactDataInfo& artifact);                 // for grids of things in the bag
std::string WearerOf(const ArtifactDataInfo& artifact);             // who wears it, or the hero that it is made for
std::string WearerInShort(const ArtifactDataInfo& artifact);        // the same, with a wearer in short: "(Anna)"
}  // namespace ArtifactDataCenter
