#include "commerce/activity/games/ids.h"
#include "commerce/activity/games/money_tree.h"
#include "commerce/payment/charge_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "engine/random.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

using namespace MoneyTreeDataCenter;
using NorvikLocalization::Get;

// A piece of gold on its way down. It counts when it falls into the bowl, but not when it meets the bowl's rim first.
class UIMoneyTreeGoldItemCtrl : public Component {
 public:
  CHILD(Label, lblGoldNum);
  int value = 0;
  float speed = 0;  // units a second
  bool touchedRim = false;
};
COMPONENT(UIMoneyTreeGoldItemCtrl, Component);

// The bowl. It follows the finger, and glides on for a moment after the finger stops.
class UIMoneyTreeTreasureCtrl : public Component {
 public:
  void StartMove(float maxMoveDist) {
    maxMoveDist_ = maxMoveDist;
    dragInertiaTime_ = 0;
    Owner().position.x = 0;
    SetEnabled(true);
  }
  void OnDrag(glm::vec2 delta) {
    constexpr float glides = 0.5f;
    dragDir_ = delta.x;
    dragInertiaTime_ = glides;
  }
  void OnDragEnd() { dragInertiaTime_ = 0; }
  void Step() override {
    if (dragInertiaTime_ <= 0) return;
    float to = Owner().position.x + 2 * dragDir_ * dragInertiaTime_;
    dragInertiaTime_ -= Clock::DeltaTime();
    Owner().position.x = std::clamp(to, -maxMoveDist_, maxMoveDist_);
    if (std::abs(to) > maxMoveDist_) dragInertiaTime_ = 0;
  }

 private:
  float maxMoveDist_ = 0, dragDir_ = 0, dragInertiaTime_ = 0;
};
COMPONENT(UIMoneyTreeTreasureCtrl, Component);

// The area in which gold falls. The bowl can be drawn from anywhere in it.
class UIMoneyTreeGoldCtrl : public Component {
 public:
  CHILD(UIMoneyTreeTreasureCtrl, potCtrl);
  TEMPLATE(UIMoneyTreeGoldItemCtrl, goldItem);
  CHILD(Label, caughtLabel);
  CHILD(UICountDownTimer, playTimer);
  SETTING(float, halfWidth, 640);
  SETTING(float, topY, 330);
  SETTING(float, potY, -240);
  SETTING(bool, isRestart, false);  // for designers of templates: a play begins in 3 seconds

  void StartGame(VoidDelegate over) {
    EndGame();
    SetMoneyTreeDiamondValues();
    over_ = std::move(over);
    begun_ = Clock::GameTime();
    dropped_ = 0;
    potCtrl->StartMove(halfWidth);
    playTimer->StartCountDown(playTotalTime * 1000, nullptr, UICountDownTimer::EngineTime);
    SetEnabled(true);
  }
  void ForgetLastGame() {
    playTimer->StopCountDown();
    playTimer->SetText("");
    caughtLabel->SetText("");
  }
  void EndGame() {
    for (auto& item : falling_)
      if (item) Destroy(&item->Owner());
    falling_.clear();
    potCtrl->SetEnabled(false);
    SetEnabled(false);
  }
  void OnDrag(glm::vec2 units) { potCtrl->OnDrag(units); }
  void OnDragEnd() { potCtrl->OnDragEnd(); }
  void Step() override {
    double now = Clock::GameTime() - begun_;
    double gap = double(playTotalTime) / std::max(1, tree->totalDropCount);
    for (; dropped_ < tree->totalDropCount && now >= dropped_ * gap; ++dropped_) Drop(GetCurDropDiamondNum());
    for (auto& item : falling_) Fall(*item);
    std::erase_if(falling_, [](auto& item) { return !item || !item->Owner().ActiveSelf(); });
    caughtLabel->SetText(MUtils::FormatNumber(tree->curReceiveGold));
    if (now >= playTotalTime && dropped_ == tree->totalDropCount && falling_.empty()) {
      EndGame();
      over_();
    }
  }

