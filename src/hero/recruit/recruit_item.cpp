/*
 * Carries one kind of recruiting from the touch of a button to the result panel. SetData shows the
 * prices and remembers whether each button stands for items or diamonds; a touch hands that choice
 * to Decide, which stores the verdict in draw_ before anything is sent. Send then asks the server,
 * and RecruitHero takes the heroes and opens the result panel. Decide also leaves callbacks in the
 * shared recruit state, through which the result panel starts the next draw along the same path.
 */
#include "hero/recruit/recruit_item.h"

#include "core/analytics.h"
#include "core/localization.h"
#include "core/notices.h"
#include "engine/clock.h"
#include "hero/hero_bag.h"
#include "hero/recruit/ids.h"
#include "net/data_bus.h"
#include "player/bag_data_center.h"
#include "player/ids.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/red_dots.h"

COMPONENT(UIRecruitItemCtrl, Component, OnRecruitOnceClick, OnRecruitTenClick);

namespace {
constexpr float answerSeconds = 1.5f;  // between the answer and the heroes
// Shared by the controls, so a draw that one of them has sent also holds up touches on the others.
Handle<UIRecruitItemCtrl> latest;      // the control whose draw was sent last

// Shows the price in items, or in diamonds if the player lacks the item and can pay them instead. Returns whether it is in items.
bool ShowPrice(UIIconCtrl& icon, const PubFreeTemplateVO& row) {
  bool withItem = !RecruitDataCenter::IsShowRemainAgain(row.ID);
  auto price = withItem ? RecruitDataCenter::GetItemPrice(row) : RewardSlot{ItemKinds::Diamond, 0, row.useDiamond};
  icon.SetInfo(price.id, price.kind, price.count);
  return withItem;
}
// After common, friendship and camp draws the result offers one more and ten more. After others it offers the same again, for the
// item or for diamonds.
bool OffersBoth(int recruitOnceID) {
  using namespace RecruitTypes;
  return recruitOnceID == Junior || recruitOnceID == Friendship || recruitOnceID >= DirectionRecruitA;
}
}  // namespace

void UIRecruitItemCtrl::SetData() {
  auto once = PubFreeTemplateVODataCenter::GetTemplateVO(recruitOnceID, true);
  auto ten = PubFreeTemplateVODataCenter::GetTemplateVO(recruitTenTimesID, true);
  if (!once || !ten) return;
  RecruitDataCenter::ShowOwned(recruitOnceID, *consumeItem);
  isOnceUseItem_ = ShowPrice(*onceConsumeItem, *once);
  isTenthUseItem_ = ShowPrice(*tenTimesConsumeItem, *ten);
  auto* info = RecruitDataCenter::GetRecruitInfo(recruitOnceID);
  // Three cases follow from this: -1 means that no free draw applies and only the price shows, 0
  // that the draw is free now and the free mark replaces the price, and 90 that the price and a
  // countdown show together.
  int64_t left = info && once->freeCD > 0 && !RecruitTypes::IsCall(recruitOnceID) ? info->freeCdTime.Left() : -1;
  // A free draw must not be requested in diamonds just because the player lacks the item.
  if (left == 0) isOnceUseItem_ = true;
  onceConsumeFree->SetActive(left == 0);
  onceConsumeItem->Owner().SetActive(left != 0);
  countdownLable->Owner().SetActive(left > 0);
  // The countdown calls SetData again, which works out the free mark and the price afresh.
  if (left > 0) countdownLable->StartCountDown(left, Bound(this, &UIRecruitItemCtrl::SetData));
  auto* tenInfo = RecruitDataCenter::GetRecruitInfo(recruitTenTimesID);
  firstTenDiaTips->SetActive(tenInfo && tenInfo->recruitCount == 0);
}

void UIRecruitItemCtrl::OnRecruitOnceClick() {
  if (IsWaiting()) return;
  if (auto* dot = Owner().GetBelow<UIRedPointBase>()) dot->redPointImage->SetActive(false);
  MakeSureRecruitOne(!isOnceUseItem_);
}
void UIRecruitItemCtrl::OnRecruitTenClick() {
  if (IsWaiting()) return;
  // Only a touch here brings the question back. The result panel calls MakeSureRecruitTen
  // directly, so repeating ten draws from there doesn't ask again.
  isTenTimesTiped_ = false;
  MakeSureRecruitTen(!isTenthUseItem_);
}
bool UIRecruitItemCtrl::IsWaiting() const {
  // The first part covers a request of whichever control sent last, the second this control's own
  // effect before or after its request.
  bool isWaiting = (latest && latest->IsDrawing()) || showing_.Running();
  if (isWaiting && !waitTip.empty()) Tip(waitTip);
  return isWaiting;
}

