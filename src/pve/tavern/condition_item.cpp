/*
 * Shows one condition of a quest as a camp icon, a job icon or a row of stars, and explains it in
 * a tip when it is tapped. The toggle depends on heroKey, which Answer fills in before the list is
 * handed to the grid.
 */
#include "pve/tavern/condition_item.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"

using NorvikLocalization::Get;
using TavernQuestDataCenter::ConditionInfo;

COMPONENT(TavernConditionItem, UISuperGridItemCtrl, OnClickCondition);
void TavernConditionItem::Show() {
  bool isStar = data.cType == ConditionInfo::CT_Star;
  if (conditionIcon) conditionIcon->Owner().SetActive(!isStar);
  conditionStar->SetStar(isStar ? data.cValue : 0);
  if (isStar) FitStars();
  if (data.cType == ConditionInfo::CT_Camp) MUtils::SetHeroCampIcon(data.cValue, conditionIcon);
  // Only the last digit tells the job: 23 and 3 show the same icon.
  if (data.cType == ConditionInfo::CT_Job) MUtils::GetHeroTypeIconName(data.cValue % 10, conditionIcon);
  toggle->SetActive(data.heroKey != 0);
}
// Up to ten stars have to fit into a box that is wide enough for three.
void TavernConditionItem::FitStars() {
  constexpr float usual = 0.65f, room = 74;
  auto wide = static_cast<float>(std::max(conditionStar->stars->width, 1));
  // A row 100 wide keeps the usual 0.65, while one of 148 shrinks to 74 / 148 = 0.5. The minimum
  // width of 1 avoids a division by zero.
  conditionStar->Owner().scale = glm::vec3(std::min(usual, room / wide));
}
void TavernConditionItem::OnClickCondition() {
  constexpr int star = 10000;
  auto tell = [](const std::string& wanted, const char* about) { Tip("TavernConditionTips", wanted, Get(about)); };
  switch (data.cType) {
    case ConditionInfo::CT_Camp:
      return tell(MUtils::GetCampName(data.cValue), "HeroCampDes");
    case ConditionInfo::CT_Job:
      return tell(MUtils::GetHeroTypeName(data.cValue % 10), "HeroTypeDes");
    case ConditionInfo::CT_Star:
      // Stars are stored in steps of 10000, so 50000 reads as 5.
      return tell(Str(data.cValue / star, " ★"), "HeroStarDes");
  }
}
