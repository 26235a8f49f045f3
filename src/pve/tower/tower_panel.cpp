// The infinite tower's screen, with the pages that lie on it.
#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "player/player_face.h"
#include "player/role_data_center.h"
#include "pve/tower/infinite_tower.h"
#include "scene/game_state.h"
#include "staticdata/battle/growth.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/gear/drops.h"
#include "staticdata/shared/attributes.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/hidden_floors.h"
#include "ui/buttons.h"
#include "ui/help_panel.h"
#include "ui/purse.h"
#include "ui/reward_panel.h"

using namespace InfiniteTowerDataCenter;
using NorvikLocalization::Get;

namespace {
constexpr int passes = 3;
std::string NameOf(int heroId) {
  auto row = HeroTemplateVODataCenter::GetTemplateVO(heroId, true);
  return row ? Get(row->nameType) : "";
}
int BossOf(int pass) {
  auto& bosses = tower->floorInfo.passRoleList;
  return pass >= 1 && pass <= std::ssize(bosses) ? bosses[static_cast<size_t>(pass) - 1].passRole : 0;
}
void EditLineup() { UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::ArenaLineUpPanel); }

// A floor's box holds more with each three stars.
Rewards BoxOf(int floor, int stars) {
  Rewards box;
  for (int pass = 1; pass <= passes; ++pass)
    if (auto row = RowOf(floor, pass, passes); row && (pass == 1 || stars >= pass * 3))
      for (auto& reward : row->box)
        if (reward) box.AddItem(reward.kind, reward.id, reward.count);
  return box;
}
}  // namespace

class InfiniteTowerLevelCtrl : public Component {
 public:
  CHILD(Label, bossName);
  CHILD(SceneObject, canChallengeStatus);
  CHILD(SceneObject, cannotChallengeStatus);
  CHILD(SceneObject, successMark);
  CHILDREN(StarCtrl, stars, passes);

  void SetData(int pass) {
    auto& climb = tower->climbInfo;
    auto& won = climb.passStarList;
    bool isWon = pass < climb.pass;
    int has = pass <= std::ssize(won) ? won[static_cast<size_t>(pass) - 1].starcount : 0;
    bossName->SetText(Str(MUtils::Format(Get("Id_General_LevelNumber"), pass), " ", NameOf(BossOf(pass))));
    canChallengeStatus->SetActive(pass == climb.pass);
    cannotChallengeStatus->SetActive(pass > climb.pass);
    successMark->SetActive(isWon);
    for (int i = 0; i < passes; ++i) stars[static_cast<size_t>(i)]->Switch(i < has);
  }
  void OnClick() { CallAbove(*this, "OnLevelCtrlClicked", Store(Owner().IndexInParent() + 1)); }
};
COMPONENT(InfiniteTowerLevelCtrl, Component, OnClick);

class ChooseAttributeItemCtrl : public Component {
 public:
  CHILD(Label, labelCost);
  CHILD(Label, labelAttributeName);
  CHILD(UIImageCtrl, attributeIcon);

  // Whoever has no star at all is given one for nothing.
  void SetData(const AddAtt& offer) {
    offer_ = offer;
    auto row = StaticDataCenter::GetAttributeBonusTemplate(offer.attid);
    needStars_ = tower->climbInfo.currentstar == 0 || !row ? 0 : row->useStar;
    labelAttributeName->SetText(BonusText(offer));
    attributeIcon->SetImage(MUtils::GetAttributeIcon(static_cast<EmHeroAttributes>(offer.atttype)));
    labelCost->SetText(std::to_string(needStars_));
  }
  void OnClick() {
    if (tower->climbInfo.currentstar < needStars_) return UIPopTipsManager::PopText(Get("Id_General_InsufficientItem"));
    ClimbCGMessage::CG_Select_Att(offer_.attid, true);
    CallAbove(*this, "OnAttributeClicked", {});
  }

 private:
  AddAtt offer_;
  int needStars_ = 0;
};
COMPONENT(ChooseAttributeItemCtrl, Component, OnClick);

class InfiniteTowerPanelChooseAttributePage : public Component {
 public:
  CHILD(Label, availableStars);
  CHILD(SceneObject, tip1);  // with stars to spend,
  CHILD(SceneObject, tip2);  // and without
  CHILDREN(ChooseAttributeItemCtrl, itemCtrlArray, 3);

