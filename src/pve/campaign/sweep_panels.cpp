/*
 * Holds three independent panels around fighting waves: the results of sweeps, the sale of more
 * fights, and the duel before a wave. The results appear row by row from a routine that runs on
 * after _OnOpen and has to be stopped before its rows are destroyed. The sale works out its limit
 * and price again in Refresh at every relevant data event, and the purchase uses what the last
 * Refresh stored. The duel panel notes which wave is being checked and then asks the server for
 * the opponent.
 */
#include "battle/duel/pvp_data_center.h"
#include "battle/hud/result_panel.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/lineup/ids.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/shops/shop_data_center.h"
#include "player/vip_privileges.h"
#include "player/vip_widgets.h"
#include "pve/campaign/battle_field_data_center.h"
#include "pve/campaign/ids.h"
#include "pve/campaign/sweep_results.h"
#include "scene/game_state.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/ids.h"

using namespace BattleFieldDataCenter;
using NorvikLocalization::Get;

COMPONENT(FbSaoDangResultUIItem, Component);
COMPONENT(FbSaoDangResultpanel, UIPanelCtrlBase, OnClick);
PANEL(FbSaoDangResultpanel, UIPanelDefine::FbSaoDangResultpanel);

void FbSaoDangResultpanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  auto result = args.Get<GC_War_End_Msg>(0);
  auto wave = BattleNormalSetVODataCenter::GetTemplateVO(result.waveId);
  // An unknown wave counts as having no multiplier. The two signs exclude each other, and both
  // stay hidden for any value but 2 or 3.
  int times = wave ? FbJieSuanWinUIPanel::rewardMultiplier(*wave) : 1;
  doubleRewardTip->SetActive(times == 2);
  tripleRewardTip->SetActive(times == 3);
  // The number of sweeps has to be read before the list is moved into ShowAll below.
  lblSaoDangTimes->SetText(Get("Fb_Complete_SD_Times", result.RewardsList.size()));
  // Removes the rows of an earlier result and stops its routine, so that two results never mix.
  Clear();
  // Hidden until ShowAll has shown the total.
  btnSureGo->SetActive(false);
  showing_ = ShowAll(std::move(result.RewardsList));
}
void FbSaoDangResultpanel::_OnClose() {
  // The panel can be closed halfway through the rows; the routine must not go on adding to it.
  Clear();
  ShopDataCenter::CheckIsShowBlackMarket();  // the sweeps may have opened the market
  UIPanelCtrlBase::_OnClose();
}
std::string FbSaoDangResultpanel::TitleOf(size_t sweep) const { return Get("Fb_Sweep_Wave", sweep); }

void FbSaoDangResultpanel::Clear() {
  // The routine stops first, since it could otherwise add rows to a list that is being cleared.
  // The exchange empties rows_ before the objects go, so the member doesn't hold rows that are
  // already destroyed.
  showing_.Stop();
  for (auto& row : std::exchange(rows_, {})) Destroy(&row->Owner());
  saodangScrollView->ResetPosition();
}
// Returns the seconds to wait before the next row. The animation is given 0.3 of the 0.6 seconds,
// so it is over before the next row appears.
float FbSaoDangResultpanel::Appear(FbSaoDangResultUIItem& row) {
  constexpr float springing = 0.3f, apart = 0.6f;
  UIAnimCenter::StartAnim(this, &row.Owner(), CurveMethod::Scale_Appear, springing);
  return apart;
}
// Copies the template row, fills it and lays out the stack again. The result is the waiting time
// from Appear, which ShowAll awaits.
float FbSaoDangResultpanel::AddRow(const std::string& title, const Rewards& rewards) {
  auto* row = item->Owner().Clone(saodangGrid)->Get<FbSaoDangResultUIItem>();
  row->Owner().SetActive(true);
  row->waveIndexlabel->SetText(title);
  row->awardGrid->ShowAwards(rewards);
  rows_.emplace_back(row);
  saodangGrid->Get<Stack>()->Reposition();
  return Appear(*row);
}
void FbSaoDangResultpanel::ScrollToEnd() {
  auto& view = *saodangScrollView;
  auto* panel = view.Owner().Get<Panel>();
  // The lower edge of the visible part, in the coordinates of the content. With the centre and the
  // offset at 0 and a height of 400 it is -200. Content that reaches down to -500 then gives a
  // target of 300, while content ending at -150 would give -50 and is held at 0, so a short list
  // doesn't move.
  float lowerEdge = panel->clipCenter.y + view.offset.y - static_cast<float>(panel->clipHeight) / 2;
  view.SpringTo({0, std::max(lowerEdge - view.ContentBounds().bottom, 0.f)});
}
// The server lists silver, diamonds and experience even if none were won.
static bool IsNothing(const RewardData& reward) { return reward.rewardKind <= ItemKinds::PlayerExp && reward.rewardCount < 1; }
// Takes the list by value because the routine outlives the call that starts it. For three sweeps
// the button comes after 0.8 + 4 * 0.6 = 3.2 seconds, the total being the fourth row.
Routine FbSaoDangResultpanel::ShowAll(std::vector<RewardsInfo> sweeps) {
  constexpr float before = 0.8f;
  co_await Seconds(before);
  Rewards all;
  for (size_t i = 0; i < sweeps.size(); ++i) {
    // Removed before the rewards are added up, so the empty entries appear neither in the sweep's
    // row nor in the total.
    std::erase_if(sweeps[i].rewardDataList, IsNothing);
    for (auto& reward : sweeps[i].rewardDataList) all.AddItem(reward.rewardKind, reward.rewardId, reward.rewardCount);
    // The row is added first and the pause follows, so the view scrolls once the row has finished
    // growing.
    co_await Seconds(AddRow(TitleOf(i + 1), sweeps[i].rewardDataList));
    ScrollToEnd();
  }
  // An empty total is only logged; its row and the button still appear, so the player can leave
  // the panel.
  if (all.empty()) Log::Error("Reward length is wrong!");
  co_await Seconds(AddRow(Get("Fb_Sweep_Total"), all));
  ScrollToEnd();
  btnSureGo->SetActive(true);
}

