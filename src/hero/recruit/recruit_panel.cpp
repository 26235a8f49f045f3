#include "core/localization.h"
#include "core/notices.h"
#include "engine/clock.h"
#include "hero/hero_bag.h"
#include "hero/recruit/recruit_data_center.h"
#include "net/data_bus.h"
#include "net/system_module.h"
#include "player/role_data_center.h"
#include "ui/countdown.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/purse.h"

namespace {
constexpr float effectSeconds = 1.5f;  // between the answer and the heroes
constexpr float patience = 10;         // for an answer; then the player may try again
}  // namespace

class UIRecruitPanel;

// One kind of recruiting: its price for one draw and for ten, and the time to the next free one.
class UIRecruitItemCtrl : public Component {
 public:
  SETTING(int, recruitOnceID, RecruitTypes::LimitRecruitOne);
  SETTING(int, recruitTenTimesID, RecruitTypes::LimitRecruitTen);
  CHILD(UIIconCtrl, consumeItem);  // what it takes, with how many the player has
  CHILD(UIIconCtrl, onceConsumeItem);
  CHILD(UIIconCtrl, tenTimesConsumeItem);
  CHILD(SceneObject, onceConsumeFree);
  CHILD(UICountDownTimer, countdownLable);

  void SetData() {
    auto once = PubFreeTemplateVODataCenter::GetTemplateVO(recruitOnceID, true);
    auto ten = PubFreeTemplateVODataCenter::GetTemplateVO(recruitTenTimesID, true);
    if (!once || !ten) return;
    consumeItem->SetInfo(once->item.id, once->item.kind, RoleDataCenter::GetMoneyNum(once->item.kind, once->item.id));
    isOnceUseItem_ = ShowPrice(*onceConsumeItem, *once);
    isTenthUseItem_ = ShowPrice(*tenTimesConsumeItem, *ten);
    auto* info = RecruitDataCenter::GetRecruitInfo(recruitOnceID);
    int64_t left = info && once->freeCD > 0 ? RecruitDataCenter::GetFreeCountdown(*info) : -1;
    onceConsumeFree->SetActive(left == 0);
    onceConsumeItem->Owner().SetActive(left != 0);
    countdownLable->Owner().SetActive(left > 0);
    if (left > 0) countdownLable->StartCountDown(left, [self = Handle(this)] { if (self) self->SetData(); });
  }
  void OnRecruitOnceClick() { if (!IsWaiting()) MakeSureRecruitOne(!isOnceUseItem_); }
  void OnRecruitTenClick() { if (!IsWaiting()) MakeSureRecruitTen(!isTenthUseItem_); }

 private:
  // With the item, or with diamonds where it is missing and they are taken too.
  static bool ShowPrice(UIIconCtrl& icon, const PubFreeTemplateVO& row) {
    bool withItem = row.useDiamond <= 0 || RoleDataCenter::Has(row.item);
    if (withItem) icon.SetInfo(row.item.id, row.item.kind, row.item.count);
    else icon.SetInfo(0, ItemKinds::Diamond, row.useDiamond);
    return withItem;
  }
  bool IsWaiting() const { return Clock::RealTime() < waitsUntil_; }

