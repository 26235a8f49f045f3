/*
 * Fills list cells for heroes, fragments and skills, and animates a card. The skill views write
 * their texts first and measure them afterwards, since their height follows from the printed
 * description. The card animation stands apart from them: Play sets its state, and Step moves it
 * frame by frame until the time is up.
 */
#include "hero/hero_list_items.h"

#include "core/format.h"
#include "core/localization.h"
#include "core/quality.h"
#include "core/text.h"
#include "engine/clock.h"

using NorvikLocalization::Get;

COMPONENT(HeroListItemTmpCtrl, UISuperGridItemCtrl);
COMPONENT(HeroSkillDesCtrl, UISuperGridItemCtrl);
COMPONENT(UIHeroSkillItemDetail, UICollapsibleListItemCtrlBase);

void HeroListItemTmpCtrl::SetInfo(const UISuperGridItemInfo& info) {
  Args item;
  item.push_back(info.mDataBase);
  auto show = [&](int quality, const std::string& name) {
    labelLevel->SetText("LV.1");
    labelName->SetText(MUtils::GetHeroQualityColor(quality) + Get(name) + "[-]");
    stars->SetStar(0);
  };
  // An item of neither type, or a null pointer, leaves the cell as it was.
  if (auto hero = item.Has<Ptr<HeroData>>(0) ? item.Get<Ptr<HeroData>>(0) : nullptr) {
    auto& row = *hero->heroTmpl;
    portrait->SetPortrait(hero->heroTmpl, hero->heroServerData ? hero->heroServerData->skinList : std::vector<HeroSkin>(), 0, 0,
                          0);
    // The cell may have shown fragments before, which hide this label. With attack 100, armor and
    // magic resistance 10 each and 900 hp, the number is the root of 100 * (20 * 5 + 900), cut to
    // 316.
    powerValue->Owner().SetActive(true);
    // An estimate, by the tables alone.
    powerValue->SetText(
        static_cast<int64_t>(std::sqrt(int64_t{row.attack} * (int64_t{row.armor + row.magicResistance} * 5 + row.hp))));
    show(row.star, row.nameType);
  } else if (auto stack = item.Has<Ptr<HeroDebrisData>>(0) ? item.Get<Ptr<HeroDebrisData>>(0) : nullptr) {
    auto row = stack->heroDebrisTmpl;
    if (!row) return;
    portrait->SetPortrait(row->heroID / 100, row->piture, row->heroType, 0, 0, 0, 0);
    powerValue->Owner().SetActive(false);
    show(0, row->nameID);
  }
}

void HeroSkillDesCtrl::Show() {
  if (data.skillId <= 0) return Log::Error("heroskillinfo is null");
  nameLabel->SetText(data.skillName);
  descLabel->SetText(data.skillDesc);
  // Must follow the texts, because PrintedSize depends on them. Labels 30 apart, a name 20 high
  // and a description 50 high give a cell of 100.
  float between = std::abs(descLabel->Owner().position.y - nameLabel->Owner().position.y);
  cellHeight = between + static_cast<float>(nameLabel->height) + descLabel->PrintedSize().y;
}

void UIHeroSkillItemDetail::SetData(int itemIndex, const Value& userData) {
  auto all = Load<std::vector<HeroSkillInfo>>(userData);
  if (itemIndex < 0 || itemIndex >= std::ssize(all)) return;
  auto& info = all[static_cast<size_t>(itemIndex)];
  auto skill = SkillTemplateVODataCenter::GetTemplateVO(info.skillId, true);
  if (!skill) return;
  constexpr int ofTowers = 3;  // the first three slots are for tower battles
  iconImage->SetImage(info.iconID);
  nameLabel->SetText(info.skillName);
  pvppve->SetText(Get(info.skillIndex <= ofTowers ? "HeroSkillPve" : "HeroSkillPvp"));
  int level = HeroDataCenter::GetSkillOpenLv(info.heroId, info.skillIndex);
  openCondition->SetText(info.isOpen ? "" : Get("UnlockLevelDescribe", level));
  cooldownTime->Owner().SetActive(skill->cooldown != 0);
  // Whole seconds from thousandths: 12500 shows as 12s.
  cooldownTime->SetText(Str(std::abs(skill->cooldown) / 1000, "s"));
  descLabel->SetText(info.skillDesc);
  // Puts the texts below each other, from the cooldown's place on.
  float y = cooldownTime->Owner().position.y;
  // y goes down into the negative. From -60, with heights of 20 and a gap of 8, the title lands at
  // -88 and the description at -116; a text 50 high then needs a background of 50 + 8 + 116 = 174.
  // Without a cooldown the title moves up to -60.
  if (skill->cooldown != 0) y -= static_cast<float>(cooldownTime->height) + contentGap;
  descTitle->Owner().position.y = y;
  y -= static_cast<float>(descTitle->height) + contentGap;
  descLabel->Owner().position.y = y;
  contenBg->height = static_cast<int>(descLabel->PrintedSize().y + contentGap - y);
  contentHeight = static_cast<float>(contenBg->height);
}

// A card that grows or shrinks while it appears or fades.
class HeroCardAttrAnima : public Component {
 public:
  CHILD(Panel, panel);
  CHILD(SceneObject, trans);
  SETTING(float, animationTime, 0.3f);
  SETTING(float, scaleFrom, 0.5f);  // to 1
  SETTING(float, alphaFrom, 0);     // to 1

  // A call during a run starts again from time 0.
  void Play(bool revert, bool hides) {
    isRevert = revert;
    hides_ = hides;
    timer = 0;
    isPlaying = true;
  }
  void Step() override {
    if (!isPlaying) return;
    // A slow frame counts as 0.04 s at most, so the default 0.3 s takes at least eight frames and
    // can't be skipped by one long pause.
    constexpr float longestFrame = 0.04f;
    timer += std::min(Clock::DeltaTime(), longestFrame);
    isPlaying = timer < animationTime;
    // The last step uses exactly 1, which also avoids dividing by an animationTime of 0.
    float part = isPlaying ? timer / animationTime : 1;
    if (isRevert) part = 1 - part;
    trans->scale = glm::vec3(scaleFrom + (1 - scaleFrom) * part);
    panel->alpha = alphaFrom + (1 - alphaFrom) * part;
    if (!isPlaying) Owner().SetActive(!hides_);
  }

 private:
  float timer = 0;
  bool isPlaying = false, isRevert = false, hides_ = false;
};
COMPONENT(HeroCardAttrAnima, Component);
