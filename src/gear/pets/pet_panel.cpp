#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"
#include "engine/clock.h"
#include "gear/beast_souls/beast_soul_views.h"
#include "gear/ids.h"
#include "gear/pets/ids.h"
#include "gear/pets/pet_data_center.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/ids.h"
#include "show/display_model_manager.h"
#include "ui/anim_center.h"
#include "ui/countdown.h"
#include "ui/flight.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/item_icon.h"
#include "ui/message_box.h"
#include "ui/progress.h"
#include "ui/purse.h"
#include "ui/text_effects.h"

using NorvikLocalization::Get;
using PetDataCenter::pet;

// What the pet is worth.
class PetAttributesCtrl : public Component {
 public:
  CHILDREN(Label, values, 12);
  void SetAttr(const PetTemplateVO& row) {
    int all[] = {row.hp,   row.attack,     row.armor,    row.magicResistance, row.dodge,      row.hit,
                 row.crit, row.critDamage, row.tenacity, row.block,           row.blockValue, row.norvik};
    for (size_t i = 0; i < values.size(); ++i) values[i]->SetText(std::to_string(all[i]));
  }
};
COMPONENT(PetAttributesCtrl, Component);

// Its stars within the stage.
class PetStarQualityCtrl : public Component {
 public:
  CHILDREN(Sprite, starList, 5);
  CHILD(UIParticleEffect, starEffect);
  void SetStar(int lit, int total) {
    for (int i = 0; i < std::ssize(starList); ++i) {
      auto& star = *starList[static_cast<size_t>(i)];
      star.Owner().SetActive(i < total);
      star.grey = i >= lit;
    }
  }
  // One more, out of the sky.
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
  void Shine() { starEffect->Play(); }
};
COMPONENT(PetStarQualityCtrl, Component);