  void MakeSureRecruitOne(bool diamonds) {
    if (RoleDataCenter::HasRoomForHeroes(1)) Recruit(recruitOnceID, diamonds);
  }
  void MakeSureRecruitTen(bool diamonds) {
    if (!RoleDataCenter::HasRoomForHeroes(10)) return;
    if (RecruitDataCenter::recruit->tenTimesTipIsClose || recruitTenTimesID == RecruitTypes::Junior10) return Recruit(recruitTenTimesID, diamonds);
    MUtils::ShowNotice(NorvikLocalization::Get("RecruitTenTimeTip"), [self = Handle(this), diamonds] {
      if (self) self->Recruit(self->recruitTenTimesID, diamonds);
    }, nullptr, LogPanelType::type_02, true, UIPanelDefine::RecruitPanel);
  }
  void Recruit(int recruitID, bool diamonds) {
    auto draw = RecruitDataCenter::PlayRecruit(recruitID, diamonds);
    if (!draw.allowed) return;
    auto& state = *RecruitDataCenter::recruit;
    auto one = [self = Handle(this)](bool diamonds) { if (self) self->MakeSureRecruitOne(diamonds); };
    auto ten = [self = Handle(this)](bool diamonds) { if (self) self->MakeSureRecruitTen(diamonds); };
    bool hasOnlyItem = PubFreeTemplateVODataCenter::GetTemplateVO(recruitOnceID, true)->useDiamond <= 0;
    // Where only the item pays, one more draw and ten more are offered; else the same again, for the item or for diamonds.
    state.againCallback = hasOnlyItem || recruitID == recruitOnceID ? std::function<void(bool)>(one) : ten;
    state.againTenCallback = hasOnlyItem ? std::function<void(bool)>(ten) : nullptr;
    if (UIPanelManagerLocal::instance) UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::RecruitResultPanel);
    waitsUntil_ = Clock::RealTime() + patience;
    // A draw that was refused leaves its listener behind, and only this one may show what comes.
    DynamicDataCenter::RemoveDataAndRelatedCallBack(EmDataType::RECRUIT_HERO);
    DynamicDataCenter::RequestData(EmDataType::RECRUIT_HERO, Bound(this, &UIRecruitItemCtrl::RecruitHero));
    auto row = PubFreeTemplateVODataCenter::GetTemplateVO(recruitID);
    RecruitCGMessage::CG_Hero_Recruit(recruitID, row->systemType, draw.isFree, diamonds, true);
  }
  void RecruitHero(const Args& args) {
    DynamicDataCenter::RemoveCallBack(EmDataType::RECRUIT_HERO, Bound(this, &UIRecruitItemCtrl::RecruitHero));
    if (!args.empty()) DelayShow(args);
  }
  Routine DelayShow(Args args) {
    co_await RealSeconds(effectSeconds);
    waitsUntil_ = 0;
    UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::RecruitResultPanel, args);
  }

  bool isOnceUseItem_ = true, isTenthUseItem_ = true;
  double waitsUntil_ = 0;
};
COMPONENT(UIRecruitItemCtrl, Component, OnRecruitOnceClick, OnRecruitTenClick);

class UIRecruitPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIRecruitItemCtrl, juniorRecruit);
  CHILD(UIRecruitItemCtrl, seniorRecruit);
  CHILD(UIRecruitItemCtrl, friendRecruit);
  CHILD(ProgressBar, pubScore);
  CHILD(Label, lblScore);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    SystemCGMessage::CG_OpenPanle(1, false);
    RecruitCGMessage::CG_Show_Recruit(true);
    for (auto type : {EmDataType::PLAYERINFO, EmDataType::ITEM_IN_SLOT, EmDataType::RECRUIT_SHOW}) Follow(type, &UIRecruitPanel::Refresh, false);
    Refresh();
  }
  void OnPreviewClick() { uimgr->OpenPanel(UIPanelDefine::RecruitPreviewPanel, Args::Of(0)); }

 private:
  void Refresh() {
    for (auto* kind : {&juniorRecruit, &seniorRecruit, &friendRecruit}) (*kind)->SetData();
    constexpr int scoreDraw = 11;
    auto row = PubFreeTemplateVODataCenter::GetTemplateVO(scoreDraw, true);
    if (!row || row->item.count <= 0) return;
    int score = RoleDataCenter::Resources().pubscore;
    pubScore->value = std::clamp(static_cast<float>(score) / static_cast<float>(row->item.count), 0.f, 1.f);
    lblScore->SetText(Str(score, "/", row->item.count));
  }
};
COMPONENT(UIRecruitPanel, UIPanelCtrlBase, OnPreviewClick);
PANEL(UIRecruitPanel, UIPanelDefine::RecruitPanel);
