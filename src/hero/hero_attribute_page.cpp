/*
 * Fills the page on which a hero is raised and runs the loop behind its level button. A press
 * schedules SendLevelUp, the answer arrives in OnHeroLevelUp, and that schedules RepeatLevelUp,
 * which sends again while the button is held; so the pace follows the answers, not a fixed timer.
 * SetData picks lvUpTmpl, the price row on which the costs, the payment check and the choice
 * between a plain level and a step depend, so it must run before them. A skill that a step has
 * opened stays locked through newSkillSlot_ until the panel about it has closed.
 */
#include "hero/hero_attribute_page.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"
#include "engine/clock.h"
#include "hero/hero_growth.h"
#include "hero/hero_growth_pages.h"
#include "hero/hero_info_panel.h"
#include "hero/hero_messages.h"
#include "hero/hero_notes.h"
#include "player/role_data_center.h"
#include "staticdata/shared/pictures.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/audio_mgr.h"
#include "ui/ids.h"
#include "ui/item_tips.h"
#include "ui/purse.h"
#include "ui/red_points.h"
#include "ui/rewards.h"

using NorvikLocalization::Get;

COMPONENT(HoldButton, Component, OnPress);
COMPONENT(HeroInfoPanelAttributePage, HeroSheetCtrl, OnPressUpLevelBtn, OnAdvanceBtnClicked, OnUpStarBtnClicked,
          OnAllAttribtnClick, OnBeforeEightButtonClick, OnDetailsClick);

void HeroInfoPanelAttributePage::OnFirstOpen() {
  showsQuickClickTip_ = true;
  // Far enough back that the first press can't fall within the 1.5 seconds that bring the tip.
  pressedAt_ = -10;
  newSkillSlot_ = 0;
  heroAttrMoreObj->SetActive(false);
  levelUpEffect->SetActive(false);
}

void HeroInfoPanelAttributePage::SetData(Ptr<HeroData> hero) {
  if (hero != herodata) {  // the button and the new skill belong to the hero shown before
    newSkillSlot_ = 0;
    // A SendLevelUp still waiting would otherwise go out for the new hero. A waiting RepeatLevelUp
    // needs no cancelling, since it finds the button released.
    StopRaising();
    attributeChangeAnima->Stop();
  }
  herodata = hero;
  auto& told = *hero->heroServerData;
  auto& row = *hero->heroTmpl;
  Show(told);
  allAttributes->SetData(told);
  // A refresh while the panel about the skill is still open must keep the lock. Slots count from
  // 1, so slot 4 is skills[3].
  if (newSkillSlot_ > 0) skills[newSkillSlot_ - 1]->LockSkill(true);
  // Places count from 0, and a negative one hides the button. Place 0 is shown as 1 and takes the
  // badge with ID 1.
  int place = HeroDataCenter::IsInBeforeEight(told.key);
  beforeEightButtonGo->SetActive(place >= 0);
  beforeEightPlace->SetText(place + 1);
  if (auto badge = LevelIconTemplateVODataCenter::GetTemplateVO(place + 1)) beforeEightUISprite->SetImage(badge->icon);

  // Only warns about the missing limits; the page is filled all the same.
  if (!HeroDataCenter::GetHeroLvUpLimitTemp(told.lv, row.star) || !heroLimitTemplateVODataCenter::CheckHasID(row.star))
    UIPopTipsManager::PopText("heroLimitTemplateVO 数据未找到");
  int highest = HeroDataCenter::GetHeroMaxLevel(row.heroID);
  // The key of the text that says why the hero can't go on; empty while it can. At level 50 of 50
  // the label becomes "[ff0000]50[-]/50", one level earlier "49/50".
  auto whyHighest = HeroDataCenter::GetWhyHighest(*hero);
  bool isHighest = !whyHighest.empty();
  if (isHighest) StopRaising();
  labelLevel->SetText(Str(isHighest ? "[ff0000]" : "", told.lv, isHighest ? "[-]/" : "/", highest));
  // Null marks that no level can be bought. RefreshCosts and SendLevelUp test for it, while
  // CanPayLevel relies on its caller to have done so.
  lvUpTmpl = isHighest ? nullptr : heroExpTemplateVODataCenter::GetTemplateVO(told.lv, true);
  lvupObj->SetActive(!isHighest);
  maxLvObj->SetActive(isHighest);
  maxLvUpStarBtn->SetInteractable(row.canStar == 1);
  maxLvUpStarDes->SetText(Get(whyHighest));
  bool isStep = lvUpTmpl && HeroDataCenter::IsStep(*lvUpTmpl);
  lvupBtnObj->SetActive(!isStep);
  specialLvupBtnObj->SetActive(isStep);
  maxLvRedpoint->SetActive(isHighest && HeroDataCenter::CouldUpStar(*hero));
  RefreshCosts();
}

