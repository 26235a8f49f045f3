/*
 * Keeps the artifacts of each player and handles gaining, wearing, strengthening, advancing,
 * refining, inheriting and resolving them. An artifact's heroKey names the hero who wears it, and
 * 0 means nobody. The handlers find an artifact by its key, change it, and then call Tell, which
 * sends the new state to the client; payments that fail halfway throw, so that the whole request
 * is undone. Functions entered at the start let the heroes' side count an artifact's attributes,
 * show it, take it off or choose the best one. In turn, a change of the heroes takes artifacts off
 * those who are gone.
 */
#include "gear/artifact/artifact_data_center.h"
#include "gear/artifact/artifact_records.h"
#include "player/role_records.h"
#include "servers/draw.h"
#include "servers/game.h"
#include "servers/gear/gains.h"
#include "servers/promises.h"
#include "servers/refused.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_UpDate_Artifact_List_Msg);
COMES_AT_LOGIN(GC_Show_Artifact_List_Msg);

// The player's artifacts.

namespace {
// The first attribute of refining opens at this grade, the next one at the next grade, and so on.
constexpr int firstLineGrade = 2;

struct OwnedArtifacts {
  // Only counts up, so the key of a used-up artifact isn't given again. The first key is 1, which
  // leaves 0 free to mean "no artifact" in a request.
  int64_t lastKey = 0;
  std::vector<ArtifactData> artifacts;
  // The reference points into the vector and is no longer valid after an artifact has been added
  // or erased; find it again then.
  ArtifactData& Find(int64_t key) {
    auto found = std::find_if(artifacts.begin(), artifacts.end(), [&](auto& one) { return one.artifactKey == key; });
    return found == artifacts.end() ? throw std::invalid_argument("the player has no such artifact") : *found;
  }
};
const ArtifactTemplateVO& KindOf(const ArtifactData& artifact) {
  return *ArtifactTemplateVODataCenter::GetTemplateVO(artifact.artifactId, true);
}
const ArtifactGradeTemplateVO& GradeOf(const ArtifactData& artifact) {
  auto row = ArtifactDataCenter::GetArtifactGradeTemplateVO(artifact.artifactGrade);
  return row ? *row : throw std::invalid_argument("there is no such grade");
}
// Call it after the last change, since the message gets a copy. The serial number is raised in the
// artifact passed in, so this has to be the stored one, or one that is stored afterwards.
void Tell(UpdateKind kind, ArtifactData& artifact) {
  ++artifact.serialNumber;
  Reply(GC_UpDate_Artifact_List_Msg{.statusType = kind, .updateArtifactList = {artifact}});
}
bool MayHaveLine(const ArtifactData& artifact, size_t line) {
  int grade = artifact.artifactGrade;
  return grade >= StaticDataCenter::GetConstVO()->gear.artifactSuccinctOpen && grade >= firstLineGrade + static_cast<int>(line);
}
void OpenLines(ArtifactData& artifact) {
  auto& lines = artifact.succinctPropList;
  // Adds only the missing lines, closed by the value -1; existing ones keep their attributes.
  // Lines are opened here but never closed, so a reset must clear the list first. Call this after
  // every change of the grade.
  lines.resize(5, {.propValue = -1});
  for (size_t i = 0; i < lines.size(); ++i)
    if (!lines[i].IsOpen() && MayHaveLine(artifact, i)) lines[i].propValue = 0;
}

KEEPS_KIND(ItemKinds::Artifact, const RewardSlot& what, int64_t by) {
  auto kind = ArtifactTemplateVODataCenter::GetTemplateVO(what.id);
  if (!kind || by < 0 || by > mostAtOnce) return false;  // artifacts are used up one by one, not by number
  auto& owned = Me().Get<OwnedArtifacts>();
  for (; by > 0; --by) {
    auto fresh = ArtifactDataInfo(kind).artifactBagInfo;
    fresh.artifactKey = ++owned.lastKey;
    OpenLines(fresh);
    // Comes before the artifact is stored, so that the stored copy has the same serial number as
    // the one the client got.
    Tell(UpdateKind::Added, fresh);
    owned.artifacts.push_back(fresh);
  }
  return true;
}

constexpr int ownAttribute = 301;  // stands for the attribute that only this artifact can get
bool IsOwn(const SuccinctPropData& line) { return line.exclusiveType == StaticDataCenter::GetConstVO()->gear.exclusiveValue; }
// propKind is the number of a row in one of two tables, and exclusiveType decides in which. A
// number that isn't found there adds nothing.
void AddLine(HeroWorth& worth, const SuccinctPropData& line) {
  auto add = [&](auto row) {
    if (row) AddShare(worth, static_cast<EmHeroAttributes>(row->pro1), row->value1);
  };
  IsOwn(line) ? add(ExclusiveTemplateVODataCenter::GetTemplateVO(line.propKind))
              : add(ArtifactRefineTemplateVODataCenter::GetTemplateVO(line.propKind));
}

void TakeOff(OwnedArtifacts& owned, auto isOff) {
  for (auto& artifact : owned.artifacts) {
    // Artifacts that nobody wears are skipped before the condition is asked. Otherwise a search
    // for missing heroes would match all of them and report changes that didn't happen.
    if (artifact.heroKey == 0 || !isOff(artifact)) continue;
    artifact.heroKey = 0;
    Tell(UpdateKind::Changed, artifact);
  }
}

// Only a legendary hero with enough stars may wear an artifact, and only the one made for him.
// Heroes are compared by their base id, so any form of the hero will do.
bool MayWear(const HeroAttributeBean& hero, const ArtifactData& artifact) {
  auto row = HeroTemplateVODataCenter::GetTemplateVO(hero.heroId, true);
  constexpr int legendary = 3;
  return row && row->heroQuality == legendary && row->star >= StaticDataCenter::GetConstVO()->gear.artifact_Unlock_Star &&
         KindOf(artifact).ownHero == row->baseheroID;
}
void Dress(OwnedArtifacts& owned, int64_t heroKey, ArtifactData* wanted) {  // `wanted` null: takes the artifact off
  // Keeps the rule that a hero wears one artifact at most. The wanted one is spared, so putting on
  // what is already worn sends no messages.
  TakeOff(owned, [&](auto& artifact) { return artifact.heroKey == heroKey && &artifact != wanted; });
  if (!wanted || wanted->heroKey == heroKey) return;
  wanted->heroKey = heroKey;
  Tell(UpdateKind::Changed, *wanted);
}
void WearBestArtifacts(int64_t heroKey) {
  auto& owned = Me().Get<OwnedArtifacts>();
  auto& hero = Me().Get<OwnedHeroes>().Find(heroKey);
  // Compared from left to right: grade, then the sum of levels, then whether the hero already
  // wears it. The last part settles a draw in favour of the present artifact, so equal ones aren't
  // exchanged for nothing.
  auto worth = [&](auto& one) {
    return std::tuple(one.artifactGrade, ArtifactDataInfo(one).GetArtifactStrengSum(), one.heroKey == heroKey);
  };
  ArtifactData* best = nullptr;
  // Artifacts worn by other heroes aren't taken from them.
  for (auto& artifact : owned.artifacts)
    if ((artifact.heroKey == 0 || artifact.heroKey == heroKey) && MayWear(hero, artifact))
      if (!best || worth(artifact) > worth(*best)) best = &artifact;
  if (best) Dress(owned, heroKey, best);
}

AT_START {
  heroGains.push_back([](const HeroAttributeBean& hero, HeroWorth& worth) {
    // The artifacts are those of Me(), so whoever calculates a hero of another player has to make
    // that player the present one first, as AskingAs does. The function for looks below gets the
    // owner as a parameter instead.
    for (auto& artifact : Me().Get<OwnedArtifacts>().artifacts) {
      if (artifact.heroKey != hero.key) continue;
      for (auto& element : artifact.StrengPropList)
        Add(worth, static_cast<EmHeroAttributes>(element.propKind),
            ArtifactDataCenter::GetAttrValue(artifact.artifactId, element.propLevel, artifact.artifactGrade, element.propKind));
      for (auto& line : artifact.succinctPropList)
        if (line.HasAttribute()) AddLine(worth, line);
    }
  });
  heroLooks.push_back([](Player& owner, int64_t hero, GC_Requset_Hero_Data_Msg& seen) {
    for (auto& artifact : owner.Get<OwnedArtifacts>().artifacts)
      if (artifact.heroKey == hero) seen.artifactData = artifact;
  });
  takesOff.push_back(
      [](int64_t hero) { TakeOff(Me().Get<OwnedArtifacts>(), [=](auto& artifact) { return artifact.heroKey == hero; }); });
  wearsBest.push_back(WearBestArtifacts);
}

Row<ExclusiveTemplateVO> OwnOf(const ArtifactData& artifact, int grade) {
  return ArtifactDataCenter::GetExclusiveVOByArtifactIdAndGrade(artifact.artifactId, true, grade);
}

// For prices that are due after something has already been changed: the exception undoes the whole
// request, which a refusal by Reply wouldn't. A price of 0 counts as paid.
void MustPay(RewardSlot price, int times = 1) {
  price.count *= times;
  if (price.count > 0 && !Pay(price)) throw std::runtime_error("the player can't pay that");
}
// Passes levels, grade and refined attributes from one artifact to another; the first one starts again. Where the second artifact
// was better, its own values stay. Returns whether it has gained anything.
bool Transmit(ArtifactData& from, ArtifactData& to) {
  if (from.artifactId == to.artifactId || from.heroKey != 0 || to.heroKey != 0)
    throw std::invalid_argument("these can't inherit");
  bool gains = from.artifactGrade > to.artifactGrade;
  for (auto& element : to.StrengPropList) {
    auto given = std::ranges::find(from.StrengPropList, element.propKind, &StrengPropData::propKind);
    // The level counts first and experience only within the same level, so level 5 with 0
    // experience beats level 4 with 900.
    auto worth = [](auto& one) { return std::pair(one.propLevel, one.propExp); };
    if (given == from.StrengPropList.end() || worth(*given) <= worth(element)) continue;
    element = *given;
    gains = true;
  }
  // The heir's grade has to rise before OpenLines is called for it below, so that the lines of the
  // new grade are open when attributes are passed on.
  to.artifactGrade = std::max(to.artifactGrade, from.artifactGrade);
  auto fresh = ArtifactDataInfo(ArtifactTemplateVODataCenter::GetTemplateVO(from.artifactId, true)).artifactBagInfo;
  from.StrengPropList = fresh.StrengPropList;
  from.artifactGrade = fresh.artifactGrade;
  OpenLines(to);
  for (size_t i = 0; i < from.succinctPropList.size(); ++i) {
    auto line = from.succinctPropList[i];
    auto& own = to.succinctPropList[i];
    // An attribute is passed on only into a line without one or in place of one with a lower
    // grade. At the same grade the heir keeps its own.
    if (!line.HasAttribute() || (own.HasAttribute() && own.attributeGrade >= line.attributeGrade)) continue;
    if (IsOwn(line)) {  // the other artifact has an exclusive attribute of its own
      // Looks for the heir's own exclusive attribute of the same grade and takes over its row and
      // value. If there is none, this line isn't passed on.
      auto row = OwnOf(to, line.attributeGrade);
      if (!row) continue;
      line.propKind = row->ID;
      line.propValue = row->value1;
    }
    own = line;
    gains = true;
  }
  from.succinctPropList.clear();
  OpenLines(from);
  // The refining items spent so far move along, so a later refund is paid for the heir and not
  // twice. They don't count as a gain.
  to.succinctCost += std::exchange(from.succinctCost, 0);
  return gains;
}
RewardSlot Refund(const ArtifactData& artifact) {
  return {ItemKinds::NormalItem, StaticDataCenter::GetConstVO()->gear.artifactsuccinctitemid, artifact.succinctCost};
}
}  // namespace

