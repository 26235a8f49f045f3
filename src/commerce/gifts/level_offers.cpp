/*
 * Runs two offers tied to the player's level: a recommended purchase with a reward, and an
 * exchange of points for one offer per level. Server messages update the per-player state in
 * offers, and the screens read it from there. The recommendation's screen opens by itself when its
 * reward has been bought. The exchange works the other way round: going to its screen sends a
 * request, and the answer fills the state and then opens the panel. An open exchange panel is
 * refreshed through PLAYERINFO, so the state has to be written before that event is posted.
 */
#include "commerce/gifts/level_offers.h"

#include "city/function_button.h"
#include "city/ids.h"
#include "city/level_manager_city.h"
#include "city/main_city_panel.h"
#include "commerce/gifts/ids.h"
#include "core/localization.h"
#include "core/per_player.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "player/role_data_center.h"
#include "scene/arrival.h"
#include "staticdata/commerce/activities.h"
#include "staticdata/shared/function_ids.h"
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/red_points.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

namespace {
// recommendation takes the values of LevelOffers::Recommendation. left, highest and taken belong
// to the exchange and keep their defaults until its first message.
struct Offers {
  int recommendation = LevelOffers::LvRecommend_None;
  bool isToBeShown = false;  // the reward of the recommended purchase hasn't been presented yet
  bool hasExchange = false;
  Countdown left;
  int highest = 0;
  // Levels whose offer was taken. As a set it ignores a level that is reported twice.
  std::set<int> taken;
};
PerPlayer<Offers> offers;
// The entry is there while the reward waits for the purchase. In the other states,
// LvRecommend_Already included, it is not offered.
OFFERED(Functions::LevelRecommend, offers->recommendation == LevelOffers::LvRecommend_Cannot);
OFFERED(Functions::LevelPreferential, offers->hasExchange);

// Lit once a day until the player opens the screen.
const RedPointRule offerDot("LevelRecommend", {EmDataType::PLAYERINFO},
                            [] { return offers->recommendation == LevelOffers::LvRecommend_Cannot; },
                            {.seenIn = UIPanelDefine::OperationLevelRecommendedPanel,
                             .shownAt = "levelRecommendRedPointShowTime"});

// Opens over the screen where the player has paid. If the payment is only confirmed later, in the city, it waits for its turn
// there.
void ShowWhatItBrought() {
  auto* panel = UIPanelDefine::OperationLevelRecommendedPanel;
  if (UIPanelManagerLocal::instance->CheckIsMainSceneAndOnlyMainCityUI())
    LevelManagerCity::ShowInTurn(panel);
  else
    OpenPanel(panel);
}
}  // namespace

