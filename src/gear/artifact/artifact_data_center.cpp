/*
 * Keeps a player's artifacts in one sorted list, applies the server's replies to it and answers
 * what can be strengthened, advanced, used up or handed on. CollectObservers binds the replies to
 * the functions above it; a full list takes the same way as a single change, through
 * UpdateArtifactInBag, which ends by sorting and announcing the list. Advancing needs two replies:
 * one sets isAdvance, and the update with the higher grade then stores the pair that ShowAdvance
 * opens. Many of the questions read artifactTempVO without a check, relying on UpdateArtifactInBag
 * to keep out artifacts without a template.
 */
#include "gear/artifact/artifact_data_center.h"

#include "core/bounds.h"
#include "core/format.h"
#include "core/localization.h"
#include "gear/artifact/ids.h"
#include "gear/equip_views.h"
#include "hero/hero_places.h"
#include "hero/ids.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "player/equip_refine.h"
#include "player/where.h"
#include "staticdata/static_data_center.h"
#include "ui/panel.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

// Members are initialised in the order of their declaration, so artifactBagInfo must stay declared
// before artifactTempVO: the template is looked up by the id that was just moved into it. The row
// may come back empty, which callers have to check.
ArtifactDataInfo::ArtifactDataInfo(ArtifactData told)
    : artifactBagInfo(std::move(told)),
      artifactTempVO(ArtifactTemplateVODataCenter::GetTemplateVO(artifactBagInfo.artifactId, true)) {}
ArtifactDataInfo::ArtifactDataInfo(Row<ArtifactTemplateVO> kind) : artifactTempVO(kind) {
  // An empty row leaves an artifact without elements, whose level sum is 0.
  if (!kind) return;
  artifactBagInfo.artifactId = kind->artifactID;
  artifactBagInfo.artifactGrade = kind->basicgrade;
  // Each of the six elements starts at level 1, so the level sum of a new artifact is 6, not 0.
  for (auto element : ArtifactDataCenter::elements)
    artifactBagInfo.StrengPropList.push_back({.propKind = element, .propLevel = 1});
}
int ArtifactDataInfo::Level(int element) const {
  for (auto& one : artifactBagInfo.StrengPropList)
    if (one.propKind == element) return one.propLevel;
  return 0;
}
int ArtifactDataInfo::Value(EmHeroAttributes element) const {
  int level = Level(element);
  return level == 0 ? 0
                    : ArtifactDataCenter::GetAttrValue(artifactBagInfo.artifactId, level, artifactBagInfo.artifactGrade, element);
}
int ArtifactDataInfo::GetArtifactStrengSum() const {
  int sum = 0;
  for (auto& one : artifactBagInfo.StrengPropList) sum += one.propLevel;
  return sum;
}
bool ArtifactDataInfo::BagListSortFunc(const Ptr<ArtifactDataInfo>& a, const Ptr<ArtifactDataInfo>& b) {
  // Tuples compare from left to right, so a later field counts only when the earlier ones are
  // equal. The sum is negated to put the higher one first: of two unworn copies of the same grade
  // with sums 12 and 9, -12 comes before -9. The key comes last to settle ties, because the sort
  // isn't stable and equal artifacts could otherwise change places.
  auto place = [](const ArtifactDataInfo& artifact) {
    auto& told = artifact.artifactBagInfo;
    bool isWorn = told.heroKey != 0;  // worn artifacts are only sorted by grade and wearer
    return std::tuple(MUtils::Falling(told.artifactGrade), MUtils::Falling(told.heroKey), isWorn ? 0 : told.artifactId,
                      isWorn ? 0 : -artifact.GetArtifactStrengSum(), told.artifactKey);
  };
  return place(*a) < place(*b);
}