void HeroInfoPanelAttributePage::RefreshCosts() {
  if (!lvUpTmpl) return;
  RewardSlot item = HeroDataCenter::LevelItem(*lvUpTmpl);
  if (!item) item = lvUpTmpl->material2;  // a step may take only the second material
  lvSpendItemImg1->SetImage(GetCommonItemInfo(item.kind, item.id).iconID);
  auto held = RoleDataCenter::GetMoneyNum(item.kind, item.id), gold = RoleDataCenter::GetMoneyNum(ItemKinds::Silver);
  auto colour = [](bool enough) { return MUtils::ItemEnoughtLabColor(enough); };
  lvSpendItemNum1->SetText(colour(held >= item.count) + MUtils::FormatNumber(item.count));
  lvSpendMoney->SetText(colour(gold >= lvUpTmpl->spendMoney) + MUtils::FormatNumber(lvUpTmpl->spendMoney));
  advanceBtnRPObj->SetActive(HeroDataCenter::IsStep(*lvUpTmpl) && RedPointManager::IsShowRedPoint() &&
                             HeroDataCenter::HeroIsUpgrade(herodata->heroServerData->lv));
}
// During a lesson of the guide a tip replaces the screen that CanPay would open.
bool HeroInfoPanelAttributePage::CanPayLevel() const {
  // Both checks are joined by &&, so when the item is lacking, silver isn't checked and CanPay
  // can't open a second screen.
  RewardSlot gold{ItemKinds::Silver, 0, lvUpTmpl->spendMoney};
  if (!RoleDataCenter::isGuided()) return CanPay(HeroDataCenter::LevelItem(*lvUpTmpl)) && CanPay(gold);
  if (!RoleDataCenter::Has(HeroDataCenter::LevelItem(*lvUpTmpl))) {
    Tip("HeroSystem_InsufficientExp");
    return false;
  }
  return RoleDataCenter::Has(gold);
}

// One press raises the hero by a level; while the button is held, each answer asks for the next.
void HeroInfoPanelAttributePage::OnPressUpLevelBtn(bool isPress) {
  isLvUpBtnPressed = isPress && !RoleDataCenter::isGuided();  // a guided player learns by single levels
  // A release leaves a waiting SendLevelUp alone, so a tap shorter than 0.1 seconds still asks for
  // its level.
  if (!isPress) return attributeChangeAnima->Leave();
  // Swaps in the time of this press and keeps the last one: presses at 20.0 and 21.2 are 1.2
  // seconds apart and bring the tip.
  double before = std::exchange(pressedAt_, Clock::RealTime());
  if (showsQuickClickTip_ && pressedAt_ - before < 1.5) {
    Tip("Levelup_QuickClickTips");
    showsQuickClickTip_ = false;
  }
  CancelCalls(&HeroInfoPanelAttributePage::RepeatLevelUp);  // else a quick second tap counts twice
  // Presses within 0.1 seconds share one request, as a call that is already waiting isn't
  // scheduled again.
  if (!IsCallPending(&HeroInfoPanelAttributePage::SendLevelUp)) CallLater(&HeroInfoPanelAttributePage::SendLevelUp, 0.1f);
}
void HeroInfoPanelAttributePage::StopRaising() {
  isLvUpBtnPressed = false;
  CancelCalls(&HeroInfoPanelAttributePage::SendLevelUp);
}
void HeroInfoPanelAttributePage::RepeatLevelUp() {
  if (!isLvUpBtnPressed) return;
  pressedAt_ = -10;  // no tip for a player who holds the button down
  SendLevelUp();
}
void HeroInfoPanelAttributePage::SendLevelUp() {
  if (!lvUpTmpl) return Tip("HeroSystem_None_heroExpTemplateVO");
  if (HeroDataCenter::IsStep(*lvUpTmpl)) return OnAdvanceBtnClicked();
  if (CanPayLevel() && MayGrow(*herodata))
    HeronewCGMessage::CG_LevelUp_HeroInfo(herodata->heroServerData->key, 0);
  else {
    // Without a request no answer comes to ask for the next level, so the loop ends here, and the
    // lines that stayed for it must fade.
    isLvUpBtnPressed = false;
    attributeChangeAnima->Leave();
  }
}
void HeroInfoPanelAttributePage::OnHeroLevelUp(const HeroAttributeBean& before, const HeroAttributeBean& after) {
  if (!herodata || herodata->heroServerData->key != after.key) return;
  SetData(herodata);  // now, for the next request must not go by the old level
  UIAnimCenter::StartAnim(this, levelUpEffect, 1, 0, CurveMethod::Alpha_EaseIn, 0.8f);
  if (DisplayModelManager::instance) DisplayModelManager::instance->heroLevelUpEffect->Play();
  AudioMgr::PlaySound(AudioMgr::AUDIOID_HERO_LEVELUP);
  // SetData has already cleared isLvUpBtnPressed if this was the highest level, so the lines then
  // fade even under a held button.
  attributeChangeAnima->Play(before, after, !isLvUpBtnPressed);
  // Keeps a single repeat waiting, counted from the latest answer.
  CancelCalls(&HeroInfoPanelAttributePage::RepeatLevelUp);
  CallLater(&HeroInfoPanelAttributePage::RepeatLevelUp, 0.2f);
}

