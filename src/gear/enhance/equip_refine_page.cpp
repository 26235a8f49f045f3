/*
 * Shows how far a piece has been refined and sends the requests to refine it, to keep a result and
 * to raise its stage. The data holds kept values and the changes last rolled, which count only
 * once they are confirmed. ShowPiece copies the changes into tried_ and marks full attributes in
 * isFull_; the buttons and the automatic run decide by these, so they must be refreshed after an
 * answer. AutoRefine is a routine that alternates between refining and confirming, one request at
 * a time, with asked_ holding the open one. Two small dialogs choose a piece and celebrate a new
 * stage.
 */
#include "gear/enhance/equip_refine_page.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"
#include "player/equip_queries.h"
#include "player/function_switches.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/progress.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(ItemEquipRefiningAtt, Component);
COMPONENT(UIEquipRefineChooseListPanel, Component, OnOkClick, ClosePanel);
COMPONENT(EquipRefineSucessDlg, Component, OnClick);
COMPONENT(UIEquipRefiningPanel, Component, OnPreEquipBtnClicked, OnNextEquipBtnClicked, OnTabSelected, CheckRefineTimes,
          CheckRefineCost, OnChooseClick, OnEquipChosen, OnBtnRefineClicked, OnBtnReplaceClicked, OnBtnUpLevelClicked,
          OnBtnAutoRefine);

// Both arrays are indexed by the selected tab of timesTabs, so they must match the three tabs made
// in OnCreate in number and order.
static constexpr int refineTimes[] = {1, 5, 10};
static constexpr const char* timesTexts[] = {"EquipRefine_Use_OneTimes", "EquipRefine_Use_FiveTimes", "EquipRefine_Use_TenTimes"};

// The price of refining: stones, with the second way also silver, with the third one also diamonds.
static std::array<RewardSlot, 2> CostsOf(const SuccinctIDTemplateVO& way, int times) {
  auto &stones = way.items[0], &besides = way.items[1];
  // The first way leaves the second slot without a kind and with count 0. For the third way, a
  // count of 4 done 10 times costs 40 diamonds.
  auto kind = way.succinctID == 2 ? ItemKinds::Silver : way.succinctID == 3 ? ItemKinds::Diamond : ItemKinds::None;
  return {RewardSlot{stones.kind, stones.id, stones.count * times}, RewardSlot{kind, 0, kind ? besides.count * times : 0}};
}

void ItemEquipRefiningAtt::SetData(EmHeroAttributes attribute, int cur, int limit, int add) {
  // Kept for PlayRefineSuccessEffect, which flies nothing when the change is 0.
  addvalue = add;
  bool isFull = cur >= limit;
  lblAtt->SetText(AttributeName(attribute));
  lblValue->SetText(Str(cur, "/", limit));
  // A negative number brings its own sign, so only the others get a plus: 12 gives a green "+12",
  // -3 a red "-3", and 0 a plain "+0". A full attribute shows MAX and no arrow, whatever the
  // change.
  const char* colour = add > 0 ? "[5eff19]+" : add < 0 ? "[ff1800]" : "+";
  lblAddValue->SetText(isFull ? "[5eff19]MAX" : Str(colour, add));
  upArrow->SetActive(!isFull && add > 0);
  downArrow->SetActive(!isFull && add < 0);
  energyCtrl->SetWaterLevel(ShareOf(cur, limit));
  isFull ? fullEffect->Play() : fullEffect->Stop();
}
void ItemEquipRefiningAtt::PlayRefineSuccessEffect() {
  if (addvalue == 0) return;
  constexpr float seconds = 0.6f;
  refineOKEffect->Play();
  auto& flying = flyLblValue->Owner();
  flyLblValue->SetText(lblAddValue->text);
  flying.SetActive(true);
  auto to = lblValue->Owner().position;
  auto from = glm::mix(lblAddValue->Owner().position, to, 0.4f);  // the next change already stands in lblAddValue
  UIAnimCenter::StartAnim(this, &flying, from, to, CurveMethod::Pos_EaseIn, seconds);
  UIAnimCenter::StartAnim(flyLblValue.Get(), &flying, 1, 0, CurveMethod::Alpha_EaseIn, seconds);
}

