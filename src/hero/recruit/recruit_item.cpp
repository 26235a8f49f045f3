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

// With the item, or with diamonds where it is missing and they are taken too.
bool ShowPrice(UIIconCtrl& icon, const PubFreeTemplateVO& row) {
  bool withItem = !RecruitDataCenter::IsShowRemainAgain(row.ID);
  if (withItem)
    icon.SetInfo(row.item.id, row.item.kind, row.item.count);
  else
    icon.SetInfo(0, ItemKinds::Diamond, row.useDiamond);
  return withItem;
}
// After common, friends' and a camp's draws one more and ten more are offered; after others the same again, for the item or for
// diamonds.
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
  int64_t left = info && once->freeCD > 0 ? RecruitDataCenter::GetFreeCountdown(*info) : -1;
  if (left == 0) isOnceUseItem_ = true;
  onceConsumeFree->SetActive(left == 0);
  onceConsumeItem->Owner().SetActive(left != 0);
  countdownLable->Owner().SetActive(left > 0);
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
  isTenTimesTiped_ = false;
  MakeSureRecruitTen(!isTenthUseItem_);
}
bool UIRecruitItemCtrl::IsWaiting() const {
  bool isWaiting = draw_.IsOpen() || showing_.Running();
  if (isWaiting && !waitTip.empty()) UIPopTipsManager::PopText(NorvikLocalization::Get(waitTip));
  return isWaiting;
}

void UIRecruitItemCtrl::MakeSureRecruitOne(bool diamonds) {
  if (RoleDataCenter::HasRoomForHeroes(1) && Decide(recruitOnceID, diamonds)) SendToServer(recruitOnceID, diamonds);
}
void UIRecruitItemCtrl::MakeSureRecruitTen(bool diamonds) {
  if (!RoleDataCenter::HasRoomForHeroes(10) || !Decide(recruitTenTimesID, diamonds)) return;
  bool isSure = !asksBeforeTen || RecruitDataCenter::recruit->tenTimesTipIsClose || isTenTimesTiped_ ||
                recruitTenTimesID == RecruitTypes::Junior10;
  if (isSure) return SendToServer(recruitTenTimesID, diamonds);
  isTenTimesTiped_ = true;
  MUtils::ShowNotice(
      NorvikLocalization::Get("RecruitTenTimeTip"),
      [self = Handle(this), diamonds] {
        if (self) self->SendToServer(self->recruitTenTimesID, diamonds);
      },
      nullptr, LogPanelType::type_02, true, UIPanelDefine::RecruitPanel);
}

bool UIRecruitItemCtrl::Decide(int recruitID, bool diamonds) {
  auto draw = RecruitDataCenter::PlayRecruit(recruitID, diamonds);
  if (!draw.allowed) return false;
  isFree_ = draw.isFree;
  auto& state = *RecruitDataCenter::recruit;
  state.curPlayRecruitOnceID = recruitOnceID;
  state.curPlayRecruitTenID = recruitTenTimesID;
  auto one = [self = Handle(this)](bool diamonds) {
    if (self) self->MakeSureRecruitOne(diamonds);
  };
  auto ten = [self = Handle(this)](bool diamonds) {
    if (self) self->MakeSureRecruitTen(diamonds);
  };
  bool offersBoth = OffersBoth(recruitOnceID);
  state.againCallback = offersBoth || recruitID == recruitOnceID ? std::function<void(bool)>(one) : ten;
  state.againTenCallback = offersBoth ? std::function<void(bool)>(ten) : nullptr;
  return true;
}
void UIRecruitItemCtrl::SendToServer(int recruitID, bool diamonds) {
  if (UIPanelManagerLocal::instance) UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::RecruitResultPanel);
  // A draw that was refused leaves its listener behind, and only this one may show what comes.
  DynamicDataCenter::RemoveDataAndRelatedCallBack(EmDataType::RECRUIT_HERO);
  DynamicDataCenter::RequestData(EmDataType::RECRUIT_HERO, Bound(this, &UIRecruitItemCtrl::RecruitHero));
  auto row = PubFreeTemplateVODataCenter::GetTemplateVO(recruitID);
  if (!isFree_ && recruitID == RecruitTypes::Senior) SivaroSDK::SendAnalyticsEvt(SivaroSDK::RecruitOnce);
  if (!isFree_ && recruitID == RecruitTypes::Senior10) SivaroSDK::SendAnalyticsEvt(SivaroSDK::RecruitTenTimes);
  draw_ = RecruitCGMessage::CG_Hero_Recruit(recruitID, row->systemType, isFree_, diamonds);
}
void UIRecruitItemCtrl::RecruitHero(const Args& args) {
  DynamicDataCenter::RemoveCallBack(EmDataType::RECRUIT_HERO, Bound(this, &UIRecruitItemCtrl::RecruitHero));
  if (args.empty()) return;
  effect->Play();
  CallAbove(*this, "PlayDrawEffect", {});
  showing_ = DelayShow(args);
}
Routine UIRecruitItemCtrl::DelayShow(Args args) {
  co_await RealSeconds(answerSeconds);
  effect->Stop();  // else it goes on when the player comes back
  UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::RecruitResultPanel, args);
}
