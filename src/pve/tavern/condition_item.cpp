#include "pve/tavern/condition_item.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"

using TavernQuestDataCenter::ConditionInfo;

COMPONENT(TavernConditionItem, UISuperGridItemCtrl, OnClickCondition);
void TavernConditionItem::Show() {
  bool isStar = data.cType == ConditionInfo::CT_Star;
  if (conditionIcon) conditionIcon->Owner().SetActive(!isStar);
  conditionStar->SetStar(isStar ? data.cValue : 0);
  if (data.cType == ConditionInfo::CT_Camp) MUtils::SetHeroCampIcon(data.cValue, conditionIcon);
  if (data.cType == ConditionInfo::CT_Job) MUtils::GetHeroTypeIconName(data.cValue % 10, conditionIcon);
  toggle->SetActive(data.heroKey != 0);
}
void TavernConditionItem::OnClickCondition() {
  constexpr int star = 10000;
  UIPopTipsManager::PopText(MUtils::Format(NorvikLocalization::Get("TavernConditionTips"),
                                           data.cType == ConditionInfo::CT_Camp  ? MUtils::GetCampName(data.cValue)
                                           : data.cType == ConditionInfo::CT_Job ? MUtils::GetHeroTypeName(data.cValue % 10)
                                                                                 : Str(data.cValue / star, " ★")));
}
