/*
 * Fills the pages of the tower screen from the shared tower state and turns the player's clicks
 * into requests. Each Show reads the state afresh, so it has to be called again after news. Pages
 * don't open one another: they hide themselves and use CallAbove to name the method that carries
 * on, such as ShowMysteriousOrTreasure after a bonus page is closed. The sweep result is the
 * exception in its data, since it is computed from the state saved before the sweep.
 */
#include "pve/tower/tower_pages.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "staticdata/battle/growth.h"
#include "staticdata/gear/drops.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/hidden_floors.h"
#include "ui/purse.h"

using namespace InfiniteTowerDataCenter;
using NorvikLocalization::Get;

COMPONENT(ChooseAttributeItemCtrl, Component, OnClick);
COMPONENT(InfiniteTowerPanelChooseAttributePage, Component, OnAttributeClicked, OnCloseBtnClicked);
COMPONENT(InfiniteTowerPanelAdditionalAttributesPage, Component, OnClick);
COMPONENT(InfiniteTowerPanelExtraRewardAttributeTipPage, Component, OnOkClicked);
COMPONENT(InfiniteTowerPanelInfiniteTreasurePage, Component, OnBuyBtnClicked, OnClick);
COMPONENT(InfiniteTowerPanelMysteriousFloorPage, Component, OnChallengeBtnClicked, OnEmbattleBtnClicked, OnCloseBtnClicked);
COMPONENT(InfiniteTowerPanelSweepResultPage, Component, OnOkBtnClicked);

static const char* SpriteOf(EmHeroAttributes attribute) {
  using enum EmHeroAttributes;
  static const std::map<EmHeroAttributes, const char*> sprites = {
      {HP, "shuxing_01_xueliang"},       {Attack, "shuxing_02_gongji"},    {MagDefense, "shuxing_03_mofang"},
      {PhyDefense, "shuxing_04_wufang"}, {Dodge, "shuxing_05_shanbi"},     {Critical, "shuxing_06_baoji"},
      {HitRate, "shuxing_07_mingzhong"}, {Tenacity, "shuxing_08_renxing"}, {Parry, "shuxing_09_gedang"},
      {Norvik, "shuxing_06_qianggong"}};
  auto known = sprites.find(attribute);
  // An attribute without a sprite gets the one of HP. HP must therefore stay in the table, or at()
  // throws.
  return known == sprites.end() ? sprites.at(HP) : known->second;
}
void ChooseAttributeItemCtrl::SetData(const AddAtt& offer) {
  offer_ = offer;
  auto row = StaticDataCenter::GetAttributeBonusTemplate(offer.attid);
  constexpr int unknown = 99;  // more than anybody has
  // A player without any stars gets the offers for nothing; otherwise the row sets the price. With
  // 5 stars and a useStar of 3 the cost is 3, with 0 stars it is 0. A missing row makes the offer
  // too dear to take.
  needStars_ = tower->climbInfo.currentstar == 0 ? 0 : row ? row->useStar : unknown;
  auto attribute = static_cast<EmHeroAttributes>(offer.atttype);
  labelAttributeName->SetText(MUtils::GetHeroAttibuteName(attribute, false));
  // Whole percents only: 500 gives +5%, and the integer division drops any fraction.
  labelAttributeValue->SetText(Str('+', offer.attvalue / 100, '%'));
  attributeIcon->spriteName = SpriteOf(attribute);
  labelCost->SetText(needStars_);
}
void ChooseAttributeItemCtrl::OnClick() {
  if (tower->climbInfo.currentstar < needStars_) return Tip("Id_General_InsufficientItem");
  // The call is handed to IfTaken, so the page above hears of the choice through the request's
  // outcome and not at the click. The method is found by its name as a string, so renaming it
  // means changing it here and in COMPONENT.
  ClimbCGMessage::CG_Select_Att(offer_.attid).IfTaken(Bound(this, [this] { CallAbove(*this, "OnAttributeClicked", {}); }));
}

void InfiniteTowerPanelChooseAttributePage::Show() {
  auto& climb = tower->climbInfo;
  Owner().SetActive(true);
  // Exactly one of the tips shows. The second belongs to having no stars, the case in which
  // SetData sets the cost to 0.
  tip1->SetActive(climb.currentstar != 0);
  tip2->SetActive(climb.currentstar == 0);
  availableStars->SetText(climb.currentstar);
  for (size_t i = 0; i < itemCtrlArray.size(); ++i) {
    // Slots beyond the number of offers are hidden and keep their old data.
    bool isThere = i < climb.selectAttList.size();
    itemCtrlArray[i]->Owner().SetActive(isThere);
    if (isThere) itemCtrlArray[i]->SetData(climb.selectAttList[i]);
  }
}
void InfiniteTowerPanelChooseAttributePage::OnCloseBtnClicked() {
  Owner().SetActive(false);
  CallAbove(*this, "ShowMysteriousOrTreasure", {});
}

void InfiniteTowerPanelAdditionalAttributesPage::Show() {
  Owner().SetActive(true);
  for (size_t i = 0; i < attributes.size(); ++i) {
    // Slot 0 shows attribute type 1, so the order of the labels has to follow EmHeroAttributes.
    int type = static_cast<int>(i) + 1;
    auto& all = tower->climbInfo.addAttList;
    auto bonus = std::ranges::find(all, type, &AddAtt::atttype);
    // A type without a bonus still gets its line, from an AddAtt that has only the type set.
    attributes[i]->SetText(BonusText(bonus == all.end() ? AddAtt{.atttype = type} : *bonus));
  }
}

