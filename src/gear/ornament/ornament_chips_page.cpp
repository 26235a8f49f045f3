/*
 * Runs the page on which ornament chips are gathered and made into ornaments. UpdateGridUI sorts
 * the kinds and passes an index to SelectDataItemInfo, which stores the row in kind_ and lays out
 * its chips; the buttons then act on kind_. The chosen id also goes into the shared ornaments
 * state, so the choice survives a new list. Composing merely sends a request, and the finished
 * ornament arrives later with the bag data. Step drives automatic snatching and the truce
 * countdown.
 */
#include "gear/ornament/ornament_chips_page.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "core/time.h"
#include "gear/ids.h"
#include "gear/ornament/ids.h"
#include "gear/ornament/ornament_snatching.h"
#include "gear/ornament/ornament_views.h"
#include "player/bag_data_center.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"
#include "ui/flight.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/red_dots.h"

using namespace OrnamentDataCenter;
using NorvikLocalization::Get;

COMPONENT(OrnamentPackItemCtrl, UISuperGridItemCtrl);

// A cell without data yields 0. Otherwise the id is matched with the kinds that the red-point rule
// canCompose reports.
static int64_t KindOf(const OrnamentPackItemCtrl& item) { return item.data ? item.data->ornamentsID : 0; }
class UIRedPointOrnementPackItem : public UIRedPointOf<OrnamentPackItemCtrl, KindOf> {};
COMPONENT(UIRedPointOrnementPackItem, UIRedPointOfItem);
COMPONENT(UIOrnamentSuiPianItem, Component, OnClicked);
COMPONENT(UIOrnamentPickSuiPianPanel, Component, OnBtnHeChengClicked, OnBtnOneKeyPickClicked, OnBtnComfirmOneKeyPickClicked,
          OnBtnCloseOneKeyPickPanel, OnBtnMianZhanClicked, OpenOrnamentDetailInfoPanel, OnClickFindPathItem);

static void OpenDetails(OrnamentShown mode, int id) { OpenPanel(UIPanelDefine::OrnamentDetailPanel, mode, id); }

void OrnamentPackItemCtrl::Show() {
  iconctrl->SetInfo(data->ornamentsID, ItemKinds::ornaments);
  redPoint->SetActive(IsOrnmentChipsEnough(*data));
}

void UIOrnamentSuiPianItem::SetData(Row<OrnamentsTemplateVO> chip) {
  // Stored even when empty, because PlayItemComposeEffect checks it to skip unused items.
  ornamentTempVO = chip;
  Owner().SetActive(static_cast<bool>(chip));
  if (!chip) return;
  int count = GetOrnamentChipCount(chip->ornamentsID);
  suipianImg->SetInfo(chip->ornamentsID, ItemKinds::ornaments);
  suipianImg->lblNumber->Owner().SetActive(true);
  suipianImg->lblNumber->SetText(Str(count < 1 ? "[ff1800]" : "[ffffff]", count, "[-]"));
  suipianImg->iconImg->grey = count < 1;
  qiangDuoImg->SetActive(!GetOrnamentChipsInBag(chip->ornamentsID));
}
void UIOrnamentSuiPianItem::OnClicked() {
  int id = ornamentTempVO->ornamentsID;
  if (GetOrnamentChipsInBag(id)) return OpenDetails(OrnamentChips, id);
  // The handler is looked up by name among the objects above, so a chip doesn't depend on the type
  // of its page.
  CallAbove(*this, "OpenChoosePlayerPanel", Store(id));
}
void UIOrnamentSuiPianItem::PlayItemComposeEffect(SceneObject& target) {
  if (!ornamentTempVO) return;
  composeEffect->Play();
  // Kept in a member so that the routine lives on after this call.
  flight_ = PlayItemComposeAnimation(&target);
}
Routine UIOrnamentSuiPianItem::PlayItemComposeAnimation(Handle<SceneObject> target) {
  constexpr float DelayAniPlayTime = 0.25f;
  co_await Seconds(DelayAniPlayTime);
  MoveToTargetAnimation::SendCopies(suipianImg->iconImg->Owner(), Owner().WorldPosition(), target);
}

