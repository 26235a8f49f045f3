#include "hero/hero_attribute_page.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"
#include "engine/clock.h"
#include "hero/hero_messages.h"
#include "staticdata/static_data_center.h"
#include "ui/purse.h"
#include "ui/rewards.h"

using NorvikLocalization::Get;

COMPONENT(HoldButton, Component, OnPress);
COMPONENT(HeroInfoPanelAttributePage, HeroSheetCtrl, OnPressUpLevelBtn, SendLevelUp, RepeatLevelUp, OnAdvanceBtnClicked,
          OnUpStarBtnClicked);

void HeroInfoPanelAttributePage::SetData(Ptr<HeroData> hero) {
  herodata = hero;
  auto& told = *hero->heroServerData;
  auto& row = *hero->heroTmpl;
  Show(told);

  int highest = HeroDataCenter::GetHeroMaxLevel(row.heroID);
  bool isHighest = told.lv >= highest;
  labelLevel->SetText(Str(isHighest ? "[ff8060]" : "", told.lv, isHighest ? "[-]/" : "/", highest));
  lvUpTmpl = isHighest ? nullptr : heroExpTemplateVODataCenter::GetTemplateVO(told.lv, true);
  lvupObj->SetActive(!isHighest);
  maxLvObj->SetActive(isHighest);
  maxLvUpStarBtn->SetInteractable(row.canStar == 1);
  maxLvUpStarDes->SetText(Get(row.canStar == 1 ? "HeroInfoPanel_canUpStar" : "HeroInfoPanel_canNotUpStar"));
  bool isStep = lvUpTmpl && lvUpTmpl->material2;
  lvupBtnObj->SetActive(!isStep);
  specialLvupBtnObj->SetActive(isStep);
  RefreshCosts();
}

void HeroInfoPanelAttributePage::RefreshCosts() {
  if (!lvUpTmpl) return;
  auto& item = lvUpTmpl->material;
  lvSpendItemImg1->SetImage(GetCommonItemInfo(item.kind, item.id).iconID);
  auto held = RoleDataCenter::GetMoneyNum(item.kind, item.id), gold = RoleDataCenter::GetMoneyNum(ItemKinds::Silver);
  auto colour = [](bool enough) { return MUtils::ItemEnoughtLabColor(enough); };
  lvSpendItemNum1->SetText(Str(colour(held >= item.count), MUtils::FormatNumber(held), "[-]/", item.count));
  lvSpendMoney->SetText(colour(gold >= lvUpTmpl->spendMoney) + MUtils::FormatNumber(lvUpTmpl->spendMoney));
}

// One press raises the hero by a level; while the button is held, each answer asks for the next.
void HeroInfoPanelAttributePage::OnPressUpLevelBtn(bool isPress) {
  isLvUpBtnPressed = isPress;
  if (!isPress) return attributeChangeAnima->Leave();
  if (showsQuickClickTip_ && Clock::RealTime() - std::exchange(pressedAt_, Clock::RealTime()) < 1.5) {
    UIPopTipsManager::PopText(Get("Levelup_QuickClickTips"));
    showsQuickClickTip_ = false;
  }
  if (!IsCallPending("SendLevelUp")) CallLater("SendLevelUp", 0.1f);
}
void HeroInfoPanelAttributePage::SendLevelUp() {
  if (!lvUpTmpl) return;
  if (lvUpTmpl->material2) return OnAdvanceBtnClicked();
  if (CanPay(lvUpTmpl->material) && CanPay({ItemKinds::Silver, 0, lvUpTmpl->spendMoney}) && AllowsNextLevel())
    HeronewCGMessage::CG_LevelUp_HeroInfo(herodata->heroServerData->key, false, true);
  else
    isLvUpBtnPressed = false, attributeChangeAnima->Leave();
}
void HeroInfoPanelAttributePage::OnHeroLevelUp(const HeroAttributeBean& before, const HeroAttributeBean& after) {
  if (!herodata || herodata->heroServerData->key != after.key) return;
  SetData(herodata);  // now, for the next request must not go by the old level
  attributeChangeAnima->Play(before, after, !isLvUpBtnPressed);
  CallLater("RepeatLevelUp", 0.2f);
}

bool HeroInfoPanelAttributePage::AllowsNextLevel() {
  if (HeroDataCenter::HeroIsUpgrade(herodata->heroServerData->lv)) return true;
  MUtils::ShowNotice(
      Get("averageLevel_CheckTips"), [] { UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::AverageLevelPanel); }, [] {},
      Get("averageLevel_Check"), Get("Id_General_Cancel"));
  return false;
}
// The server says what the hero would be; the panel that shows it sends the step.
void HeroInfoPanelAttributePage::OnAdvanceBtnClicked() {
  isLvUpBtnPressed = false;
  attributeChangeAnima->Leave();
  if (AllowsNextLevel()) HeronewCGMessage::CG_Preview_HeroDetail(1, herodata->heroServerData->key, true);
}
void HeroInfoPanelAttributePage::OnUpStarBtnClicked() {
  MUtils::ShowNotice(
      Get("HeroInfoPanel_JumpToCompound"),
      [] { UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::heroCompoundPanel, Args::Of(0)); }, nullptr);
}