void UIRecruitItemCtrl::MakeSureRecruitOne(bool diamonds) {
  if (RoleDataCenter::HasRoomForHeroes(1) && Decide(recruitOnceID, diamonds)) SendToServer(recruitOnceID);
}
void UIRecruitItemCtrl::MakeSureRecruitTen(bool diamonds) {
  // Room is checked first, because Decide already overwrites draw_ and the callbacks for the next
  // draw.
  if (!RoleDataCenter::HasRoomForHeroes(10) || !Decide(recruitTenTimesID, diamonds)) return;
  bool isSure = !asksBeforeTen || RecruitDataCenter::recruit->tenTimesTipIsClose || isTenTimesTiped_ ||
                recruitTenTimesID == RecruitTypes::Junior10;
  if (isSure) return SendToServer(recruitTenTimesID);
  isTenTimesTiped_ = true;
  // Confirming goes straight to SendToServer and uses the draw_ that Decide has just stored.
  MUtils::ShowNotice(NorvikLocalization::Get("RecruitTenTimeTip"), Bound(this, [this] { SendToServer(recruitTenTimesID); }),
                     nullptr, LogPanelType::type_02, true, UIPanelDefine::RecruitPanel);
}

bool UIRecruitItemCtrl::Decide(int recruitID, bool diamonds) {
  auto draw = RecruitDataCenter::PlayRecruit(recruitID, diamonds);
  // A refused draw leaves draw_ and the callbacks of the previous one as they were.
  if (!draw.allowed) return false;
  draw_ = draw;
  auto& state = *RecruitDataCenter::recruit;
  state.curPlayRecruitOnceID = recruitOnceID;
  state.curPlayRecruitTenID = recruitTenTimesID;
  auto one = Bound(this, [this](bool diamonds) { MakeSureRecruitOne(diamonds); });
  auto ten = Bound(this, [this](bool diamonds) { MakeSureRecruitTen(diamonds); });
  bool offersBoth = OffersBoth(recruitOnceID);
  // With both offers the first button draws one and the second ten. Otherwise, after ten draws,
  // againCallback is ten and againTenCallback is empty, so the result panel's second button calls
  // againCallback with diamonds instead.
  state.againCallback = offersBoth || recruitID == recruitOnceID ? std::function<void(bool)>(one) : ten;
  state.againTenCallback = offersBoth ? std::function<void(bool)>(ten) : nullptr;
  return true;
}
void UIRecruitItemCtrl::SendToServer(int recruitID) {
  // A repeated draw starts from the result panel, which is opened anew when the next heroes
  // arrive.
  if (UIPanelManagerLocal::instance) UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::RecruitResultPanel);
  // The routine is kept in showing_ so that IsWaiting sees it and Cancel can stop it before the
  // request is sent.
  effectBefore > 0 ? static_cast<void>(showing_ = SendLater(recruitID)) : Send(recruitID);
}
Routine UIRecruitItemCtrl::SendLater(int recruitID) {
  PlayEffect();
  co_await RealSeconds(effectBefore);
  effect->Stop();
  Send(recruitID);
}
void UIRecruitItemCtrl::PlayEffect() {
  effect->Play();
  // UIRecruitPanel exposes a method of this name, which adds its own effects and blocks touches.
  CallAbove(*this, "PlayDrawEffect", {});
}
void UIRecruitItemCtrl::Send(int recruitID) {
  // Removes the listener of an earlier draw that was refused, so that only this control shows the heroes.
  DynamicDataCenter::RemoveDataAndRelatedCallBack(EmDataType::RECRUIT_HERO);
  // The listener is in place before the request goes out, so the answer can't arrive unheard.
  DynamicDataCenter::RequestData(EmDataType::RECRUIT_HERO, Bound(this, &UIRecruitItemCtrl::RecruitHero));
  auto row = PubFreeTemplateVODataCenter::GetTemplateVO(recruitID);
  if (!draw_.isFree && recruitID == RecruitTypes::Senior) SivaroSDK::SendAnalyticsEvt(SivaroSDK::RecruitOnce);
  if (!draw_.isFree && recruitID == RecruitTypes::Senior10) SivaroSDK::SendAnalyticsEvt(SivaroSDK::RecruitTenTimes);
  latest = this;
  // Must be reset for each draw: a true left over from the last one would make IsDrawing report
  // the end as soon as the answer is taken, before the heroes have come.
  hasCome_ = false;
  asked_ = RecruitCGMessage::CG_Hero_Recruit(recruitID, row->systemType, draw_.isFree, draw_.inDiamonds);
  asked_.Then([] { RecruitCGMessage::CG_Show_Recruit(); });  // says whether the next one is free
}
void UIRecruitItemCtrl::RecruitHero(const Args& args) {
  // Set before the check for empty arguments, so that a reply without heroes also ends the
  // waiting.
  hasCome_ = true;
  DynamicDataCenter::RemoveCallBack(EmDataType::RECRUIT_HERO, Bound(this, &UIRecruitItemCtrl::RecruitHero));
  if (args.empty()) return;
  // Here the effect has already played before the request, so the heroes are shown at once.
  // Otherwise it plays now and the panel follows after answerSeconds.
  if (effectBefore > 0) {
    OpenPanel(UIPanelDefine::RecruitResultPanel, args);
    return;
  }
  PlayEffect();
  showing_ = DelayShow(args);
}
Routine UIRecruitItemCtrl::DelayShow(Args args) {
  co_await RealSeconds(answerSeconds);
  effect->Stop();  // otherwise it would go on when the player comes back
  OpenPanel(UIPanelDefine::RecruitResultPanel, args);
}