void UIOrnamentPickSuiPianPanel::OnOpen() {
  Owner().SetActive(true);
  // Reopening the page during the 1.2 s before ComposeOne sends its request drops that request.
  composing_.Stop();
  composeEffect->Clear();
  // No countdown has the value -1, so the next Step is sure to write the label.
  truceLeft_ = -1;
  mianzhanPanel->CloseObj();
  objOneKeyPickConfirmPanel->CloseObj();
  grid->SetCallBackFunction(this, &UIOrnamentPickSuiPianPanel::SelectDataItem);
  UpdateGridUI();
}
void UIOrnamentPickSuiPianPanel::UpdateGridUI() {
  auto kinds = GetShiPingPickItems();
  // Negated members sort downwards: higher grades come first, then lower equipType, then higher
  // ids.
  auto place = [](auto& kind) { return std::tuple(-kind->grade, kind->equipType, -kind->ornamentsID); };
  std::ranges::stable_sort(kinds, {}, place);
  grid->SetInfoList(kinds, packItem);
  suiPianObj->SetActive(!kinds.empty());
  // The sorted list may have shifted, so the earlier choice is found again by id. If it is gone,
  // the first kind is selected.
  auto chosen = std::ranges::find(kinds, ornaments->curQiangDuoOrnamentInfo, [](auto& kind) { return kind->ornamentsID; });
  if (!kinds.empty()) SelectDataItemInfo(chosen == kinds.end() ? 0 : static_cast<int>(chosen - kinds.begin()));
  auto first = VipPrivilegeTemplateVO::FirstWith(&VipPrivilegeTemplateVO::automaticSnatch);
  // Without any VIP row that grants automaticSnatch, the feature is open to everyone.
  bool isOpen = !first || RoleDataCenter::Info().vipLv >= first->vipLv;
  lblOneKeyOpenNotice->SetText(isOpen ? "" : Get("OrnamentPick_OneKeyPick_openVip", first->vipLv));
  if (mianzhanPanel->Owner().ActiveSelf()) mianzhanPanel->ShowItemInfo();
}
void UIOrnamentPickSuiPianPanel::SelectDataItemInfo(int index) {
  auto before = std::exchange(kind_, grid->GetBaseData<Row<OrnamentsTemplateVO>>(index));
  // Selecting the same kind again, as a data update does, leaves the question open.
  if (before != kind_) objOneKeyPickConfirmPanel->CloseObj();  // it asks about the ornament selected before
  ornaments->curQiangDuoOrnamentInfo = kind_->ornamentsID;
  grid->SelectItem(index);
  SetSuiPianDetailData();
}
void UIOrnamentPickSuiPianPanel::SetSuiPianDetailData() {
  iconTargetOrnament->SetInfo(kind_->ornamentsID, ItemKinds::ornaments);
  lblName->SetText(NameOf(*kind_));
  constexpr int fewest = 3;
  const std::array layouts{&Num3PosVec, &Num4PosVec, &Num5PosVec, &Num6PosVec};
  // A stack of 3 gives index 0 and 6 gives 3. A stack of 2 gives -1, which becomes a huge size_t
  // and fails the range check below, so those items aren't moved.
  auto layout = static_cast<size_t>(kind_->stack - fewest);
  for (int i = 0; i < std::ssize(suipianItems); ++i) {
    auto& item = *suipianItems[static_cast<size_t>(i)];
    // Chips are numbered from 1 within their kind: the third chip of kind 305 is 30503.
    int chip = kind_->ornamentsID * 100 + i + 1;
    item.SetData(i < kind_->stack ? OrnamentsTemplateVODataCenter::GetTemplateVO(chip, true) : nullptr);
    if (layout >= layouts.size() || i >= kind_->stack) continue;
    auto& places = (**layouts[layout]).Children();
    if (i < std::ssize(places)) item.Owner().SetWorldPosition(places[static_cast<size_t>(i)]->WorldPosition());
  }
  // With myIcon at 1, the compose button is always shown and also starts snatching when chips are
  // missing, so the one-key button and its notice are hidden.
  bool canCompose = IsOrnmentChipsEnough(*kind_), knowsHow = Main::myIcon == 1;
  btnHeCheng->SetActive(canCompose || knowsHow);
  btnOneKeyPick->SetActive(!canCompose && !knowsHow);
  lblOneKeyOpenNotice->Owner().SetActive(!canCompose && !knowsHow);
  labelHeCheng->SetText(!knowsHow ? Get("Bag_button_Synthesis") : canCompose ? "合成" : "抢夺");
}