AT_LOGIN(OwnedArtifacts& owned) { Reply(GC_Show_Artifact_List_Msg{.showArtifactList = owned.artifacts}); }
// The first parameter only tells which record is watched, so it needs no name.
CHANGED(OwnedArtifacts&, OwnedHeroes& heroes) { TellWhoGained(heroes); }
// Heroes can disappear through other features. Their artifacts are freed here, whatever the reason
// was.
CHANGED(OwnedHeroes& heroes, OwnedArtifacts& owned) {
  TakeOff(owned, [&](auto& artifact) {
    return std::ranges::find(heroes.heroes, artifact.heroKey, &HeroAttributeBean::key) == heroes.heroes.end();
  });
}

ON(ArtifactCGMessage::CG_Equip_Artifact, OwnedArtifacts& owned, OwnedHeroes& heroes, int64_t heroKey, int64_t key) {
  auto* wanted = key != 0 ? &owned.Find(key) : nullptr;
  if (wanted && !MayWear(heroes.Find(heroKey), *wanted)) return Reply(GC_Equip_Artifact_Msg{-1});
  Dress(owned, heroKey, wanted);
  Reply(GC_Equip_Artifact_Msg{});
}

// Each step gives experience to one element, and goes on with the same one until it rises, so that the player sees a result.
// Larger purchases give more for each step: at least one element rises with ten steps.
ON(ArtifactCGMessage::CG_Streng_Artifact, OwnedArtifacts& owned, int64_t key, int32_t steps) {
  auto& artifact = owned.Find(key);
  auto& rules = StaticDataCenter::GetConstVO()->gear;
  // The price of the whole purchase in multiples of the cost row. In the end only the steps made
  // are charged, rounded up: if ten steps cost 8 and 3 were made, (8 * 3 + 9) / 10 = 3 are due,
  // and without any step nothing is.
  int times = steps == 1     ? rules.artifactenhanceitemcost
              : steps == 10  ? rules.artifactenhanceitemcost2
              : steps == 100 ? rules.artifactenhanceitemcost3
                             : throw std::invalid_argument("so many steps aren't sold");
  if (ArtifactDataCenter::IsGrown(ArtifactDataInfo(artifact))) return Reply(GC_Streng_Artifact_Msg{.feedback = -1});
  // Chosen once by the levels at the start, so the price and the experience per step stay the
  // same, even if levels rise on the way.
  auto cost = ArtifactEnhConsumeTemplateVODataCenter::GetTemplateVO(ArtifactDataInfo(artifact).GetArtifactStrengSum(), true);
  int most = GradeOf(artifact).advanceNeedFiveLv, worth = cost ? cost->items[0].count : 1, made = 0;
  std::set<int32_t> raised;
  StrengPropData* taught = nullptr;
  for (; made < steps; ++made) {
    // Collected anew for each step, because an element that has reached the grade's limit must not
    // be drawn again. If none is left, the remaining steps are dropped.
    std::vector<StrengPropData*> open;
    for (auto& element : artifact.StrengPropList)
      if (element.propLevel < most) open.push_back(&element);
    if (open.empty()) break;
    if (!taught) taught = Draw(open);
    auto& element = *taught;
    element.propExp += Roll(8, 16) * worth;
    // Notes every element that got experience, even if its level didn't rise; the set names each
    // one once.
    raised.insert(element.propKind);
    for (auto row = ArtifactDataCenter::GetFiveLevelVO(element.propLevel, element.propKind);
         row && element.propLevel < most && element.propExp >= row->needExp;
         row = ArtifactDataCenter::GetFiveLevelVO(element.propLevel, element.propKind)) {
      // What is left over counts for the next level, so one step can raise several. With 250
      // experience and needs of 100 and 120, the element rises twice and keeps 30.
      element.propExp -= row->needExp;
      ++element.propLevel;
      // The next step draws again, among the elements that are still below the limit.
      taught = nullptr;
    }
  }
  // The player doesn't pay for steps that exceed the grade's limit.
  for (size_t i = 0; cost && i < 2; ++i) MustPay(cost->items[i], (times * made + steps - 1) / steps);
  GC_Streng_Artifact_Msg told;
  for (int32_t element : raised) told.strengInfo.push_back({.id = element});
  Reply(told);
  Tell(UpdateKind::Changed, artifact);
}