 private:
  static constexpr int playTotalTime = 15;
  void Drop(int value) {
    auto* item = goldItem->Owner().Clone(&Owner())->Get<UIMoneyTreeGoldItemCtrl>();
    item->value = value;
    item->speed = static_cast<float>(Random::Seen().Whole(200, 500));
    item->lblGoldNum->SetText(Str('x', value));
    item->Owner().position = {static_cast<float>(Random::Seen().Whole(static_cast<int>(-halfWidth), static_cast<int>(halfWidth))),
                              topY, 0};
    item->Owner().SetActive(true);
    falling_.push_back(item);
  }
  void Fall(UIMoneyTreeGoldItemCtrl& item) {
    constexpr float opening = 70, rim = 100, depth = 40, floor = 160;
    auto& place = item.Owner().position;
    place.y -= item.speed * Clock::DeltaTime();
    float aside = std::abs(place.x - potCtrl->Owner().position.x);
    bool isAtPot = place.y < potY && place.y > potY - depth;
    item.touchedRim |= isAtPot && aside >= opening && aside < rim;
    bool isCaught = isAtPot && aside < opening && !item.touchedRim;
    if (isCaught) Catch(item.value);
    if (isCaught || place.y < potY - floor) {
      item.Owner().SetActive(false);
      Destroy(&item.Owner());
    }
  }
  int dropped_ = 0;
  std::vector<Handle<UIMoneyTreeGoldItemCtrl>> falling_;
  double begun_ = 0;
  VoidDelegate over_;
};
COMPONENT(UIMoneyTreeGoldCtrl, Component, OnDrag, OnDragEnd);

// A level of the tree: each is played once, one after the other.
class UIMoneyTreeBtnAnimCtrl : public UISuperGridCell<Row<MoneyTreeTemplateVO>> {
 public:
  CHILD(Label, lblActive);
  CHILD(SceneObject, playedMark);
  CHILD(Sprite, treeBtnIcon);  // larger while the level is selected
  SETTING(int, startHeight, 252);
  SETTING(int, endHeight, 300);
  SETTING(float, animTotalTime, 0.2f);
  void Show() override {
    lblActive->SetText(Get("MoneyTree_Level", data->ID));
    lblActive->color.a = data->ID > tree->treeLv ? 0.5f : 1;
    playedMark->SetActive(tree->treeLv == 0 || data->ID < tree->treeLv);
  }
  void SetSelectedState(bool tf) override {
    UISuperGridItemCtrl::SetSelectedState(tf);
    isForward_ = tf;
  }
  void Step() override {
    constexpr float beyond = 20;  // the button first grows too large, then springs back
    float change = Clock::DeltaTime() / animTotalTime;
    grown_ = std::clamp(grown_ + (isForward_ ? change : -change), 0.f, 1.f);
    float way = static_cast<float>(endHeight - startHeight) + (isForward_ && grown_ < 1 ? beyond : 0);
    treeBtnIcon->height = startHeight + static_cast<int>(std::ceil(grown_ * way));
  }

 private:
  bool isForward_ = false;
  float grown_ = 0;
};
COMPONENT(UIMoneyTreeBtnAnimCtrl, UISuperGridItemCtrl);

// Pictures of the factors in both modes. The selected one is highlighted.
class UIMoneyTreeDoubleIconCtrl : public Component {
 public:
  CHILD(UIImageCtrl, freeOnIcon);
  CHILD(UIImageCtrl, freeOffIcon);
  CHILD(UIImageCtrl, doubleOnIcon);
  CHILD(UIImageCtrl, doubleOffIcon);
  void SetIcon(int freeTimes, int payTimes) {
    auto show = [](UIImageCtrl& icon, int image) {
      if (image != 0) icon.SetImage(image);  // 0: the factor has no picture, so the button keeps the last one
    };
    show(*freeOnIcon, GetImageidByTimes(freeTimes, true));
    show(*freeOffIcon, GetImageidByTimes(freeTimes, false));
    show(*doubleOnIcon, GetImageidByTimes(payTimes, true));
    show(*doubleOffIcon, GetImageidByTimes(payTimes, false));
  }
  void ClickOver() {
    freeOnIcon->Owner().SetActive(!tree->isDouble);
    freeOffIcon->Owner().SetActive(tree->isDouble);
    doubleOnIcon->Owner().SetActive(tree->isDouble);
    doubleOffIcon->Owner().SetActive(!tree->isDouble);
  }
};
COMPONENT(UIMoneyTreeDoubleIconCtrl, Component);

class UIMoneyTreePanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, levels);
  TEMPLATE(UIMoneyTreeBtnAnimCtrl, levelBtn);
  CHILD(SceneObject, levelObj);  // the tree and the details of the selected level
  CHILD(SceneObject, startObj);
  CHILD(SceneObject, buyPotObj);
  CHILD(SceneObject, littleGameObj);
  CHILD(SceneObject, awardObj);
  CHILD(Label, levelLabel);
  CHILD(Label, lblCanDropCount);
  CHILD(Label, lblPlayNeed);
  CHILD(Label, lblPotCost);
  CHILD(SceneObject, modes);    // shown if the level has two modes
  CHILD(Label, lblDoubleNeed);  // what the second mode costs in addition
  CHILD(UIMoneyTreeDoubleIconCtrl, doubleIconCtrl);
  CHILD(ShowCountDownCtrl, showCountDown);
  CHILD(UIMoneyTreeGoldCtrl, moneyTreeGoldCtrl);
  CHILD(Label, lblPotGetAward);
  CHILD(Label, lblIsDouble);
  CHILD(Label, lblTotalGetAward);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    levels->SetCallBackFunction(this, &UIMoneyTreePanel::OnClickMoneyTreeBtnCtrl);
    Follow(EmDataType::MoneyTreeInfo, &UIMoneyTreePanel::ReceiveMoneyTreeInfo);
    Follow(EmDataType::MoneyTreeChallenge, &UIMoneyTreePanel::ReceiveServerToStart);
    Follow(EmDataType::MoneyTreeShowAward, &UIMoneyTreePanel::ReceiveAwardInfo);
    ShowLevels();
    moneyTreeGoldCtrl->EndGame();
    start_ = {};
    ++plays_;
    if (!Bowl()) Log::Error("ChargeVO is null");
    AskUntilTold(*this, [this] { return IsPlaying() ? Asked() : GoldtreeCGMessage::CG_Show_GoldTree(); });
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    showCountDown->StopCountDown();  // otherwise the game would start on the closed screen
    moneyTreeGoldCtrl->EndGame();
  }
  void Step() override {
    UIPanelCtrlBase::Step();
    constexpr int seconds = 3;
    if (std::exchange(moneyTreeGoldCtrl->isRestart, false)) StartIn(seconds);
  }
  void OnUpFreeBtnClick() { MakeUpFreeOrDouble(false); }
  void OnUpDoubleBtnClick() { MakeUpFreeOrDouble(true); }
  void OnClickMoneyTreeBtnCtrl(UIMoneyTreeBtnAnimCtrl* button) {
    curTreeLv_ = button->data->ID;
    levels->SelectItem(button->nDataIndex);
    ShowLevel();
  }
  void OnStartBtnClick() {
    // The player has already paid; the play begins some frames after the answer.
    if (start_.IsOpen() || start_.WasTaken()) return;
    auto level = GetMoneyTreeVO();
    if (level && !tree->isBuyPot) return Show(*buyPotObj);
    if (!level || curTreeLv_ < tree->treeLv) return Tip("MoneyTree_LastLvTreePlayed");
    if (curTreeLv_ > tree->treeLv) return Tip("MoneyTree_NextLvTreeNeverPlayed");
    if (!CanPay({ItemKinds::Diamond, 0, Price(*level)})) return;
    start_ = GoldtreeCGMessage::CG_Challenge_GoldTree(tree->treeLv, tree->isDouble);
    start_.IfRefused([] { GoldtreeCGMessage::CG_Show_GoldTree(); });
  }
  void OnBuyMoneyTreePotBtnClick() { ChargeDataCenter::ChooseWayToCharge(Bowl()); }
  void CloseBuyPotObj() { Show(*levelObj); }
  void CloseAwardObj() {
    Show(*levelObj);
    GoldtreeCGMessage::CG_Show_GoldTree();
  }
  void OnHelpBtnClick() { UIHelpPanel::Show(Get("MoneyTree_Help")); }

 private:
  static Row<ChargeTemplateVO> Bowl() {
    return ChargeDataCenter::GetChargeTemplateVOByStatus(StaticDataCenter::GetConstVO()->commerce.moneyTreeStatusId);
  }
  static int Price(const MoneyTreeTemplateVO& level) { return level.useDiamond + (tree->isDouble ? level.payDiamond : 0); }
  // The tree stays visible behind the bowl's price and behind the result.
  void Show(SceneObject& part) {
    for (auto& one : {buyPotObj, littleGameObj, awardObj}) one->SetActive(one.Get() == &part);
    levelObj->SetActive(&part != littleGameObj.Get());
  }
  bool IsPlaying() const { return littleGameObj->ActiveSelf(); }  // true until the result shows
  void ReceiveMoneyTreeInfo(const Args& args) {
    if (!args.empty()) ShowLevels();
  }
  void ShowLevels() {
    Show(*levelObj);
    startObj->SetActive(tree->treeLv > 0);
    if (auto bowl = Bowl()) lblPotCost->SetText(ChargeDataCenter::PriceOf(*bowl));
    auto all = MoneyTreeTemplateVODataCenter::Rows();
    curTreeLv_ = tree->treeLv == 0 ? static_cast<int>(std::ssize(all)) : std::max(tree->treeLv, 1);
    levels->SetInfoList(std::vector<Row<MoneyTreeTemplateVO>>(all.begin(), all.end()), levelBtn);
    levels->SelectItem(curTreeLv_ - 1);
    ShowLevel();
  }
  void ShowLevel() {
    auto level = GetMoneyTreeVOBuyLv(curTreeLv_);
    levelLabel->SetText(tree->treeLv != 0 && level ? Get("MoneyTree_Level", level->ID) : Get("MoneyTree_LastLvTreePlayed"));
    lblCanDropCount->SetText(level ? Get("MoneyTree_CanDropTip") + " " + MUtils::FormatNumber(level->dropmax) : "");
    modes->SetActive(level && level->payDiamond > 0);
    lblDoubleNeed->SetText(level ? Str('+', level->payDiamond) : "");
    if (level) doubleIconCtrl->SetIcon(level->freeTimes, level->paytimes);
    MakeUpFreeOrDouble(false);
  }
  void MakeUpFreeOrDouble(bool isDouble) {
    tree->isDouble = isDouble;
    auto level = GetMoneyTreeVOBuyLv(curTreeLv_);
    lblPlayNeed->SetText(level ? Str(Get("MoneyTree_PlayNeed"), ' ', Price(*level)) : "");
    doubleIconCtrl->ClickOver();
  }
  void ReceiveServerToStart(const Args& args) {
    constexpr int seconds = 5;
    if (args.empty()) return;
    start_ = {};
    StartIn(seconds);
  }
  void StartIn(int seconds) {
    Show(*littleGameObj);
    moneyTreeGoldCtrl->potCtrl->Owner().position.x = 0;
    moneyTreeGoldCtrl->ForgetLastGame();
    tree->curReceiveGold = 0;
    showCountDown->StartCountDown(seconds, Bound(this, &UIMoneyTreePanel::StartGame));
  }
  void StartGame() {
    if (GetMoneyTreeVO()) moneyTreeGoldCtrl->StartGame(Bound(this, &UIMoneyTreePanel::PlayOver));
  }
  void PlayOver() {  // repeated after a refusal, as the player has paid for the play
    AskUntilTold(*this, [this, play = plays_, level = tree->treeLv, isDouble = tree->isDouble, caught = GetPlayOverGoldNum()] {
      return play == plays_ ? GoldtreeCGMessage::CG_Award_GoldTree(level, isDouble, caught) : Asked();
    });
  }
  void ReceiveAwardInfo(const Args& args) {
    auto level = GetMoneyTreeVO();
    if (args.empty() || !level) return;
    Show(*awardObj);
    lblPotGetAward->SetText(MUtils::FormatNumber(tree->curReceiveGold));
    lblIsDouble->SetText(MUtils::Format("* {0:0.#####}", GetAward(1, Factor(*level, tree->isDouble))));
    lblTotalGetAward->SetText(MUtils::FormatNumber(GetPlayOverGoldNum()));
  }
  int curTreeLv_ = 0;  // the selected level
  Asked start_;        // request for a play that hasn't begun
  int plays_ = 0;      // counted up when the screen opens, which stops repeated requests for the result of an earlier play
};
COMPONENT(UIMoneyTreePanel, UIPanelCtrlBase, OnUpFreeBtnClick, OnUpDoubleBtnClick, OnStartBtnClick, OnBuyMoneyTreePotBtnClick,
          CloseBuyPotObj, CloseAwardObj, OnHelpBtnClick);
PANEL(UIMoneyTreePanel, UIPanelDefine::MoneyTreePanel);