void UIOrnamentPickSuiPianPanel::OnBtnHeChengClicked() {
  if (!kind_) return;
  if (Main::myIcon == 1) return OnBtnAutoClicked();
  // A second tap while the animation runs is ignored; it would otherwise ask for another ornament.
  if (IsOrnmentChipsEnough(*kind_) && !composing_.Running()) composing_ = ComposeOne();
}
void UIOrnamentPickSuiPianPanel::PlayComposeEffects() {
  for (auto& item : suipianItems)
    if (item->Owner().ActiveSelf()) item->PlayItemComposeEffect(iconTargetOrnament->Owner());
}
void UIOrnamentPickSuiPianPanel::SendComposeMsgToServer(int kind) {
  // Set before sending, so that UpdateOrnamentInBag can recognise the new ornament and show it. A
  // refusal resets it, or a later ornament of this kind from elsewhere would be presented as the
  // composed one.
  ornaments->ComposeOrnamentID = kind;
  OrnamentCGMessage::CG_Streng_Compose(kind).IfRefused([] { ornaments->ComposeOrnamentID = 0; });
}
Routine UIOrnamentPickSuiPianPanel::ComposeOne() {
  constexpr float DelayAniPlayTime = 0.5f, DelaySendMsgToServerTime = 1.2f, longest = 2;
  // Copied because an update may select another kind during the waits. The chips take off after
  // 0.25 s, the effect plays at 0.5 s, and the request goes out at 1.2 s, once input is free
  // again.
  int kind = kind_->ornamentsID;
  auto blocked = ForceInputCtrl::ShowForceInputPanel("", longest);
  PlayComposeEffects();
  co_await Seconds(DelayAniPlayTime);
  composeEffect->Play();
  co_await Seconds(DelaySendMsgToServerTime - DelayAniPlayTime);
  blocked = nullptr;
  SendComposeMsgToServer(kind);
}
void UIOrnamentPickSuiPianPanel::OnBtnAutoClicked() {
  if (!IsOrnmentChipsEnough(*kind_)) return AutoSnatch::Begin();
  // The scarcest chip sets the number: counts of 3, 5 and 2 allow 2 ornaments. Each one needs its
  // own request.
  auto counts = std::views::iota(1, kind_->stack + 1) |
                std::views::transform([this](int chip) { return GetOrnamentChipCount(kind_->ornamentsID * 100 + chip); });
  PlayComposeEffects();
  composeEffect->Play();
  for (int times = std::ranges::min(counts); times > 0; --times) SendComposeMsgToServer(kind_->ornamentsID);
}

void UIOrnamentPickSuiPianPanel::OnBtnOneKeyPickClicked() {
  auto first = VipPrivilegeTemplateVO::FirstWith(&VipPrivilegeTemplateVO::automaticSnatch);
  if (first && RoleDataCenter::Info().vipLv < first->vipLv)
    return MUtils::ShowNotice(
        Get("OrnmentPick_OneKeyPick_VipLev", first->vipLv), [] { OpenPanel(UIPanelDefine::UIRechargePanel); }, nullptr);
  bool hasTea = BagDataCenter::GetItemNumByID(StaticDataCenter::GetConstVO()->role.energyCode) > 0;
  // Either an energy item or enough energy is sufficient to go on; energy is offered for sale only
  // if both are missing.
  if (!hasTea && !RoleDataCenter::Has(Snatching::Effort())) return Snatching::SellEnergy();
  lblOneKeyPickOrnamentNotice->SetText(Get("OrnmentPick_OneKeyPick_ConfirmNotice", NameOf(*kind_)));
  objOneKeyPickConfirmPanel->Open();
}
void UIOrnamentPickSuiPianPanel::OnBtnComfirmOneKeyPickClicked() {
  objOneKeyPickConfirmPanel->CloseObj();
  if (toggleConsumeJingLi->value)
    OrnamentCGMessage::CG_Grab_OrnamentsChip(1, kind_->ornamentsID, GrabWay::AllChips, true);
  else
    Snatching::Grab(0, kind_->ornamentsID, GrabWay::AllChips);
}
void UIOrnamentPickSuiPianPanel::OpenOrnamentDetailInfoPanel() {
  if (kind_) OpenDetails(SimpleOrnament, kind_->ornamentsID);
}
void UIOrnamentPickSuiPianPanel::OnClickFindPathItem() {
  ShowWhereToGet(ItemKinds::ornaments, StaticDataCenter::GetConstVO()->gear.ornamentobtain);
}

void UIOrnamentPickSuiPianPanel::Step() {
  AutoSnatch::GoOn();
  // Whole seconds, rounded down: 12345 becomes 12, and anything under 1000 becomes 0, which
  // switches to the text for no truce. The label is rewritten only when this number changes.
  auto left = RoleDataCenter::Info().nowarTime.Left() / 1000;
  if (truceLeft_ == left) return;
  truceLeft_ = left;
  lblMianZhanCD->SetText(left == 0 ? Get("avoidBattleDes")
                                   : Str(Get("Truce_Left"), ' ', MUtils::GetTimeString(static_cast<float>(left))));
}