void UIEquipRefineChooseListPanel::OpenPanel() {
  Owner().SetActive(true);
  std::vector<BagEntry> pieces;
  for (auto& piece : BagDataCenter::GetRefineEquipsInBag()) pieces.emplace_back(*piece);
  grid->SetCallBackFunction(this, &UIEquipRefineChooseListPanel::SlectedEquipmentItem);
  grid->SetInfoList(pieces, equipItem, false, true);
  // The first piece is selected at once, so OK has something to report without a tap.
  if (!pieces.empty()) grid->SelectItem(0, false, true);
  emptyObj->SetActive(pieces.empty());
}
// A tap only moves the selection; the choice is reported by OnOkClick.
void UIEquipRefineChooseListPanel::SlectedEquipmentItem(UIBagItemDetail* item) {
  grid->SelectItem(item->nDataIndex, false, false);
}
void UIEquipRefineChooseListPanel::OnOkClick() {
  auto piece = grid->GetBaseData<BagEntry>(grid->selectedIndex).Piece();
  // Goes to handlerObj if one is set, otherwise to a component above this one. Without a piece
  // nothing is sent, but the panel still closes.
  if (piece) handlerObj ? handlerObj->Tell(handlerMsg, Store(piece)) : CallAbove(*this, handlerMsg, Store(piece));
  ClosePanel();
}

void EquipRefineSucessDlg::SetData(const EquipRefineInfo& info) {
  auto piece = BagDataCenter::GetEquipByKey(info.equipFinishSuccinct.key);
  if (!piece) return;
  int id = piece->equipBagInfo.equipId, stage = info.equipFinishSuccinct.grade;
  for (size_t i = 0; i < equip.size(); ++i) {
    equip[i]->SetInfo(id, ItemKinds::EquipmentAndDebris);
    // Old stage first, new one second: reaching stage 3 shows 2 and 3.
    star[i]->SetText(stage - 1 + static_cast<int>(i));
  }
  auto now = StaticDataCenter::GetAdvanceTemplateVO(id, stage - 1), next = StaticDataCenter::GetAdvanceTemplateVO(id, stage);
  // The values are hundredths of a percent: 250 becomes "2.5%". A stage without a row counts as
  // 0%, and the attribute's name is then taken from the other row.
  auto gives = [](auto& row) { return MUtils::Format("{0:0.##}%", row ? row->value / 100. : 0); };
  lblProperty->SetText(AttributeName(now ? now->succinct : next ? next->succinct : HeroAttributes::None));
  lblProperty->Owner().SetActive(now || next);
  lblNow->SetText(gives(now));
  lblNext->SetText(gives(next));
  Owner().SetActive(true);
}

void UIEquipRefiningPanel::OnCreate() {
  costTabs->SetTabs({{Get("EquipRefine_Cost_1")}, {Get("EquipRefine_Cost_2")}, {Get("EquipRefine_Cost_3")}});
  // The titles are left empty here because ShowCosts writes them, with the VIP level where one is
  // needed.
  timesTabs->SetTabs({{}, {}, {}});
}
void UIEquipRefiningPanel::BeginCheaply() {
  costTabs->SelectTab(0);
  timesTabs->SelectTab(0);
}
void UIEquipRefiningPanel::Opened() {
  // The run works on whatever piece Key() names, so it must end before it could spend on another
  // one. A request already sent stays open in asked_, and the next run waits for it.
  auto_.Stop();
  labelAutoRefine->SetText(Get("EquipRefine_Auto"));
  refineSuccessDlg->Owner().SetActive(false);
  successTip->Owner().SetActive(false);
  for (auto& attribute : refineAtts) {  // the effects belong to another piece
    attribute->refineOKEffect->Stop();
    attribute->flyLblValue->Owner().SetActive(false);
  }
  chooseList->ClosePanel();
  btnRefine->Owner().SetActive(!FunctionOpenMgr::hideInReview);
  btnAuto->Owner().SetActive(Main::myIcon == 1);
}

