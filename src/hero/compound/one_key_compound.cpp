/*
 * Finds the heroes that can get a star right now from other heroes the player owns, and raises
 * several with one request. FindOneKeyCompounds works out the combinations; the red dot needs just
 * whether there are any, while the panel makes each a selectable line in its grid, which holds the
 * selection. The answer and a refund can come in either order, so isAnswered,
 * haveHeighterLvMaterial and composeRebackMsg decide together when the panel closes.
 */
#include "hero/compound/one_key_compound.h"

#include "core/bounds.h"
#include "core/localization.h"
#include "core/notices.h"
#include "hero/hero_item_info.h"
#include "hero/hero_messages.h"
#include "hero/hero_refund.h"
#include "hero/ids.h"
#include "hero/lineup/choose_hero_item.h"
#include "player/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/panel.h"
#include "ui/reward_panel.h"

// A red dot on buttons that lead to HeroCompoundPanel, while FindOneKeyCompounds finds something.
class UIRedPointHeroOneKeyCompound : public Component {
 public:
  CHILD(SceneObject, redPointObj);
  void OnStart() override {
    DynamicDataCenter::RequestData(EmDataType::HERO_DATA_LIST, Bound(this, &UIRedPointHeroOneKeyCompound::Refresh), true);
  }

 private:
  void Refresh(const Args&) { redPointObj->SetActive(!HeroDataCenter::FindOneKeyCompounds().empty()); }
};
COMPONENT(UIRedPointHeroOneKeyCompound, Component);

// Of equal heroes the one with the highest level gets the star, and those with the lowest are used up.
std::vector<OneKeyCompoundData> HeroDataCenter::FindOneKeyCompounds() {
  // Both the heroes to raise and their materials come from this list, so a material has to pass
  // the same tests as the hero that gets the star.
  HeroList heroes;
  for (auto& hero : GetAllHero())
    if (hero->heroTmpl->star == StaticDataCenter::GetConstVO()->hero.oneKeyCompoundHeroStar && hero->heroTmpl->allowOneKey == 1 &&
        CheckCanUpStar(*hero))
      heroes.push_back(hero);
  // Equal heroes stand side by side, highest level first. The loop below goes forward to choose
  // whom to raise and backward to choose materials, so both choices rest on this order.
  std::ranges::stable_sort(
      heroes, {}, [](auto& hero) { return std::pair(hero->heroTmpl->heroID, MUtils::Falling(hero->heroServerData->lv)); });
  std::vector<OneKeyCompoundData> found;
  std::set<int64_t> used;
  for (auto& hero : heroes) {
    auto& row = *hero->heroTmpl;
    auto recipe = GetCompoundFormulaTempDataByMainMaterial(row.heroID, row.campType);
    if (!recipe || used.contains(hero->heroServerData->key)) continue;
    OneKeyCompoundData rise{hero, recipe, {}};
    rise.keys[0] = {hero->heroServerData->key};
    // The picks go into a copy, so heroes chosen for a recipe that stays incomplete are free again
    // for the next one. With equal heroes at levels 50, 30, 10, 1 and 1 and a recipe that uses up
    // two, 50 takes both 1s; 30 then finds just 10 and is dropped.
    auto taken = used;
    taken.insert(hero->heroServerData->key);
    for (size_t i = 1; i < recipe->heroes.size(); ++i) {
      auto& wanted = recipe->heroes[i];
      // The insert has to stay last in the condition: it marks the hero as taken, which may happen
      // only if he is wanted here and the group isn't full.
      for (auto& other : std::views::reverse(heroes))
        if (wanted.heroID != 0 && std::ssize(rise.keys[i]) < wanted.heroNum && other->heroTmpl->heroID == wanted.heroID &&
            taken.insert(other->heroServerData->key).second)
          rise.keys[i].push_back(other->heroServerData->key);
    }
    // At least one hero must be used up, and each group needs exactly the number that the recipe
    // asks for. A material with heroID 0 gets no heroes above, so a positive heroNum makes the
    // recipe fail here; a negative one counts as 0.
    bool isComplete = std::ranges::any_of(rise.keys | std::views::drop(1), [](auto& group) { return !group.empty(); });
    for (size_t i = 1; i < rise.keys.size(); ++i)
      isComplete &= std::ssize(rise.keys[i]) == std::max(recipe->heroes[i].heroNum, 0);
    if (isComplete) {
      used = taken;
      found.push_back(rise);
    }
  }
  return found;
}

// A line of the list: the hero that gets a star, those that are used up, and the result. A tap selects or deselects the line.
struct OneKeyCompoundLine {
  OneKeyCompoundData rise;
  bool isSelected = true;
};
class HeroOneKeyCompoundItem : public UISuperGridCell<OneKeyCompoundLine> {
 public:
  CHILD(UIChooseHeroItem, mainMaterial);
  CHILDREN(UIChooseHeroItem, otherMaterial, 4);
  CHILD(UIChooseHeroItem, compoundMaterial);
  CHILD(SceneObject, selectToggle);
  void Show() override {
    auto show = [](UIChooseHeroItem& item, ItemInfo info) {
      info.ignoreLock = true;
      item.data = info;
      item.Show();
    };
    show(*mainMaterial, MUtils::MakeItemInfo(data.rise.keys[0][0]));
    show(*compoundMaterial, {.itemType = ItemKinds::Hero,
                             .itemId = data.rise.formulaTemp->heroID,
                             .itemLv = data.rise.mainMaterialData->heroServerData->lv});
    std::vector<int64_t> others;
    for (size_t i = 1; i < data.rise.keys.size(); ++i)
      others.insert(others.end(), data.rise.keys[i].begin(), data.rise.keys[i].end());
    for (size_t i = 0; i < otherMaterial.size(); ++i) {
      otherMaterial[i]->Owner().SetActive(i < others.size());
      if (i < others.size()) show(*otherMaterial[i], MUtils::MakeItemInfo(others[i]));
    }
    selectToggle->SetActive(data.isSelected);
  }
};
COMPONENT(HeroOneKeyCompoundItem, UISuperGridItemCtrl);