  void Show() {
    auto& climb = tower->climbInfo;
    Owner().SetActive(true);
    tip1->SetActive(climb.currentstar != 0), tip2->SetActive(climb.currentstar == 0);
    availableStars->SetText(std::to_string(climb.currentstar));
    for (size_t i = 0; i < itemCtrlArray.size(); ++i) {
      bool isThere = i < climb.selectAttList.size();
      itemCtrlArray[i]->Owner().SetActive(isThere);
      if (isThere) itemCtrlArray[i]->SetData(climb.selectAttList[i]);
    }
  }
  void OnAttributeClicked() { Owner().SetActive(false); }
  void OnCloseBtnClicked() {
    Owner().SetActive(false);
    CallAbove(*this, "ShowMysteriousOrTreasure", {});
  }
};
COMPONENT(InfiniteTowerPanelChooseAttributePage, Component, OnAttributeClicked, OnCloseBtnClicked);

// All bonuses of the climb.
class InfiniteTowerPanelAdditionalAttributesPage : public Component {
 public:
  CHILDREN(Label, attributes, EmHeroAttributes::MagDefense);
  void Show() {
    Owner().SetActive(true);
    for (size_t i = 0; i < attributes.size(); ++i) {
      int type = static_cast<int>(i) + 1;
      auto& all = tower->climbInfo.addAttList;
      auto bonus = std::ranges::find(all, type, &AddAtt::atttype);
      attributes[i]->SetText(BonusText(bonus == all.end() ? AddAtt{.atttype = type} : *bonus));
    }
  }
  void OnClick() { Owner().SetActive(false); }
};
COMPONENT(InfiniteTowerPanelAdditionalAttributesPage, Component, OnClick);

// Tells at the start of a climb which bonus it begins with.
class InfiniteTowerPanelExtraRewardAttributeTipPage : public Component {
 public:
  CHILD(Label, extraAttribute);
  void Show() {
    auto& climb = tower->climbInfo;
    bool isStart = tower->floorInfo.steps == 1 && climb.pass == 1 && climb.GoesOn();
    if (!isStart || climb.addAttList.empty()) return;
    extraAttribute->SetText(BonusText(climb.addAttList[0]));
    Owner().SetActive(true);
  }
  void OnOkClicked() { Owner().SetActive(false); }
};
COMPONENT(InfiniteTowerPanelExtraRewardAttributeTipPage, Component, OnOkClicked);

class InfiniteTowerPanelInfiniteTreasurePage : public Component {
 public:
  CHILD(UIIconCtrl, itemCtlr);
  CHILD(Label, orgPrice);
  CHILD(Label, curPrice);
  CHILD(Label, discount);  // tenths of the price
  CHILD(SceneObject, buyBtn);
  CHILD(SceneObject, purchasedBtn);

  void Show() {
    Owner().SetActive(true);
    SetBuyStatus();
    auto row = StaticDataCenter::GetTreasureTemplate(tower->expandInfo.precious);
    price_ = row ? row->agioPrice : 0;
    if (!row) return;
    itemCtlr->SetInfo(row->item.id, row->item.kind, row->item.count);
    orgPrice->SetText(std::to_string(row->price));
    curPrice->SetText(std::to_string(row->agioPrice));
    double tenths = 10.0 * row->agioPrice / std::max(row->price, 1);
    discount->SetText(MUtils::Format(tenths - std::floor(tenths) < 0.1 ? "{0:F0}" : "{0:F1}", tenths));
  }
  void SetBuyStatus() {
    buyBtn->SetActive(tower->expandInfo.preciousstatus == GC_Climb_ExpandInfo_Msg::OnSale);
    purchasedBtn->SetActive(tower->expandInfo.preciousstatus == GC_Climb_ExpandInfo_Msg::Bought);
  }
  void OnBuyBtnClicked() {
    if (price_ > 0 && CanPay({ItemKinds::Diamond, 0, price_})) ClimbCGMessage::CG_Buy_Precious(true);
  }
  void OnClick() { Owner().SetActive(false); }

 private:
  int price_ = 0;
};
COMPONENT(InfiniteTowerPanelInfiniteTreasurePage, Component, OnBuyBtnClicked, OnClick);