void InfiniteTowerPanelExtraRewardAttributeTipPage::Show() {
  auto& climb = tower->climbInfo;
  // A climb that was lost at the first pass of floor 1 is not a start, hence the check of GoesOn.
  bool isStart = tower->floorInfo.steps == 1 && climb.pass == 1 && climb.GoesOn();
  if (!isStart) Owner().SetActive(false);
  // At the start but already told, the page is left as it is. So a second Show while it is open
  // doesn't close it before the player has clicked.
  if (!isStart || climb.addAttList.empty() || tower->isStartTold) return;
  tower->isStartTold = true;
  // Only the first bonus in effect is told, which is why an empty list has to return above.
  extraAttribute->SetText(BonusText(climb.addAttList[0]));
  Owner().SetActive(true);
}
void InfiniteTowerPanelExtraRewardAttributeTipPage::OnOkClicked() {
  Owner().SetActive(false);
  CallAbove(*this, "ShowMysteriousOrTreasure", {});
}

void InfiniteTowerPanelInfiniteTreasurePage::Show() {
  Owner().SetActive(true);
  SetBuyStatus();
  int id = tower->expandInfo.precious;
  auto row = StaticDataCenter::GetTreasureTemplate(id);
  constexpr int unknown = std::numeric_limits<int>::max();  // more than anybody has
  // Set before the check for a missing row, so that OnBuyBtnClicked never works with the price of
  // an earlier treasure.
  price_ = row ? row->agioPrice : unknown;
  itemCtlr->Owner().SetActive(bool(row));
  // Cleared first, so a missing row leaves no old prices on the page.
  for (auto& label : {orgPrice, curPrice, discount}) label->SetText("");
  if (!row) return Log::Error(Str("TreasureTemplateVO id = ", id, " is not found"));
  itemCtlr->SetInfo(row->item.id, row->item.kind, row->item.count);
  orgPrice->SetText(row->price);
  curPrice->SetText(row->agioPrice);
  // The discount is given in tenths of the full price: 150 instead of 200 gives 7.5. The max
  // avoids dividing by zero when the price is 0.
  double tenths = 10.0 * row->agioPrice / std::max(row->price, 1);
  // A fraction below 0.1 is left out: 5.0 shows as 5, while 7.5 keeps its decimal.
  discount->SetText(MUtils::Format(tenths - std::floor(tenths) < 0.1 ? "{0:F0}" : "{0:F1}", tenths));
}
void InfiniteTowerPanelInfiniteTreasurePage::SetBuyStatus() {
  // With a status of None neither button shows.
  buyBtn->SetActive(tower->expandInfo.preciousstatus == GC_Climb_ExpandInfo_Msg::OnSale);
  purchasedBtn->SetActive(tower->expandInfo.preciousstatus == GC_Climb_ExpandInfo_Msg::Bought);
}
void InfiniteTowerPanelInfiniteTreasurePage::OnBuyBtnClicked() {
  if (CanPay({ItemKinds::Diamond, 0, price_})) ClimbCGMessage::CG_Buy_Precious(true);
}

void InfiniteTowerPanelMysteriousFloorPage::Show() {
  int id = tower->expandInfo.hiddenpass;
  auto row = StaticDataCenter::GetMysticalTemplate(id);
  // A missing row doesn't keep the page from opening; it then shows empty texts and no awards.
  if (!row) Log::Error(Str("MysticalTemplateVO id = ", id, " is not found"));
  Owner().SetActive(true);
  bossName->SetText(row ? HeroName(row->heroID) : "");
  recommendPower->SetText(row ? std::to_string(row->fightingForce) : "");
  constexpr size_t shown = 3;
  // The row must have at least three rewards, since first() requires that many elements.
  awardGrid->ShowAwards(row ? Rewards(std::span(row->rewards).first(shown)) : Rewards());
}

void InfiniteTowerPanelMysteriousFloorPage::OnChallengeBtnClicked() {
  ChallengeMysteriousFloor();
  if (PvpDataCenter::duel->isSkipped) OnCloseBtnClicked();
}

void InfiniteTowerPanelSweepResultPage::Show(const Tower::Sweep& sweep) {
  Owner().SetActive(true);
  // A sweep wins 3 stars at the present pass and each one after it. Begun at pass 2 with 2 stars,
  // it ends with 2 + 3 * 2 = 8.
  int stars = sweep.stars + 3 * (passes + 1 - sweep.pass);
  Rewards box;
  size_t lines = 0;
  for (int pass = 1; pass <= passes; ++pass) {
    auto row = RowOf(sweep.floor, pass, passes);
    // Only boxes whose threshold was crossed by this sweep are added. From 2 to 8 stars these are
    // the ones at 3 and 6, but not at 9. The box of pass 1 can be among them even if the sweep
    // began at pass 2, so this comes before such passes are left out below.
    if (row && stars >= pass * 3 && sweep.stars < pass * 3)
      for (auto& reward : row->box)
        if (reward) box.AddItem(reward.kind, reward.id, reward.count);
    if (!row || pass < sweep.pass) continue;
    levelTitleArray[lines]->SetText(Get("Id_InfiniteTower_LevelX", Get(Str("Id_General_", pass))));
    awardACountArray[lines]->SetText(row->rewards[0].count);
    awardBCountArray[lines++]->SetText(row->rewards[1].count);
  }
  for (size_t i = 0; i < awardCtrlArray.size(); ++i) awardCtrlArray[i]->SetActive(i < lines);
  awardGrid->ShowAwards(box);
}
void InfiniteTowerPanelSweepResultPage::OnOkBtnClicked() {
  Owner().SetActive(false);
  CallAbove(*this, "Refresh", {});
}
