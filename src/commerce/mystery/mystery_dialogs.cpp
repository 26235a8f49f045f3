/*
 * Holds the dialogs that open over the board of the mystery land: an incident, a duel of hands
 * with a robber, the choice of a hero and the purchase of strength. Requests leave from here,
 * while the replies arrive in mystery_land.cpp, which reaches the duel and the purchase through
 * their static instance. The duel opens from the incident's panel and, when it closes, tells that
 * panel which last words to show or to begin again. The incident and the hero dialog report their
 * end to the board, if there still is one.
 */
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/games/happy_go.h"
#include "commerce/mystery/ids.h"
#include "commerce/mystery/mystery_panels.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"
#include "hero/hero_portrait.h"
#include "player/role_data_center.h"
#include "staticdata/gear/items.h"
#include "staticdata/static_data_center.h"
#include "ui/emoticon_text.h"
#include "ui/purse.h"
#include "ui/reward_panel.h"
#include "ui/super_grid.h"

using namespace MysteryLandDataCenter;
using NorvikLocalization::Get;
using enum GC_Select_Incident_Msg::Hand;

// Answers the incident that land holds at the time of the call. In a duel the number of the hand,
// 2 to 4, travels as the choice.
static Asked Choose(int choice) { return ActivityCGMessage::CG_Select_Incident(land->data.point, land->data.moldeId, choice); }
static const CampaignConstants& Rules() { return StaticDataCenter::GetConstVO()->campaign; }

// An incident: somebody whom the hero meets, what they want, and the player's choices. Opened with the incident's id.
class MysteryLandEventPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITextureCtrl, speakerPhoto);
  CHILD(Label, speakerNameLabel);
  CHILD(ExpressionAndTextCtrl, speakerWordLabel);
  CHILD(Label, eventLabel);
  CHILD(SceneObject, choiceDialogue);  // shown until the player has chosen
  CHILD(SceneObject, goOnTip);         // shown after that
  CHILDREN(Button, choices, 4);
  CHILDREN(Label, choiceLabels, 4);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    incident_ = MysteryLandEventTemplateVODataCenter::GetTemplateVO(args.Get<int>(0), true);
    speakerPhoto->Owner().SetActive(static_cast<bool>(incident_));
    // The other methods use incident_ without a check. That works because ShowNothing hides the
    // choices and OnBgClicked tests the incident itself.
    if (!incident_) return ShowNothing();
    Begin();
    speakerPhoto->SetTexture(incident_->head);
    speakerNameLabel->SetText(Get(incident_->headName));
    eventLabel->SetText(Get(incident_->eventDesc));
    // Labels are set for hidden buttons too, so a row needs four entries in its choices even if
    // ChoiceCount is lower.
    for (int i = 0; i < std::ssize(choices); ++i) {
      choices[i]->Owner().SetActive(i < incident_->ChoiceCount());
      choiceLabels[i]->SetText(Get(incident_->choices[i].label));
    }
  }
  // Puts the question back on the screen. Besides the opening, it serves as the way back after a
  // refused choice or a refused hand.
  void Begin() {
    ShowChoices(true);
    speakerWordLabel->SetText(Get(incident_->headDesc));
  }
  void OnBtn1Clicked() { MakeChoice(1); }
  void OnBtn2Clicked() { MakeChoice(2); }
  void OnBtn3Clicked() { MakeChoice(3); }
  void OnBtn4Clicked() { MakeChoice(4); }
  // Choices count from 1. One that the player can't afford gives a tip with the item's name in its
  // quality color and leaves the dialog as it was.
  void MakeChoice(int choice) {
    auto& cost = incident_->CostOf(choice);
    if (!RoleDataCenter::Has(cost)) {
      auto item = GetCommonItemInfo(cost.kind, cost.id);
      auto name = Str(MUtils::GetItemQualityColor(item.grade), item.myName.empty() ? Get(item.nameID) : item.myName, "[-]");
      return Tip("MysteryLand_InsufficientMaterial", name, cost.count);
    }
    // Hidden before anything is sent, so the player can't choose twice while the reply is on its
    // way.
    ShowChoices(false);
    // Nothing is sent for a duel yet: the hand picked in the next panel is the actual answer.
    if (incident_->IsDuel(choice)) {
      OpenPanel(UIPanelDefine::MysteryLandMorraPanel);
      return;
    }
    Choose(choice).IfRefused(Bound(this, [this] { Begin(); }));
    // The last words appear without waiting for the reply. A refusal takes them back through
    // Begin.
    ShowEndWords(choice);
  }
  void ShowEndWords(int choice) { speakerWordLabel->SetText(Get(incident_->choices.at(choice - 1).endDesc)); }
  void OnBgClicked() {
    // While the choices are still visible, a click on the background must not end the incident.
    if (incident_ && !choiceDialogue->ActiveSelf()) End(true);
  }
  // Reports an unfinished incident even if the player has already made a choice.
  void OnCloseBtnClicked() { End(false); }

 private:
  void End(bool isFinished) {
    CloseClick();
    if (auto& board = MysteryLandMainPanel::instance) board->OnEventPanelClosed(isFinished);
  }
  void ShowNothing() {  // leaves only the button to close, as the client doesn't know this incident
    for (auto* group : {choiceDialogue.Get(), goOnTip.Get()}) group->SetActive(false);
    speakerNameLabel->SetText("");
    speakerWordLabel->SetText("");
    eventLabel->SetText("");
  }
  void ShowChoices(bool shows) {
    choiceDialogue->SetActive(shows);
    goOnTip->SetActive(!shows);
  }
  Row<MysteryLandEventTemplateVO> incident_;
};
COMPONENT(MysteryLandEventPanel, UIPanelCtrlBase, OnBtn1Clicked, OnBtn2Clicked, OnBtn3Clicked, OnBtn4Clicked, OnBgClicked,
          OnCloseBtnClicked);
