#pragma once
#include "hero/hero_data_center.h"
#include "ui/item_icon.h"
#include "ui/super_grid.h"

// The fates of heroes: bonds that are complete when certain heroes, and what they wear, are together. The server decides that.
struct FateItemData {
  int id = 0;
  Row<StoryTemplateVO> fateTmpl;  // none when the tables don't know it
  bool hasGot = false;
  bool isNews = false;  // whether it has just become complete, as the player now has all heroes that it names
};

namespace HeroDataCenter {
inline PerPlayer<std::vector<int>> newGetHeroList;  // heroes that the player has just got and hasn't looked at yet
std::vector<FateItemData> GetFateDatList(const HeroTemplateVO& hero, const std::string& finishFateIds);
inline std::vector<FateItemData> GetFateDatList(const HeroData& hero) {
  return GetFateDatList(*hero.heroTmpl, hero.heroServerData->finishFateIds);
}
bool IsEquimentHasFateWithHero(int heroID, int equipmentID);
std::vector<int> GetHeroStoryList(int heroID);                              // all heroes that are named by this hero's fates
std::string GetFateAttributeName(int code);                                 // the name of the attribute that a fate raises
void InitEquipmentFateDict();                                               // fills equipmentFateDict
inline std::map<int, std::vector<Row<StoryTemplateVO>>> equipmentFateDict;  // by equipment: the fates that need it
// The heroes whose fates need a thing. The tables list none yet.
inline std::vector<int> (*GetEquipmentsFatedHeros)(int thing) = [](int) { return std::vector<int>(); };
}  // namespace HeroDataCenter

// The names of a hero's fates, the complete ones in gold. Hidden if the hero has none.
class FateListCtrl : public Component {
 public:
  CHILDREN(Label, fateList, 5);
  void SetData(const std::vector<FateItemData>& fates);
};

// A hero or a thing that a fate needs.
class FateRequiredStuffCtrl : public Component {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(Label, nameLabel);
  CHILD(SceneObject, newMark);
  void SetData(int kind, int id, bool hasGot, bool isWorn, bool isNew);
  void OnClick();  // shows the hero, or where to get him

 private:
  int stuffType = 0, stuffId = 0;
  bool hasGotStuff = false;
};

// A fate with everything that it needs.
class FateItemCtrl : public UISuperGridCell<FateItemData> {
 public:
  CHILD(Sprite, bg);
  CHILD(Label, titleText);
  CHILD(Label, descText);
  CHILDREN(FateRequiredStuffCtrl, fateStuffArray, 5);
  void Show() override;

 private:
  void ShowStuff(size_t place, const std::vector<int>& heroes, int thing);
};
