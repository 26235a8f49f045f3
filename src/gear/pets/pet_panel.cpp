#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"
#include "core/time.h"
#include "engine/clock.h"
#include "engine/curve.h"
#include "engine/routine.h"
#include "gear/beast_souls/beast_soul_views.h"
#include "gear/ids.h"
#include "gear/pets/ids.h"
#include "gear/pets/pet_data_center.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/ids.h"
#include "show/display_model_manager.h"
#include "ui/anim_center.h"
#include "ui/ask_until_told.h"
#include "ui/countdown.h"
#include "ui/flight.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/item_icon.h"
#include "ui/message_box.h"
#include "ui/panel_gate.h"
#include "ui/progress.h"
#include "ui/purse.h"
#include "ui/text_effects.h"

using NorvikLocalization::Get;
using PetDataCenter::pet;

// The pet's attributes.
class PetAttributesCtrl : public Component {
 public:
  CHILDREN(Label, values, 12);
  CHILD(Label, describe);  // what these attributes are for
  void SetAttr(const PetTemplateVO& row) {
    int all[] = {row.hp,   row.attack,     row.armor,    row.magicResistance, row.dodge,      row.hit,
                 row.crit, row.critDamage, row.tenacity, row.block,           row.blockValue, row.norvik};
    for (size_t i = 0; i < values.size(); ++i) values[i]->SetText(all[i]);
    describe->SetText(Get(row.propertyTypeDescribeID));
  }
};
COMPONENT(PetAttributesCtrl, Component);

// The pet's stars within its stage.
class PetStarQualityCtrl : public Component {
 public:
  CHILDREN(Sprite, starList, 10);
  CHILD(UIParticleEffect, starEffect);
  void SetStar(int lit, int total) {
    for (int i = 0; i < std::ssize(starList); ++i) {
      auto& star = *starList[static_cast<size_t>(i)];
      star.Owner().SetActive(i < total);
      star.grey = i >= lit;
    }
  }
  // Lights one more star, which falls into its place.
  void SetNewStar(int lit) {
    if (lit < 1 || lit > std::ssize(starList)) return;
    constexpr float lands = 0.3f, size = 8;
    auto& star = *starList[static_cast<size_t>(lit - 1)];
    star.grey = false;
    UIAnimCenter::StartAnim(this, &star.Owner(), glm::vec3(size), glm::vec3(1), CurveMethod::Scale_EastIn, lands,
                            Bound(this, &PetStarQualityCtrl::Shine));
    starEffect->Owner().SetWorldPosition(star.Owner().WorldPosition());
  }

 private:
  void Shine() {
    constexpr float shines = 0.5f;
    starEffect->Play(shines, nullptr);
  }
};
COMPONENT(PetStarQualityCtrl, Component);