// Sells more fights for diamonds, as often as the VIP level allows. Opened with (level, wave, 1) it resets the fights of one
// wave; with (difficulty, 0) it adds a fight to all elite or all nightmare waves.
class FbResetUIPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, labelTitle);
  CHILD(Label, labelBuyTip);
  CHILD(Label, lableCost);
  CHILD(Label, labelRemainResetTimes);
  CHILD(SceneObject, canBuyGroup);
  CHILD(SceneObject, cannotBuyGroup);
  CHILD(Label, cannotBuyTip);
  CHILD(UIVIPCtrl, vipCtrl);
  CHILD(VipPrivilegeTipCtrl, vipPrivilegeCtrl);

  void _OnOpen(const Args& args) override {
    constexpr int reset = 1;
    // The number of arguments is tested first, because the form that buys fights passes only two.
    isReset_ = args.size() > 2 && args.Get<int>(2) == reset;
    auto& war = RoleDataCenter::War();
    // A purchase isn't tied to one wave. The highest wave of the chosen difficulty stands in for
    // it, so that Find and OnOkBtnClicked can tell elite from nightmare by its row.
    waveID_ = isReset_                                               ? args.Get<int>(1)
              : args.Get<EmFbDifficulty>(0) == EmFbDifficulty::Elite ? war.maxWaveEssence
                                                                     : war.maxHardWave;
    for (auto news : {EmDataType::BATTLE_FIELD_LEVEL_INFO, EmDataType::PLAYERINFO}) Follow(news, &FbResetUIPanel::Refresh);
    Refresh();
  }
  void _OnClose() override {}

  void OnOkBtnClicked() {
    CloseClick();
    // Both tests use left_ and cost_ from the last Refresh. The panel is closed already at this
    // point, so a refusal leaves just the tip.
    if (left_ < 1) return Tip("FB_0ResetTimes");
    if (RoleDataCenter::Resources().diamond < cost_) return Tip("Id_General_InsufficientDiamond");
    auto wave = BattleNormalSetVODataCenter::GetTemplateVO(waveID_);
    if (isReset_)
      WarCGMessage::CG_Reset_WaveInfo(waveID_, true);
    else if (wave && EnumCollection::IsElite(*wave))
      WarCGMessage::CG_Buy_EliteWaveTimes(true);
    else
      WarCGMessage::CG_Buy_HardWaveTimes(true);
  }
  void OnHigherVIPMoreTimesClicked() {
    CloseClick();
    OpenPanel(UIPanelDefine::UIRechargePanel, 0);
  }
  void OnRechareBtnClicked() {
    CloseClick();
    OpenPanel(UIPanelDefine::UIRechargePanel);
  }

 private:
  // How often something was bought, how often the VIP level allows it, and which price list and
  // privilege belong to it.
  struct Allowance {
    int used = 0, most = 0;
    BattleResetType price{};
    EmVipPriVilege privilege{};
  };
  Allowance Find() const {
    auto wave = BattleNormalSetVODataCenter::GetTemplateVO(waveID_, true);
    auto vip = RoleDataCenter::GetVipPrivilegeTemplateVo();
    // An empty allowance has nothing left, so Refresh shows the group that can't buy.
    if (!wave || !vip) return {};
    using enum BattleResetType;
    bool isElite = EnumCollection::IsElite(*wave), isNightmare = EnumCollection::IsNightmare(*wave);
    auto& war = RoleDataCenter::War();
    if (!isReset_)
      return isElite ? Allowance{war.eleteWaveBuyTimes, vip->replicaReset2, EliteBuy, EmVipPriVilege::EliteInstanceBuyTimes}
                     : Allowance{war.hardWaveBuyTimes, vip->hardReset1, NightmareBuy, EmVipPriVilege::NightmareInstanceBuyTimes};
    auto* info = GetWaveState(*wave);
    // A wave without a stored state hasn't been reset yet.
    int used = info ? info->resetTimes : 0;
    return isElite       ? Allowance{used, vip->replicaReset3, EliteReset, EmVipPriVilege::EliteInstanceResetTimes}
           : isNightmare ? Allowance{used, vip->hardReset2, NightmareReset, EmVipPriVilege::NightmareInstanceResetTimes}
                         : Allowance{used, vip->replicaReset, NormalReset, EmVipPriVilege::NormalInsanceResetTimes};
  }
  void Refresh() {
    auto allowance = Find();
    left_ = allowance.most - allowance.used;
    // Looks up the price of the next purchase: after 2 used ones it asks for the third. With none
    // left there is no next price to look up.
    auto price = left_ > 0 ? StaticDataCenter::GetBattleResetTemplate(allowance.price, allowance.used + 1) : nullptr;
    constexpr int unknown = 9999;
    // A missing price becomes a high number and not 0, so that it can't pass for a free purchase.
    cost_ = price ? price->useUp : unknown;
    labelTitle->SetText(Get(isReset_ ? "FB_InstanceResetting" : "FB_InstanceBuyTitle"));
    labelBuyTip->SetText(Get(isReset_ ? "FB_ResetInstanceTip" : "FB_BuyEliteTip"));
    // The server doesn't say how many elite fights were bought today, so their number is only shown once none is left.
    bool isCounted = left_ < 1 || allowance.price != BattleResetType::EliteBuy;
    labelRemainResetTimes->Owner().SetActive(isCounted);
    // With 5 allowed and 2 used this reads 3/5 in the first label's words, in one colour while
    // some are left and in another at none.
    labelRemainResetTimes->SetText(Get(isReset_ ? "FB_RemainResetTimes" : "FB_RemainBuyTimes",
                                       Str(left_ < 1 ? "[ff1800]" : "[5eff19]", left_, "/", allowance.most, "[-]")));
    lableCost->SetText(cost_);
    canBuyGroup->SetActive(left_ > 0);
    cannotBuyGroup->SetActive(left_ < 1);
    vipCtrl->SetVIP(RoleDataCenter::Info().vipLv);
    vipPrivilegeCtrl->vipPrivilege = allowance.privilege;
    vipPrivilegeCtrl->tipTextTemplateID = isReset_ ? "FB_HigherVIPMoreResetTimes" : "id_item_vip_explain";
    // Comes after the privilege and the text id, which belong to the kind of purchase found above.
    vipPrivilegeCtrl->SetCtrl();
    // Reads whether the tip is active after SetCtrl, which decides how the refusal is worded. It
    // has to be read before the tip may be hidden below for another reason.
    bool isMoreByVip = vipPrivilegeCtrl->Owner().ActiveSelf();
    cannotBuyTip->SetText(Get(!isMoreByVip ? "FB_0ResetTimes" : isReset_ ? "FB_ResetTimesIsZero" : "FB_BuyTimesIsZero"));
    if (!isCounted) vipPrivilegeCtrl->Owner().SetActive(false);
  }
  bool isReset_ = false;
  int waveID_ = 0, left_ = 0, cost_ = 0;
};
COMPONENT(FbResetUIPanel, UIPanelCtrlBase, OnOkBtnClicked, OnRechareBtnClicked, OnHigherVIPMoreTimesClicked);
PANEL(FbResetUIPanel, UIPanelDefine::FbResetUIPanel);

