/*
 * Fills and moves the two skill lists of a guest. SetOwnAttributesList writes both lists in one
 * pass, while SlideIn decides which of them can be seen. Whether a skill is open depends on the
 * player's level, and the value of an open one on the guest's favour.
 */
#include "gear/palace/skills_view.h"

#include "core/localization.h"
#include "core/text.h"
#include "player/role_data_center.h"
#include "staticdata/shared/bonus_names.h"
#include "ui/anim_center.h"

using namespace HaremDataCenter;
using NorvikLocalization::Get;

COMPONENT(SingleSkillCtrl, Component);
COMPONENT(HaremSkillsContainer, Component, FirstAnimation, DownBtnHander, UpBtnHander, ResetPos);

static bool IsOpen(const HaremTemplateVO::Skill& skill) {
  return skill.type > 0 && RoleDataCenter::Info().lv >= skill.unlockLevel;
}

void SingleSkillCtrl::SetViewInfo(const SingleHaremData& guest, const HaremTemplateVO::Skill& skill) {
  Owner().SetActive(skill.type > 0);
  bool isOpen = IsOpen(skill);
  // An open skill shows its value at the present favour, a closed one the full parameter that it
  // can reach.
  int value = isOpen ? guest.haremdata->AtFavour(skill.parameter, guest.fitNum) : skill.parameter;
  img->SetImage(skill.picture);
  title->SetText(Get(skill.name));
  content->SetText(MUtils::GetBonusText(skill.type, value));
  constexpr int inPercent = 100;
  // Types above 100 are percentages: type 101 gets a percent string, type 100 a plain number.
  auto most =
      skill.type > inPercent ? MUtils::GetPercentString(static_cast<float>(skill.parameter)) : std::to_string(skill.parameter);
  openContent->SetText(isOpen ? Get("HaremHightestSkillTips", most) : Get("HaremSkillUnlockLevel", skill.unlockLevel));
  unlock->SetActive(!isOpen);
}

void HaremSkillsContainer::SetOwnAttributesList(const SingleHaremData& guest) {
  // There are five slots in each list, so a row may have five skills at most.
  for (size_t i = 0; i < guest.haremdata->skills.size(); ++i) {
    auto& skill = guest.haremdata->skills[i];
    ownSkillList[i]->Owner().SetActive(IsOpen(skill));
    ownSkillList[i]->SetText(
        Str(Get(skill.name), "   ", MUtils::GetBonusText(skill.type, guest.haremdata->AtFavour(skill.parameter, guest.fitNum))));
    commonSkillList[i]->SetViewInfo(guest, skill);
  }
}
void HaremSkillsContainer::ResetPos() {
  UIAnimCenter::StopAnim(this);
  for (auto* shown : {&ownList, &commonList, &ownskillBtn, &allskillBtn}) (*shown)->SetActive(false);
}
void HaremSkillsContainer::SlideIn(SceneObject& list, SceneObject& button) {
  ResetPos();
  list.SetActive(true);
  button.SetActive(true);
  // The list ends where it stands now and begins hiddenX to the side: with 300, a list at x = 40
  // starts from 340.
  UIAnimCenter::StartAnim(this, &list, list.position + glm::vec3(hiddenX, 0, 0), list.position, CurveMethod::Pos_EaseOut,
                          UIAnimCenter::DEFAULT_ANIM_TIME);
}