// The pet's screen. Each wish costs an item and fills a bar. When the bar is full, the pet gets a star or reaches a new stage.
class PetPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, petName);
  CHILD(Sprite, advanceSp);
  CHILD(Label, power);
  CHILD(PetStarQualityCtrl, stars);
  CHILD(PetAttributesCtrl, attributes);
  CHILD(SceneObject, notFullLevelObj);
  CHILD(SceneObject, fullLevelObj);
  CHILD(UIIconCtrl, advanceItem);
  CHILD(UIIconCtrl, ownItem);  // the item that wishes cost
  CHILD(Label, ownCount);
  CHILD(ProgressBar, wishSlider);
  CHILD(Label, wishValue);
  CHILD(Label, wishTip);
  CHILD(Label, critTip);
  CHILD(UICountDownTimer, countdown);
  CHILD(UIParticleEffect, wishEffect);
  CHILD(UIParticleEffect, advanceEffect);
  CHILD(SceneObject, flyingWish);
  CHILD(Button, advanceBtn);
  CHILD(SceneObject, autoObj);
  CHILD(SceneObject, cancelAutoObj);
  CHILDREN(GodBeastEquipSoulCtrl, soulPlaces, 5);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    moving_ = 0;
    growing_.Stop();
    critTip->SetText("");
    OnItemRelease();
    if (!Row()) {  // the server hasn't sent the pet yet
      notFullLevelObj->SetActive(false);
      fullLevelObj->SetActive(false);
      stars->SetStar(0, 0);
    }
    if (!GodBeastDataCenter::isCurBeastActive()) AskUntilTold(*this, [] { return FlagCGMessage::CG_Get_PetList(false); });
    Follow(EmDataType::BeastData, &PetPanel::ReceivePetData, false);
    Follow(EmDataType::PetWish, &PetPanel::ReceiveStep);
    Follow(EmDataType::BeasSoulData, &PetPanel::ShowSouls);
    Follow(EmDataType::ITEM_IN_SLOT, &PetPanel::ShowOwned, false);
    ShowSouls();
    AskUntilTold(*this, [] { return PetCGMessage::CG_Show_Pet_Info(true); });
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    // If the player leaves before the pet's progress was shown, the pet's new state still has to be asked for.
    auto ask = [] { PetCGMessage::CG_Show_Pet_Info(false); };
    if (wish_.IsOpen())
      wish_.Then(ask);
    else if (growing_.Running() || moving_ > 0)
      ask();
    growing_.Stop();
    moving_ = 0;
  }
  void _OnResume() override { ShowModel(); }
  void _OnPause() override {
    OnItemRelease();
    DisplayModelManager::Release();
  }

  void OnAdvanceClick() {
    auto row = Row();
    if (!row || row->upgradeType == PetUpgrade::None || wish_.IsOpen() || ComesOn()) return;
    if (pet->openWishValue >= std::max(row->thresholdValueOfBlessing, 1))
      return;  // the bar is full: the pet advances as soon as the last answer is shown
    if (!CanPay(row->wish)) return OnItemRelease();
    wish_ = PetCGMessage::CG_Pet_Up(false);
    wish_.IfRefused(Bound(this, [this] { OnItemRelease(); }));
  }
  void OnItemPress() { MUtils::ShowNotice(Get("PetAutoUpTip"), &Owner(), "StartAuto", "OnCancel"); }
  void StartAuto() { SetAuto(!ComesOn()); }  // the pet may be advancing by now
  void OnCancel() {}
  void OnItemRelease() { SetAuto(false); }
  void OnUnreal() {
    if (PetDataCenter::SetUnrealList().empty()) return Tip("pet_Unreal_NotOpen");
    OpenPanel(UIPanelDefine::PetUnrealPanel);
  }
  void OnSoulsClicked() { OpenPanel(UIPanelDefine::CompoundBeastSoulPanel); }
  void OnDetailsClicked() {
    if (!Row()) return;                           // the server hasn't sent the pet yet
    auto shown = GodBeastDataCenter::souls->pet;  // the server only updates it when the souls change
    shown.petid = pet->curPetID;
    shown.battlevalue = pet->curPetPower;
    OpenPanel(UIPanelDefine::RoleGodBeastDetailPanel, shown);
  }
  void OnHelpBtnClicked() { UIHelpPanel::Show(Get("GodBeast_Help")); }
  void EnsureQuit() {
    OnItemRelease();
    int wishes = ComesOn() ? last_.nowWishNum : pet->openWishValue;  // wishes that can be lost
    if (wishes < 1) return CloseClick();
    int64_t left = std::max<int64_t>(PetDataCenter::WishEnds() - SystemDataCenter::Now(), 0);
    UILogPromptPanel::Ask(Args::Of(left, EMPTYPROMPTTYPE::PetTip), Bound(this, &PetPanel::CloseClick));
  }

  void Step() override {
    constexpr float between = 0.333f;
    if (isAuto_) sinceLast_ += Clock::UnscaledDeltaTime();
    if (isAuto_ && sinceLast_ >= between) {
      sinceLast_ = 0;
      OnAdvanceClick();
    }
    if (moving_ <= 0) return;
    constexpr double duration = 0.25;
    moving_ -= Clock::UnscaledDeltaTime();
    double done = std::clamp(1 - moving_ / duration, 0., 1.);
    ShowWish(from_ + static_cast<int>((to_ - from_) * done));
    if (moving_ <= 0) Arrive();
  }

 private:
  static ::Row<PetTemplateVO> Row() { return PetTemplateVODataCenter::GetTemplateVO(pet->curPetID); }
  // True from the wish that fills the bar until the new pet's data are asked for.
  bool ComesOn() const { return growing_.Running() || (moving_ > 0 && leadsTo_ != NextWish); }
  void SetAuto(bool on) {
    isAuto_ = on;
    sinceLast_ = 0;
    autoObj->SetActive(!on);
    cancelAutoObj->SetActive(on);
    advanceBtn->SetInteractable(!on);
  }
  void ShowSouls() {
    for (auto& place : soulPlaces) place->SetData();
  }
  void ShowModel() {  // in its dress
    auto row = pet->curPetID != 0 ? PetDataCenter::GetPetTempVO(pet->curPetID, pet->curUnrealID) : nullptr;
    if (row) DisplayModelManager::ShowModel(row->model, true, EmModelDisplayType::PetModelDisplayInfo);
  }
  void ReceivePetData() {
    auto row = Row();
    if (!row || moving_ > 0 || growing_.Running()) return;
    petName->SetText(Get(row->sacredNameID));
    power->SetText(pet->curPetPower);
    advanceSp->spriteName = MUtils::GetPetAdvanceSpriteName(row->sacredLv);
    auto last = PetTemplateVODataCenter::First(
        [&](auto& one) { return one.sacredType == 1 && one.sacredLv == row->sacredLv && one.upgradeType != PetUpgrade::Star; });
    stars->SetStar(row->sacredStar - 1, last ? last->sacredStar - 1 : 0);
    attributes->SetAttr(*row);
    bool isFull = row->upgradeType == PetUpgrade::None;
    notFullLevelObj->SetActive(!isFull);
    fullLevelObj->SetActive(isFull);
    RewardSlot cost = row->wish;
    if (row->upgradeType == PetUpgrade::Star) cost = row->starUp;
    advanceItem->SetInfo(cost.id, cost.kind, cost.count);
    int64_t ends = PetDataCenter::WishEnds();
    countdown->Owner().SetActive(ends > SystemDataCenter::Now() && !isFull);
    countdown->SetShowTimeFunc(
        [](int64_t left) { return Str(MUtils::GetHourMinuteSecondString(left), " ", Get("PetPanel_tip02")); });
    if (ends > 0) countdown->CountDownTo(ends);
    ShowWish(pet->openWishValue);
    ShowOwned();
    ShowModel();
  }
  void ShowWish(int value) {
    auto row = Row();
    if (!row) return;
    float share = ShareOf(value, row->thresholdValueOfBlessing);
    wishSlider->value = share;
    wishValue->SetText(Str(value, "/", row->thresholdValueOfBlessing));
    wishTip->SetText(PetDataCenter::GetCurrentPetTips(share));
  }
  void ShowOwned() {
    auto row = Row();
    if (!row) return;
    ownItem->SetInfo(row->wish.id, row->wish.kind);
    ownCount->SetText(MUtils::FormatNumber(RoleDataCenter::GetMoneyNum(row->wish.kind, row->wish.id)));
  }
  void ReceiveStep(const Args& args) {
    auto told = args.Get<GC_Pet_Up_Msg>(0);
    last_ = told;
    to_ = pet->openWishValue;
    from_ = std::max(to_ - told.wishNum, 0);  // the pet may have advanced before this screen was opened again
    was_ = Row();
    leadsTo_ = was_ && to_ >= was_->thresholdValueOfBlessing ? NewPet : NextWish;
    critTip->SetText(told.crit > 0 ? Str(told.crit, " ", Get("Pet_CritNum")) : "");
    constexpr float seen = 5;
    CancelCalls(&PetPanel::HideCrit);
    CallLater(&PetPanel::HideCrit, seen);
    constexpr int enough = 2;
    if (told.type == enough || leadsTo_ == NewPet) OnItemRelease();
    constexpr float shine = 0.5f;
    wishEffect->Play(shine, nullptr);
    if (told.crit > 0) UIAnimCenter::StartAnim(this, &critTip->Owner(), CurveMethod::Scale_ElasticAppear, shine);
    MoveToTargetAnimation::SendCopies(advanceItem->iconImg->Owner(), advanceItem->Owner().WorldPosition(), &wishSlider->Owner());
    moving_ = 0.25;
  }
  void HideCrit() { critTip->SetText(""); }
  // Called when the bar has reached its new value.
  void Arrive() {
    if (leadsTo_ == NewPet) growing_ = Grow();
    // The player can make another wish while the bar moves. Its answer is awaited first, because it may advance the pet, and then
    // the pet's old state must still be there to be shown.
    else if (from_ == 0 || !wish_.IsOpen())
      PetDataCenter::AskAgain();
  }
  // Shows that the pet advances: first a panel with its old and new state, then the new star lands, and the bar fills with the
  // wishes that are left.
  Routine Grow() {
    constexpr float shine = 0.5f, lands = 0.3f;
    advanceEffect->Play(shine, nullptr);
    co_await Seconds(shine);
    success_ = OpenPanel(UIPanelDefine::PetUpSuccessPanel, was_->ID, last_);
    co_await Until([this] { return !success_ || !success_->isUIActive(); });
    if (DisplayModelManager::instance) DisplayModelManager::instance->heroLevelUpEffect->Play();
    MoveToTargetAnimation::SendCopies(*flyingWish, petName->Owner().WorldPosition(), &wishSlider->Owner());
    co_await Seconds(shine);
    auto is = PetTemplateVODataCenter::GetTemplateVO(was_->ID + 1, true);
    if (is && is->sacredLv == was_->sacredLv) {
      stars->SetNewStar(is->sacredStar - 1);
      co_await Seconds(lands);
    }
    leadsTo_ = Rest;
    from_ = 0;
    to_ = pet->openWishValue = last_.nowWishNum;
    moving_ = 0.25;
  }

  enum { NextWish, NewPet, Rest } leadsTo_ = NextWish;  // what the bar moves towards; Rest: the wishes that a new pet begins with
  ::Row<PetTemplateVO> was_;                            // the pet before the last wish
  GC_Pet_Up_Msg last_;
  Routine growing_;
  Handle<UIPanelCtrlBase> success_;
  Asked wish_;
  int from_ = 0, to_ = 0;
  double moving_ = 0;  // seconds left
  bool isAuto_ = false;
  float sinceLast_ = 0;
};
COMPONENT(PetPanel, UIPanelCtrlBase, OnAdvanceClick, OnItemPress, StartAuto, OnCancel, OnItemRelease, OnUnreal, OnSoulsClicked,
          OnDetailsClicked, OnHelpBtnClicked, EnsureQuit);
