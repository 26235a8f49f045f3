#pragma once
#include "core/per_player.h"
#include "gear/artifact/artifact_records.h"
#include "hero/bag/bag_entry.h"

// The player's artifacts, and their rules. Only the replies' handlers change them.

struct ArtifactDataInfo {
  ArtifactData artifactBagInfo;
  Row<ArtifactTemplateVO> artifactTempVO;  // always there

  explicit ArtifactDataInfo(ArtifactData told);
  // One that nobody owns, as it is at first.
  explicit ArtifactDataInfo(Row<ArtifactTemplateVO> kind);
  int64_t Key() const { return artifactBagInfo.artifactKey; }
  bool IsWorn() const { return artifactBagInfo.heroKey != 0; }
  int Level(int element) const;
  int Value(EmHeroAttributes element) const;  // how much this element adds; 0 while it has no level
  int GetArtifactStrengSum() const;           // of all elements
  static bool BagListSortFunc(const Ptr<ArtifactDataInfo>& a, const Ptr<ArtifactDataInfo>& b);  // the order of lists
};

namespace ArtifactDataCenter {
// The elements, in the order in which they are shown.
inline constexpr std::array<EmHeroAttributes, 6> elements{HeroAttributes::Attack,     HeroAttributes::HP,
                                                          HeroAttributes::TDAttack,   HeroAttributes::PhyDefense,
                                                          HeroAttributes::HOLYDAMAGE, HeroAttributes::HOLYDEFENSE};
using ArtifactList = std::vector<Ptr<ArtifactDataInfo>>;
struct State {
  ArtifactList artifactInBag;  // the highest grade first
  bool isAdvance = false;      // the next rise of a grade answers the player's wish
  bool advingPlaying = false;  // he still watches it happen
  ArtifactList advanced;       // the artifact before and after, until he is told
  int64_t heirKey = 0;         // the artifact that the player wants to take over what another has
  bool doStrongTrick = false;  // the player strengthens step by step: changed values shine wherever they are shown
  GC_Streng_Artifact_Msg strengthenArtifactCrit;  // what the last strengthening has raised
};
extern PerPlayer<State> artifacts;
inline const ArtifactList& GetServerArtifactList() { return artifacts->artifactInBag; }

void ReceiveArtifactInBag(const GC_Show_Artifact_List_Msg& message);
void UpdateArtifactInBag(const GC_UpDate_Artifact_List_Msg& message);
bool IsChaosData(const ArtifactData& src, const ArtifactData& dest);  // the second is older than the first, which is known
void ReceiveStrengthenResult(const GC_Streng_Artifact_Msg& message);
void ReceiveSplitArtifactResult();
void ReceiveSplitShowItem(const Ptr<GC_Resolve_Show_Artifact_Msg>& message);
void ReceiveTransmitPrew(const Ptr<GC_Show_Browse_Artifact_Msg>& message);
void ReceiveInheritanceData();
void ShowAdvance();  // once it has come about and nothing plays any more

Ptr<ArtifactDataInfo> GetArtifactByKey(int64_t key);
int GetServerArtifactIndex(int64_t key);  // -1: the player hasn't got it
int GetArtifactCountByID(int id);         // of a kind
Ptr<ArtifactDataInfo> GetArtifactOnHero(int64_t heroKey);
ArtifactList GetArtifactListByHeroID(int baseHeroID);  // the artifacts that this hero could wear
inline bool HasArtifactInBagByHeroID(int baseHeroID) { return !GetArtifactListByHeroID(baseHeroID).empty(); }
ArtifactList GetStrongArtifactListByHero(const HeroData& hero);  // the same, for a hero that wears none yet
// Copies that advancing uses up, the least raised first: of the same kind and grade, worn by nobody.
ArtifactList GetCanBeMaterialArtifactList(const ArtifactDataInfo& artifact, int grade);
Ptr<ArtifactDataInfo> GetCanBeMaterialArtifact(const ArtifactDataInfo& artifact, int grade);  // the first of them
int GetCanBeMaterialArtifactCountByID(const ArtifactDataInfo& artifact, int grade);

ArtifactDataInfo GetNextGradeInfo(ArtifactDataInfo artifact);  // as it would be a grade higher
bool IsFunctionOpenByHero(int64_t heroKey);                    // the player has the hero, and it may wear one
int GetTotalLevel(const Ptr<ArtifactDataInfo>& artifact);      // of all elements; 0 without an artifact
bool CheckIsInitArtifact(const ArtifactDataInfo& artifact);    // nothing has been put into it
bool IsGrown(const ArtifactDataInfo& artifact);                // whether its elements are as high as its grade allows
bool CanStrong(const ArtifactDataInfo& artifact);
bool CanUpGrade(const ArtifactDataInfo& artifact);     // as far as copies, gold and its hero go; the server judges the rest
int GetInheritanceCost(const ArtifactData& artifact);  // diamonds for handing on what was put into it
bool HasHeroFor(const ArtifactDataInfo& artifact, int star);  // the player has its hero, with that star

bool CanLockAtt(const ArtifactData& artifact, int locked);  // beside so many locked lines: one that is open stays free

// Of the last strengthening.
int GetCurFiveTypeByIndex(int index);  // the elements that gained, in turn; -1 after the last
bool GetIsStrengthenCrit(int type);
int GetStrengthenAddExp(const ArtifactData& before, const ArtifactData& after, int type);

std::string NameOf(const ArtifactTemplateVO& kind, int grade);  // in the colour of the grade
BagEntry EntryOf(const ArtifactDataInfo& artifact);             // for grids of things in the bag
std::string WearerOf(const ArtifactDataInfo& artifact);         // or whose it is
std::string WearerInShort(const ArtifactDataInfo& artifact);    // the same in lists, "(Anna)"
}  // namespace ArtifactDataCenter