PANEL(MysteryLandEventPanel, UIPanelDefine::MysteryLandEventPanel);

COMPONENT(MysteryLandMorraPanel, UIPanelCtrlBase, OnHandClick);
PANEL(MysteryLandMorraPanel, UIPanelDefine::MysteryLandMorraPanel);

static const char* PictureOf(int hand) {
  using namespace OperationHappyGoMorraDataCenter;
  // An unknown number is logged and then shown as paper, the last case below.
  if (hand != Rock && hand != Scissors && hand != Paper) Log::Error("unkown morra result");
  return GetMorraImageName(hand == Rock ? ROCK : hand == Scissors ? SCISSORS : PAPER);
}
void MysteryLandMorraPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  // From now on the replies to incidents go to this panel instead of the board, until _OnClose
  // clears the instance.
  instance = this;
  // What is left of an earlier duel has to go, or CloseClick would let the player out before this
  // one is decided.
  result_.reset();
  hand_ = {};
  leftPlayerNameLabel->SetText(RoleDataCenter::Info().name);
  hands->SetActive(true);
  result->SetActive(false);
}
void MysteryLandMorraPanel::_OnClose() {
  instance = nullptr;
  UIPanelCtrlBase::_OnClose();
}
void MysteryLandMorraPanel::OnHandClick(int hand) {
  // Further clicks are dropped while a hand is on its way, so it isn't sent twice.
  if (!hand_.IsOpen()) hand_ = Choose(hand);
}
void MysteryLandMorraPanel::OnMorraResultReceived(const GC_Select_Incident_Msg& told) { showing_ = ShowResult(told); }
// Takes the message by value, because the routine goes on after the caller has returned and a
// reference might no longer be valid after the wait.
Routine MysteryLandMorraPanel::ShowResult(GC_Select_Incident_Msg told) {
  hands->SetActive(false);
  result->SetActive(true);
  resultLabel->SetText("");
  // Both sides show a rock during the wait, so the pictures don't give the result away.
  leftItem->spriteName = rightItem->spriteName = PictureOf(Rock);
  co_await Seconds(0.9f);
  leftItem->spriteName = PictureOf(told.C_result);
  rightItem->spriteName = PictureOf(told.S_result);
  resultLabel->SetText(Get(told.C_result == told.S_result ? "HappyGo_Draw" : told.IsWon() ? "HappyGo_Won" : "HappyGo_Lost"));
  // Set only after the wait, which keeps CloseClick shut until the hands are visible.
  result_ = told;
  if (!told.list.empty()) ShowRewards(told.list);
}
void MysteryLandMorraPanel::CloseClick() {
  // The player can leave with a result or after a refusal, but not while the duel is undecided.
  if (!result_ && !hand_.WasRefused()) return;
  UIPanelCtrlBase::CloseClick();
  auto* robber = uimgr->TryGetPanelCtrl<MysteryLandEventPanel>(UIPanelDefine::MysteryLandEventPanel);
  if (!robber) return;
  // No result means that the hand was refused, so the robber asks again.
  if (!result_) return robber->Begin();
  enum { Won = 2, Lost, Draw };  // the number of the robber's last words
  // Equal hands are tested first, as IsWon is false for them too. Rock (2) against scissors (3)
  // gives (3 - 2 + 3) % 3 = 1, a win, and so the words of choice 2, which are choices[1].
  robber->ShowEndWords(result_->C_result == result_->S_result ? Draw : result_->IsWon() ? Won : Lost);
}