PANEL(PetPanel, UIPanelDefine::PetPanel);
BELONGS_TO(UIPanelDefine::PetPanel, Functions::Pet);

// One picture slides away and another takes its place.
class BeastChangeAnimation : public Component {
 public:
  CHILD(UIImageCtrl, curTexutre);
  CHILD(UIImageCtrl, newTexutre);
  SETTING(float, startTime, 0.6f);
  SETTING(float, animationTime, 0.7f);
  SETTING(float, endTime, 0);
  SETTING(float, moveDist, 170);
  SETTING(float, interruptMinimumTime, 0.3f);
  // Over the time of the change: how opaque each picture is, and how far aside it stands (1: by moveDist).
  Curve curTexutreAlphaCurve = Curve::Through({{0, 1}, {1, 0}}), curTexutrePosCurve = Curve::Through({{0, 0}, {1, 1}});
  Curve newTexutreAlphaCurve = Curve::Through({{0, 0}, {1, 1}}), newTexutrePosCurve = Curve::Through({{0, 1}, {1, 0}});

  bool isPlaying() const { return curStatus > Idle; }
  bool CouldInterrupt() const { return curStatus == Idle || (curStatus == Moving && timer > interruptMinimumTime); }
  void Play(VoidDelegate finished, int direction) {  // 1: the old one leaves to the right; -1: to the left
    onAnimatinPlayFinished = std::move(finished);
    moveDirection = direction;
    curStatus = Starting;
    timer = 0;
    Show(0);
  }
  void Play(VoidDelegate finished, int from, int to, int direction) {
    curTexutre->SetImage(from);
    newTexutre->SetImage(to);
    Play(std::move(finished), direction);
  }
  void Step() override {
    if (!isPlaying()) return;
    constexpr float longestFrame = 0.04f;
    timer += std::min(Clock::UnscaledDeltaTime(), longestFrame);
    if (curStatus == Moving) Show(std::min(timer / animationTime, 1.f));
    const float times[] = {0, startTime, animationTime, endTime};
    if (timer < times[curStatus]) return;
    timer = 0;
    if (curStatus != Ending) {
      curStatus = static_cast<Status>(curStatus + 1);
      return;
    }
    curStatus = Idle;
    auto finished = std::exchange(onAnimatinPlayFinished, nullptr);
    if (finished) finished();
  }

