/*
 * Slides a side tab between two x positions and fills its lines with skill bonuses. A tap flips
 * the state, switches the signs on the handle and starts the move, whose end calls Arrived and
 * lets the next tap in.
 */
#include "player/palace_tab.h"

#include "player/role_data_center.h"
#include "staticdata/battle/palace.h"
#include "staticdata/shared/bonus_names.h"
#include "ui/anim_center.h"

COMPONENT(SingleTabPanel, Component, OutOrInHander);

void SingleTabPanel::OnCreate() {
  isOut_ = !IsDefaultIn;
  Owner().position.x = isOut_ ? outX : inX;
  ShowHandle();
}
void SingleTabPanel::ShowHandle() {
  outObj->SetActive(!isOut_);
  inObj->SetActive(isOut_);
}
void SingleTabPanel::OutOrInHander() {
  // Without this a tap during the slide would flip the state again and start a second move.
  if (moves_) return;
  moves_ = true;
  isOut_ = !isOut_;
  ShowHandle();
  auto to = Owner().position;
  to.x = isOut_ ? outX : inX;
  UIAnimCenter::StartAnim(this, &Owner(), to, CurveMethod::Pos_EaseOut, UIAnimCenter::DEFAULT_ANIM_TIME,
                          Bound(this, &SingleTabPanel::Arrived));
}

void SingleTabPanel::SetAttributesList(const HaremTemplateVO& hero, int favour) {
  constexpr const char *works = "00ff00", *locked = "cccccc";
  for (size_t i = 0; i < hero.skills.size(); ++i) {
    auto& skill = hero.skills[i];
    bool isOpen = RoleDataCenter::Info().lv >= skill.unlockLevel;
    auto line = [&](const char* color, int value) {
      return Str('[', color, ']', MUtils::GetBonusText(skill.type, value), "[-]");
    };
    // A type of 0 or less hides the line. There are five labels of each sort, so five skills at
    // most fit.
    attribute[i]->Owner().SetActive(skill.type > 0);
    attribute[i]->SetText(line(isOpen ? works : locked, skill.parameter));
    present[i]->Owner().SetActive(skill.type > 0 && isOpen);
    present[i]->SetText(line(works, hero.AtFavour(skill.parameter, favour)));
  }
}
