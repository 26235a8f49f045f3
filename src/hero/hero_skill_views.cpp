/*
 * Turns the skill tables and a hero's level into what a skill's icon and its page show. The
 * factories fill a HeroSkillInfo, UIHeroSkillShowItem::SetData keeps it and spreads it over the
 * widgets, and a tap makes a fresh one for UIHeroSkillBookPanel, which shows it in an item of its
 * own with the further levels below. A skillId of 0 or less stands for no skill: the item hides
 * itself and ignores taps, and the page shows emptyObj instead.
 */
#include "hero/hero_skill_views.h"

#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "hero/hero_records.h"
#include "hero/ids.h"
#include "ui/item_tips.h"

using MUtils::Format;
using NorvikLocalization::Get;

COMPONENT(UIHeroSkillShowItem, Component, OnClick);
COMPONENT(UIHeroSkillBookPanel, UIPanelCtrlBase);
PANEL(UIHeroSkillBookPanel, UIPanelDefine::HeroSkillBook);

namespace {
constexpr const char *reachedColor = "[8ebeff]", *laterColor = "[969696]";
// What isn't reached is grey throughout, whatever colours its text has.
std::string Plain(const std::string& text) {
  std::string plain;
  // Drops each stretch from '[' to the next ']', so "[5eff19]+10[-] damage" becomes "+10 damage".
  // Words in brackets go the same way.
  for (size_t at = 0; at < text.size(); ++at) {
    auto end = text[at] == '[' ? text.find(']', at) : text.npos;
    // A '[' that is never closed is ordinary text and stays.
    if (end == text.npos)
      plain += text[at];
    else
      at = end;
  }
  return plain;
}
std::string Coloured(const std::string& text, bool reached) {
  return reached ? reachedColor + text + "[-]" : laterColor + Plain(text) + "[-]";
}

std::string LevelsText(const HeroSkillInfo& info) {
  // The texts and hero levels are read from the row of the skill's first level, so an improved
  // skill is led back to it first.
  int base = HeroDataCenter::GetSkillIDBeforLvUp(info.heroId, info.skillId);
  auto row = SkillUpTemplateVODataCenter::GetTemplateVO(base);
  auto first = SkillTemplateVODataCenter::GetTemplateVO(base);
  std::string text;
  if (row && !first) UIPopTipsManager::PopText(Str("SkillTemplateVO is null skillID:", base));
  if (!row || !first) return text;
  // Index into SkillUpLevel, whose entry 0 opens the skill. It moves on only for texts that aren't
  // empty, so if LevelDescribe2 is empty, LevelDescribe3 goes with entry 1.
  size_t level = 1;  // the first one is the skill itself
  bool toldNext = false;
  for (auto* key : {&row->LevelDescribe2, &row->LevelDescribe3, &row->LevelDescribe4, &row->LevelDescribe5}) {
    if (key->empty()) continue;
    // LevelDescribeLock is the number of lines at most: with 2, the third text ends the loop.
    if (level > static_cast<size_t>(row->LevelDescribeLock)) break;
    // There may be more texts than hero levels. Such a line stays grey and names no level.
    bool known = level < row->SkillUpLevel.size();
    // The hero has to be above the entry: 20 is reached at level 21, which is why the hint below
    // adds 1.
    bool reached = info.isOpen && known && row->SkillUpLevel[level] < info.heroLv;
    text += Coloured(Get("UIHeroSkillBookPanel_skillLv", first->skillLv + level) + " " + Get(*key), reached);
    // Only the nearest level that is still to come says when it unlocks.
    if (!reached && known && info.isOpen && !toldNext) {
      text += " " + Get("UnlockLevelDescribe", row->SkillUpLevel[level] + 1);
      toldNext = true;
    }
    text += "\n";
    ++level;
  }
  return text;
}
}  // namespace