ON(ArtifactCGMessage::CG_Advance_Artifact, OwnedArtifacts& owned, OwnedHeroes& heroes, int64_t key, std::vector<int64_t> copies) {
  // Both are rows of tables and not parts of the artifact, so they stay valid when copies are
  // erased below.
  auto& row = GradeOf(owned.Find(key));
  auto& kind = KindOf(owned.Find(key));
  // The player must own the artifact's hero in some form with enough stars. The hero doesn't have
  // to wear the artifact.
  bool hasHero = std::any_of(heroes.heroes.begin(), heroes.heroes.end(), [&](auto& hero) {
    auto form = HeroTemplateVODataCenter::GetTemplateVO(hero.heroId, true);
    return form && form->baseheroID == kind.ownHero && form->star >= row.needHeroAdvance;
  });
  if (row.advanceArtifactNum == 0) copies.clear();  // this grade needs no copies
  auto& elements = owned.Find(key).StrengPropList;
  bool isGrown = std::all_of(elements.begin(), elements.end(), [&](auto& one) { return one.propLevel >= row.advanceNeedFiveLv; });
  // The player names one copy. If more are needed, the least improved ones are taken.
  std::set<int64_t> given(copies.begin(), copies.end());
  std::vector<const ArtifactData*> others;
  for (auto& artifact : owned.artifacts)
    if (artifact.heroKey == 0 && artifact.artifactId == kind.artifactID && artifact.artifactKey != key &&
        artifact.artifactGrade == row.advanceNeedArtifactGrade)
      others.push_back(&artifact);
  // The least improved come first, so the loop below uses up as little of the player's work as
  // possible.
  std::ranges::stable_sort(others, {}, [](auto* one) { return ArtifactDataInfo(*one).GetArtifactStrengSum(); });
  for (auto* other : others)
    if (std::ssize(given) < row.advanceArtifactNum) given.insert(other->artifactKey);
  constexpr int notReady = -11;
  if (!hasHero || !isGrown) return Reply(GC_Advance_Artifact_Msg{notReady});
  // Exactly one copy must be named if the grade needs any, and none otherwise. With 3 needed and 1
  // named, the other 2 come from `others`; if these are too few, the request is refused. The
  // artifact itself can't be one of its copies.
  if (owned.Find(key).artifactGrade >= StaticDataCenter::GetConstVO()->gear.artifact_max_advance ||
      std::ssize(copies) != std::min(row.advanceArtifactNum, 1) || std::ssize(given) < row.advanceArtifactNum ||
      given.contains(key))
    return Reply(GC_Advance_Artifact_Msg{-1});
  // The copy named by the player hasn't been checked yet, so all are tested here against the
  // conditions that `others` was chosen by.
  for (int64_t copy : given) {
    auto& artifact = owned.Find(copy);
    if (artifact.heroKey != 0 || artifact.artifactId != kind.artifactID || artifact.artifactGrade != row.advanceNeedArtifactGrade)
      throw std::invalid_argument("that isn't what it takes");
    Tell(UpdateKind::Deleted, artifact);
  }
  MustPay(row.advanceItem);
  std::erase_if(owned.artifacts, [&](auto& artifact) { return given.contains(artifact.artifactKey); });
  // Erasing has moved the elements of the vector, so the artifact must be found again; `elements`
  // from above can't be used any more either.
  auto& artifact = owned.Find(key);
  ++artifact.artifactGrade;
  OpenLines(artifact);
  Reply(GC_Advance_Artifact_Msg{});
  Tell(UpdateKind::Changed, artifact);
}

