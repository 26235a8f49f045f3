/*
 * Shows the top eight heroes and the bonuses of two stages, the one reached and the one after it.
 * _OnOpen does all the reading: it finds the rows of both stages, fills the heroes and labels, and
 * puts the current stage in view. The buttons then only slide the two stage objects, so the
 * numbers stay as they were at opening. A tap on a hero travels from its item to the panel, which
 * passes the hero's key to the hero page and closes.
 */
#include "core/localization.h"
#include "core/text.h"
#include "engine/input.h"
#include "hero/hero_info_panel.h"
#include "hero/hero_queries.h"
#include "hero/ids.h"
#include "staticdata/battle/growth.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/help_panel.h"
#include "ui/particle_effects.h"

using NorvikLocalization::Get;

// One of the eight heroes of the highest level.
class AverageLevelItemCtrl : public Component {
 public:
  CHILD(HeroPortraitCtrl, portrait);
  CHILD(Sprite, iconBgSprite);      // shines when the hero has the level of the stage
  CHILD(UIParticleEffect, effect);  // plays then too
  SETTING(bool, isLeader, false);
  // Null for an empty place, which counts as not reached and ignores taps.
  Ptr<HeroData> hero;
  void SetData(Ptr<HeroData> shown, int stageLevel) {
    hero = std::move(shown);
    bool isReached = hero && hero->heroServerData->lv >= stageLevel;
    // A leader who has reached the stage gets "bg_head_01"; another hero who hasn't gets
    // "bg_head_down_02".
    iconBgSprite->spriteName = Str(isLeader ? "bg_head_0" : "bg_head_down_0", isReached ? 1 : 2);
    isReached ? effect->PlayLoop() : effect->Stop();
    hero ? portrait->SetPortrait(*hero) : portrait->SetEmpty();
  }
  // The handler is found by its name, so this string must match the method listed in the panel's
  // COMPONENT line.
  void OnClick() { CallAbove(*this, "OnClickHeroIcon", Store(this)); }
};
COMPONENT(AverageLevelItemCtrl, Component, OnClick);