namespace ArtifactDataCenter {
PerPlayer<State> artifacts;

namespace {
void Arranged() {
  auto& all = artifacts->artifactInBag;
  // Sorting comes before the announcement, so whoever reads the list on hearing of it finds it in
  // order.
  std::ranges::sort(all, ArtifactDataInfo::BagListSortFunc);
  DynamicDataCenter::ReceiveData(EmDataType::ArtifactData);
}
void NoteAdvance(const ArtifactDataInfo& before, const ArtifactDataInfo& after) {
  // An update that leaves the grade as it was, such as 2 to 2, keeps the flag waiting; 2 to 3 uses
  // it up. A higher grade without the flag opens nothing.
  if (before.artifactBagInfo.artifactGrade >= after.artifactBagInfo.artifactGrade || !artifacts->isAdvance) return;
  artifacts->isAdvance = false;
  artifacts->advanced = {Make<ArtifactDataInfo>(before), Make<ArtifactDataInfo>(after)};
  ShowAdvance();
}
}  // namespace

void ShowAdvance() {
  if (artifacts->advingPlaying || artifacts->advanced.empty()) return;
  // Taking the pair out leaves the list empty, so a second call returns early and the same advance
  // is shown once. While the effect plays the pair stays stored, and ShowAdvance has to be called
  // again after it.
  auto advanced = std::exchange(artifacts->advanced, {});
  UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::ArtifactAdvancePanel);
  OpenPanel(UIPanelDefine::ArtifactAdvanceSuccessPanel, advanced[0], advanced[1]);
}

void ReceiveArtifactInBag(const GC_Show_Artifact_List_Msg& message) {
  artifacts->artifactInBag.clear();
  // The kind is Added, so the branch for changes is skipped and a full list sets off no news of
  // strengthening or advancing.
  UpdateArtifactInBag({.statusType = UpdateKind::Added, .updateArtifactList = message.showArtifactList});
}
void UpdateArtifactInBag(const GC_UpDate_Artifact_List_Msg& message) {
  for (auto& told : message.updateArtifactList) {
    if (message.statusType == UpdateKind::Deleted) {  // only the key counts then
      std::erase_if(artifacts->artifactInBag, [&](auto& one) { return one->Key() == told.artifactKey; });
      continue;
    }
    ArtifactDataInfo artifact(told);
    // Keeps the promise that artifacts in the bag have a template; without this, the queries below
    // would read through an empty row.
    if (!artifact.artifactTempVO) continue;
    auto held = GetArtifactByKey(told.artifactKey);
    if (held && message.statusType == UpdateKind::Changed) {
      // Only a lower serial number is dropped: with 7 known, 6 is skipped, while another 7 or an 8
      // is taken.
      if (IsChaosData(held->artifactBagInfo, told)) continue;
      // Both the advance and the strengthening news need the old and the new state side by side,
      // so they come before MergeUpdate, which is handed the new one by move. Copies are passed
      // on, so later changes to the bag don't alter them.
      NoteAdvance(*held, artifact);
      DynamicDataCenter::ReceiveSubData(EmDataType::ArtifactStrengthen, Make<ArtifactDataInfo>(*held),
                                        Make<ArtifactDataInfo>(artifact));
    }
    MergeUpdate(artifacts->artifactInBag, message.statusType, std::move(artifact), &ArtifactDataInfo::Key);
  }
  // Runs once after the whole message, even if all its entries were skipped.
  Arranged();
}

bool IsChaosData(const ArtifactData& src, const ArtifactData& dest) { return dest.serialNumber < src.serialNumber; }

void ReceiveStrengthenResult(const GC_Streng_Artifact_Msg& message) { artifacts->strengthenArtifactCrit = message; }
void ReceiveSplitArtifactResult() { DynamicDataCenter::ReceiveSubData(EmDataType::ArtifactSplit); }
void ReceiveSplitShowItem(const Ptr<GC_Resolve_Show_Artifact_Msg>& message) {
  DynamicDataCenter::ReceiveSubData(EmDataType::ArtifactSplitShowItem, message);
}
void ReceiveTransmitPrew(const Ptr<GC_Show_Browse_Artifact_Msg>& message) {
  DynamicDataCenter::ReceiveSubData(EmDataType::ArtifactInheritPrew, message);
}
void ReceiveInheritanceData() {
  UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::ArtifactInheritancePreview);
  UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::ArtifactInheritancePanel);
  DynamicDataCenter::ReceiveSubData(EmDataType::ArtifactInheritTip, 1);
  // The handler gets nothing from the reply, so the receiving artifact is the one that the preview
  // stored in heirKey when it sent the request.
  DynamicDataCenter::ReceiveSubData(EmDataType::ArtifactInherit, artifacts->heirKey);
}