// Wishes cost an item each and fill a bar; when it is full the pet comes on.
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
  CHILD(Label, ownCount);
  CHILD(ProgressBar, wishSlider);
  CHILD(Label, wishValue);
  CHILD(Label, wishTip);
  CHILD(Label, critTip);
  CHILD(UICountDownTimer, countdown);
  CHILD(UIParticleEffect, wishEffect);
  CHILD(Button, advanceBtn);
  CHILD(SceneObject, autoObj);
  CHILD(SceneObject, cancelAutoObj);
  CHILDREN(GodBeastEquipSoulCtrl, soulPlaces, 5);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    waitsUntil_ = 0, moving_ = 0, hasGrown_ = false;
    critTip->SetText("");
    OnItemRelease();
    Follow(EmDataType::BeastData, &PetPanel::ReceivePetData);
    Follow(EmDataType::BeasSoulData, &PetPanel::ShowSouls);
    ShowSouls();
    PetCGMessage::CG_Show_Pet_Info(true);
  }
  void _OnResume() override { ShowModel(); }
  void _OnPause() override {
    OnItemRelease();
    DisplayModelManager::Release();
  }

  void OnAdvanceClick() {
    auto row = Row();
    if (!row || row->upgradeType == PetUpgrade::None || Clock::MonotonicMs() < waitsUntil_) return;
    if (!CanPay(row->wish)) return OnItemRelease();
    constexpr int64_t patience = 5000;  // with an answer that never comes
    waitsUntil_ = Clock::MonotonicMs() + patience;
    PetCGMessage::CG_Pet_Up(false);
  }
  void OnItemPress() { MUtils::ShowNotice(Get("PetAutoUpTip"), &Owner(), "StartAuto", "OnCancel"); }
  void StartAuto() { SetAuto(true); }
  void OnCancel() {}
  void OnItemRelease() { SetAuto(false); }
  void OnUnreal() {
    if (PetDataCenter::SetUnrealList().empty()) return UIPopTipsManager::PopText(Get("pet_Unreal_NotOpen"));
    uimgr->OpenPanel(UIPanelDefine::PetUnrealPanel);
  }
  void OnSoulsClicked() { uimgr->OpenPanel(UIPanelDefine::CompoundBeastSoulPanel); }
  void OnDetailsClicked() { uimgr->OpenPanel(UIPanelDefine::RoleGodBeastDetailPanel, Args::Of(GodBeastDataCenter::souls->pet)); }
  void OnHelpBtnClicked() { UIHelpPanel::Show(Get("GodBeast_Help")); }
  void EnsureQuit() {
    OnItemRelease();
    if (pet->openWishValue < 1 || UILogPromptPanel::IsSilenced(EMPTYPROMPTTYPE::PetTip)) return CloseClick();
    int64_t left = std::max<int64_t>(PetDataCenter::WishEnds() - SystemDataCenter::Now(), 0);
    auto* prompt = uimgr->OpenPanel(UIPanelDefine::UILogPromptPanel, Args::Of(left, EMPTYPROMPTTYPE::PetTip));
    if (auto* box = dynamic_cast<UILogPromptPanel*>(prompt))
      box->SetClickFunc(
          [self = Handle<PetPanel>(this)] {
            if (self) self->CloseClick();
          },
          nullptr);
  }

  void Step() override {
    constexpr float between = 0.333f;
    if (isAuto_ && (sinceLast_ += Clock::UnscaledDeltaTime()) >= between) sinceLast_ = 0, OnAdvanceClick();
    if (moving_ <= 0) return;
    constexpr double duration = 0.25;
    moving_ -= Clock::UnscaledDeltaTime();
    double done = std::clamp(1 - moving_ / duration, 0., 1.);
    ShowWish(from_ + static_cast<int>((to_ - from_) * done));
    if (moving_ <= 0) Arrive();
  }

 private:
  static ::Row<PetTemplateVO> Row() { return PetTemplateVODataCenter::GetTemplateVO(pet->curPetID); }
  void SetAuto(bool on) {
    isAuto_ = on, sinceLast_ = 0;
    autoObj->SetActive(!on);
    cancelAutoObj->SetActive(on);
    advanceBtn->SetInteractable(!on);
  }
  void ShowSouls() {
    for (auto& place : soulPlaces) place->SetData();
  }
  void ShowModel() {
    if (auto row = Row()) DisplayModelManager::ShowModel(row->model, true, EmModelDisplayType::PetModelDisplayInfo);
  }
  void ReceivePetData(const Args& args) {
    if (!args.empty()) return ReceiveStep(args.Get<GC_Pet_Up_Msg>(0));
    auto row = Row();
    if (!row || moving_ > 0) return;
    petName->SetText(Get(row->sacredNameID));
    power->SetText(std::to_string(pet->curPetPower));
    advanceSp->spriteName = MUtils::GetPetAdvanceSpriteName(row->sacredLv);
    auto last = PetTemplateVODataCenter::First(
        [&](auto& one) { return one.sacredType == 1 && one.sacredLv == row->sacredLv && one.upgradeType != PetUpgrade::Star; });
    int lit = row->sacredStar - 1;
    stars->SetStar(hasGrown_ ? lit - 1 : lit, last ? last->sacredStar - 1 : 0);
    attributes->SetAttr(*row);
    bool isFull = row->upgradeType == PetUpgrade::None;
    notFullLevelObj->SetActive(!isFull);
    fullLevelObj->SetActive(isFull);
    advanceItem->SetInfo(row->wish.id, row->wish.kind, row->wish.count);
    int64_t ends = PetDataCenter::WishEnds();
    countdown->Owner().SetActive(ends > SystemDataCenter::Now() && !isFull);
    if (ends > 0) countdown->CountDownTo(ends);
    ShowWish(pet->openWishValue);
    ShowModel();
  }
  void ShowWish(int value) {
    auto row = Row();
    if (!row) return;
    float share = ShareOf(value, row->thresholdValueOfBlessing);
    wishSlider->value = share;
    wishValue->SetText(Str(value, "/", row->thresholdValueOfBlessing));
    wishTip->SetText(PetDataCenter::GetCurrentPetTips(share));
    ownCount->SetText(MUtils::FormatNumber(RoleDataCenter::GetMoneyNum(row->wish.kind, row->wish.id)));
  }
  void ReceiveStep(const GC_Pet_Up_Msg& told) {
    waitsUntil_ = 0;
    last_ = told;
    from_ = pet->openWishValue;
    to_ = pet->openWishValue += told.wishNum;
    critTip->SetText(told.crit > 0 ? Str(told.crit, " ", Get("Pet_CritNum")) : "");
    if (told.type == advanced) OnItemRelease();
    constexpr float shine = 0.5f;
    wishEffect->Play(shine, nullptr);
    if (DisplayModelManager::instance) DisplayModelManager::instance->heroLevelUpEffect->Play();
    if (told.crit > 0) UIAnimCenter::StartAnim(this, &critTip->Owner(), CurveMethod::Scale_ElasticAppear, shine);
    MoveToTargetAnimation::SendCopies(advanceItem->iconImg->Owner(), advanceItem->Owner().WorldPosition(), &wishSlider->Owner());
    moving_ = 0.25;
  }
  // The bar has moved on.
  void Arrive() {
    hasGrown_ = last_.type == advanced;
    if (hasGrown_)
      uimgr->OpenPanel(UIPanelDefine::PetUpSuccessPanel, Args::Of(pet->curPetID, last_, VoidDelegate([self = Handle(this)] {
                                                                    if (self) self->ShowNewStar();
                                                                  })));
    PetCGMessage::CG_Show_Pet_Info(true);
  }
  void ShowNewStar() {
    auto row = Row();
    if (std::exchange(hasGrown_, false) && row) stars->SetNewStar(row->sacredStar - 1);
  }

  static constexpr int advanced = 2;
  GC_Pet_Up_Msg last_;
  bool hasGrown_ = false;  // its new star is still to come
  int64_t waitsUntil_ = 0;
  int from_ = 0, to_ = 0;
  double moving_ = 0;  // seconds left
  bool isAuto_ = false;
  float sinceLast_ = 0;
};
COMPONENT(PetPanel, UIPanelCtrlBase, OnAdvanceClick, OnItemPress, StartAuto, OnCancel, OnItemRelease, OnUnreal, OnSoulsClicked,
          OnDetailsClicked, OnHelpBtnClicked, EnsureQuit);