// The player's eight heroes of the highest level. The lowest level among them decides what all of them gain, and how far any hero
// may rise.
class AverageLevelPanel : public UIPanelCtrlBase {
 public:
  CHILDREN(AverageLevelItemCtrl, heroItems, 8);  // the leader first
  CHILD(SceneObject, tipEffect);                 // on the leader, until the first touch
  // One stage is seen at a time; the buttons slide to the other.
  CHILD(SceneObject, currentStageTrans);
  CHILD(SceneObject, nextStageTrans);
  CHILD(SceneObject, leftButtonGo);
  CHILD(SceneObject, rightButtonGo);
  CHILD(Label, currentLevelLabel);
  CHILD(Label, currentAttackAdditionLabel);
  CHILD(Label, nextLevelLabel);
  CHILD(Label, nextAttackAdditionLabel);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto& eight = HeroDataCenter::GetBeforeEightHero();
    auto reached = LevelPropertyTemplateVODataCenter::GetTemplateVO(HeroDataCenter::GetBeforeEightLastLevel());
    // A level without a row falls back to the first row of the table.
    if (!reached) reached = LevelPropertyTemplateVODataCenter::First([](auto&) { return true; });
    using Stages = RowsBy<&LevelPropertyTemplateVO::next>;
    // Rows with the same value in next form one stage, and the first of them gives its level. If
    // the rows 20 to 39 share a value, a lowest level of 27 shows as stage 20.
    auto first = reached ? Stages::First(reached->next) : nullptr;
    int stageLevel = first ? first->ID : 0;
    for (size_t i = 0; i < heroItems.size(); ++i) heroItems[i]->SetData(i < eight.size() ? eight[i] : nullptr, stageLevel);
    int highest = eight.empty() ? 0 : eight[0]->heroServerData->lv;
    Show(reached, stageLevel, highest, *currentLevelLabel, *currentAttackAdditionLabel);
    auto next = reached ? Stages::First(reached->next + 1) : nullptr;
    Show(next, next ? next->ID : 0, highest, *nextLevelLabel, *nextAttackAdditionLabel);
    // The routine must stop before the positions are reset; otherwise one still waiting in Slide
    // would start its second animation afterwards and move a stage out of place.
    sliding_.Stop();
    for (auto* stage : {currentStageTrans.Get(), nextStageTrans.Get()}) UIAnimCenter::StopAnim(stage);
    currentStageTrans->position = {};
    nextStageTrans->position = away;
    ShowButtons(false);
    bool isNew = !eight.empty() && eight[0]->heroServerData->lv <= StaticDataCenter::GetConstVO()->hero.averageLevel_tipsMaxLevel;
    // The animation is started under this panel as its owner, which is how HideTip finds it to
    // stop it.
    isNew ? UIAnimCenter::StartAnim(this, tipEffect, 0, 1, CurveMethod::Alpha_Breath, 2, {}, true) : HideTip();
  }
  void _OnClose() override {
    HideTip();
    UIPanelCtrlBase::_OnClose();
  }
  void Step() override {
    if (Input::PointerHeld()) HideTip();
  }
  void OnClickHeroIcon(AverageLevelItemCtrl* item) {
    auto* page = UIHeroInfoPanel::instance.Get();
    if (!item->hero || !page) return;
    page->SetDataByHeroKey(item->hero->heroServerData->key);
    CloseClick();
  }
  void NextStageClick() {
    ShowButtons(true);
    sliding_ = Slide(currentStageTrans, -away, nextStageTrans, away);
  }
  void CurrentStageClick() {
    ShowButtons(false);
    sliding_ = Slide(nextStageTrans, away, currentStageTrans, -away);
  }
  void OnClickHelpBtn() { UIHelpPanel::Show(Get("averageLevel_Help")); }

 private:
  static constexpr glm::vec3 away{685, 0, 0};  // where the other stage waits
  void ShowButtons(bool isNext) {
    leftButtonGo->SetActive(isNext);
    rightButtonGo->SetActive(!isNext);
  }
  // The leaving stage starts at once and the coming one 0.2 seconds later, so the two overlap for
  // 0.3 seconds and the slide ends after 0.7. The coming stage is placed first, so that it waits
  // on the side it enters from.
  Routine Slide(SceneObject* leaving, glm::vec3 to, SceneObject* coming, glm::vec3 from) {
    constexpr float seconds = 0.5f, later = 0.2f;
    coming->position = from;
    UIAnimCenter::StartAnim(leaving, leaving, glm::vec3(0), to, CurveMethod::Pos_Linear, seconds);
    co_await Seconds(later);
    UIAnimCenter::StartAnim(coming, coming, from, glm::vec3(0), CurveMethod::Pos_Linear, seconds);
  }
  void HideTip() {
    UIAnimCenter::StopAnim(this);
    tipEffect->SetActive(false);
  }
  static void Show(Row<LevelPropertyTemplateVO> stage, int stageLevel, int highest, Label& level, Label& gains) {
    level.SetText(stage ? Str("LV.", stageLevel) : "LV.???");
    std::string text = stage ? "" : Get("averageLevel_NextNotHave");
    gains.color = stage && highest >= stageLevel ? ParseColor("55c476") : Color();  // the leader has reached this stage
    // typeDes and bonus are read in step, so each bonus needs its description at the same index.
    for (size_t i = 0; stage && i < stage->bonus.size(); ++i)
      text += Str(Get(stage->typeDes[i]), " + ", stage->bonus[i].value, "\n");
    gains.SetText(text);
  }
  Routine sliding_;
};
COMPONENT(AverageLevelPanel, UIPanelCtrlBase, OnClickHeroIcon, NextStageClick, CurrentStageClick, OnClickHelpBtn);
PANEL(AverageLevelPanel, UIPanelDefine::AverageLevelPanel);
