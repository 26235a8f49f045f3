/*
 * Runs the map of mines: a page of mines, the strip of page numbers, and the calendar with its
 * dragon event. Refresh asks for a page, and the answer arrives through UpdateData, which redraws
 * the calendar and the strip and then has ShowPage draw the mines, straight away or after the old
 * page has faded out. ShowPage fills a pool of MineralItem objects, and a tap on one opens its
 * mine's panel. Step counts down to the next start or end of an event and asks again at that
 * moment. Both classes read the shared mining state, whose newMineralGet flag lets a newly won
 * mine celebrate once.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "hero/lineup/common_formation.h"
#include "net/data_bus.h"
#include "pvp/entrance/ids.h"
#include "pvp/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"
#include "world/mines/ids.h"
#include "world/mines/mining_map.h"
#include "world/mines/page_strip.h"

using namespace MineralDataCenter;
using NorvikLocalization::Get;

// A mine on a page of the map.
class MineralItem : public Component {
 public:
  static constexpr int tiers = 3, seats = 5;
  CHILD(Label, playerNameLbl);
  CHILD(Label, mineralLvLbl);
  CHILD(UIImageCtrl, mineralSprite);
  CHILD(SceneObject, nameGroup);
  CHILD(Sprite, mineralNameBg);
  CHILD(SceneObject, weakEffect);
  CHILD(SceneObject, canGrabEffect);
  CHILD(SceneObject, protectEffect);
  CHILD(UIParticleEffect, refreshEffect);
  CHILDREN(UIParticleEffect, seizeEffect, tiers);  // played when the mine has just been won
  CHILDREN(SceneObject, seizingEffect, tiers);     // shown while the mine is occupied
  CHILD(Grid, seatGrid);
  CHILDREN(Sprite, subMineral, seats);

  void SetData(const MineralBean& bean) {
    bean_ = bean;
    auto row = MineralTemplateVODataCenter::GetTemplateVO(bean.templateId, true);
    auto place = MineralPosTemplateVODataCenter::GetTemplateVO(bean.mineralPosId, true);
    Owner().SetActive(row && place);
    if (!row || !place) return;
    // A position that isn't exactly two numbers is logged and the item stays where it was; the
    // rest is still filled in.
    if (place->posID.size() == 2)
      Owner().position = {place->posID[0], place->posID[1], 0};
    else
      Log::Error(Str("Invalid mineral pos! ID: ", place->ID));
    mineralSprite->SetImage(row->mineralIcon);
    mineralSprite->Owner().scale = glm::vec3(static_cast<float>(row->iconSize) / CommonDefine::CALCULATE_DENOMINATOR);
    mineralLvLbl->SetText(Get(row->mineralName));
    ShowHolder(*row);
    for (int i = 0; i < seats; ++i) {
      // With accessoryMineralCount 3 and two entries in the list, the first two seats get "pople",
      // the third gets "pople_b" and the last two are hidden. The grid is laid out afterwards,
      // once it is settled which seats show.
      subMineral[i]->Owner().SetActive(i < row->accessoryMineralCount);
      subMineral[i]->spriteName = i < std::ssize(bean.subMineralMasterList) ? "pople" : "pople_b";
    }
    seatGrid->Reposition();
    auto* protection = bean.Buff(MineralBuff::Protection);
    weakEffect->SetActive(bean.Buff(MineralBuff::Weak));
    protectEffect->SetActive(protection);
    canGrabEffect->SetActive(!bean.HasPlayer() && bean.lootGold > 0);
    // Items are used again for other mines, so a call planned for the former mine has to go before
    // a new one is planned.
    CancelCalls();
    int64_t left = protection ? protection->endTime.Left() : 0;
    // The time left is in milliseconds and the delay in seconds: 4,500 left gives 4.6. The extra
    // tenth lets the protection run out before ProtectionEnds asks again.
    if (left > 0) CallLater(&MineralItem::ProtectionEnds, static_cast<float>(left) / 1000 + 0.1f);
    refreshEffect->Play();
    // SetData runs again with each refresh. Celebrate clears the flag, so the effects play once,
    // and just for the player's own mine on his own page.
    if (mining->newMineralGet && IsMyPage(mining->curPage) && bean.ID == MyMineral().ID) Celebrate();
  }
  void ProtectionEnds() { LookAgain(*this); }
  void OnClick() { OpenPanel(UIPanelDefine::MineralInfoPanel, bean_); }

 private:
  void ShowHolder(const MineralTemplateVO& row) {
    auto& holder = bean_.mainMineralMaster;
    nameGroup->SetActive(bean_.IsHeld());
    mineralNameBg->spriteName = bean_.IsMine() ? "bg_infomation01" : "bg_infomation";
    playerNameLbl->markup = false;
    playerNameLbl->SetText(holder.roleName);
    playerNameLbl->color = GetColorByFight(bean_.IsMine(), holder.fight);
    // Tiers count from 1 and the effects from 0: tier 2 lights seizingEffect[1], and a tier
    // outside 1 to 3 lights none.
    for (int i = 0; i < tiers; ++i) seizingEffect[i]->SetActive(bean_.IsHeld() && row.mineralTier == i + 1);
  }
  void Celebrate() {
    mining->newMineralGet = false;
    UIAnimCenter::StartAnim(this, nameGroup, glm::vec3(0, 1, 1), glm::vec3(1), CurveMethod::Scale_Linear, 0.5f);
    auto row = MineralTemplateVODataCenter::GetTemplateVO(bean_.templateId);
    if (row && row->mineralTier >= 1 && row->mineralTier <= tiers)
      seizeEffect[static_cast<size_t>(row->mineralTier - 1)]->Play(1.5f, nullptr);
  }
  MineralBean bean_;
};
COMPONENT(MineralItem, Component, OnClick);

class MineralPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, mineralPage);  // fades when the player turns the page
  CHILD(UITextureCtrl, mineralPageTex);
  CHILD(SceneObject, mineralParent);
  TEMPLATE(MineralItem, mineralItem);
  CHILD(SceneObject, isAhead);  // caption before the name of a future event
  CHILD(SceneObject, isNow);
  CHILD(Label, bigEvent);
  CHILD(Label, curTime);
  CHILD(UISuperGrid, pageGrid);
  TEMPLATE(MineralPageItemCtrl, pageItem);
  CHILD(SceneObject, bigEvtMask);
  CHILD(UIParticleEffect, dragonShadow);
  CHILD(UIParticleEffect, dragonFire);
  CHILD(UIParticleEffect, openMap);
  CHILD(UIParticleEffect, openMap2);         // played when the first page has arrived
  CHILDREN(UIParticleEffect, mapEffect, 3);  // played when a page arrives; the page's table row tells which one
  CHILD(SceneObject, randomRefreshBtn);
  CHILD(SceneObject, myDefFormationBtn);

  // Opened with an argument after a fight. Then the map doesn't unroll.
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    shownMap_ = 0;
    untilEvent_ = never;
    pageGrid->SetCallBackFunction(this, &MineralPanel::OnPageClicked);
    Follow(EmDataType::MineralData, &MineralPanel::UpdateData, false);
    AskUntilTold(*this, [] { return Refresh(0); });
    isOpening_ = args.empty();
    if (isOpening_) openMap->Play();
  }
  void _OnClose() override {
    DynamicDataCenter::RemoveDataMark(EmDataType::MineralData);  // the next opening waits for new data
    for (auto& item : items_) item->CancelCalls();
    mining->newMineralGet = false;
    UIAnimCenter::StopAnim(this);  // a page may still be turning
    for (auto* effect : {openMap.Get(), openMap2.Get(), dragonShadow.Get(), dragonFire.Get()}) effect->Stop();
    UIPanelCtrlBase::_OnClose();
  }
  void Step() override {
    if (!mining->told || untilEvent_ == never) return;
    untilEvent_ -= Clock::UnscaledDeltaTime();
    if (untilEvent_ > 0) return;
    // Set before asking, so the next steps don't ask again; ShowWorldEvent starts a new countdown
    // when the data arrives.
    untilEvent_ = never;
    // bigEvtMask still shows the state before the change. If it is hidden, the countdown led to
    // the start of an event; if not, it led to the end, and ShowWorldEvent stops the dragon once
    // the data says so.
    if (!bigEvtMask->ActiveSelf()) BeginEvent();
    AskUntilTold(*this, [] { return Refresh(0); });
  }
  void OnPageClicked(MineralPageItemCtrl* page) {
    if (page->data.number != mining->curPage) Refresh(page->data.number);
  }
  void OnMyMineral() { OpenPanel(UIPanelDefine::MineralMyInfoPanel); }
  void OnHelp() { OpenPanel(UIPanelDefine::MineralHelpPanel); }
  void OnReport() { OpenPanel(UIPanelDefine::MineralBattleReportPanel); }
  void OnRefresh() { Refresh(mining->curPage); }
  void OnDefence() {
    CommonFormation::Edit(CommonFormation::PVPFormationTag_MineralDefense, [] { Tip("PvpFormationSaveSuccess"); });
  }
  // Pages count from 1 and wrap round. Of 5 pages, page 5 leads to 5 % 5 + 1 = 1 and page 2 to 3;
  // OnPrePage goes from 1 to 5.
  void OnNextPage() { Refresh(mining->curPage % Pages() + 1); }
  void OnPrePage() { Refresh(mining->curPage > 1 ? mining->curPage - 1 : Pages()); }

 private:
  static constexpr float never = std::numeric_limits<float>::max();
  // The dragon flies over before it breathes fire.
  void BeginEvent() {
    constexpr float fireAfter = 7.5f;
    dragonShadow->Play();
    dragonFire->Play(fireAfter);
  }
  static int Pages() {  // 1 until the server has told them
    constexpr int most = 999;
    return mining->told ? std::clamp(mining->told->count, 1, most) : 1;
  }
  void UpdateData() {
    if (!mining->told) return;
    auto& map = *mining->told;
    ShowWorldEvent(map);
    std::vector<MinePage> pages;
    for (int page = 1, last = Pages(); page <= last; ++page)
      pages.push_back({page, page == mining->curPage, IsMyPage(page), page == last});
    strip_.Show(*pageGrid, pageItem, pages);
    myDefFormationBtn->SetActive(MyMineral().IsMine());
    auto row = MineralMapTemplateVODataCenter::GetTemplateVO(map.MineralMapBeanList.ID, true);
    if (!row) return;
    constexpr int random = 2;
    randomRefreshBtn->SetActive(row->type == random);
    // shownMap_ changes at once, before any fade, and ShowPage reads it when it runs. Data that
    // arrives during the fade-out is therefore drawn in its newest form.
    int before = std::exchange(shownMap_, row->ID);
    // fades_ stays set until ShowPage has used it, so a second message for the same page doesn't
    // cancel the fade-in that the first one called for.
    fades_ = fades_ || before != row->ID;
    // The first page has no old one to fade out, and a refresh of the same page shouldn't flicker,
    // so both are drawn straight away.
    if (before == 0 || before == row->ID) return ShowPage();
    UIAnimCenter::StartAnim(this, mineralPage, 1, 0, CurveMethod::Alpha_Linear, 0.5f, Bound(this, &MineralPanel::ShowPage));
  }
  void ShowPage() {
    auto row = MineralMapTemplateVODataCenter::GetTemplateVO(shownMap_, true);
    mineralPageTex->SetTexture(row->mapName);
    // The table's mapEffect counts from 1, and 0 means none. A refresh of the same page leaves
    // fades_ false and plays nothing.
    if (fades_ && row->mapEffect > 0 && row->mapEffect <= std::ssize(mapEffect))
      mapEffect[row->mapEffect - 1]->Play(1.5f, nullptr);
    auto& mines = mining->told->MineralMapBeanList.MineralList;
    while (items_.size() < mines.size()) {
      auto* made = mineralItem->Owner().Clone(mineralParent);
      made->name = std::to_string(items_.size());
      items_.emplace_back(made->Get<MineralItem>());
    }
    for (size_t i = 0; i < items_.size(); ++i) {
      items_[i]->Owner().SetActive(i < mines.size());
      // Hidden items don't reach SetData, and SetData returns early if a table row is missing, so
      // planned calls are cancelled here.
      items_[i]->CancelCalls();
      if (i < mines.size()) items_[i]->SetData(mines[i]);
    }
    mineralPage->SetActive(true);
    if (fades_) {
      fades_ = false;
      UIAnimCenter::StartAnim(this, mineralPage, 0, 1, CurveMethod::Alpha_Linear, 0.5f, Bound(this, &MineralPanel::PageShown));
    }
  }
  void PageShown() {
    if (!isOpening_) return;
    isOpening_ = false;
    openMap2->Play();
    openMap->Stop();
  }
  // Shows the present event of the map, or the next one.
  void ShowWorldEvent(const GC_MineralMap_Init_Msg& map) {
    constexpr int64_t month = 3'600'000, year = 12;  // an hour of real time is a month on the map; month 0 is shown as 12
    // For example, a sum of 104,400,000 ms is 29 months, shown as year 29 / 12 = 2 and month 29 %
    // 12 = 5.
    int64_t now = map.worldRunTime.Passed(), past = (StaticDataCenter::GetConstVO()->world.mineralFirstyear + now) / month;
    curTime->SetText(Get("MineralChronlogicalmethod", past / year, past % year == 0 ? year : past % year));
    bool happens = !map.endFreezeTime.IsOver();
    // This must read the mask before it is set below: the mask tells whether an event was on at
    // the last update, and so whether it has just ended.
    if (!happens && bigEvtMask->ActiveSelf()) {
      dragonShadow->Stop();
      dragonFire->Stop();
    }
    bigEvtMask->SetActive(happens);
    isAhead->SetActive(!happens);
    isNow->SetActive(happens);
    if (happens && !dragonFire->IsPlaying()) dragonFire->PlayLoop();
    Row<MineralWorldTemplateVO> event;
    for (auto* row : MineralWorldTemplateVODataCenter::Rows())
      if (happens ? row->updateTime < now : !event && row->updateTime > now) event = row;
    bigEvent->SetText(Get(event ? std::string(event->name) : "MineralWorld99"));
    int64_t left = happens ? map.endFreezeTime.Left() : event ? event->updateTime - now : 0;
    // Milliseconds become seconds for Step. With no event left in the table the countdown stays
    // off.
    untilEvent_ = happens || event ? static_cast<float>(left) / 1000 : never;
  }
  MinePageStrip strip_;
  std::vector<Handle<MineralItem>> items_;
  int shownMap_ = 0;
  bool fades_ = false, isOpening_ = false;
  float untilEvent_ = never;  // seconds until the next event begins, or the present one ends
};
COMPONENT(MineralPanel, UIPanelCtrlBase, OnMyMineral, OnHelp, OnReport, OnRefresh, OnDefence, OnNextPage, OnPrePage);
PANEL(MineralPanel, UIPanelDefine::MineralPanel);