class InfiniteTowerPanelMysteriousFloorPage : public Component {
 public:
  CHILD(Label, bossName);
  CHILD(Label, recommendPower);
  CHILD(AwardGridCtrl, awardGrid);
  void Show() {
    auto row = StaticDataCenter::GetMysticalTemplate(tower->expandInfo.hiddenpass);
    if (!row) return;
    Owner().SetActive(true);
    bossName->SetText(NameOf(row->heroID));
    recommendPower->SetText(std::to_string(row->fightingForce));
    constexpr size_t shown = 3;
    awardGrid->ShowAwards(std::span(row->rewards).first(shown));
  }
  void OnChallengeBtnClicked() { ChallengeMysteriousFloor(); }
  void OnEmbattleBtnClicked() { EditLineup(); }
  void OnCloseBtnClicked() { Owner().SetActive(false); }
};
COMPONENT(InfiniteTowerPanelMysteriousFloorPage, Component, OnChallengeBtnClicked, OnEmbattleBtnClicked, OnCloseBtnClicked);

// What a sweep has brought: of each pass that it won, and of the floor's box.
class InfiniteTowerPanelSweepResultPage : public Component {
 public:
  CHILDREN(SceneObject, awardCtrlArray, passes);
  CHILDREN(Label, levelTitleArray, passes);
  CHILDREN(Label, awardACountArray, passes);
  CHILDREN(Label, awardBCountArray, passes);
  CHILD(AwardGridCtrl, awardGrid);

  void Show(const Tower::Sweep& sweep) {
    Owner().SetActive(true);
    int stars = sweep.stars + 3 * (passes + 1 - sweep.pass);
    Rewards box;
    size_t lines = 0;
    for (int pass = 1; pass <= passes; ++pass) {
      auto row = RowOf(sweep.floor, pass, passes);
      if (row && stars >= pass * 3 && sweep.stars < pass * 3)
        for (auto& reward : row->box)
          if (reward) box.AddItem(reward.kind, reward.id, reward.count);
      if (!row || pass < sweep.pass) continue;
      levelTitleArray[lines]->SetText(MUtils::Format(Get("Id_InfiniteTower_LevelX"), Get(Str("Id_General_", pass))));
      awardACountArray[lines]->SetText(std::to_string(row->rewards[0].count));
      awardBCountArray[lines++]->SetText(std::to_string(row->rewards[1].count));
    }
    for (size_t i = 0; i < awardCtrlArray.size(); ++i) awardCtrlArray[i]->SetActive(i < lines);
    awardGrid->ShowAwards(box);
  }
  void OnOkBtnClicked() {
    Owner().SetActive(false);
    CallAbove(*this, "Refresh", {});
  }
};
COMPONENT(InfiniteTowerPanelSweepResultPage, Component, OnOkBtnClicked);