ON(ArtifactCGMessage::CG_Succinct_Artifact, OwnedArtifacts& owned, int64_t key, std::vector<int32_t> lines) {
  auto& artifact = owned.Find(key);
  auto& all = artifact.succinctPropList;
  std::set<int32_t> wanted(lines.begin(), lines.end());
  int locked = 0;
  for (int i = 0; i < std::ssize(all); ++i)
    if (auto& line = all[static_cast<size_t>(i)]; line.IsOpen()) {
      line.lockState = !wanted.contains(firstLineGrade + i);
      locked += line.lockState;
    }
  auto cost = ArtifactDataCenter::GetArtifactRefineCostTemplateVO(locked);
  constexpr int noLineIsOpen = -12;
  if (!cost || wanted.empty() || artifact.artifactGrade < StaticDataCenter::GetConstVO()->gear.artifactSuccinctOpen)
    return Reply(GC_Succinct_Artifact_Msg{noLineIsOpen});
  MustPay({ItemKinds::NormalItem, StaticDataCenter::GetConstVO()->gear.artifactsuccinctitemid, cost->costItem});
  MustPay(cost->lockCost);
  // Only the refining items are counted for a refund, not what was paid for locks.
  artifact.succinctCost += cost->costItem;
  for (size_t i = 0; i < all.size(); ++i) {
    if (!all[i].IsOpen() || all[i].lockState) continue;
    std::vector<const ArtifactRefineTemplateVO*> pool;
    // Each line has its own group of attributes. They may be one grade above the artifact: at
    // grade 3, attributes up to grade 4 can come. The row that stands for the exclusive attribute
    // takes part only if this artifact has one of that grade.
    for (auto* row : ArtifactRefineTemplateVODataCenter::Rows())
      if (row->succinctId == KindOf(artifact).succinctId[i] && row->attributeGrade <= artifact.artifactGrade + 1 &&
          (row->pro1 != ownAttribute || OwnOf(artifact, row->attributeGrade)))
        pool.push_back(row);
    // The line then keeps its old attribute; Draw would throw for an empty list and undo the
    // request.
    if (pool.empty()) continue;
    auto& row = *Draw(pool);
    all[i] = {.artifactGrade = artifact.artifactGrade,
              .propKind = row.ID,
              .attributeGrade = row.attributeGrade,
              .propValue = row.value1};
    // The drawn row was only a placeholder. The real attribute comes from the other table, and
    // exclusiveType has to be set with it, or AddLine would look up the number in the wrong one.
    if (auto own = row.pro1 == ownAttribute ? OwnOf(artifact, row.attributeGrade) : nullptr) {
      all[i].propKind = own->ID;
      all[i].propValue = own->value1;
      all[i].exclusiveType = StaticDataCenter::GetConstVO()->gear.exclusiveValue;
    }
  }
  Reply(GC_Succinct_Artifact_Msg{});
  Tell(UpdateKind::Changed, artifact);
}

