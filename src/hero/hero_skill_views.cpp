#include "hero/hero_skill_views.h"

#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "hero/hero_records.h"
#include "hero/ids.h"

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
  for (size_t at = 0; at < text.size(); ++at) {
    auto end = text[at] == '[' ? text.find(']', at) : text.npos;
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
  int base = HeroDataCenter::GetSkillIDBeforLvUp(info.heroId, info.skillId);
  auto row = SkillUpTemplateVODataCenter::GetTemplateVO(base);
  auto first = SkillTemplateVODataCenter::GetTemplateVO(base);
  std::string text;
  if (row && !first) UIPopTipsManager::PopText(Str("SkillTemplateVO is null skillID:", base));
  if (!row || !first) return text;
  size_t level = 1;  // the first one is the skill itself
  bool toldNext = false;
  for (auto* key : {&row->LevelDescribe2, &row->LevelDescribe3, &row->LevelDescribe4, &row->LevelDescribe5}) {
    if (key->empty()) continue;
    if (level > static_cast<size_t>(row->LevelDescribeLock)) break;
    bool known = level < row->SkillUpLevel.size();
    bool reached = info.IsOpen() && known && row->SkillUpLevel[level] < info.heroLv;
    text += Coloured(Format(Get("UIHeroSkillBookPanel_skillLv"), first->skillLv + level) + " " + Get(*key), reached);
    if (!reached && known && info.IsOpen() && !toldNext) {
      text += " " + Format(Get("UnlockLevelDescribe"), row->SkillUpLevel[level] + 1);
      toldNext = true;
    }
    text += "\n";
    ++level;
  }
  return text;
}
}  // namespace

HeroSkillInfo HeroSkillInfo::Of(int heroId, int heroLv, int slot) {
  int base = HeroDataCenter::GetHeroSkillBase(heroId, slot);
  return {heroId, heroLv, slot, base > 0 ? HeroDataCenter::GetSkillIDByHeroLv(base, heroLv) : 0};
}

void UIHeroSkillShowItem::SetData(const HeroSkillInfo& info) {
  info_ = info;
  auto row = info.skillId > 0 ? SkillTemplateVODataCenter::GetTemplateVO(info.skillId, true) : nullptr;
  Owner().SetActive(static_cast<bool>(row));
  if (!row) return;
  bool open = info.IsOpen();
  iconImage->SetImage(row->iconId);
  if (skillLvText) {
    skillLvText->Owner().SetActive(row->skillLv > 1);
    skillLvText->SetText(std::to_string(row->skillLv));
  }
  if (skillNameText) skillNameText->SetText(Get(row->nameId));
  if (skillDesText) skillDesText->SetText(Coloured(Get(row->descId), open));
  if (skillOpenConditionsText) {
    skillOpenConditionsText->Owner().SetActive(info.slot > 0);
    skillOpenConditionsText->SetText(
        open ? Format(Get("Id_General_Skill_Lv"), std::max(row->skillLv, 1))
             : Format(Get("Id_General_Skill_Unlock"), HeroDataCenter::GetSkillOpenLv(info.heroId, info.slot)));
  }
  LockSkill(!open);
}
void UIHeroSkillShowItem::LockSkill(bool isLock) {
  iconImage->grey = isLock && isShowGray;
  if (lockObg) lockObg->SetActive(isLock);
}
void UIHeroSkillShowItem::OnClick() {
  if (!canShowSkillInfo || info_.skillId <= 0) return;
  auto shown = info_;
  shown.heroLv += addHeroLv;
  UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::HeroSkillBook, Args::Of(UIHeroSkillBookPanel::Info, shown));
}

void UIHeroSkillBookPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  int page = args.empty() ? ToCome : args.Get<int>(0);
  HeroSkillInfo info;
  if (page == OfHero) {
    auto hero = args.Get<Ptr<HeroAttributeBean>>(1);
    info = {hero ? hero->heroId : 0, (hero ? hero->lv : 0) + args.Get<int>(4), hero ? args.Get<int>(3) : 0, args.Get<int>(2)};
  } else if (page == Info) {
    info = args.Get<HeroSkillInfo>(1);
  } else if (page == Skill) {
    info.skillId = args.Get<int>(1);
  }
  bool isKnown = info.skillId > 0;
  auto levels = info.slot > 0 ? LevelsText(info) : "";
  skillDown->SetActive(!levels.empty());
  emptyObj->SetActive(!isKnown);
  showSkillObj->SetData(info);
  skillDesBottom->SetText(levels);
}