// The place holds only until the next update, which sorts the list again; keep the key instead if
// it has to last.
int GetServerArtifactIndex(int64_t key) {
  auto& all = GetServerArtifactList();
  auto at = std::ranges::find(all, key, &ArtifactDataInfo::Key);
  return at == all.end() ? -1 : static_cast<int>(at - all.begin());
}
Ptr<ArtifactDataInfo> GetArtifactByKey(int64_t key) {
  int at = GetServerArtifactIndex(key);
  return at < 0 ? nullptr : GetServerArtifactList()[static_cast<size_t>(at)];
}
int GetArtifactCountByID(int id) {
  return static_cast<int>(
      std::ranges::count_if(GetServerArtifactList(), [&](auto& artifact) { return artifact->artifactBagInfo.artifactId == id; }));
}
Ptr<ArtifactDataInfo> GetArtifactOnHero(int64_t heroKey) {
  // Unworn artifacts have heroKey 0, so without the first test a call with 0 would return one of
  // them as if it were worn.
  for (auto& artifact : GetServerArtifactList())
    if (heroKey != 0 && artifact->artifactBagInfo.heroKey == heroKey) return artifact;
  return nullptr;
}
ArtifactList GetArtifactListByHeroID(int baseHeroID) {
  return Where(GetServerArtifactList(), [&](auto& artifact) { return artifact.artifactTempVO->ownHero == baseHeroID; });
}
ArtifactList GetStrongArtifactListByHero(const HeroData& hero) {
  return GetArtifactOnHero(hero.heroServerData->key) ? ArtifactList() : GetArtifactListByHeroID(hero.heroTmpl->baseheroID);
}
ArtifactList GetCanBeMaterialArtifactList(const ArtifactDataInfo& artifact, int grade) {
  auto all = Where(GetServerArtifactList(), [&](auto& other) {
    auto& told = other.artifactBagInfo;
    return told.artifactId == artifact.artifactBagInfo.artifactId && !other.IsWorn() && told.artifactGrade == grade &&
           told.artifactKey != artifact.Key();
  });
  // Sums of 9, 6 and 14 become 6, 9 and 14, so GetCanBeMaterialArtifact picks the 6 and the least
  // work is lost. Equal sums keep their order from the bag.
  std::stable_sort(all.begin(), all.end(),
                   [](auto& a, auto& b) { return a->GetArtifactStrengSum() < b->GetArtifactStrengSum(); });
  return all;
}

Ptr<ArtifactDataInfo> GetCanBeMaterialArtifact(const ArtifactDataInfo& artifact, int grade) {
  auto all = GetCanBeMaterialArtifactList(artifact, grade);
  return all.empty() ? nullptr : all[0];
}
int GetCanBeMaterialArtifactCountByID(const ArtifactDataInfo& artifact, int grade) {
  return static_cast<int>(GetCanBeMaterialArtifactList(artifact, grade).size());
}

