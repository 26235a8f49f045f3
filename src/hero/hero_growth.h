#pragma once
#include "engine/hook.h"
#include "hero/hero_data_center.h"

// Whether a growth step is possible now, with what the player has: for red dots and buttons.
struct EquipDataInfo;

namespace HeroDataCenter {
RewardSlot LevelItem(const heroExpTemplateVO& cost);  // the item that a level costs; the table's kind doesn't matter
inline bool IsStep(const heroExpTemplateVO& cost) {   // to leave this level takes a step
  return cost.material2.kind != 0 && cost.material2.id != 0 && cost.material2.count != 0;
}
bool CouldStrength(const HeroData& hero);  // by experience from the player's pool
bool CouldLevelUp(const HeroData& hero);   // by items and silver
bool IsMaterialEnough(int itemType, int itemID, int needCount);
bool IsHeroTrained(const HeroData& hero);                   // whether the player has raised the hero in any way
inline bool CouldStepUp(const HeroData&) { return false; }  // steps belong to levels
inline bool CouldAdvance(const HeroData&) { return false; }
bool HeroCanSpecialLvUp(int heroLv);              // the next level is a step, and the player can pay it
bool CouldTakeStep(const HeroData& hero);         // the same, unless its star allows no higher level
std::string GetWhyHighest(const HeroData& hero);  // the key of why its star allows no higher level; empty while it does
bool CouldAwaken(const HeroData& hero);
bool DoesHeroHasAwaken(const HeroTemplateVO& hero);
Row<GrowupAwakenVO> GetAwakening(const HeroTemplateVO& hero);  // none for a hero that can't
HeroMaterial GetAwakenMaterial(const GrowupAwakenVO& awakening, size_t place);
int GetGeneralCard(int star);           // the item that replaces any hero of a star; 0: none does
bool FragmentsCouldAwaken(int heroID);  // there are enough fragments to replace the hero
bool HasHelpers(const HeroData& hero, const formulaTemplateVO& recipe);  // the player has the heroes that it uses up
bool CouldUpStar(const HeroData& hero);                                  // the same for the hero's own recipe
std::string GetWhyAway(const HeroData& hero);                            // key of a text: where the hero was sent; empty: nowhere
std::string GetWhyBusy(const HeroData& hero);                            // the same, or which place the hero defends
std::string GetWhyKept(const HeroData& hero);  // the same, or that it is locked or earns while the player is away
inline bool CheckCanUpStar(const HeroData& hero) { return GetWhyKept(hero).empty(); }

// The recipe for the hero's next star. Empty if there is none.
Row<formulaTemplateVO> GetUpStarRecipe(const HeroTemplateVO& hero);
bool IsMaterial(const HeroMaterial& material, const HeroTemplateVO& hero);
// The player's heroes that fit a recipe's material, without those in ignoreKeys.
HeroList GetHerosFor(const HeroMaterial& material, const std::vector<int64_t>& ignoreKeys = {});

// A star of a hero, and what it brings.
struct HeroUpgradeInstruction {
  Row<HeroTemplateVO> heroTmpl;
  Row<GrowupStarTemplateVO> growupTmpl;
  enum Status { Later = 0, Next = 1, Reached = 2 } status = Later;
};
std::vector<HeroUpgradeInstruction> GetAllSkillText(int heroID, int star);

bool HasBetterEquip(const Ptr<EquipDataInfo>& worn, int position);  // a piece of a higher order that nobody wears
bool HasStrongThing(const HeroData& hero, int position);            // the same for anything that can be worn in this place
inline Hook<bool(int64_t heroKey)> HasStrongArtifact;  // whether the player has a better artifact for this hero; artifacts answer
// Conditions of red dots: an unworn piece would be better for the hero; and a hero of an important line-up could get a step, a
// better piece or a better artifact.
bool ChechHeroEquipMentRedPoint(int64_t heroKey);
bool IsToBeRaised(const HeroData& hero);
bool CouldGrow(const HeroData& hero);  // by a level, a step, a star or an awakening
}  // namespace HeroDataCenter