 private:
  enum Status { Idle, Starting, Moving, Ending };
  void Show(float done) {
    float aside = moveDist * static_cast<float>(moveDirection);
    curTexutre->SetAlpha(curTexutreAlphaCurve.At(done));
    newTexutre->SetAlpha(newTexutreAlphaCurve.At(done));
    curTexutre->Owner().position.x = aside * curTexutrePosCurve.At(done);
    newTexutre->Owner().position.x = -aside * newTexutrePosCurve.At(done);
  }
  Status curStatus = Idle;
  float timer = 0;
  int moveDirection = 1;
  VoidDelegate onAnimatinPlayFinished;
};
COMPONENT(BeastChangeAnimation, Component);

// A portrait of the pet at a stage, or at one star of it.
class PetPortraitCtrl : public Component {
 public:
  CHILD(Sprite, qualityBg);
  CHILD(UIImageCtrl, headImage);
  CHILD(Label, petName);
  CHILD(Label, power);
  CHILD(Sprite, advanceSp);
  CHILD(SceneObject, starObj);
  CHILD(Label, starLabel);
  void SetStrengthenInfo(const PetTemplateVO& row, int star, int64_t fight) {
    Show(row, fight, true);
    starLabel->SetText(star);
  }
  void SetAdvanceInfo(const PetTemplateVO& row, int64_t fight) {
    Show(row, fight, false);
    advanceSp->spriteName = MUtils::GetBeastOrderSpriteName(row.sacredLv);
  }