PANEL(PetPanel, UIPanelDefine::PetPanel);

// One picture slides away and another takes its place.
class BeastChangeAnimation : public Component {
 public:
  CHILD(UIImageCtrl, curTexutre);
  CHILD(UIImageCtrl, newTexutre);
  SETTING(float, startTime, 0.6f);
  SETTING(float, animationTime, 0.7f);
  SETTING(float, moveDist, 170);
  void Play(int from, int to) {
    curTexutre->SetImage(from), newTexutre->SetImage(to);
    timer_ = 0;
    Step();
  }
  void Step() override {
    timer_ += std::min(Clock::UnscaledDeltaTime(), 0.04f);
    float done = std::clamp((timer_ - startTime) / animationTime, 0.f, 1.f);
    curTexutre->SetAlpha(1 - done), newTexutre->SetAlpha(done);
    curTexutre->Owner().position.x = moveDist * done, newTexutre->Owner().position.x = moveDist * (done - 1);
  }

 private:
  float timer_ = 0;
};
COMPONENT(BeastChangeAnimation, Component);

// The pet before and after. Opened with what it was, the step that has brought it on, and what follows.
class PetUpSuccessPanel : public UIPanelCtrlBase {
 public:
  CHILD(BeastChangeAnimation, change);
  CHILDREN(Label, names, 2);
  CHILDREN(Label, powers, 2);
  CHILDREN(NumberEffect, before, 4);  // they rise to what is now
  CHILDREN(Label, gains, 4);
  CHILD(Label, wishLeft);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto told = args.Get<GC_Pet_Up_Msg>(1);
    auto was = PetTemplateVODataCenter::GetTemplateVO(args.Get<int>(0), true),
         is = PetTemplateVODataCenter::GetTemplateVO(told.id, true);
    if (!was || !is) return CloseClick();
    change->Play(was->headIcon, is->headIcon);
    for (size_t i = 0; i < 2; ++i) {
      auto& row = i == 0 ? *was : *is;
      names[i]->SetText(MUtils::Format(Get("Pet_StageAndStar"), Get(row.sacredNameID), row.sacredLv, row.sacredStar));
    }
    powers[0]->SetText(std::to_string(pet->curPetPower));
    powers[1]->SetText(std::to_string(told.fight != 0 ? told.fight : pet->curPetPower));
    const std::pair<int, int> values[] = {
        {was->attack, is->attack}, {was->armor, is->armor}, {was->magicResistance, is->magicResistance}, {was->hp, is->hp}};
    for (size_t i = 0; i < 4; ++i) {
      before[i]->SetNum(values[i].first), before[i]->SetNumEnd();
      gains[i]->SetText(Str("+", values[i].second - values[i].first));
    }
    constexpr float seen = 0.8f;
    now_ = is;
    CallLater(&PetUpSuccessPanel::Rise, seen);
    wishLeft->SetText(MUtils::Format(Get("Pet_AdvanUp_AddWishValue"), told.nowWishNum));
    closed_ = args.Get<VoidDelegate>(2);
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    CancelCalls(&PetUpSuccessPanel::Rise);
    if (auto closed = std::exchange(closed_, nullptr)) closed();
  }
  void Rise() {
    const int values[] = {now_->attack, now_->armor, now_->magicResistance, now_->hp};
    for (size_t i = 0; i < 4; ++i) before[i]->SetNum(values[i]);
  }

 private:
  Row<PetTemplateVO> now_;
  VoidDelegate closed_;
};
COMPONENT(PetUpSuccessPanel, UIPanelCtrlBase, Rise);
PANEL(PetUpSuccessPanel, UIPanelDefine::PetUpSuccessPanel);