class InfiniteTowerPanel : public UIPanelCtrlBase {
 public:
  CHILD(PlayerFaceCtrl, player);
  CHILD(Label, playerPower);
  CHILD(Label, bestScoresInHistory);
  CHILD(Label, curScores);
  CHILD(Label, availableStars);
  CHILD(Label, attributeAddition);
  CHILD(Label, floorNumber);
  CHILD(Label, passCondition);
  CHILD(SceneObject, floorGroup);  // while the climb goes on
  CHILD(SceneObject, resetGroup);  // once it has ended
  CHILD(Toggle, skipPlayToggle);
  CHILD(UIButton3, resetBtn);
  CHILD(Label, resetCost);
  CHILD(Label, resetTimes);
  CHILD(Label, failedTipText);
  CHILD(SceneObject, mysteriousFloorBtn);
  CHILD(SceneObject, infiniteTreasureBtn);
  CHILDREN(InfiniteTowerLevelCtrl, levelCtrlArray, passes);
  CHILD(InfiniteTowerPanelChooseAttributePage, chooseAttributePage);
  CHILD(InfiniteTowerPanelInfiniteTreasurePage, infiniteTreasurePage);
  CHILD(InfiniteTowerPanelMysteriousFloorPage, mysteriousFloorPage);
  CHILD(InfiniteTowerPanelSweepResultPage, sweepResultPage);
  CHILD(InfiniteTowerPanelAdditionalAttributesPage, additionalAttributePage);
  CHILD(InfiniteTowerPanelExtraRewardAttributeTipPage, extraRewardAttributeTipPage);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    skipPlayToggle->Owner().SetActive(Main::myIcon == 1);
    skipPlayToggle->Set(PvpDataCenter::duel->isSkipped);
    Follow(EmDataType::PLAYERINFO, &InfiniteTowerPanel::SetPlayerInfo);
    Follow(EmDataType::INFINITE_TOWER_INFO, &InfiniteTowerPanel::Refresh, false);
    SetPlayerInfo();
    Refresh();
  }
  void CloseClick() override { Main::IsInTower() ? Main::StartCityScene() : UIPanelCtrlBase::CloseClick(); }

  // All that the stored state says; then, one after another, what is new.
  void Refresh() {
    if (sweepResultPage->Owner().ActiveSelf()) return;  // it stays until the player has seen it
    if (std::exchange(tower->sweep.isDone, false)) return sweepResultPage->Show(tower->sweep);
    auto& climb = tower->climbInfo;
    auto& extra = tower->expandInfo;
    int floor = tower->floorInfo.steps;
    bestScoresInHistory->SetText(std::to_string(climb.historymaxstar));
    curScores->SetText(std::to_string(climb.todaymaxstar));
    availableStars->SetText(std::to_string(climb.currentstar));
    attributeAddition->SetText(climb.addAttList.empty() ? "" : BonusText(climb.addAttList[0]) + "...");

    floorGroup->SetActive(climb.GoesOn()), resetGroup->SetActive(!climb.GoesOn());
    floorNumber->SetText(MUtils::Format(Get("Id_General_Floor2"), floor));
    if (auto row = RowOf(floor, 1, 1)) passCondition->SetText(GetPassConditionText(*row));
    for (int pass = 1; pass <= passes; ++pass) levelCtrlArray[static_cast<size_t>(pass) - 1]->SetData(pass);
    failedTipText->SetText(MUtils::Format(Get("Id_InfiniteTower_FailedTip"), floor));
    resetBtn->SetState(climb.resetcount > 0);
    resetTimes->SetText(Str(climb.resetcount, "/", ResetsADay()));
    resetCost->SetText(std::to_string(ResetCost()));
    mysteriousFloorBtn->SetActive(extra.hiddenpassstatus == 1);
    infiniteTreasureBtn->SetActive(extra.preciousstatus > 0);
    infiniteTreasurePage->SetBuyStatus();
    if (!isTelling_) TellNews();
  }
  void ShowMysteriousOrTreasure() {
    if (std::exchange(tower->isInfiniteTreasureNewOpen, false)) {
      tower->isInfiniteTreasureOpened = true;
      return infiniteTreasurePage->Show();
    }
    if (!std::exchange(tower->isMysteriousFloorNewOpen, false)) return;
    tower->isMysteriousFloorOpened = true;
    int function = StaticDataCenter::GetConstVO()->campaign.mysticalLayer;
    uimgr->OpenPanel(UIPanelDefine::UIOpenFunctionPanel, Args::Of(function, mysteriousFloorBtn));
  }

  void OnLevelCtrlClicked(int pass) {
    if (pass == tower->climbInfo.pass && tower->climbInfo.GoesOn())
      uimgr->OpenPanel(UIPanelDefine::InfiniteTowerChooseDifficultyPanel, Args::Of(tower->floorInfo.steps, pass));
  }
  void OnSkipPlay(bool skips) { PvpDataCenter::duel->isSkipped = skips; }
  void OnRankBtnClicked() { uimgr->OpenPanel(UIPanelDefine::ClimbRankingPanel); }
  void OnCurFloorAwardBtnClicked() {
    uimgr->OpenPanel(UIPanelDefine::InfiniteTowerAwardsPreviewPanel, Args::Of(tower->floorInfo.steps));
  }
  void OnMysteriousFloorBtnClicked() { mysteriousFloorPage->Show(); }
  void OnInfiniteTresureBtnClicked() { infiniteTreasurePage->Show(); }
  void OnSweepOutBtnClicked() { SweepOut(); }
  void OnClickForDetailsBtnClicked() { additionalAttributePage->Show(); }
  void OnHelpBtnClick() { UIHelpPanel::Show(Get("Id_InfiniteTower_Help")); }
  void OnResetBtnClicked() {
    if (tower->climbInfo.resetcount > 0) return MUtils::ShowNotice(Get("Id_InfiniteTower_ManualResetTip"), Reset, nullptr);
    bool isMost = ResetsADay() == std::ssize(RestartCostTemplateVODataCenter::Rows());  // else a higher VIP level has more
    UIPopTipsManager::PopText(Get(isMost ? "Id_InfiniteTower_CannotReset2" : "Id_InfiniteTower_CannotReset"));
  }

 private:
  void SetPlayerInfo() {
    auto& role = RoleDataCenter::Info();
    player->Show({role.roleKey, role.name, role.image, role.headframeId, role.lv, role.vipLv});
    playerPower->SetText(std::to_string(role.fightpower));
  }
  // A cleared floor's box, then the bonus that may be chosen, then what has appeared.
  void TellNews() {
    if (!tower->preFloorStarList.empty()) {
      int stars = 0, floor = tower->challengeFloor;
      for (auto& pass : std::exchange(tower->preFloorStarList, {})) stars += pass.starcount;
      isTelling_ = true;
      return ShowRewards(BoxOf(floor, stars), {.title = MUtils::Format(Get("InfiniteTower_rank_StarAwardTip"), floor, stars),
                                               .closed = [self = Handle(this)] {
                                                 if (self) self->isTelling_ = false, self->TellNews();
                                               }});
    }
    if (tower->climbInfo.status == 0) return chooseAttributePage->Show();
    extraRewardAttributeTipPage->Show();
    ShowMysteriousOrTreasure();
  }
  bool isTelling_ = false;
};
COMPONENT(InfiniteTowerPanel, UIPanelCtrlBase, Refresh, ShowMysteriousOrTreasure, OnLevelCtrlClicked, OnSkipPlay,
          OnRankBtnClicked, OnCurFloorAwardBtnClicked, OnMysteriousFloorBtnClicked, OnInfiniteTresureBtnClicked,
          OnSweepOutBtnClicked, OnClickForDetailsBtnClicked, OnHelpBtnClick, OnResetBtnClicked);
