#include "core/localization.h"
#include "core/notices.h"
#include "hero/hero_messages.h"
#include "hero/hero_portrait.h"
#include "hero/ids.h"
#include "hero/lineup/common_formation.h"
#include "hero/recruit/ids.h"
#include "hero/recruit/recruit_camps.h"
#include "hero/recruit/recruit_data_center.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "show/more_models.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;

class HeroIconCtr : public UISuperGridCell<Ptr<HeroData>> {
 public:
  CHILD(HeroPortraitCtrl, portrait);
  void Show() override {
    portrait->SetPortrait(*data);
    portrait->SetPortraitLockState(data->heroServerData->lockHero ? HeroPortraitCtrl::Lock::Locked
                                                                  : HeroPortraitCtrl::Lock::None);
  }
};
COMPONENT(HeroIconCtr, UISuperGridItemCtrl);

// Trades one of the player's heroes for another of the same stars. The server draws the new hero. The player may refuse it, but
// the draw is paid all the same.
class UIRecruitSubstitutionPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, downTab);  // all camps, or one
  CHILD(UISuperGrid, heroIconList);
  TEMPLATE(HeroIconCtr, heroCell);
  CHILD(SceneObject, emptyObj);
  CHILD(SceneObject, models);  // shows the models of both heroes
  CHILD(SceneObject, leftInfo);
  CHILD(HeroPortraitCtrl, left);  // on leftInfo
  CHILD(SceneObject, noHero);
  CHILD(SceneObject, rightInfo);
  CHILD(HeroPortraitCtrl, right);     // on rightInfo
  CHILD(SceneObject, randomZhihuan);  // shown instead until a hero is offered
  CHILD(Sprite, rightPhoto);          // on randomZhihuan: a picture of an unknown hero
  CHILD(HeroPortraitCtrl, unknown);   // what is known of the hero that will come
  CHILD(UIRecruitFlipAnimation, flip);
  CHILD(Toggle, sameFaction);
  CHILD(UIIconCtrl, consume);
  CHILD(UIIconCtrl, money1);  // the player's items for camp draws
  CHILD(UIIconCtrl, money2);  // the player's items for trading
  CHILD(SceneObject, substitutionBtn);
  CHILD(SceneObject, confirmGroup);

  void OnCreate() override { sameFaction->changed = Bound(this, &UIRecruitSubstitutionPanel::OnFactionBtnClick); }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    consumeHero = nullptr;
    asking_ = {};
    obtainHeroId = 0;
    shown_ = {};
    RecruitCGMessage::CG_Open_Substitution(false);
    for (auto type :
         {EmDataType::RECRUIT_SUBSTITUTION_HERO, EmDataType::RECRUIT_SUBSTITUTION_CONFIRM, EmDataType::HeroAdvancePreviewData})
      DynamicDataCenter::RemoveDataMark(type);  // forgets the answers to earlier requests
    Follow(EmDataType::RECRUIT_SUBSTITUTION_HERO, &UIRecruitSubstitutionPanel::ShowSubtitutionHero, false);
    Follow(EmDataType::RECRUIT_SUBSTITUTION_CONFIRM, &UIRecruitSubstitutionPanel::ReceiveConfirmMsg, false);
    Follow(EmDataType::HeroAdvancePreviewData, &UIRecruitSubstitutionPanel::UpdateObtainHeroInfo, false);
    Follow(EmDataType::HERO_DATA_LIST, &UIRecruitSubstitutionPanel::UpdateHeros);
    for (auto news : {EmDataType::ITEM_IN_SLOT, EmDataType::PLAYERINFO}) Follow(news, &UIRecruitSubstitutionPanel::UpdateMoney);
    downTab->SelectTab(0);
    UpdateMoney();
    Refresh();
  }
  void _OnClose() override {
    DisplayModelManager::Release();
    UIPanelCtrlBase::_OnClose();
  }
  void _OnPause() override {
    DisplayModelManager::Release();
    UIPanelCtrlBase::_OnPause();
  }
  void _OnResume() override {
    UIPanelCtrlBase::_OnResume();
    shown_ = {};
    ShowModels();
  }
  void CloseClick() override {
    Leave([this] { UIPanelCtrlBase::CloseClick(); });
  }
  void OnZhaoHuanBtnClick() {
    Leave([this] {
      UIPanelCtrlBase::CloseClick();
      OpenPanel(UIPanelDefine::DirectionalRecruitPanel);
    });
  }
  void OnDownTabClick(int) { UpdateHeros(); }
  void SelectHero(HeroIconCtr* item) {
    auto& told = *item->data->heroServerData;
    if (told.tavernQuestId > 0) return Tip("TavernQuestDisplaceTips");
    if (told.lockHero) return Tip("UIPopTipsManager_hero_locked");
    Leave([this, hero = item->data] {
      consumeHero = hero;
      sameFaction->Set(true);
      Refresh();
    });
  }
  void OnSubstitutionBtnClick() {
    if (asking_.IsOpen() || asking_.WasTaken()) return;  // a hero is offered, even if the screen doesn't show it yet
    enum { Anybody = 1, SameFaction = 2 };
    auto draw = GetDraw();
    if (!draw) return;
    if (!RoleDataCenter::Has(RecruitDataCenter::GetItemPrice(*draw))) return Tip("DirectionalRecruitEntranceUIpanel_tips");
    asking_ = RecruitCGMessage::CG_Hero_Substitution_Info(consumeHero->heroServerData->key,
                                                          sameFaction->value ? SameFaction : Anybody, true);
  }
  void OnConfirmBtnClick() {
    if (!consumeHero || obtainHeroId <= 0) return;
    alikeBefore_ = HeroDataCenter::GetHerosByHeroId(obtainHeroId).size();
    RecruitCGMessage::CG_Hero_Substitution(consumeHero->heroServerData->key, obtainHeroId, true);
  }
  void OnCancelBtnClick() {
    RecruitCGMessage::CG_Open_Substitution(false);
    obtainHeroId = 0;
    Refresh();
  }
  // A hero's page shows its model in the same place. Afterwards the two models are shown again.
  void Step() override {
    bool isCovered = !isUIActive() || UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::HeroAttributePanel);
    if (!consumeHero || isCovered || DisplayModelManager::IsShown(EmModelDisplayType::HeroSubstitution1)) return;
    shown_ = {};
    ShowModels();
  }
  void OnLeftInfoBtnClick() {
    if (consumeHero) ShowPage(Args::Of(2, consumeHero));
  }
  void OnRightInfoBtnClick() {
    if (obtainHeroInfo)
      ShowPage(Args::Of(4, obtainHeroInfo));
    else if (obtainHeroId > 0)
      ShowPage(Args::Of(1, obtainHeroId, consumeHero->heroServerData->lv));
  }
  void OnHelpBtnClick() { UIHelpPanel::Show(Get("Help_DirectionalRecruitEntranceUIpanel02")); }

 private:
  static void ShowPage(const Args& hero) {
    DisplayModelManager::Release();
    OpenPanel(UIPanelDefine::HeroAttributePanel, hero);
  }
  Row<PubFreeTemplateVO> GetDraw() const {
    return consumeHero ? RecruitDataCenter::GetSubstitutionDraw(*consumeHero->heroTmpl, sameFaction->value) : nullptr;
  }
  // If a hero is offered, the player is asked first whether to give it up.
  void Leave(std::function<void()> then) {
    if (obtainHeroId <= 0) return then();
    auto goOn = Bound(this, [this, then] {
      OnCancelBtnClick();
      then();
    });
    MUtils::ShowNotice(Get("DirectionalRecruitEntranceUIpanel_tips01"), goOn, nullptr);
  }
  void UpdateHeros() {
    HeroDataCenter::HeroList heroes;
    for (auto& hero : HeroDataCenter::GetHeroData(downTab->curSelect))
      if (RecruitDataCenter::GetSubstitutionDraw(*hero->heroTmpl, false)) heroes.push_back(hero);
    std::ranges::stable_sort(heroes, std::greater(), [](auto& hero) {
      return std::tuple(hero->heroServerData->lockHero == 0, hero->heroTmpl->star, hero->heroServerData->lv,
                        hero->heroTmpl->heroID);
    });
    heroIconList->SetInfoList(heroes, heroCell, false, true);
    heroIconList->SetCallBackFunction(this, &UIRecruitSubstitutionPanel::SelectHero);
    emptyObj->SetActive(heroes.empty());
    if (!consumeHero || obtainHeroId > 0 || HeroDataCenter::GetHeroDataByHeroKey(consumeHero->heroServerData->key)) return;
    consumeHero = nullptr;  // the hero was used up elsewhere
    Refresh();
  }
  void UpdateMoney() {
    RecruitDataCenter::ShowOwned(RecruitTypes::DirectionRecruitA, *money1);
    RecruitDataCenter::ShowOwned(RecruitTypes::firstTrade, *money2);
  }
  void OnFactionBtnClick(bool) { Refresh(); }
  void UpdateObtainHeroInfo(const Args& args) {
    auto told = args.Get<Ptr<GC_Preview_HeroDetail_Msg>>(0);
    obtainHeroInfo = told ? told->showHeroDetailedList : nullptr;
  }
  void Refresh() {
    bool isOffered = obtainHeroId > 0;
    if (!isOffered) obtainHeroInfo = nullptr;
    auto offered = isOffered ? HeroTemplateVODataCenter::GetTemplateVO(obtainHeroId) : nullptr;  // may be unknown to the tables
    noHero->SetActive(!consumeHero);
    leftInfo->SetActive(consumeHero != nullptr);
    if (consumeHero) left->SetPortrait(*consumeHero);
    models->SetActive(consumeHero != nullptr);  // otherwise it would show the next screen's model
    rightInfo->SetActive(static_cast<bool>(offered));
    randomZhihuan->SetActive(consumeHero && !offered);
    if (offered) right->SetPortrait(offered, {}, HeroPortraitCtrl::unknown, 0, consumeHero->heroServerData->lv);
    unknown->Owner().SetActive(consumeHero != nullptr);
    if (consumeHero) ShowUnknown(*consumeHero->heroTmpl, consumeHero->heroServerData->lv);
    auto draw = GetDraw();
    substitutionBtn->SetActive(draw && !isOffered);
    confirmGroup->SetActive(isOffered);
    consume->Owner().SetActive(draw && !isOffered);
    sameFaction->Owner().SetActive(!isOffered);
    auto price = draw ? RecruitDataCenter::GetItemPrice(*draw) : RewardSlot();
    if (draw) consume->SetInfo(price.id, price.kind, price.count);
    ShowModels();
  }
  // The models of the hero that the player gives and of the one that is offered, each on a stand.
  void ShowModels() {
    using enum EmModelDisplayType;
    auto given = consumeHero ? consumeHero->heroTmpl : nullptr;
    auto offered = obtainHeroId > 0 ? HeroTemplateVODataCenter::GetTemplateVO(obtainHeroId) : nullptr;
    std::pair wanted(consumeHero ? HeroDataCenter::GetHeroModel(*consumeHero) : 0, offered ? offered->model : 0);
    if (shown_ == wanted) return;
    if (!shown_ || shown_->first != wanted.first)
      DisplayModelManager::ShowModel(wanted.first, true, HeroSubstitution1, nullptr, false, given);
    shown_ = wanted;
    if (offered)
      DisplayModelManager::ShowSecondModel(offered->model, true, HeroSubstitution2, offered);
    else
      DisplayModelManager::instance->showModelCtrl1->Release();
    DisplayModels::ShowCustomHeroStage(given ? HeroSubstitutionShiTai1 : None, 0);
    DisplayModels::ShowCustomHeroStage(given ? HeroSubstitutionShiTai2 : None, 1);
  }
  void ShowUnknown(const HeroTemplateVO& given, int level) {
    static const Color photoColors[] = {{}, {0.65f, 0, 0}, {0.808f, 0.345f, 1}, {0, 0.365f, 0.675f}};  // by camp
    int camp = sameFaction->value ? given.campType : 0;
    rightPhoto->color = photoColors[camp];
    unknown->SetPortrait(0, 0, 0, camp, given.star, 0, level);  // camp 0 shows no sign: any camp is possible
    unknown->SetName("???");
  }
  void ShowSubtitutionHero(const Args& args) {
    asking_ = {};
    auto told = args.Get<Ptr<GC_Hero_Substitution_Info_Msg>>(0);
    if (!told || !consumeHero) return;
    obtainHeroId = told->newHeroId;
    Refresh();
    if (rightInfo->ActiveSelf()) turning_ = flip->StartAnimation(randomZhihuan, rightInfo);
  }
  void ReceiveConfirmMsg() {
    auto alike = HeroDataCenter::GetHerosByHeroId(obtainHeroId);
    auto newest = std::ranges::max_element(alike, {}, [](auto& hero) { return hero->heroServerData->getTime; });
    auto come = newest != alike.end() ? *newest : obtainHeroInfo ? HeroData::Of(obtainHeroInfo) : nullptr;
    if (consumeHero && alike.size() > alikeBefore_)
      CommonFormation::Replace(consumeHero->heroServerData->key, come->heroServerData->key);
    consumeHero = nullptr;
    obtainHeroId = 0;
    Refresh();
    if (!come) return;
    Log::Info(Str("New Hero Source: ", come->heroServerData->sourceId));
    OpenPanel(UIPanelDefine::UIHeroComposePanel, come);
  }

  Ptr<HeroData> consumeHero;                  // the hero that the player gives
  Asked asking_;                              // the request for another hero
  int obtainHeroId = 0;                       // the hero that is offered; 0: none
  size_t alikeBefore_ = 0;                    // how many of that kind the player had before the trade
  Ptr<HeroAttributeBean> obtainHeroInfo;      // that hero's record, once the server has sent it
  std::optional<std::pair<int, int>> shown_;  // the models of both
  Routine turning_;
};
COMPONENT(UIRecruitSubstitutionPanel, UIPanelCtrlBase, OnZhaoHuanBtnClick, OnDownTabClick, OnSubstitutionBtnClick,
          OnConfirmBtnClick, OnCancelBtnClick, OnLeftInfoBtnClick, OnRightInfoBtnClick, OnHelpBtnClick);
PANEL(UIRecruitSubstitutionPanel, UIPanelDefine::SubstitutionRecruitPanel);
