/*
 * Shows a hero before and after he advances: a preview with its price, a success panel and an
 * awakening scene. HeroComparisonCtrl puts the two records side by side for the first two.
 * HeroAdvanceUI keeps the price in costs_, draws it again when the purse or the items change, and
 * sends the request once all of it can be paid. The success panel and the scene use routines that
 * hold the player back until they end, by ignoring clicks or by hiding the confirm button.
 */
#include "hero/hero_advance_panel.h"

#include "core/quality.h"
#include "core/text.h"
#include "hero/hero_attributes.h"
#include "hero/hero_growth.h"
#include "hero/hero_messages.h"
#include "hero/ids.h"
#include "player/ids.h"
#include "scene/guide_event.h"
#include "ui/anim_center.h"
#include "ui/ids.h"
#include "ui/purse.h"

COMPONENT(HeroComparisonCtrl, Component);
COMPONENT(HeroAdvanceUI, UIPanelCtrlBase, OnClickSureBtn);
COMPONENT(HeroAdvanceSuccessPanel, UIPanelCtrlBase, OnClick);
PANEL(HeroAdvanceUI, UIPanelDefine::HeroAdvancePanel);
COMPONENT(UIAwakeModelShowPanel, UIPanelCtrlBase);
PANEL(HeroAdvanceSuccessPanel, UIPanelDefine::HeroAdvanceSuccessPanel, UIPanelDefine::HeroUpgradeSuccessPanel);
PANEL(UIAwakeModelShowPanel, UIPanelDefine::UIAwakeModelShowPanel);

void HeroComparisonCtrl::Show(const HeroAttributeBean& from, const HeroAttributeBean& to, bool counts) {
  auto values = [](const HeroAttributeBean& hero) {
    return std::array<int64_t, 6>{hero.lv,     hero.fightPower, hero.hp,
                                  hero.attack, hero.armor,      HeroDataCenter::GetHeroTDAttack(hero, false)};
  };
  auto old = values(from), now = values(to);
  // A new star doesn't raise the level but its limit, so the limit is shown.
  auto form = from.heroId == to.heroId ? nullptr : HeroTemplateVODataCenter::GetTemplateVO(to.heroId);
  // The key joins star and step: star 5 at step 3 gives 5300. Without such a row the form's
  // maximum level is used. If the form is the same, form is empty and the level itself stays.
  if (auto limit = form ? heroLimitTemplateVODataCenter::GetTemplateVO(form->star * 1000 + to.stepLv * 100) : nullptr)
    now[0] = limit->levelLimit;
  else if (form)
    now[0] = HeroDataCenter::GetHeroMaxLevel(form->heroID);
  for (size_t i = 0; i < old.size(); ++i) {
    before[i]->SetText(old[i]);
    // The number is first settled at its starting value and then sent to the new one. Without
    // counts both are the same, so nothing is left to count.
    after[i]->SetNum(counts ? old[i] : now[i]);
    after[i]->SetNumEnd();
    after[i]->SetNum(now[i]);
  }
  bool isSameForm = from.heroId == to.heroId;
  auto skill = HeroDataCenter::GetHeroDifOpenSkill(from.heroId, from.lv);
  // Within one form the skill is the one that opens after this level; between two forms it is the
  // slot whose skill changes. Without a slot the properties move to the middle, as no skill stands
  // beside them.
  int slot = isSameForm ? skill.slot : HeroDataCenter::GetChangedSkill(from.heroId, to.heroId);
  propertyObj->position.x = slot > 0 ? propertyX_ : 0;
  skillShowItem->SetData(isSameForm ? HeroSkillInfo::OfSkill(skill.skillId, to.heroId, to.lv, slot)
                                    : HeroSkillInfo::Of(to.heroId, to.lv, slot));
  if (oldSkillItem) oldSkillItem->SetData(isSameForm ? HeroSkillInfo() : HeroSkillInfo::Of(from.heroId, from.lv, slot));
}

void HeroAdvanceUI::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  heroData = args.Get<Ptr<HeroData>>(0);
  auto preview = args.Get<Ptr<HeroAttributeBean>>(1);
  if (!heroData || !preview) return;
  auto cost = heroExpTemplateVODataCenter::GetTemplateVO(heroData->heroServerData->lv, true);
  comparison->Show(*heroData->heroServerData, *preview);
  costs_ = {HeroDataCenter::LevelItem(*cost), cost->material2, {ItemKinds::Silver, 0, cost->spendMoney}};
  if (!costs_[0]) std::swap(costs_[0], costs_[1]);  // a single item takes the first place
  Follow(EmDataType::PLAYERINFO, &HeroAdvanceUI::ShowCosts);
  Follow(EmDataType::ITEM_IN_SLOT, &HeroAdvanceUI::ShowCosts);
  ShowCosts();
}
void HeroAdvanceUI::ShowCosts() {
  for (size_t i = 0; i < costs_.size(); ++i) {
    auto& cost = costs_[i];
    spentItemIcon[i]->Owner().SetActive(cost.count > 0);
    needSpendItemNum[i]->Owner().SetActive(cost.count > 0);
    if (cost.count <= 0) continue;
    spentItemIcon[i]->SetInfo(cost.id, cost.kind);
    auto held = RoleDataCenter::GetMoneyNum(cost.kind, cost.id);
    needSpendItemNum[i]->SetText(Str(MUtils::ItemEnoughtLabColor(held >= cost.count), MUtils::FormatNumber(held), "[-]/",
                                     MUtils::FormatNumber(cost.count)));
  }
}
void HeroAdvanceUI::OnClickSureBtn() {
  if (!heroData) return;
  for (auto& cost : costs_)
    if (cost.count > 0 && !CanPay(cost)) return;
  // The key is noted before the request goes out, and a refusal resets it to 0. That function
  // captures nothing of the panel, so it still works if the panel has been closed by then.
  HeroDataCenter::heroes->advancedHeroHeorKey = heroData->heroServerData->key;
  HeronewCGMessage::CG_UpStep_HeroInfo(heroData->heroServerData->key).IfRefused([] {
    HeroDataCenter::heroes->advancedHeroHeorKey = 0;
  });
}

void HeroAdvanceSuccessPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  auto before = args.Get<Ptr<HeroAttributeBean>>(0), after = args.Get<Ptr<HeroAttributeBean>>(1);
  OnCloseEvent = args.size() > 2 ? args.Get<VoidDelegate>(2) : nullptr;
  // Reset before the early return, or _OnClose could report the skill of an earlier opening.
  changeSkill_ = {};
  if (!before || !after) return;
  comparison->Show(*before, *after, true);
  if (oldHeroPortrait) oldHeroPortrait->SetPortrait(HeroTemplateVODataCenter::GetTemplateVO(before->heroId, true), before.get());
  if (newHeroPortrait) newHeroPortrait->SetPortrait(HeroTemplateVODataCenter::GetTemplateVO(after->heroId, true), after.get());
  opening_.Stop();
  // This relies on comparison->Show having run, as it sets the skill item's data.
  if (comparison->skillShowItem->Owner().ActiveSelf()) opening_ = PresentSkill();
  if (before->heroId != after->heroId) return;
  constexpr int ofAKind = 3;
  auto [skill, slot] = HeroDataCenter::GetHeroDifOpenSkill(before->heroId, before->lv);
  if (slot < 1) return;
  // Slots count through two kinds of three places: slot 3 becomes place 3 of kind 1, and slot 5
  // becomes place 2 of kind 2.
  changeSkill_ = {skill, (slot - 1) % ofAKind + 1, slot > ofAKind ? 2 : 1};
  auto& [id, place, kind] = changeSkill_;
  DynamicDataCenter::ReceiveSubData(EmDataType::HeroAdvanceLockSkill, id, place, kind, true);
}
Routine HeroAdvanceSuccessPanel::PresentSkill() {
  auto& skill = comparison->skillShowItem->Owner();
  skill.scale = glm::vec3(0);
  co_await RealSeconds(0.6f);
  UIAnimCenter::StartAnim(this, &skill, glm::vec3(0), skillSize_, CurveMethod::Scale_Appear, 0.4f);
  co_await RealSeconds(0.4f);
}
void HeroAdvanceSuccessPanel::OnClick() {
  // Clicks count only after the skill has appeared, about a second after opening.
  if (opening_.Running()) return;
  CloseClick();
}
void HeroAdvanceSuccessPanel::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  if (auto& [id, place, kind] = changeSkill_; id > 0)
    DynamicDataCenter::ReceiveSubData(EmDataType::HeroAdvancePanelClose, id, place, kind);
  TellGuide(EmGuideEvent::ClosePanelViaClickScreenBlank);
  // The member is emptied before the call, so a function that opens this panel again can set a new
  // one without losing it.
  auto call = std::exchange(OnCloseEvent, nullptr);
  if (call) call();
}

void UIAwakeModelShowPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  if (args.size() < 2) return Log::Error("obj'length is wrong!");
  awakening_ = Awaken(args.Get<Ptr<HeroAttributeBean>>(0), args.Get<Ptr<HeroAttributeBean>>(1));
}
void UIAwakeModelShowPanel::_OnClose() {
  // Stopped first, so that the routine doesn't go on changing the portrait and the button of a
  // closed panel.
  awakening_.Stop();
  UIPanelCtrlBase::_OnClose();
}
Routine UIAwakeModelShowPanel::Awaken(Ptr<HeroAttributeBean> before, Ptr<HeroAttributeBean> after) {
  auto model = hero->heroModel;  // empty if a picture is shown instead
  // Has to be set before SetPortrait, which leads to the call. It is removed after one frame, so
  // the second portrait can't change entrance_.
  if (model) model->onEntered = [this](float seconds) { entrance_ = seconds; };
  confirmBtn->SetActive(false);
  hero->SetPortrait(HeroTemplateVODataCenter::GetTemplateVO(before->heroId, true), before.get());
  co_await NextFrame();  // the model is shown then, and has called onEntered
  if (model) model->onEntered = nullptr;
  // The effect is timed to end together with the entrance: for 3 seconds of entrance and 1 of
  // effect it starts after 2. If the entrance is shorter than the effect, it starts at once.
  co_await Seconds(std::max(0.f, entrance_ - awakeEffectPlayDuration));
  awakeEffect->Play();
  co_await Seconds(awakeEffectPlayDuration);
  hero->SetPortrait(HeroTemplateVODataCenter::GetTemplateVO(after->heroId, true), after.get());
  if (DisplayModelManager::instance) DisplayModelManager::instance->recruitEffect->Play();
  confirmBtn->SetActive(true);
}