void UIEquipRefiningPanel::ShowPiece() {
  // Tells AutoRefine that the page has been drawn again.
  ++shown_;
  lblLevel->SetText(Str("Lv.", equipDataInfo->equipBagInfo.lv));
  auto info = BagDataCenter::GetEquipRefineInfoByKey(Key());
  auto kept = info.equipFinishSuccinct.Values();
  int stage = info.equipFinishSuccinct.grade;
  auto& tried = info.equipCurSuccinct;
  tried_ = {tried.value1, tried.value2, tried.value3, tried.value4};

  auto room = SuccinctslimitTemplateVODataCenter::GetTemplateVO(stage);
  // Higher stages widen the limits: a share of 0.2 gives a factor of 1.2, and a base limit of 101
  // becomes 121, as the fraction is cut off. Without a row for the stage the base limits hold.
  float factor = room ? 1 + StaticDataCenter::GetPercent(room->succinctStagelimit) : 1;
  auto kind = SuccinctTemplateVODataCenter::GetTemplateVO(equipDataInfo->equipBagInfo.equipId);
  int sum = 0, most = 0;
  bool getsBetter = false, getsWorse = false;
  for (size_t i = 0; i < refineAtts.size(); ++i) {
    refineAtts[i]->Owner().SetActive(static_cast<bool>(kind));
    int limit = kind ? static_cast<int>(static_cast<float>(kind->attributes[i].limit) * factor) : 0;
    // Without refining data for this kind of piece nothing counts as full, so no promotion is
    // offered either.
    isFull_[i] = kind && kept[i] >= limit;
    if (kind) refineAtts[i]->SetData(kind->attributes[i].succinct, kept[i], limit, tried_[i]);
    sum += kept[i];
    most += limit;
    getsBetter |= tried_[i] > 0;
    // A loss on a full attribute is ignored here, while a gain counts on any attribute.
    getsWorse |= tried_[i] < 0 && !isFull_[i];
  }
  // With changes of +5 and -2 both buttons appear, since the player may keep the mixture or try
  // again. Gains alone offer only keeping, and without a gain there is only refining.
  btnReplace->Owner().SetActive(getsBetter);
  btnRefine->Owner().SetActive((!getsBetter || getsWorse) && !FunctionOpenMgr::hideInReview);

  bool isAllFull = kind && std::all_of(isFull_.begin(), isFull_.end(), std::identity());
  // Exactly one of these three is active: refining, raising the stage, or the notice that the
  // highest stage is complete.
  objRefineAtt->SetActive(!isAllFull);
  objRefineUpLevel->SetActive(isAllFull && stage < highestStage);
  objFullLevel->SetActive(isAllFull && stage >= highestStage);
  // Must follow the switches above, because ShowPromotion does nothing while objRefineUpLevel is
  // inactive.
  ShowPromotion(stage);
  ShowPromise(stage, sum > most / 2);
  bool isTooEarly = room && RoleDataCenter::Info().lv < room->succinctLimitLv;
  lblCanContinueRefineLev->Owner().SetActive(isTooEarly);
  if (isTooEarly) lblCanContinueRefineLev->SetText(Get("EquipRefine_Get{0}Lev_CanContinue", room->succinctLimitLv));
  btnRefine->SetInteractable(!isTooEarly);
  ShowCosts();
}

void UIEquipRefiningPanel::ShowCosts() {
  int vip = RoleDataCenter::Info().vipLv;
  for (int i = 0; i < std::ssize(timesTabs->cellList); ++i) {
    auto text = Get(timesTexts[i]);
    auto& title = timesTabs->cellList[i]->title;
    if (title) title->SetText(vip < TimesVip(i) ? Str("[a0a0a0]", text, " (V", TimesVip(i), ")") : text);
  }
  // The ways are numbered from 1, the tabs from 0.
  auto cost = SuccinctIDTemplateVODataCenter::GetTemplateVO(costTabs->curSelect + 1, true);
  if (!cost || timesTabs->curSelect < 0) return;
  auto prices = CostsOf(*cost, refineTimes[timesTabs->curSelect]);
  for (size_t i = 0; i < costs.size(); ++i) costs[i]->SetPrice(prices[i]);
}
// The VIP level of the first row that allows 5 times (index 1) or 10 times (index 2). The result
// is 0, which locks nothing, for a single time and when no row allows the number.
int UIEquipRefiningPanel::TimesVip(int index) const {
  auto allows = [index](auto& row) { return (index == 1 ? row.times5 : row.times10) == 1; };
  auto row = index > 0 ? VipPrivilegeTemplateVODataCenter::First(allows) : nullptr;
  return row ? row->vipLv : 0;
}
void UIEquipRefiningPanel::CheckRefineCost(int index) {
  // An automatic run reads both tabs again for each request, so changing one midway would change
  // what it pays.
  if (!auto_.Running()) costTabs->SelectTab(index);
}
void UIEquipRefiningPanel::CheckRefineTimes(int index) {
  if (auto_.Running()) return;
  int vip = TimesVip(index);
  if (RoleDataCenter::Info().vipLv < vip) return Tip("EquipRefine_Times_Vip", vip);
  timesTabs->SelectTab(index);
}