void HeroInfoPanelAttributePage::OnEquimentChanged(const HeroAttributeBean& before, const HeroAttributeBean& after,
                                                   int towerBefore) {
  // The lines leave at once, for no further answer is awaited as with levels.
  if (herodata && herodata->heroServerData->key == after.key) attributeChangeAnima->Play(before, after, true, towerBefore);
}
void HeroInfoPanelAttributePage::OnHeroAdvanced() {
  SetData(herodata);
  UIAnimCenter::StartAnim(this, levelUpEffect, 1, 0, CurveMethod::Alpha_EaseIn, 1.5f);
  if (DisplayModelManager::instance) DisplayModelManager::instance->heroLevelUpEffect->Play();
}
void HeroInfoPanelAttributePage::OnAdvancePanelOpenLockSkill(const Args& args) {
  constexpr int ofDuels = 2, ofAKind = 3;
  auto skill = SkillTemplateVODataCenter::GetTemplateVO(args.Get<int>(0), true);
  // Skills for duels follow the three ordinary ones: place 2 gives slot 2 for an ordinary skill
  // and slot 5 for duels.
  int slot = args.Get<int>(1) + (args.Get<int>(2) == ofDuels ? ofAKind : 0);
  if (!skill || skill->skillLv > 1 || slot < 1 || slot > std::ssize(skills))
    return;  // one that has only improved was open before
  bool isLocked = args.Get<bool>(3);
  newSkillSlot_ = isLocked ? slot : 0;
  skills[static_cast<size_t>(slot - 1)]->LockSkill(isLocked);
}
void HeroInfoPanelAttributePage::OnAdvancePanelClose() {
  if (newSkillSlot_ > 0) CallLater(&HeroInfoPanelAttributePage::UnlockSkill, 1);
}
void HeroInfoPanelAttributePage::UnlockSkill() {
  // Cleared before anything else, or the next SetData would lock the skill again. SetData sets it
  // to 0 when the hero changes, which is how this delayed call notices.
  int slot = std::exchange(newSkillSlot_, 0);
  if (slot < 1) return;  // another hero is shown by now
  auto& skill = skills[static_cast<size_t>(slot - 1)];
  skill->LockSkill(false);
  UIAnimCenter::StartAnim(this, &skill->Owner(), glm::vec3(1), glm::vec3(1), CurveMethod::Scale_Bounce, 0.8f);
}

// Asks the server what the hero would be after the step. HeroAdvanceUI shows the answer and sends the step itself.
void HeroInfoPanelAttributePage::OnAdvanceBtnClicked() {
  // SendLevelUp also comes here when a held button reaches a step. Holding must end then, because
  // the step waits for the player's decision.
  isLvUpBtnPressed = false;
  attributeChangeAnima->Leave();
  if (MayGrow(*herodata)) HeronewCGMessage::CG_Preview_HeroDetail(1, herodata->heroServerData->key, true);
}
void HeroInfoPanelAttributePage::OnUpStarBtnClicked() {
  MUtils::ShowNotice(
      Get("HeroInfoPanel_JumpToCompound"), [] { OpenPanel(UIPanelDefine::heroCompoundPanel, 0); }, nullptr);
}