PANEL(InfiniteTowerPanel, UIPanelDefine::InfiniteTowerPanel);

// What a pass offers at each difficulty. Opened with the floor and the pass.
class InfiniteTowerChooseDifficultyPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, numLevel);
  CHILD(Label, bossName);
  CHILD(Label, passCondition);
  CHILDREN(Label, starNum, passes);
  CHILDREN(Label, goldNum, passes);
  CHILDREN(Label, honour, passes);
  CHILDREN(Label, recommondPower, passes);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    int floor = args.Get<int>(0), pass = args.Get<int>(1);
    numLevel->SetText(MUtils::Format(Get("Id_General_LevelNumber2"), pass));
    bossName->SetText(NameOf(BossOf(pass)));
    for (size_t i = 0; i < starNum.size(); ++i) {
      auto row = RowOf(floor, pass, static_cast<int>(i) + 1);
      if (!row) return;
      if (i == 0) passCondition->SetText(GetPassConditionText(*row));
      starNum[i]->SetText(std::to_string(row->star));
      goldNum[i]->SetText(std::to_string(row->rewards[0].count));
      honour[i]->SetText(std::to_string(row->rewards[1].count));
      recommondPower[i]->SetText(std::to_string(row->fightingForce));
    }
  }
  void OnChallengeBtnClicked(int difficulty) {
    Challenge(difficulty);
    if (PvpDataCenter::duel->isSkipped) CloseClick();
  }
  void OnEmbattleBtnClicked() { EditLineup(); }
};
COMPONENT(InfiniteTowerChooseDifficultyPanel, UIPanelCtrlBase, OnChallengeBtnClicked, OnEmbattleBtnClicked);
PANEL(InfiniteTowerChooseDifficultyPanel, UIPanelDefine::InfiniteTowerChooseDifficultyPanel);

// What the floor's stars bring. Opened with the floor.
class InfiniteTowerAwardsPreviewPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, starCount);
  CHILDREN(AwardGridCtrl, awards, passes);
  CHILDREN(SceneObject, gotTipArray, passes);
  CHILDREN(SceneObject, notGotTipArray, passes);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    int stars = tower->climbInfo.Stars();
    starCount->SetText(std::to_string(stars));
    for (size_t i = 0; i < awards.size(); ++i) {
      int pass = static_cast<int>(i) + 1;
      auto row = RowOf(args.Get<int>(0), pass, passes);
      if (!row) return;
      awards[i]->ShowAwards(row->box);
      gotTipArray[i]->SetActive(stars >= pass * 3), notGotTipArray[i]->SetActive(stars < pass * 3);
    }
  }
};
COMPONENT(InfiniteTowerAwardsPreviewPanel, UIPanelCtrlBase);
PANEL(InfiniteTowerAwardsPreviewPanel, UIPanelDefine::InfiniteTowerAwardsPreviewPanel);