namespace OperationActivityDataCenter {
void ShowRecommendPreferential(const GC_Show_Recommend_Preferential_Msg& message) {
  offers->recommendation = message.lvRecommend;
  // This can raise the flag but not clear it. If the message already reports LvRecommend_Already,
  // a flag raised earlier has to last until UpdateLevelRecommend uses it up.
  offers->isToBeShown |= message.lvRecommend == LevelOffers::LvRecommend_Cannot;
  offers->hasExchange = message.lvPreferential != LevelOffers::LvPreferential_None;
  MainCityUIPanel::RefreshOffers();
}
// Presents the reward once per purchase. From Cannot (1) to Already (3) the states differ, so the
// flag is up, the screen is requested and the flag falls; a repeated 3 equals the stored 3 and
// does nothing. If ShowRecommendPreferential stored the 3 first, the states are equal too, but the
// flag raised at Cannot still brings the screen. The comparison has to precede the assignment, or
// it would find no difference.
void UpdateLevelRecommend(int state) {
  offers->isToBeShown |= state != offers->recommendation;  // two kinds of messages report the same change, in any order
  offers->recommendation = state;
  // The state is tested first, so std::exchange clears the flag just for LvRecommend_Already and
  // other states leave it up.
  if (state == LevelOffers::LvRecommend_Already && std::exchange(offers->isToBeShown, false)) WhenArrived(ShowWhatItBrought);
  MainCityUIPanel::RefreshOffers();
}
void ShowLevelPreferential(const GC_Show_Level_Preferential_Msg& message) {
  offers->left = message.preferentialTime;
  offers->highest = message.preferentialLv;
  // The message carries the whole list, so older entries go first. UpdateLevelPreferential, in
  // contrast, adds a single level.
  offers->taken.clear();
  for (auto& one : message.list) offers->taken.insert(one.lv);
  // An exchange panel that is already open rebuilds itself on this event, so it needs no second
  // opening below.
  DynamicDataCenter::ReceiveData(EmDataType::PLAYERINFO);
  auto* scene = UIPanelManagerLocal::instance.Get();
  if (scene && !scene->IsPanelOpen(UIPanelDefine::OperationLevelPreferentialPanel))
    OpenPanel(UIPanelDefine::OperationLevelPreferentialPanel);
}
void UpdateLevelPreferential(const GC_Reward_Level_Preferential_Msg& message) {
  offers->left = message.preferentialTime;
  offers->taken.insert(message.lvPreferential.lv);
  DynamicDataCenter::ReceiveData(EmDataType::PLAYERINFO);
}
int64_t GetLevelPreferentialRemainTime() { return offers->left.Left(); }
// Tells just whether the offer was taken. A level above highest passes here as well; the panel's
// Init leaves such rows out.
bool IsLevelPreferentialItemAvaliable(int level) { return !offers->taken.contains(level); }
}  // namespace OperationActivityDataCenter

static void GC_Update_Level_Recommend(const GC_Update_Level_Recommend_Msg& message) {
  OperationActivityDataCenter::UpdateLevelRecommend(message.lvRecommend);
}
MESSAGES(LevelOfferGCMessage);
void LevelOfferGCMessage::CollectObservers() {
  using namespace OperationActivityDataCenter;
  On(ShowRecommendPreferential);
  On(GC_Update_Level_Recommend);
  On(ShowLevelPreferential);
  On(UpdateLevelPreferential);
}

class UIOperationLevelRecommendedPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, labelLevel);
  CHILD(Label, labelRechargeTip);
  CHILD(Button, buttonRecharge);
  OPTIONAL_CHILD(SceneObject, chooseText);
  OPTIONAL_CHILD(SceneObject, takenText);
  CHILD(AwardGridCtrl, awardGrid);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    int level = RoleDataCenter::Info().lv;
    auto row = LevelRecommendTemplateVODataCenter::GetTemplateVO(level);
    // Without a row for this level there is nothing to fill the screen with, so it closes before
    // the row is used.
    if (!row) {
      Log::Error(MUtils::Format("玩家当前等级={0}，没有等级推荐数据。", level));
      return CloseClick();
    }
    labelLevel->SetText(Get("Id_Op_LvRec_Congra", level));
    labelRechargeTip->SetText(Get("Id_Op_LvRec_Recharge_Tip", row->chargeID));
    // The button works just while the purchase is outstanding. After it, the same screen serves to
    // present the reward, with takenText in place of chooseText.
    buttonRecharge->SetInteractable(offers->recommendation == LevelOffers::LvRecommend_Cannot);
    bool isTaken = offers->recommendation == LevelOffers::LvRecommend_Already;
    if (chooseText) chooseText->SetActive(!isTaken);
    if (takenText) takenText->SetActive(isTaken);
    awardGrid->ShowAwards(std::array<RewardSlot, 4>{row->offer, row->second, row->third, row->fourth});
  }
  void OnRechargeBtn() {
    if (RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::Recharge)) OpenPanel(UIPanelDefine::UIRechargePanel);
  }
};
COMPONENT(UIOperationLevelRecommendedPanel, UIPanelCtrlBase, OnRechargeBtn);
PANEL(UIOperationLevelRecommendedPanel, UIPanelDefine::OperationLevelRecommendedPanel);