// The parameter is a copy, so raising its grade leaves the player's artifact alone. The levels
// stay as they are.
ArtifactDataInfo GetNextGradeInfo(ArtifactDataInfo artifact) {
  ++artifact.artifactBagInfo.artifactGrade;
  return artifact;
}
bool IsFunctionOpenByHero(int64_t heroKey) {
  auto hero = HeroDataCenter::GetHeroDataByHeroKey(heroKey);
  return hero && HeroDataCenter::IsArtifactOpened(*hero);
}
int GetTotalLevel(const Ptr<ArtifactDataInfo>& artifact) { return artifact ? artifact->GetArtifactStrengSum() : 0; }
bool CheckIsInitArtifact(const ArtifactDataInfo& artifact) {
  auto& told = artifact.artifactBagInfo;
  // The grade is compared with the kind's own starting grade: for a kind that starts at 2, an
  // artifact of grade 3 fails even with all its elements at level 1.
  return told.artifactGrade == artifact.artifactTempVO->basicgrade &&
         std::all_of(told.StrengPropList.begin(), told.StrengPropList.end(),
                     [](auto& element) { return element.propLevel == 1 && element.propExp == 0; });
}
bool IsGrown(const ArtifactDataInfo& artifact) {
  // The limit applies to the sum of the levels, not to a single element.
  return artifact.GetArtifactStrengSum() >= GetArtifactMaxLvByGrade(artifact.artifactBagInfo.artifactGrade);
}
bool CanStrong(const ArtifactDataInfo& artifact) {
  if (IsGrown(artifact)) return false;
  auto cost = ArtifactEnhConsumeTemplateVODataCenter::GetTemplateVO(artifact.GetArtifactStrengSum(), true);
  int times = StaticDataCenter::GetConstVO()->gear.artifactenhanceitemcost;
  // The table gives the price of one step, and the constant multiplies it: a count of 3 with 10
  // times asks for 30. Empty slots are passed over.
  for (size_t i = 0; cost && i < 2; ++i)
    if (auto& item = cost->items[i]; item && !RoleDataCenter::Has({item.kind, item.id, item.count * times})) return false;
  return true;
}
bool HasHeroFor(const ArtifactDataInfo& artifact, int star) {
  constexpr int legendary = 3;
  // Looking at the copy with the highest star is enough for the star, since a lower one couldn't
  // reach it either.
  auto hero = HeroDataCenter::GetHighestStarHeroDataByBaseID(artifact.artifactTempVO->ownHero);
  return hero && hero->heroTmpl->star >= star && hero->heroTmpl->heroQuality == legendary;
}
bool CanUpGrade(const ArtifactDataInfo& artifact) {
  auto row = GetArtifactGradeTemplateVO(artifact.artifactBagInfo.artifactGrade);
  // No row for the present grade means that it can't be advanced. Of the item costs only silver is
  // tested here; another kind of item doesn't turn the answer to false.
  if (!row || (row->advanceItem.kind == ItemKinds::Silver && !RoleDataCenter::Has(row->advanceItem))) return false;
  // The copies must have the grade that the row names, which may differ from the artifact's own.
  return GetCanBeMaterialArtifactCountByID(artifact, row->advanceNeedArtifactGrade) >= row->advanceArtifactNum &&
         std::ranges::any_of(HeroDataCenter::GetHerosByBaseHeroId(artifact.artifactTempVO->ownHero),
                             [&](auto& hero) { return hero->heroTmpl->star >= row->needHeroAdvance; });
}
// The sum of what the tables ask for the levels of the first five elements.
int GetInheritanceCost(const ArtifactData& artifact) {
  constexpr int counted = 5;
  if (std::ssize(artifact.StrengPropList) < counted) {
    Log::Error("StrengPropData 's count is wrong!");
    return 0;
  }
  int sum = 0;
  // The table counts places from 1 and the list from 0, so place 1 reads entry 0 and place 5 reads
  // entry 4. A sixth element adds nothing, nor does a level without a row.
  for (int place = 1; place <= counted; ++place)
    if (auto row = GetFiveLevelVO(artifact.StrengPropList[static_cast<size_t>(place) - 1].propLevel, place))
      sum += row->inheritcost;
  return sum;
}

bool CanLockAtt(const ArtifactData& artifact, int locked) {
  // With four open lines a third may be locked (2 < 3) but not a fourth (3 < 3). Without open
  // lines the right side is -1, which works because the count is signed.
  return locked < std::ranges::count_if(artifact.succinctPropList, &SuccinctPropData::IsOpen) - 1;
}

