/*
 * Covers the stationing of a hero on a nightmare wave with three panels: one shows the station,
 * one sells more hours and one picks the hero. They share no state and pass just the wave number
 * when they open one another. The station itself is known from the server: the first panel asks
 * for it, and every BATTLE_STATION_INFO event that carries a message replaces its copy and redraws
 * it. Choosing or cancelling a hero therefore ends with another request for the station's info.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "core/time.h"
#include "hero/hero_portrait.h"
#include "hero/ids.h"
#include "player/ids.h"
#include "pve/campaign/battle_field_data_center.h"
#include "pve/campaign/ids.h"
#include "pve/campaign/wave_entry.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

using namespace BattleFieldDataCenter;
using NorvikLocalization::Get;

// Sends a hero to a nightmare wave that was won, where he earns rewards for some hours. Opened with the wave.
class FbNightmareStationPanel : public UIPanelCtrlBase {
 public:
  CHILD(HeroPortraitCtrl, heroIconCtrl);
  CHILD(SceneObject, goNoHero);
  CHILD(Label, lblCurAddGet);
  CHILD(UICountDownTimer, lblStationTime);
  CHILD(AwardGridCtrl, awardCtrl);
  CHILD(SceneObject, btnSelectedStation);
  CHILD(SceneObject, btnCancelStation);
  CHILD(SceneObject, btnStationGet);
  CHILD(Button, btnAddTime);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    wave_ = args.Get<int>(0);
    // The panel may have shown another wave before. With an empty station it shows no hero and no
    // countdown until the server has answered.
    station_ = {};
    lblStationTime->SetShowTimeFunc(TimeWithDays);
    Show();
    // Followed before the question below is sent, so that the answer finds a listener.
    Follow(EmDataType::BATTLE_STATION_INFO, &FbNightmareStationPanel::SetStationInfo, false);
    AskUntilTold(*this, [wave = wave_] { return WarCGMessage::CG_Show_StationedInfo(wave, true); });
  }

  void OnClickSeletedHeroToStation() { OpenPanel(UIPanelDefine::ChooseHeroFbNightmareWavePanel, wave_); }
  void OnClickGetAward() { WarCGMessage::CG_Income_StationedInfo(wave_, true); }
  void OnClickCancelStation() {
    // The callbacks hold a copy of the wave and not the panel, so they still work when the panel
    // has been closed in the meantime.
    auto look = [wave = wave_] { WarCGMessage::CG_Show_StationedInfo(wave, true); };
    auto callBack = [look, wave = wave_] {
      look();
      // The info is asked for once more after the reply, because the request before it can still
      // describe the station as it was.
      WarCGMessage::CG_Cancel_StationedInfo(wave, true).Then(look);
    };
    MUtils::ShowNotice(Get("FbNightmareWave_CancelTip"), callBack, look);
  }
  void OnFightAgainBtnClick() { AskForFight(wave_); }
  void OnAddTimeBtnClick() {
    // Without a hero there is nothing to extend, so the button answers with a tip and this panel
    // stays open.
    if (!IsManned()) return Tip("FbNightmareWave_NeedSendHero");
    CloseClick();
    OpenPanel(UIPanelDefine::FbNightmareWaveAddTimePanel, wave_);
  }

 private:
  // A key of 0 means that nobody is stationed, which is also how a cleared station reads.
  bool IsManned() const { return station_.stationedHerokey > 0; }
  void SetStationInfo(const Args& args) {
    // The event can come without a message; the station shown so far is then kept.
    if (!args.Has<GC_Update_StationedInfo_Msg>(0)) return;
    auto told = args.Get<GC_Update_StationedInfo_Msg>(0);
    station_ = told;
    Show();
  }
  void Show() {
    Rewards rewards;
    auto row = BattleHardTemplateVODataCenter::GetTemplateVO(wave_, true);
    // A wave without a row is treated as one with an empty list of rewards.
    for (auto& reward : row ? row->rewards : decltype(row->rewards)())
      rewards.NewItem(reward.item.kind, reward.item.id, reward.item.count);
    // The timeId counts from 1 and 0 stands for no added time: 2 picks the second extra, at index
    // 1. The test for a positive id has to stay, since the index is unsigned.
    auto extra = static_cast<size_t>(station_.timeId - 1);
    if (row && station_.timeId > 0 && extra < row->extra.size())
      rewards.NewItem(row->extra[extra].item.kind, row->extra[extra].item.id, row->extra[extra].item.count);
    awardCtrl->ShowAwards(rewards);

    // If the key isn't among the player's heroes, the portrait is hidden, but the sign for an
    // empty station isn't shown either, as that goes by the key alone.
    auto hero = IsManned() ? HeroDataCenter::GetHeroDataByHeroKey(station_.stationedHerokey) : nullptr;
    heroIconCtrl->Owner().SetActive(hero != nullptr);
    if (hero) heroIconCtrl->SetPortrait(*hero);
    goNoHero->SetActive(!IsManned());
    lblCurAddGet->SetText(Str(station_.stationedIncome, "%"));
    btnSelectedStation->SetActive(!IsManned());
    // When the countdown ends, the buttons change over on the spot, without waiting for news from
    // the server.
    if (station_.incomeCd > 0) lblStationTime->StartCountDown(station_.incomeCd, [this] { ShowCount(false); });
    ShowCount(station_.incomeCd > 0);
  }
  // With a hero on the wave, either cancelling or collecting is offered: the first while the time
  // runs, the second once it is over. Without a hero both are hidden.
  void ShowCount(bool runs) {
    if (!runs) {
      lblStationTime->StopCountDown();
      lblStationTime->SetText("0");
    }
    btnStationGet->SetActive(IsManned() && !runs);
    btnCancelStation->SetActive(IsManned() && runs);
    // Hours can be added once, as long as timeId is still 0. The button also reacts without a
    // hero, so that a click can explain that one is needed. Once the time of a stationed hero is
    // over it is disabled.
    btnAddTime->SetInteractable(station_.timeId < 1 && (runs || !IsManned()));
  }
  int wave_ = 0;
  GC_Update_StationedInfo_Msg station_;
};
COMPONENT(FbNightmareStationPanel, UIPanelCtrlBase, OnClickSeletedHeroToStation, OnClickGetAward, OnClickCancelStation,
          OnFightAgainBtnClick, OnAddTimeBtnClick);
PANEL(FbNightmareStationPanel, UIPanelDefine::FbNightmareWaveUIpanel);

// Sells a hero more hours on a nightmare wave: three offers, each with an extra reward. Opened with the wave.
class FbNightmareAddTimePanel : public UIPanelCtrlBase {
 public:
  CHILDREN(Toggle, toggles, 3);
  CHILDREN(Label, showTextList, 3);
  CHILDREN(Label, addTimeTextList, 3);
  CHILDREN(UIIconCtrl, addCostList, 3);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    wave_ = args.Get<int>(0);
    auto row = BattleHardTemplateVODataCenter::GetTemplateVO(wave_, true);
    size_t i = 0;
    for (auto* time : BattleHardAddTemplateVODataCenter::Rows()) {
      // Stops after as many offers as there are toggles, and at once if the wave has no row.
      if (!row || i == toggles.size()) break;
      // The offer at position i is shown with the wave's extra at position i, so the two tables
      // have to keep the same order.
      auto& extra = row->extra[i].item;
      // Clears the choice from an earlier opening, so that no offer is bought by accident.
      toggles[i]->Set(false);
      showTextList[i]->SetText(
          Str(Get(time->addDesplayID), " ", GetCommonItemInfo(extra.kind, extra.id).myName, " x", extra.count));
      addTimeTextList[i]->SetText(Str(time->addHour, " ", Get("CommonLabel_hoursnum")));
      // The index moves on here, at its last use in the loop; a line added below would already see
      // the next offer.
      addCostList[i++]->SetInfo(0, ItemKinds::Diamond, time->addCost);
    }
  }
  void OnConfirmBtnClick() {
    auto rows = BattleHardAddTemplateVODataCenter::Rows();
    // The smaller of both counts keeps the index valid for the toggles and the rows. If chosen
    // reaches count, no toggle was on. With three offers and the second one on, chosen ends at 1.
    size_t count = std::min<size_t>(toggles.size(), rows.size()), chosen = 0;
    while (chosen < count && !toggles[chosen]->value) ++chosen;
    if (chosen < count)
      WarCGMessage::CG_AddTime_StationedInfo(wave_, rows[static_cast<int>(chosen)]->ID, true);
    else
      Tip("FbNightmareWave_NoTimeChosen");
    // Closes in either case, also after the tip that nothing was chosen.
    CloseClick();
  }

 private:
  int wave_ = 0;
};
COMPONENT(FbNightmareAddTimePanel, UIPanelCtrlBase, OnConfirmBtnClick);
PANEL(FbNightmareAddTimePanel, UIPanelDefine::FbNightmareWaveAddTimePanel);

// A hero who can be sent to a nightmare wave.
class FbWaveChooseHeroItem : public UISuperGridCell<Ptr<HeroData>> {
 public:
  CHILD(HeroPortraitCtrl, portrait);
  CHILD(Label, labelName);
  CHILD(Label, lblAddBuff);
  CHILD(SceneObject, objStation);  // shown when the hero is on a nightmare wave already
  void Show() override {
    auto& hero = *data->heroServerData;
    portrait->SetPortrait(*data);
    labelName->SetText(Get(data->heroTmpl->nameType));
    lblAddBuff->SetText(Str('+', hero.stationedIncome, '%'));
    objStation->SetActive(IsThisHeroInNightmareStationByHeroKey(hero.key));
  }
  // The key travels up to FbWaveChooseHeroPanel::OnHeroChosen by name, so the text has to match
  // the method registered there.
  void OnChooseBtnClicked() { CallAbove(*this, "OnHeroChosen", Store(data->heroServerData->key)); }
};
COMPONENT(FbWaveChooseHeroItem, UISuperGridItemCtrl, OnChooseBtnClicked);

// The choice of the hero who goes to a nightmare wave. Opened with the wave.
class FbWaveChooseHeroPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, heroListGrid);
  TEMPLATE(FbWaveChooseHeroItem, heroCell);
  CHILD(SceneObject, emptyObj);
  void _OnOpen(const Args& args) override {
    wave_ = args.Get<int>(0);
    Follow(EmDataType::HERO_DATA_LIST, &FbWaveChooseHeroPanel::RefreshHeroList);
    // The opening and later refreshes share ShowHeroes and differ in the flag that is handed on to
    // the grid.
    ShowHeroes(true);
  }
  void _OnClose() override {}
  // A click on the cell itself opens the hero's details; sending him is left to the cell's own
  // button, which ends in OnHeroChosen.
  void OnHeroListItemClicked(UISuperGridItemCtrl* item) {
    auto* hero = dynamic_cast<FbWaveChooseHeroItem*>(item);
    if (hero) OpenPanel(UIPanelDefine::HeroInfoPanel, 0, hero->data->heroServerData->key);
  }
  void OnHeroChosen(int64_t heroKey) {
    // A hero holds one station at a time. For one who is already out there is a tip, and the list
    // stays open for another choice.
    if (IsThisHeroInNightmareStationByHeroKey(heroKey)) return Tip("battle_hero_already_sendin");
    // The panel closes right after the request is sent, so the continuation keeps its own copy of
    // the wave. It asks for the station again, which lets the panel of the wave show the new hero.
    WarCGMessage::CG_StationedInfo(wave_, heroKey, true).Then([wave = wave_] {
      WarCGMessage::CG_Show_StationedInfo(wave, true);
    });
    CloseClick();
  }

 private:
  void RefreshHeroList() { ShowHeroes(false); }
  void ShowHeroes(bool isOpening) {
    auto heroes = HeroDataCenter::GetAllHero();
    HeroDataCenter::Sort(heroes, HeroListSortType::SortByPower);
    heroListGrid->SetInfoList(heroes, heroCell, false, isOpening);
    heroListGrid->SetCallBackFunction(this, &FbWaveChooseHeroPanel::OnHeroListItemClicked);
    // Updated along with the list, so the notice comes and goes as the player's heroes change.
    emptyObj->SetActive(heroes.empty());
  }
  int wave_ = 0;
};
COMPONENT(FbWaveChooseHeroPanel, UIPanelCtrlBase, OnHeroChosen, OnHeroListItemClicked);
PANEL(FbWaveChooseHeroPanel, UIPanelDefine::ChooseHeroFbNightmareWavePanel);