ON(ArtifactCGMessage::CG_Show_Browse_Artifact, OwnedArtifacts& owned, int64_t from, int64_t to) {
  // The message holds copies, so Transmit changes only these, and the player sees the result
  // without anything being stored.
  GC_Show_Browse_Artifact_Msg told{.formArtifact = owned.Find(from), .toArtifact = owned.Find(to)};
  Transmit(told.formArtifact, told.toArtifact);
  Reply(told);
}
ON(ArtifactCGMessage::CG_Transmit_Artifact, OwnedArtifacts& owned, int64_t from, int64_t to) {
  auto giver = owned.Find(from), heir = owned.Find(to);
  constexpr int32_t gainsNothing = -14210;
  if (!Transmit(giver, heir)) return Reply(GC_Transmit_Artifact_Msg{gainsNothing});
  // The cost is calculated from the stored artifact, because `giver` has already been set back to
  // its first levels and grade.
  if (!Pay({ItemKinds::Diamond, 0, ArtifactDataCenter::GetInheritanceCost(owned.Find(from))}))
    return Reply(GC_Transmit_Artifact_Msg{Refused::TooFewDiamonds});
  owned.Find(from) = giver;
  owned.Find(to) = heir;
  Reply(GC_Transmit_Artifact_Msg{});
  Tell(UpdateKind::Changed, owned.Find(from));
  Tell(UpdateKind::Changed, owned.Find(to));
}

ON(ArtifactCGMessage::CG_Resolve_Show_Artifact, OwnedArtifacts& owned, int64_t key) {
  auto back = Refund(owned.Find(key));
  GC_Resolve_Show_Artifact_Msg told;
  if (back.count > 0) told.rewardDatas.push_back(Make<RewardData>(RewardData{back.kind, back.id, back.count}));
  Reply(told);
}
ON(ArtifactCGMessage::CG_Resolve_Artifact, OwnedArtifacts& owned, int64_t key) {
  auto& artifact = owned.Find(key);
  auto back = Refund(artifact);
  if (back.count < 1) return Reply(GC_Resolve_Artifact_Msg{-1});
  // The price depends on the grade. Levels and grade remain; only the refined attributes are given
  // up.
  MustPay(GradeOf(artifact).resetItem);
  Give(back);
  artifact.succinctCost = 0;
  // Cleared first, so that OpenLines creates all lines anew: those that the grade allows are open
  // and without an attribute.
  artifact.succinctPropList.clear();
  OpenLines(artifact);
  Reply(GC_Resolve_Artifact_Msg{});
  Tell(UpdateKind::Changed, artifact);
}
