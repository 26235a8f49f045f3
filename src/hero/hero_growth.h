#pragma once
#include "engine/hook.h"
#include "hero/hero_data_center.h"

// Whether a growth step is possible now, with what the player has: for red dots and buttons.
struct EquipDataInfo;

namespace HeroDataCenter {
RewardSlot LevelItem(const heroExpTemplateVO& cost);  // the thing in the bag that a level takes, whatever kind the table says
inline bool IsStep(const heroExpTemplateVO& cost) {   // to leave the level
  return cost.material2.kind != 0 && cost.material2.id != 0 && cost.material2.count != 0;
}
bool CouldStrength(const HeroData& hero);  // from the pool
bool CouldLevelUp(const HeroData& hero);   // with things and gold
bool IsMaterialEnough(int itemType, int itemID, int needCount);
bool IsHeroTrained(const HeroData& hero);                   // whether the player has raised the hero in any way
inline bool CouldStepUp(const HeroData&) { return false; }  // steps come with levels
inline bool CouldAdvance(const HeroData&) { return false; }
bool HeroCanSpecialLvUp(int heroLv);              // with the table's things, for a level that is a step
bool CouldTakeStep(const HeroData& hero);         // the same, unless its star allows no higher level
std::string GetWhyHighest(const HeroData& hero);  // the key of why its star allows no higher level; empty while it does
bool CouldAwaken(const HeroData& hero);
bool DoesHeroHasAwaken(const HeroTemplateVO& hero);
Row<GrowupAwakenVO> GetAwakening(const HeroTemplateVO& hero);  // none for a hero that can't
HeroMaterial GetAwakenMaterial(const GrowupAwakenVO& awakening, size_t place);
int GetGeneralCard(int star);                  // the item that stands in where any hero of a star will do; 0: none does
bool FragmentsCouldAwaken(int heroID);         // there are enough to stand in for the hero
bool CouldUpStar(const HeroData& hero);        // with the heroes that its recipe uses up
std::string GetWhyAway(const HeroData& hero);  // where it was sent, a text's key; empty: nowhere
std::string GetWhyBusy(const HeroData& hero);  // the same, or what else it does that it can't be taken from
std::string GetWhyKept(const HeroData& hero);  // the same, or what the player keeps it for: it isn't used up unasked
inline bool CheckCanUpStar(const HeroData& hero) { return GetWhyKept(hero).empty(); }

// What raises the hero's star; none when nothing does.
Row<formulaTemplateVO> GetUpStarRecipe(const HeroTemplateVO& hero);
bool IsMaterial(const HeroMaterial& material, const HeroTemplateVO& hero);
// The player's heroes that a recipe takes for a material, but for those that are spoken for.
HeroList GetHerosFor(const HeroMaterial& material, const std::vector<int64_t>& ignoreKeys = {});

// What a hero's stars bring, one after another.
struct HeroUpgradeInstruction {
  Row<HeroTemplateVO> heroTmpl;
  Row<GrowupStarTemplateVO> growupTmpl;
  enum Status { Later = 0, Next = 1, Reached = 2 } status = Later;
};
std::vector<HeroUpgradeInstruction> GetAllSkillText(int heroID, int star);

bool HasBetterEquip(const Ptr<EquipDataInfo>& worn, int position);  // nobody wears it, and it is of a higher order
bool HasStrongThing(const HeroData& hero, int position);            // of any kind that it could wear there
inline Hook<bool(int64_t heroKey)> HasStrongArtifact;  // whether the player has a better artifact for this hero; artifacts answer
// Marks: of what nobody wears something would be better, and what to do for the heroes that lead.
bool ChechHeroEquipMentRedPoint(int64_t heroKey);
bool IsToBeRaised(const HeroData& hero);
bool CouldGrow(const HeroData& hero);  // in any way
}  // namespace HeroDataCenter