// The next stage takes items, copies of the piece (or an item that replaces them), and for some pieces copies of another kind.
void UIEquipRefiningPanel::ShowPromotion(int stage) {
  if (!objRefineUpLevel->ActiveSelf()) return;
  using BagDataCenter::GetNoRefineAndStrengthEquipCountByID;
  using ItemKinds::EquipmentAndDebris;
  auto& kind = *equipDataInfo->equipTemplateVO;
  auto cost = StaticDataCenter::GetPromotionTempVOByGradeAndStage(kind.grade, stage + 1, kind.isGold);
  auto more = StaticDataCenter::GetPromotionAddVOByEqupId(kind.equipID, stage + 1);
  RewardSlot copies{EquipmentAndDebris, kind.equipID, cost ? cost->equipNum : 0};
  int own = GetNoRefineAndStrengthEquipCountByID(kind.equipID);
  // The replacement is shown only if copies are short and the player has enough of it. With 3
  // copies needed and 1 owned, a player without the replacement sees the copies as 1 of 3.
  bool isReplaced = cost && own < cost->equipNum && cost->replaceItem.count > 0 && RoleDataCenter::Has(cost->replaceItem);
  needs[0]->SetPrice(cost ? RewardSlot(cost->item) : RewardSlot());
  isReplaced ? needs[1]->SetPrice(cost->replaceItem) : needs[1]->SetPrice(copies, own);
  // Pieces that need no other kind get an empty slot here.
  needs[2]->SetPrice(more ? RewardSlot(more->item) : RewardSlot(),
                     more ? GetNoRefineAndStrengthEquipCountByID(more->item.id) : 0);

  auto next = SuccinctslimitTemplateVODataCenter::GetTemplateVO(stage + 1);
  // The player's level may be enough for the present stage but not for the next, so this is
  // checked apart from the limit in ShowPiece.
  bool isTooEarly = next && RoleDataCenter::Info().lv < next->succinctLimitLv;
  lblCanLevelUpLev->Owner().SetActive(isTooEarly);
  if (isTooEarly) lblCanLevelUpLev->SetText(Get("EquipRefine_Get{0}Lev_CanLevelUp", next->succinctLimitLv));
  upLevelBtn->SetInteractable(!isTooEarly);
}
// Once the attributes are half full, a text says what the next stage will add.
void UIEquipRefiningPanel::ShowPromise(int stage, bool isHalfWay) {
  int id = equipDataInfo->equipBagInfo.equipId;
  auto now = StaticDataCenter::GetAdvanceTemplateVO(id, stage), next = StaticDataCenter::GetAdvanceTemplateVO(id, stage + 1);
  bool promises = isHalfWay && stage < highestStage && next;
  lblRefineCanUpNotice->Owner().SetActive(promises);
  if (!promises) return;
  // Only the difference is promised: from 250 to 400 is a gain of 1.5 percent. Before the first
  // bonus the whole next value counts.
  double gain = (next->value - (now ? now->value : 0)) / 100.;
  lblRefineCanUpNotice->SetText(
      Get("EquipRefine_RefineFourAtt_CanUpLevel") + " " +
      Get("EquipRefine_RefineFourAtt_CanUpLevel_AddAtt", AttributeName((now ? now : next)->succinct), gain));
}