 private:
  void Show(const PetTemplateVO& row, int64_t fight, bool isOfStars) {
    qualityBg->spriteName = MUtils::GetQualityBgName(row.grade, false);
    headImage->SetImage(row.headIcon);
    petName->SetText(Get(row.sacredNameID));
    power->SetText(fight);
    starObj->SetActive(isOfStars);
    advanceSp->Owner().SetActive(!isOfStars);
  }
};
COMPONENT(PetPortraitCtrl, Component);

// Shows the pet before and after it has advanced. Opened with the id of its old PetTemplateVO, and the answer to the last wish.
class PetUpSuccessPanel : public UIPanelCtrlBase {
 public:
  CHILD(BeastChangeAnimation, change);
  CHILDREN(PetPortraitCtrl, portraits, 2);
  CHILDREN(NumberEffect, before, 4);  // the old values, which count up to the new ones
  CHILDREN(Label, gains, 4);
  CHILD(Label, wishLeft);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    if (args.size() < 2) return Log::Error("obj's length is wrong");
    auto told = args.Get<GC_Pet_Up_Msg>(1);
    auto was = PetTemplateVODataCenter::GetTemplateVO(args.Get<int>(0), true),
         is = PetTemplateVODataCenter::GetTemplateVO(args.Get<int>(0) + 1, true);
    if (!was || !is) return CloseClick();
    change->Play(nullptr, was->headIcon, is->headIcon, 1);
    bool isNewStage = is->sacredLv != was->sacredLv;
    for (size_t i = 0; i < 2; ++i) {
      auto& row = i == 0 ? *was : *is;
      int64_t fight = i == 0 || told.fight == 0 ? pet->curPetPower : told.fight;
      isNewStage ? portraits[i]->SetAdvanceInfo(row, fight) : portraits[i]->SetStrengthenInfo(row, row.sacredStar - 1, fight);
    }
    const std::pair<int, int> values[] = {
        {was->attack, is->attack}, {was->armor, is->armor}, {was->magicResistance, is->magicResistance}, {was->hp, is->hp}};
    for (size_t i = 0; i < 4; ++i) {
      before[i]->SetNum(values[i].first);
      before[i]->SetNumEnd();
      gains[i]->SetText(Str("+", values[i].second - values[i].first));
    }
    constexpr float seen = 0.8f;
    now_ = is;
    CallLater(&PetUpSuccessPanel::Rise, seen);
    wishLeft->SetText(Get(isNewStage ? "Pet_AdvanUp_AddWishValue" : "pet_StarUp_AddWishValue", told.nowWishNum));
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    CancelCalls(&PetUpSuccessPanel::Rise);
  }
  void Rise() {
    const int values[] = {now_->attack, now_->armor, now_->magicResistance, now_->hp};
    for (size_t i = 0; i < 4; ++i) before[i]->SetNum(values[i]);
  }

 private:
  Row<PetTemplateVO> now_;
};
COMPONENT(PetUpSuccessPanel, UIPanelCtrlBase, Rise);
PANEL(PetUpSuccessPanel, UIPanelDefine::PetUpSuccessPanel);
