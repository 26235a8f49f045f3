/*
 * Lists the kinds of daily fights, then the steps of a chosen kind, and gives the rewards of a
 * sweep their titles and motion. Types() condenses the static rows into one entry per kind, judged
 * by the player's level, VIP level and the day. A tap on an open kind passes its number to
 * UIDailyInstanceChoice, which puts the chosen step into the shared daily->curInstance; the fight,
 * the sweep and the result panel read it from there. The screens send requests and redraw from
 * shared data when the events they follow arrive.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/lineup/common_formation.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "player/stamina.h"
#include "pve/campaign/sweep_results.h"
#include "pve/daily/daily_instance_data_center.h"
#include "pve/daily/ids.h"
#include "staticdata/battle/waves.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/panel_gate.h"
#include "ui/purse.h"
#include "ui/red_dots.h"
#include "ui/super_grid.h"

using namespace DailyInstanceDataCenter;
using NorvikLocalization::Get;

// A kind of daily fight.
struct DailyInstanceType {
  Row<DailyInstanceTemplateVO> first;  // the first of its steps
  int limitLevel = 0;                  // the player's level that opens the lowest step
  bool isVipOk = true;                 // false: only a higher VIP level opens it
  bool isOpen = false;
};
// Whether the row of a VIP level lists this kind: some kinds are only open to those levels.
static bool Names(const VipPrivilegeTemplateVO& vip, int type) {
  return vip.dailyInstanceVip.find(std::to_string(type)) != std::string::npos;
}
static int GetUnlockVipLv(int type) {
  auto named = VipPrivilegeTemplateVODataCenter::First([=](auto& vip) { return Names(vip, type); });
  return named ? named->vipLv : 0;
}
static std::vector<DailyInstanceType> Types() {
  auto& role = RoleDataCenter::Info();
  auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(role.vipLv);
  std::map<int, DailyInstanceType> types;
  for (auto* row : DailyInstanceTemplateVODataCenter::Rows()) {
    // Such rows are dropped before they can create an entry, so below vipBattlestart a kind made
    // up of VIP rows is missing from the list instead of being shown as closed.
    if (row->isVip == 1 && role.vipLv < StaticDataCenter::GetConstVO()->campaign.vipBattlestart) continue;
    auto [known, isNew] = types.try_emplace(row->instanceType, DailyInstanceType{row, row->openLv});
    auto& type = known->second;
    // Has to stay above the check of isNew, because later rows of the kind count too: openLv 30,
    // 20 and 40 leave limitLevel at 20.
    type.limitLevel = std::min(type.limitLevel, row->openLv);
    if (!isNew) continue;
    type.isVipOk = row->isVip != 1 || (vip && Names(*vip, row->instanceType));
    type.isOpen = CheckDailyIsOpen(row->instanceType) && type.isVipOk && role.lv >= row->openLv;
  }
  std::vector<DailyInstanceType> all;
  for (auto& [id, type] : types) all.push_back(type);
  // false sorts before true, so open kinds lead, and the negated number puts higher kinds first
  // within each group. Open kinds 2 and 5 and closed kinds 3 and 7 come out as 5, 2, 7, 3.
  std::ranges::sort(all, {}, [](auto& type) { return std::pair(!type.isOpen, -type.first->instanceType); });
  return all;
}
static void AskForTimes(Component& screen, int type) {
  AskUntilTold(screen, [type] { return WarDailyCGMessage::CG_WarDaily_ChallengeTimes(type, true); });
}
static void AskForToday() {
  if (int type = GetCurrentInstanceType()) WarDailyCGMessage::CG_WarDaily_ChallengeTimes(type, false);
}
WHEN_OPENED(Functions::DailyInstance, AskForToday());

class UIDailyInstanceType : public UISuperGridCell<DailyInstanceType> {
 public:
  CHILD(UITextureCtrl, backTexture);
  CHILD(UIImageCtrl, nameImage);
  CHILD(UIImageCtrl, icon);
  CHILD(Label, lblName);
  CHILD(Label, openTime);
  CHILD(Label, condition);  // why it is closed
  CHILD(Label, vipTip);     // the VIP level that opens it
  CHILD(Label, times);
  CHILD(SceneObject, closed);
  CHILD(SceneObject, buyBtn);
  CHILD(UIRedPointServerCondition, redPoint);
  void Show() override {
    auto& row = *data.first;
    redPoint->SetParams(row.instanceType, 0, 0, 0, 0);
    redPoint->Register();
    backTexture->SetTexture(row.backgroundpic);
    nameImage->SetImage(row.background);
    icon->SetImage(row.icon);
    lblName->SetText(row.background > 0 ? "" : Get(row.instanceNameID1));  // the background picture contains the name
    openTime->SetText(Get(row.openNameID));
    closed->SetActive(!data.isOpen);
    buyBtn->SetActive(data.isOpen);
    times->SetText(data.isOpen ? TimesLeft(row.instanceType) : "");
    auto& role = RoleDataCenter::Info();
    // The level takes precedence over the day: at level 25, a closed kind with openLv 30 names
    // level 30 whatever the day. A kind closed by its VIP level alone gets the date text here, but
    // vipTip gives the VIP level.
    condition->SetText(data.isOpen ? "" : role.lv < row.openLv ? Get("D_Function_Daily_btn01", row.openLv) : Get("SifOpendate"));
    // 0 means that no VIP level has to be named. If the player has VIP 8 and the first row listing
    // the kind is VIP 6, the tip stays empty too, and TellWhyClosed() falls back on condition.
    int unlockVip = data.isVipOk ? 0 : GetUnlockVipLv(row.instanceType);
    vipTip->SetText(role.vipLv < unlockVip ? Get("DailyInstance_VIPLimit", unlockVip) : "");
  }
  void buyChallege() { BuyFight(data.first->instanceType); }
  void TellWhyClosed() {
    if (RoleDataCenter::Info().lv < data.limitLevel) return MUtils::ShowNoticeWithoutCancel(Get("DialyInstanceLevelNotice"));
    UIPopTipsManager::PopText(vipTip->text.empty() ? condition->text : vipTip->text);
  }
};
COMPONENT(UIDailyInstanceType, UISuperGridItemCtrl, buyChallege);

// All kinds of daily fights, the open ones first.
class UIDailyInstancePanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(UIDailyInstanceType, item);
  CHILD(UICountDownTimer, refreshTime);  // time until other kinds open
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    grid->SetCallBackFunction(this, &UIDailyInstancePanel::OnInstanceItemClick);
    // Must be set before PLAYERINFO is followed. OnReceivePlayerInfo() compares with it, and a
    // leftover 0 would make a player of VIP 3 look newly promoted and send the requests again.
    vipLevel_ = RoleDataCenter::Info().vipLv;
    RefreshPanel();
    Follow(EmDataType::DAILY_INSTANCE_INFO, &UIDailyInstancePanel::OnReceiveOpenStatus, false);
    Follow(EmDataType::DAILY_INSTANCE_CHALLEGE_TIME, &UIDailyInstancePanel::ShowTimes, false);
    Follow(EmDataType::PLAYERINFO, &UIDailyInstancePanel::OnReceivePlayerInfo);
  }
  void _OnResume() override { Ask(); }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    UIAnimCenter::StopAnim(this);
    fliesIn_ = true;
  }
  void OnInstanceItemClick(UIDailyInstanceType* type) {
    if (!type->data.isOpen) return type->TellWhyClosed();
    OpenPanel(UIPanelDefine::DailyInstanceChoice, type->data.first->instanceType);
  }
  void OnOpenEliteCopy() { OpenPanel(UIPanelDefine::EliteCopyPanel); }
  void Ask() {
    AskUntilTold(*this, [] { return WarDailyCGMessage::CG_WarDaily_Info(true); });
    for (auto& type : Types()) AskForTimes(*this, type.first->instanceType);
  }

 private:
  void OnReceivePlayerInfo() {
    int before = std::exchange(vipLevel_, RoleDataCenter::Info().vipLv);
    if (before < vipLevel_) Ask();
  }
  void OnReceiveOpenStatus() {
    // RefreshPanel() reads fliesIn_, so the flag is cleared only afterwards. Later messages then
    // redraw the grid without moving the entries, until a new day or another opening.
    RefreshPanel();
    fliesIn_ = false;
  }
  // The counts aren't part of the list. Show() reads them through TimesLeft(), so redrawing the
  // visible cells is enough.
  void ShowTimes() { grid->RefreshShowingItem(); }
  void RefreshPanel() {
    grid->SetInfoList(daily->openTypes ? Types() : std::vector<DailyInstanceType>(), item);
    if (fliesIn_) FlyIn();
    // The refresh is due at a stored server time plus the countdown. With 1,000,000 and 60,000
    // that is 1,060,000: at server time 1,020,000 there are 40,000 left, and from 1,060,000 on no
    // countdown is started.
    int64_t refresh = SystemDataCenter::receiveSerTimeMsgSerTime + SystemDataCenter::refreshCountDown;
    if (refresh > SystemDataCenter::GetServerTime())
      refreshTime->CountDownTo(refresh, [this] {
        // Set before the request goes out, because the grid is rebuilt in OnReceiveOpenStatus()
        // when the answer comes, and the flag has to be up by then.
        fliesIn_ = true;
        CallLater(&UIDailyInstancePanel::Ask, 1);
      });
  }
  // The entries fly in from above, one after another.
  void FlyIn() {
    // Each entry drops from y = 1000 to the place the grid has given it, so the grid must be
    // filled first. The time grows before each use: 0.8, 1.1 and 1.4 seconds for the first three
    // entries.
    float seconds = 0.5f;
    for (auto* cell : grid->Cells()) {
      auto place = cell->Owner().position;
      UIAnimCenter::StartAnim(this, &cell->Owner(), {place.x, 1000, 0}, place, CurveMethod::Pos_EaseOutElastic, seconds += 0.3f);
    }
  }
  int vipLevel_ = 0;
  bool fliesIn_ = false;  // whether the entries fly in: when the panel is opened again and on a new day
};
COMPONENT(UIDailyInstancePanel, UIPanelCtrlBase, OnOpenEliteCopy, Ask);
PANEL(UIDailyInstancePanel, UIPanelDefine::DailyInstance);
BELONGS_TO(UIPanelDefine::DailyInstance, Functions::DailyInstance);

class UIDailyInstanceItem : public UISuperGridCell<Row<DailyInstanceTemplateVO>> {
 public:
  CHILD(UIImageCtrl, badge);
  CHILD(Label, lblName);
  CHILD(Label, lockLabel);
  void Show() override {
    bool isReached = RoleDataCenter::Info().lv >= data->openLv;
    badge->SetImage(data->level);
    badge->grey = !isReached;
    lblName->SetText(Get(data->instanceNameID2));
    lockLabel->SetText(isReached ? "" : Get("DailyInstanceLimitLevel", data->openLv));
  }
};
COMPONENT(UIDailyInstanceItem, UISuperGridItemCtrl);

// The steps of one kind of daily fight. Opened with the kind.
class UIDailyInstanceChoice : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(UIDailyInstanceItem, item);
  CHILD(Label, title);
  CHILD(UIImageCtrl, rewardIcon);
  CHILDREN(UIIconCtrl, awards, 2);
  CHILDREN(Label, awardNums, 2);
  CHILD(Label, times);
  CHILD(Label, lblResumeTili);  // the stamina that each fight takes
  CHILD(UIButton3, challengeBtn);
  CHILD(UIButton3, sweepBtn);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    type_ = args.Get<int>(0);
    std::vector<Row<DailyInstanceTemplateVO>> steps;
    // Counting up from -1 makes this the index of the last open step, provided the rows come in
    // rising order of openLv. At level 45, listed steps with openLv 20, 40 and 60 give -1 + 1 + 1
    // = 1, the step for level 40.
    int reached = -1, level = RoleDataCenter::Info().lv;
    for (auto* row : DailyInstanceTemplateVODataCenter::Rows())
      if (row->instanceType == type_ && row->showLv <= level) {
        steps.emplace_back(row);
        reached += row->openLv <= level;
      }
    grid->SetCallBackFunction(this, &UIDailyInstanceChoice::OnInstanceItemClick);
    grid->SetInfoList(steps, item, false, true);
    RefreshDetail(reached >= 0 ? steps[static_cast<size_t>(reached)] : nullptr);
    if (reached >= 0) grid->SelectItem(reached);
    Follow(EmDataType::DAILY_INSTANCE_CHALLEGE_TIME, &UIDailyInstanceChoice::Refresh, false);
    Follow(EmDataType::PLAYERINFO, &UIDailyInstanceChoice::Refresh);
    Follow(EmDataType::DAILY_INSTANCE_INFO, &UIDailyInstanceChoice::CheckDay, false);
    AskForTimes(*this, type_);
    AskUntilTold(*this, [type = type_] { return WarDailyCGMessage::CG_WarDaily_Show_Hero(type, true); });
  }
  void OnClickCloseBtn() {
    SetInstance(nullptr);
    CloseClick();
  }
  void OnInstanceItemClick(UIDailyInstanceItem* step) {
    grid->SelectItem(step->nDataIndex, false, false);
    RefreshDetail(step->data);
  }
  void OnChallegeClick() {
    if (CanFight())
      CommonFormation::Edit(CommonFormation::DailyInstanceTag, [type = type_] {
        // The kind is a copy, but the step is read from daily->curInstance when this runs, so it
        // must still be set then.
        LoadXYHeroFromPlayerprefs(type, false);
        WarDailyCGMessage::CG_WarDaily_Challenge(daily->curInstance->ID, true);
      });
  }
  void OnSaoDangClick() {
    // May be null. The test for an earlier fight is then skipped and CanFight() refuses instead,
    // since it treats missing counts as no fights left.
    auto* counts = GetSubCustomsCountData(type_);
    if (daily->curInstance && counts && counts->isFirst < 1) return Tip("DailyInstanceNotFighted");
    if (CanFight())
      CommonFormation::Edit(CommonFormation::DailyInstanceTag, [type = type_] {
        LoadXYHeroFromPlayerprefs(type, true);
        WarDailyCGMessage::CG_WarDaily_Sweeps(daily->curInstance->ID, 1, true);
      });
  }
  void OnAddChallegeClick() { BuyFight(type_); }
  void OnHelpClick() {
    if (daily->curInstance) UIHelpPanel::Show(Get(daily->curInstance->battleMode));
  }

 private:
  // Closes the screen if a new day has closed this kind of fight.
  void CheckDay() {
    if (CheckDailyIsOpen(type_)) return;
    Tip("SifOpendate");
    CloseClick();
  }
  void RefreshDetail(const Row<DailyInstanceTemplateVO>& instance) {
    // Must come first: Refresh() takes the step from daily->curInstance, not from a parameter.
    SetInstance(instance);
    Refresh();
  }
  int Cost() const {
    // Needs a chosen step, which both callers test before they get here. A step without a battle
    // row costs 0, so the stamina check then passes.
    auto wave = BattleNormalSetVODataCenter::GetTemplateVO(daily->curInstance->battleID, true);
    return wave ? wave->powerCast : 0;
  }
  // If the fight isn't possible, tells the player why.
  bool CanFight() {
    auto& step = daily->curInstance;
    auto* counts = GetSubCustomsCountData(type_);
    // Step, level, fights left and stamina are checked in this order, and the first failure is the
    // one told. The null test has to lead because openLv and Cost() need a step.
    if (!step || RoleDataCenter::Info().lv < step->openLv) {
      UIPopTipsManager::PopText(step ? Get("DailyInstanceLimitLevel", step->openLv) : Get("DailyInstance_NotChoose_Wave"));
      return false;
    }
    if (!counts || counts->surplusFightCount < 1) {
      Tip("DailyInstanceChallegeLess");
      return false;
    }
    if (RoleDataCenter::GetStrength().value >= Cost()) return true;
    OpenPanel(UIPanelDefine::StrengthEnergyBuyPanel, ItemKinds::Strength);
    return false;
  }
  void Refresh() {
    auto& step = daily->curInstance;
    auto* counts = GetSubCustomsCountData(type_);
    bool isReached = step && RoleDataCenter::Info().lv >= step->openLv;
    title->SetText(step ? Get(step->instanceNameID2) : "");
    rewardIcon->SetImage(step ? step->icon : 0);
    // Previews fill the award slots in order. With one preview the second slot is hidden, and
    // previews beyond the last slot aren't shown.
    auto pays = step ? step->Pays() : std::vector<DailyInstanceTemplateVO::Preview>();
    for (size_t i = 0; i < awards.size(); ++i) {
      bool isThere = i < pays.size();
      awards[i]->Owner().SetActive(isThere);
      awardNums[i]->SetText("");
      if (!isThere) continue;
      auto& shown = pays[i];
      awards[i]->SetInfo(shown.id, shown.kind);
      awardNums[i]->SetText(Str(MUtils::FormatNumber(shown.least), "-", MUtils::FormatNumber(shown.most), " ",
                                GetCommonItemInfo(shown.kind, shown.id).myName));
    }
    times->SetText(TimesLeft(type_));
    lblResumeTili->Owner().SetActive(bool(step));
    lblResumeTili->SetText(step ? std::to_string(Cost()) : "");
    challengeBtn->SetState(isReached);
    // Mirrors the conditions of OnSaoDangClick(), but only for the look of the button. isReached
    // has to come first: it implies a chosen step, without which Cost() can't be called.
    sweepBtn->SetState(isReached && counts && counts->isFirst > 0 && counts->surplusFightCount > 0 &&
                       RoleDataCenter::GetStrength().value >= Cost());
    challengeBtn->interactable = sweepBtn->interactable = true;  // a tap on a grey button tells why it is grey
  }
  int type_ = 0;
};
COMPONENT(UIDailyInstanceChoice, UIPanelCtrlBase, OnClickCloseBtn, OnChallegeClick, OnSaoDangClick, OnAddChallegeClick,
          OnHelpClick);
PANEL(UIDailyInstanceChoice, UIPanelDefine::DailyInstanceChoice);

// The rewards of a swept daily fight; each row names its step.
class UIDailySaoDangResultPanel : public FbSaoDangResultpanel {
 protected:
  // The index is ignored: a sweep request names a single step, so every row gets the same title.
  std::string TitleOf(size_t) const override {
    return Get("Daily_Sweep_stage", daily->curInstance ? daily->curInstance->Step() : 0);
  }
  // Each item takes a little longer to grow than the one before.
  float Appear(FbSaoDangResultUIItem& row) override {
    float seconds = 0;
    for (auto& cell : row.awardGrid->Cells())
      if (cell->Owner().ActiveSelf()) {
        // Hidden cells are skipped and add no time. Three visible ones get 0.2, 0.3 and 0.4
        // seconds.
        seconds = seconds > 0 ? seconds + 0.1f : 0.2f;
        UIAnimCenter::StartAnim(this, &cell->Owner(), glm::vec3(0.01f), glm::vec3(1), CurveMethod::Scale_EastIn, seconds);
      }
    return seconds;
  }
};
COMPONENT(UIDailySaoDangResultPanel, FbSaoDangResultpanel);
PANEL(UIDailySaoDangResultPanel, UIPanelDefine::DailySaoDangResultPanel);