// Sends one request with the chosen way and number of times. False means that nothing was sent,
// which ends an automatic run.
bool UIEquipRefiningPanel::Refine(bool needWait) {
  auto cost = SuccinctIDTemplateVODataCenter::GetTemplateVO(costTabs->curSelect + 1, true);
  if (!equipDataInfo || !cost || timesTabs->curSelect < 0) return false;
  int times = refineTimes[timesTabs->curSelect];
  // Backwards, so that missing silver or diamonds are noticed before missing stones.
  for (auto& price : CostsOf(*cost, times) | std::views::reverse)
    if (price && !CanPay(price)) return false;
  asked_ = EquipCGMessage::CG_Succinct_Equip(Key(), cost->succinctID, times, needWait);
  return true;
}
void UIEquipRefiningPanel::OnBtnRefineClicked() {
  // While a request is open further presses are ignored, so that quick tapping doesn't pay twice.
  if (auto_.Running() || asked_.IsOpen()) return;
  auto seen = tried_;
  Refresh();
  if (tried_ == seen) Refine(true);  // otherwise there are new results, which the player has to see first
}
void UIEquipRefiningPanel::OnBtnReplaceClicked() {
  if (!auto_.Running() && equipDataInfo) EquipCGMessage::CG_SuccinctConfirm_Equip(Key(), true);
}
void UIEquipRefiningPanel::OnBtnUpLevelClicked() {
  auto& kind = *equipDataInfo->equipTemplateVO;
  int stage = BagDataCenter::GetEquipRefineLev(Key());
  // Without a row for the next stage there is nothing to rise to.
  if (!StaticDataCenter::GetPromotionTempVOByGradeAndStage(kind.grade, stage + 1, kind.isGold)) return;
  // The copies, or their replacement, are checked first, then the item, then the other kind. The
  // first visible need that isn't met shows where to get it, and no request goes out.
  for (auto& need : {needs[1], needs[0], needs[2]})
    if (need->Owner().ActiveSelf() && !need->IsEnough()) return need->ShowWhere();
  EquipCGMessage::CG_SuccinctPromotion_Equip(Key(), true);
}

void UIEquipRefiningPanel::OnRefineSucced() {
  successTip->ShowTips(Get("EquipRefining_Success"), *tipsEndPoint);
  for (auto& attribute : refineAtts) attribute->PlayRefineSuccessEffect();
}
void UIEquipRefiningPanel::OrnamentRefineUped(const EquipRefineInfo& piece) { refineSuccessDlg->SetData(piece); }

// Refines again and again and keeps each improvement, until all attributes are full, the player can't pay, or touches the button
// again.
void UIEquipRefiningPanel::OnBtnAutoRefine() {
  if (!equipDataInfo) return;
  if (auto_.Running()) {
    // Stopping the routine from outside means it never reaches its own last line, so the ending is
    // done here.
    auto_.Stop();
    return AutoRefineEnd();
  }
  labelAutoRefine->SetText(Get("Id_General_Cancel"));
  auto_ = AutoRefine();
}
Routine UIEquipRefiningPanel::AutoRefine() {
  autoRefineTimes_ = 0;
  if (asked_.IsOpen()) co_await asked_;  // sent by an earlier run that was stopped
  // Fills isFull_ and tried_ before the loop first tests them; results left from earlier are then
  // judged before anything is paid.
  Refresh();
  while (!std::all_of(isFull_.begin(), isFull_.end(), std::identity())) {
    int64_t gain = 0;  // the first attributes count most
    // Each step multiplies by 100, so an earlier attribute outweighs later ones while changes stay
    // small. Changes of 1, -50, 0, 0 run through 100, 5000 and 500000 to 50000000 and are kept;
    // -1, 50, 0, 0 ends below zero and is rolled again. Full attributes are left out, so a loss
    // there doesn't count.
    for (size_t i = 0; i < tried_.size(); ++i)
      if (!isFull_[i]) gain = (gain + tried_[i]) * 100;
    if (gain > 0)
      asked_ = EquipCGMessage::CG_SuccinctConfirm_Equip(Key(), false);
    else if (Refine(false))
      ++autoRefineTimes_;
    else
      break;
    // ShowPiece also runs before the answer, for example when the stones are taken, but only the answer brings the result.
    bool isAnswered = co_await asked_;
    // The next round judges by isFull_ and tried_, so they have to reflect the answer first.
    if (isAnswered) Refresh();
    // Without an answer the run waits here until something else has the page drawn again, instead
    // of sending the next request on old values.
    for (int before = shown_; !isAnswered && shown_ == before;) co_await NextFrame();
    // Lets at least one frame pass in each round, even when the answer was there at once.
    co_await NextFrame();
  }
  AutoRefineEnd();
}
void UIEquipRefiningPanel::AutoRefineEnd() {
  labelAutoRefine->SetText(Get("EquipRefine_Auto"));
  // Reports the requests and the times in each: 3 requests at ten times pass on 3 and 10. A run
  // that found all attributes full reports 0.
  Tip("EquipRefine_Auto_Done", autoRefineTimes_, refineTimes[timesTabs->curSelect]);
}