class UIOperationLevelPreferentialItem : public UISuperGridCell<Row<LevelRecommendTemplateVO>> {
 public:
  CHILD(AwardCtrl, award);
  CHILD(Label, levelLabel);
  CHILD(Button, button);
  CHILD(Label, priceLabel);
  void Show() override {
    award->SetRewardData({data->offer.kind, data->offer.id, data->offer.count});
    levelLabel->SetText(Get("Role_Lv_show", data->level));
    bool isTaken = !OperationActivityDataCenter::IsLevelPreferentialItemAvaliable(data->level);
    button->SetInteractable(!isTaken);
    priceLabel->SetText(isTaken ? Get("Task_button_gained") : Get("Id_Op_LvPref_Button", data->value));
  }
  // Hands the row to the method named in the string, OnExchangeBtn of the panel, so the two names
  // have to stay the same.
  void OnBtnClick() { CallAbove(*this, "OnExchangeBtn", Store(data)); }
};
COMPONENT(UIOperationLevelPreferentialItem, UISuperGridItemCtrl, OnBtnClick);

class UIOperationLevelPreferentialPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, labelJiFen);
  CHILD(UICountDownTimer, uiCountDownTimer);
  CHILD(UISuperGrid, uiItemList);
  TEMPLATE(UIOperationLevelPreferentialItem, item);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    uiItemList->StartAnew();
    Follow(EmDataType::PLAYERINFO, &UIOperationLevelPreferentialPanel::Init);
  }
  // Players with too few points are led to the screen for purchases, which bring points.
  void OnExchangeBtn(const Row<LevelRecommendTemplateVO>& row) {
    // With 250 points and an offer that costs 300 the player is led to the purchases; with exactly
    // 300 the request goes out.
    if (RoleDataCenter::Resources().lvPreferential < row->value) return OnRechargeBtn();
    // A refusal suggests that the shown state is out of date, so it is requested anew and
    // ShowLevelPreferential replaces it.
    LevelOfferCGMessage::CG_Reward_Level_Preferential(row->level, true).IfRefused([] {
      LevelOfferCGMessage::CG_Show_Level_Preferential();
    });
  }
  void OnRechargeBtn() {
    if (RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::Recharge)) OpenPanel(UIPanelDefine::UIRechargePanel);
  }

 private:
  void Init() {
    // Init runs again with each PLAYERINFO. The timer then restarts from the time still left, so a
    // refresh doesn't prolong the offer.
    uiCountDownTimer->StartCountDown(OperationActivityDataCenter::GetLevelPreferentialRemainTime());
    labelJiFen->SetText(Get("Id_Op_LvPref_Points", RoleDataCenter::Resources().lvPreferential));
    std::vector<Row<LevelRecommendTemplateVO>> rows;
    // Keeps the levels from 1 to highest: with highest 30, rows for 10, 20 and 30 stay and one for
    // 40 is dropped. With highest 0 the list is empty.
    for (auto* row : LevelRecommendTemplateVODataCenter::Rows())
      if (row->level >= 1 && row->level <= offers->highest) rows.push_back(row);
    std::ranges::sort(rows, {}, [](auto& row) { return row->level; });
    uiItemList->SetInfoList(rows, item);
  }
};
COMPONENT(UIOperationLevelPreferentialPanel, UIPanelCtrlBase, OnExchangeBtn, OnRechargeBtn);
PANEL(UIOperationLevelPreferentialPanel, UIPanelDefine::OperationLevelPreferentialPanel);
LEADS_TO(UIPanelDefine::OperationLevelPreferentialPanel, [](const Args&) {
  LevelOfferCGMessage::CG_Show_Level_Preferential();  // the panel opens with the answer
  return true;
});