HeroSkillInfo MUtils::makeHeroSkillInfo(int heroId, int heroLv, int skillId, int skillIndex, int iconId, int skillLv, bool isOpen,
                                        const std::string& nameId, const std::string& desId) {
  // The opening level is looked up only for a closed skill; for an open one the condition is
  // formatted with an empty value, and SetData doesn't use it.
  auto waitsFor = isOpen ? "" : std::to_string(HeroDataCenter::GetSkillOpenLv(heroId, skillIndex));
  return {.heroId = heroId,
          .heroLv = heroLv,
          .skillId = skillId,
          .skillIndex = skillIndex,
          .iconID = iconId,
          .skillLv = skillLv,
          .isOpen = isOpen,
          .skillName = Get(nameId),
          .skillDesc = Get(desId),
          .openCondition = Get("Id_General_Skill_Unlock", waitsFor)};
}
HeroSkillInfo HeroSkillInfo::Of(int heroId, int heroLv, int slot) {
  int base = HeroDataCenter::GetHeroSkillBase(heroId, slot);
  // The table holds the skill's first level, which is exchanged for the one that belongs to heroLv
  // before the rest is filled in.
  return base > 0 ? OfSkill(HeroDataCenter::GetSkillIDByHeroLv(base, heroLv), heroId, heroLv, slot) : HeroSkillInfo();
}
HeroSkillInfo HeroSkillInfo::OfSkill(int skillId, int heroId, int heroLv, int slot) {
  auto row = skillId > 0 ? SkillTemplateVODataCenter::GetTemplateVO(skillId, true) : nullptr;
  // The default result has skillId 0, so an id that the table lacks is shown like an empty slot.
  if (!row) return {};
  // Slot 0 must be tested first: GetHeroSkillIsOpen knows only slots 1 to 6 and would call a skill
  // without a hero closed.
  bool isOpen = slot == 0 || HeroDataCenter::GetHeroSkillIsOpen(heroId, heroLv, slot);
  return MUtils::makeHeroSkillInfo(heroId, heroLv, skillId, slot, row->iconId, row->skillLv, isOpen, row->nameId, row->descId);
}

void UIHeroSkillShowItem::SetData(const HeroSkillInfo& info) {
  // Kept even when there is no skill, so that OnClick doesn't open the page of the one shown
  // before.
  info_ = info;
  Owner().SetActive(info.skillId > 0);
  if (info.skillId <= 0) return;
  iconImage->SetImage(info.iconID);
  if (skillLvText) {
    skillLvText->Owner().SetActive(info.skillLv > 1);
    skillLvText->SetText(info.skillLv);
  }
  if (skillNameText) skillNameText->SetText(info.skillName);
  if (skillDesText) skillDesText->SetText(Coloured(info.skillDesc, info.isOpen));
  if (skillOpenConditionsText) {
    // A skill without a slot has neither a level nor a condition to tell.
    skillOpenConditionsText->Owner().SetActive(info.skillIndex > 0 && !info.IsHideSkillLevel);
    skillOpenConditionsText->SetText(info.isOpen ? Get("Id_General_Skill_Lv", std::max(info.skillLv, 1)) : info.openCondition);
  }
  LockSkill(!info.isOpen);
}
void UIHeroSkillShowItem::LockSkill(bool isLock) {
  iconImage->grey = isLock && isShowGray;
  if (lockObg) lockObg->SetActive(isLock);
}
void UIHeroSkillShowItem::OnClick() {
  if (!canShowSkillInfo || info_.skillId <= 0) return;
  // Built anew because addHeroLv can change whether the skill is open. The skill's id stays that
  // of the item.
  auto shown = HeroSkillInfo::OfSkill(info_.skillId, info_.heroId, info_.heroLv + addHeroLv, info_.skillIndex);
  // OfSkill leaves this at false, so it has to be carried over by hand.
  shown.IsHideSkillLevel = info_.IsHideSkillLevel;
  MUtils::OpenOver(&Owner(), UIPanelDefine::HeroSkillBook, Args::Of(UIHeroSkillBookPanel::Info, shown));
}

void UIHeroSkillBookPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  int page = args.empty() ? ToCome : args.Get<int>(0);
  HeroSkillInfo info;
  if (page == OfHero) {
    auto hero = args.Get<Ptr<HeroAttributeBean>>(1);
    int skillId = args.Get<int>(2), slot = args.Get<int>(3), addLv = args.Get<int>(4);
    // Without a record the skill is shown alone: slot 0, open, with no list of levels.
    info = hero ? HeroSkillInfo::OfSkill(skillId, hero->heroId, hero->lv + addLv, slot) : HeroSkillInfo::OfSkill(skillId);
  } else if (page == Info) {
    info = args.Get<HeroSkillInfo>(1);
  } else if (page == Skill) {
    info = HeroSkillInfo::OfSkill(args.Get<int>(1));
  }
  bool isKnown = info.skillId > 0;
  auto levels = info.skillIndex > 0 ? LevelsText(info) : "";
  skillDown->SetActive(!levels.empty());
  emptyObj->SetActive(!isKnown);
  showSkillObj->SetData(info);
  skillDesBottom->SetText(levels);
}