// Lists all heroes that can get a star now, and gives it to the selected ones together.
class HeroOneKeyCompoundPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, listTable);
  TEMPLATE(HeroOneKeyCompoundItem, tableTemp);
  CHILD(SceneObject, emptyObj);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    composeRebackMsg = {};
    isAnswered = false;
    listTable->SetCallBackFunction(this, &HeroOneKeyCompoundPanel::OnClickLine);
    FindAll();
    Follow(EmDataType::HeroCompoundData, &HeroOneKeyCompoundPanel::OnReceiveHeroCompound, false);
    Follow(EmDataType::HERO_DATA_LIST, &HeroOneKeyCompoundPanel::OnReceiveHeroListChange, false);
  }
  void OnClickLine(HeroOneKeyCompoundItem* item) {
    auto line = item->data;
    line.isSelected = !line.isSelected;
    // The line stored in the grid has to change, not just the cell's copy, since OnClickUpStars
    // reads the selection from the grid.
    listTable->SetBaseData(item->nDataIndex, line);
    listTable->RefreshShowingItem();
  }
  void OnClickUpStars() {
    std::vector<HeroUpStarBean> rises;
    haveHeighterLvMaterial = isAnswered = false;
    for (int i = 0; i < listTable->Count(); ++i)
      if (auto [rise, isSelected] = listTable->GetBaseData<OneKeyCompoundLine>(i); isSelected) {
        rises.push_back({.id = rise.formulaTemp->ID,
                         .material1Keys = rise.keys[0],
                         .material2Keys = rise.keys[1],
                         .material3Keys = rise.keys[2],
                         .material4Keys = rise.keys[3]});
        // Group 0 is left out because that hero is kept. A level above 1 among the others means
        // that a refund is to be expected.
        for (size_t group = 1; group < rise.keys.size(); ++group)
          for (auto key : rise.keys[group])
            if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(key)) haveHeighterLvMaterial |= hero->heroServerData->lv > 1;
      }
    if (rises.empty()) return Tip("OneKeyCompoundPanel_unSelect");
    composeRebackMsg.Begin(HeronewCGMessage::CG_Hero_Up_Star(2, rises, true));
  }
  // A refund that comes after the answer closes the panel here; one that comes first is just kept,
  // and OnReceiveHeroCompound does the closing.
  void OnComposeRebackMsg(Ptr<GC_Sys_Reward_Msg> message) {
    composeRebackMsg.Keep(message);
    if (isAnswered) CloseClick();
  }

 private:
  void FindAll() {
    std::vector<OneKeyCompoundLine> lines;
    for (auto& rise : HeroDataCenter::FindOneKeyCompounds()) lines.push_back({rise});
    listTable->SetInfoList(lines, tableTemp, false, true);
    emptyObj->SetActive(lines.empty());
  }
  // The player's selection stays as long as the same heroes can get a star.
  void OnReceiveHeroListChange() {
    auto rises = HeroDataCenter::FindOneKeyCompounds();
    // Comparing the counts first keeps the index into rises within range. FindAll selects every
    // line again, so it is avoided when the keys are the same, even if the list changed in some
    // other way.
    bool isSame = std::ssize(rises) == listTable->Count();
    for (int i = 0; isSame && i < listTable->Count(); ++i)
      isSame = listTable->GetBaseData<OneKeyCompoundLine>(i).rise.keys == rises[static_cast<size_t>(i)].keys;
    if (!isSame) FindAll();
  }
  void OnReceiveHeroCompound(const Args& args) {
    auto message = args.Get<Ptr<GC_Hero_Up_Star_Msg>>(0);
    if (!message) return;
    Rewards risen;
    for (auto& hero : message->heroNewOldBeanList)
      if (hero.heroDetailedList.size() > 1) risen.AddItem(ItemKinds::Hero, hero.heroDetailedList[1]->heroId, 1);
    // For used-up heroes that had been raised the server gives something back, before or after this answer. It is shown after the
    // heroes with their new stars.
    isAnswered = true;
    // While a refund is still due the panel stays open with a fresh list, and OnComposeRebackMsg
    // closes it later.
    haveHeighterLvMaterial && !composeRebackMsg.IsThere() ? FindAll() : CloseClick();
    ShowRewards(risen, {.closed = Bound(this, [this] { composeRebackMsg.Show(); }), .source = heroesComposed});
  }
  HeroRefund composeRebackMsg;
  bool haveHeighterLvMaterial = false, isAnswered = false;
};
COMPONENT(HeroOneKeyCompoundPanel, UIPanelCtrlBase, OnClickUpStars, OnComposeRebackMsg);
PANEL(HeroOneKeyCompoundPanel, UIPanelDefine::UIOneKeyCompoundPanel);