// A hero who can walk the land.
class MysteryLandChooseHeroItemCtrl : public UISuperGridCell<Ptr<HeroData>> {
 public:
  CHILD(HeroPortraitCtrl, heroPortrait);
  void Show() override { heroPortrait->SetPortrait(*data); }
};
COMPONENT(MysteryLandChooseHeroItemCtrl, UISuperGridItemCtrl);

class MysteryLandChooseHeroPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, listGrid);
  TEMPLATE(MysteryLandChooseHeroItemCtrl, itemTemplate);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    listGrid->SetInfoList(HeroDataCenter::GetHeroData(0), itemTemplate, false, true);
    // Clears the selection, so OK can't confirm a hero whom the player hasn't clicked this time.
    listGrid->ClearSelectState();
    listGrid->SetCallBackFunction(this, &MysteryLandChooseHeroPanel::OnItemClicked);
  }
  void OnItemClicked(MysteryLandChooseHeroItemCtrl* item) { listGrid->SelectItem(item->nDataIndex, false, false); }
  void OnOkBtnClicked() {
    auto hero = listGrid->GetBaseData<Ptr<HeroData>>(listGrid->selectedIndex);
    // Without a selection the dialog stays open.
    if (!hero) return Tip("MysteryLand_PleaseChooseHero");
    End(hero->heroServerData->key);
  }
  // 0 stands for no hero, as it does in heroKey.
  void OnCancelBtnClicked() { End(0); }

 private:
  void End(int64_t heroKey) {
    if (auto& board = MysteryLandMainPanel::instance) board->OnChooseHeroPanelClosed(heroKey);
    CloseClick();
  }
};
COMPONENT(MysteryLandChooseHeroPanel, UIPanelCtrlBase, OnItemClicked, OnOkBtnClicked, OnCancelBtnClicked);
PANEL(MysteryLandChooseHeroPanel, UIPanelDefine::MysteryLandChooseHeroPanel);

COMPONENT(MysteryLandQuickBuyPanel, UIPanelCtrlBase, OnBuyBtnClicked);
PANEL(MysteryLandQuickBuyPanel, UIPanelDefine::MysteryLandQuickBuyPanel);

// The price of the whole pack: at a cost of 20 and a number of 5, it is 100 diamonds.
static RewardSlot PriceOfStrength() {
  return {ItemKinds::Diamond, 0, Rules().mysteryLandBuyLifeCost * Rules().mysteryLandBuyLifeNum};
}
void MysteryLandQuickBuyPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  instance = this;
  auto strength = coinTemplateVODataCenter::GetTemplateVO(ItemKinds::MysteryLandStrength, true);
  // If the table lacks the strength item, the labels stay as they are, but the instance is already
  // set.
  if (!strength) return;
  itemIcon->SetImage(strength->piture);
  lblName->SetText(MUtils::GetItemQualityColor(strength->trait) + Get(strength->nameID));
  labelTip->SetText(Get(strength->typeID));
  labelItemCount->SetText(Get("MysteryLand_BuyTreasureCount", Rules().mysteryLandBuyLifeNum));
  labelPrice->SetText(PriceOfStrength().count);
}
void MysteryLandQuickBuyPanel::_OnClose() {
  instance = nullptr;
  UIPanelCtrlBase::_OnClose();
}
void MysteryLandQuickBuyPanel::OnBuyBtnClicked() {
  if (!RoleDataCenter::Has(PriceOfStrength())) return Tip("diamond_not_enough");
  // The dialog stays open after the request. The server's reply calls OnBuySuccess, which closes
  // it.
  ActivityCGMessage::CG_Buy_Treasure(1);
}
void MysteryLandQuickBuyPanel::OnBuySuccess() {
  Tip("ShopBuySuccess");
  CloseClick();
}
