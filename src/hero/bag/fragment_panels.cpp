/*
 * Shows a hero's fragments in a list cell that offers either composing or a way to get more, and a
 * panel that exchanges universal fragments for those of one hero. Both derive the hero from a
 * fragment id, and the cell's red dot uses the same stack key as composing does. In the panel,
 * Refresh is the one place that counts the universal fragments. Both exchange buttons read that
 * stored count, so it has to run before a tap can exchange anything, and it runs again when the
 * bag or the fragment list changes.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"
#include "hero/bag/ids.h"
#include "hero/hero_messages.h"
#include "hero/hero_portrait.h"
#include "hero/hero_queries.h"
#include "hero/ids.h"
#include "hero/lineup/pvp_lineup.h"
#include "player/ids.h"
#include "staticdata/gear/items.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/red_dots.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

// Fragments of a hero. A player who owns no form of the hero can compose it. Others get a button that says where to get more.
class HeroDebrisListItemCtrl : public UISuperGridCell<Ptr<HeroDebrisData>> {
 public:
  CHILD(HeroPortraitCtrl, portrait);
  CHILD(Label, labelName);
  CHILD(Label, labelProgress);
  CHILD(SceneObject, goSynthesisEnableBtn);
  CHILD(SceneObject, goAcquireBtn);
  CHILD(SceneObject, goIsPvp);

  void Show() override {
    auto& told = data->heroDebrisServerData;
    // If either row is missing, the error is logged and the cell's labels and buttons stay as they
    // were.
    if (!data->heroDebrisTmpl) return Log::Error(Str("Hero debris template id = ", told.heroFragmentId, " is null"));
    auto hero = HeroTemplateVODataCenter::GetTemplateVO(HeroId());
    if (!hero) return Log::Error(Str("Hero template id = ", HeroId(), " is not found"));
    labelName->SetText(MUtils::GetItemQualityColor(0) + Get(data->heroDebrisTmpl->nameID) + "[-]");
    portrait->SetPortrait(hero, nullptr);
    bool isEnough = data->CouldCompound();
    labelProgress->SetText(Str(isEnough ? "[5eff19]" : "[ff1800]", told.count, "[-]/", data->heroDebrisTmpl->synthesis));
    // The buttons are exact opposites. With 60 of 50 fragments but a form already owned, composes
    // is false: the count is green, yet the acquire button shows.
    bool composes = isEnough && !HeroDataCenter::IsHeroOwned_Reincarnation(HeroId());
    goSynthesisEnableBtn->SetActive(composes);
    goAcquireBtn->SetActive(!composes);
    goIsPvp->SetActive(ArenaDataCenter::IsHeroInPvp_Reincarnation(HeroId()));
  }
  void OnSynthesisBtnClicked() { HeroDataCenter::CompoundHero(data->Key(), 1); }
  void OnAcquireBtnClicked() {
    // Without a template the kind falls back to HeroDebris, so the null pointer is never read.
    bool isOfSeveral = data->heroDebrisTmpl && data->heroDebrisTmpl->herocampType != 0;
    ShowWhereToGet(isOfSeveral ? ItemKinds::HeroDebrisNotSingle : ItemKinds::HeroDebris,
                   data->heroDebrisServerData.heroFragmentId);
  }

 private:
  // The last two digits of a fragment id are not part of the hero id: 1203401 / 100 gives 12034.
  int HeroId() const { return data->heroDebrisServerData.heroFragmentId / 100; }
};
COMPONENT(HeroDebrisListItemCtrl, UISuperGridItemCtrl, OnSynthesisBtnClicked, OnAcquireBtnClicked);

// A cell without data yields key 0 instead of reading through a null pointer.
static int64_t StackOf(const HeroDebrisListItemCtrl& item) { return item.data ? item.data->Key() : 0; }
class UIRedPointHeroFragment : public UIRedPointOf<HeroDebrisListItemCtrl, StackOf> {};
COMPONENT(UIRedPointHeroFragment, UIRedPointOfItem);

// Turns universal fragments into those of a hero. Opened with a RewardData: the hero's fragments, and how many the hero needs.
class UICommonlyFragmentPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, titleLabel);
  CHILD(UIIconCtrl, commonlyFragmentItemCtrl);
  CHILD(Label, commonlyFragmentNum);
  CHILD(UIIconCtrl, heroFragment);
  CHILD(Label, heroFragmentName);
  CHILD(Label, heroFragmentNum);
  CHILD(Label, exchangeTenLabel);
  CHILD(Sprite, exchangeOneBtn);
  CHILD(Sprite, exchangeTenBtn);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    materialHeroData = args.Get<RewardData>(0);
    Follow(EmDataType::ITEM_IN_SLOT, &UICommonlyFragmentPanel::Refresh);
    Follow(EmDataType::HERO_DEBRIS_DATA_LIST, &UICommonlyFragmentPanel::Refresh);
    Refresh();
  }
  void OnExchangeOnceClick() { Exchange(std::min(commonItemOwnNum, 1)); }
  // With 0 or 1 this passes 0, which Exchange answers with a tip. With 7 it passes 7, with 25 it
  // passes 10.
  void OnExchangeTenClick() { Exchange(commonItemOwnNum < 2 ? 0 : std::min(commonItemOwnNum, atOnce)); }

 private:
  static constexpr int atOnce = 10;
  int HeroId() const { return materialHeroData.rewardId / 100; }
  void Refresh() {
    auto hero = HeroTemplateVODataCenter::GetTemplateVO(HeroId(), true);
    // Without the hero's row nothing is redrawn, and commonItemOwnNum keeps its last value.
    if (!hero) return;
    Row<UniversalFragmentTemplateVO> universal;
    // If several rows match, the last one wins. If none does, item becomes 0 and the title empty.
    for (auto* row : UniversalFragmentTemplateVODataCenter::Rows())
      if (row->isGold == hero->reincarnation) universal = row;
    int item = universal ? universal->universalFragmentID : 0;
    commonItemOwnNum = static_cast<int>(RoleDataCenter::GetMoneyNum(ItemKinds::NormalItem, item));
    titleLabel->SetText(universal ? Get(universal->explainID) : "");
    commonlyFragmentItemCtrl->SetInfo(item, ItemKinds::NormalItem);
    commonlyFragmentNum->SetText(Get("commonly_fragment_itemnum", commonItemOwnNum));
    // From 2 to 9 the label names the number that OnExchangeTenClick will really exchange. For 0
    // and 1 it says 10, and the button is grey.
    bool isFew = commonItemOwnNum >= 2 && commonItemOwnNum < atOnce;
    exchangeOneBtn->grey = commonItemOwnNum < 1;
    exchangeTenBtn->grey = commonItemOwnNum < 2;
    exchangeTenLabel->SetText(Get("commonly_fragment_exchange_ten", isFew ? commonItemOwnNum : atOnce));

    auto info = GetCommonItemInfo(materialHeroData.rewardKind, materialHeroData.rewardId, true);
    auto needed = materialHeroData.rewardCount;
    heroFragment->SetInfo(materialHeroData.rewardId, materialHeroData.rewardKind);
    heroFragmentName->SetText(MUtils::GetHeroQualityColor(hero->star) + info.myName + "[-]");
    // 30 of 50 is red, 50 of 50 is green.
    heroFragmentNum->SetText(
        Get("commonly_fragment_heronum", Str(info.ownCount < needed ? "[ff1800]" : "[5eff19]",
                                             MUtils::FormatNumber(info.ownCount), "/", MUtils::FormatNumber(needed), "[-]")));
  }
  void Exchange(int times) {
    if (times < 1) return Tip("commonly_fragment_item_less");
    // The message takes the hero id, not the fragment id. The count isn't lowered here: it changes
    // when Refresh runs again.
    HeronewCGMessage::CG_Convert_HeroFragment(times, HeroId(), true);
  }
  RewardData materialHeroData;
  int commonItemOwnNum = 0;
};
COMPONENT(UICommonlyFragmentPanel, UIPanelCtrlBase, OnExchangeOnceClick, OnExchangeTenClick);
PANEL(UICommonlyFragmentPanel, UIPanelDefine::UICommonlyFragmentPanel);