// The duel that has to be won before a wave can be fought. Opened with the wave.
class FbChallengeUIpanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblWaveDes);
  CHILD(Label, lblName);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // A wave without a duel row leaves both labels empty, and the enter button then does nothing.
    duel_ = BattlePvPCheckTemplateVODataCenter::GetTemplateVO(args.Get<int>(0), true);
    lblWaveDes->SetText(duel_ ? Get(duel_->descPvPCheck) : "");
    lblName->SetText(duel_ ? Get("FbChallengeUIpanel_NameTitle") + " " + Get(duel_->bossName) : "");
  }
  void OnEnterBtnClicked() {
    if (!duel_) return;
    // The wave and the expected duel are noted before the request goes out, so that they are in
    // place when the answer arrives.
    campaign->CurPVPCheckWaveID = duel_->ID;
    PvpDataCenter::Await({}, duel_->ID);
    WarCGMessage::CG_Pvp_CheckInfo(duel_->ID, true);
  }
  void OnBuZhengBtnClicked() { OpenPanel(UIPanelDefine::FormationPanel); }

 private:
  Row<BattlePvPCheckTemplateVO> duel_;
};
COMPONENT(FbChallengeUIpanel, UIPanelCtrlBase, OnEnterBtnClicked, OnBuZhengBtnClicked);
PANEL(FbChallengeUIpanel, UIPanelDefine::FbChallengeUIpanel);