int GetCurFiveTypeByIndex(int index) {
  auto& raised = artifacts->strengthenArtifactCrit.strengInfo;
  return index >= 0 && index < std::ssize(raised) ? raised[static_cast<size_t>(index)].id : -1;
}
bool GetIsStrengthenCrit(int type) {
  auto& raised = artifacts->strengthenArtifactCrit.strengInfo;
  return std::ranges::find(raised, type, &CommonData::id) != raised.end();
}
int GetStrengthenAddExp(const ArtifactData& before, const ArtifactData& after, int type) {
  // An element that is missing counts as 0, so 30 before and 45 after give 15, and a new element
  // gives all its experience.
  auto expOf = [&](auto& artifact) {
    auto element = std::ranges::find(artifact.StrengPropList, type, &StrengPropData::propKind);
    return element == artifact.StrengPropList.end() ? 0 : element->propExp;
  };
  return expOf(after) - expOf(before);
}

std::string NameOf(const ArtifactTemplateVO& kind, int grade) {
  return MUtils::GetItemQualityColor(grade) + Get(kind.artifactName) + "[-]";
}
BagEntry EntryOf(const ArtifactDataInfo& artifact) {
  BagEntry entry;
  entry.thing = {ItemKinds::Artifact, artifact.artifactBagInfo.artifactId, 0};
  entry.key = artifact.Key();
  entry.looks = InfoOf(*artifact.artifactTempVO, artifact.artifactBagInfo.artifactGrade);
  entry.level = artifact.GetArtifactStrengSum();
  // Only worn artifacts are marked, so spare copies in the bag don't ask for attention.
  entry.isToBeRaised = artifact.IsWorn() && (CanStrong(artifact) || CanUpGrade(artifact));
  return entry;
}
std::string WearerOf(const ArtifactDataInfo& artifact) {
  // A wearer whom the player owns comes first; otherwise the text names the hero of the artifact's
  // kind, or is empty if that hero has no template.
  if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(artifact.artifactBagInfo.heroKey))
    return Str("[EAE3C2]", Get(hero->heroTmpl->nameType), "[-] [4DFF30FF]", Get("Artifact_AlreadyEquip"), "[-]");
  auto owner = StaticDataCenter::GetHeroTemplate(artifact.artifactTempVO->ownHero);
  return owner ? Str("[EAE3C2]", Get(owner->nameType), " ", Get("Artifact_OwnHero"), "[-]") : "";
}
std::string WearerInShort(const ArtifactDataInfo& artifact) {
  // The leading colons are needed: the WearerOf of this namespace hides the global one, which
  // takes a hero key.
  auto wearer = ::WearerOf(artifact.artifactBagInfo.heroKey, true);
  return wearer.empty() ? WearerOf(artifact) : wearer;
}

// Returning nothing for other kinds differs from returning 0, which means an artifact that the
// player doesn't own.
KEEPS(ArtifactData, [](int kind, int id) -> std::optional<int64_t> {
  return kind == ItemKinds::Artifact ? std::optional<int64_t>(GetArtifactCountByID(id)) : std::nullopt;
});
AT_START {
  BagDataCenter::takeOffOthers.push_back([](int64_t heroKey) {
    // Stays empty for a hero without an artifact, so no needless request is made.
    std::vector<Asked> asked;
    if (GetArtifactOnHero(heroKey)) asked.push_back(ArtifactCGMessage::CG_Equip_Artifact(heroKey, 0, true));
    return asked;
  });
}
}  // namespace ArtifactDataCenter

// Only notes that the advance succeeded; the new grade comes with an artifact update, where
// NoteAdvance clears the flag.
static void GC_Advance_Artifact() { ArtifactDataCenter::artifacts->isAdvance = true; }

MESSAGES(ArtifactGCMessage);
void ArtifactGCMessage::CollectObservers() {
  using namespace ArtifactDataCenter;
  // A handler that takes its message is passed alone, while one without a parameter needs the
  // message type spelled out.
  On(ReceiveArtifactInBag);
  On(UpdateArtifactInBag);
  On<GC_Equip_Artifact_Msg>();
  On(ReceiveStrengthenResult);
  On<GC_Advance_Artifact_Msg>(GC_Advance_Artifact);
  On<GC_Succinct_Artifact_Msg>();
  On<GC_Transmit_Artifact_Msg>(ReceiveInheritanceData);
  On<GC_Resolve_Artifact_Msg>(ReceiveSplitArtifactResult);
  On(ReceiveSplitShowItem);
  On(ReceiveTransmitPrew);
}
