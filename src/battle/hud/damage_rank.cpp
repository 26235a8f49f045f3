// The ranking of the heroes by damage.
#include "battle/hud/ids.h"
#include "core/text.h"
#include "engine/clock.h"
#include "hero/hero_portrait.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

namespace {
// One line of the ranking. firstDmg is the damage of the leader, the same in all lines, and serves
// as the full length of the bars.
struct DamageData {
  int rank = 0;
  int64_t heroKey = 0;
  float totalDmg = 0, firstDmg = 0;
  float delayAnim = 0;  // seconds until the line appears; negative: it is there from the start
};

class PveDamageRankItem : public UISuperGridCell<DamageData> {
 public:
  CHILD(Sprite, oneOfThreeIcon);
  CHILD(Label, rankLbl);
  CHILD(HeroPortraitCtrl, iconCtl);
  CHILD(ProgressBar, progress);
  CHILD(Label, damageLbl);
  CHILD(Widget, alphaRoot);
  void Show() override {
    since_ = 0;
    constexpr int pictured = 3;
    // Ranks 1 to 3 show a picture, and from 4 on the number is written instead.
    oneOfThreeIcon->Owner().SetActive(data.rank <= pictured);
    oneOfThreeIcon->spriteName = Str("paihang_NO", data.rank, "_head");
    rankLbl->SetText(data.rank <= pictured ? "" : Str(data.rank));
    damageLbl->SetText(MUtils::FormatNumber(static_cast<int64_t>(data.totalDmg)));
    // The key is first looked up as a hero's key; if that finds nothing, it is taken as the id of
    // a hero template.
    if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(data.heroKey))
      iconCtl->SetPortrait(*hero);
    else if (auto row = HeroTemplateVODataCenter::GetTemplateVO(static_cast<int>(data.heroKey)))
      iconCtl->SetPortrait(row, nullptr);
    // Sets alpha and bar at once, so that a delayed line isn't visible before its time.
    Step();
  }
  void Step() override {
    constexpr float filling = 0.5f;
    since_ += Clock::DeltaTime();
    bool isHere = data.delayAnim < 0 || since_ >= data.delayAnim;
    alphaRoot->SetAlpha(isHere ? 1 : 0);
    // The bar grows for half a second after the line appears. With a delay of 0.4, 0.65 seconds
    // after Show give 0.5; a hero with 300 damage against the leader's 600 then has a bar of 0.25.
    float come = data.delayAnim < 0 ? 1 : std::clamp((since_ - data.delayAnim) / filling, 0.f, 1.f);
    // The test avoids a division by zero when nobody has done damage.
    progress->value = data.firstDmg > 0 ? come * data.totalDmg / data.firstDmg : 0;
  }

 private:
  float since_ = 0;
};
COMPONENT(PveDamageRankItem, UISuperGridItemCtrl);

// Opened with the damage of each hero, and optionally with the number of lines that appear one after another.
class PveDamageRankPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, rankGrid);
  TEMPLATE(PveDamageRankItem, rankItem);
  void _OnOpen(const Args& args) override {
    constexpr float apart = 0.2f;
    std::vector<DamageData> rows;
    for (auto& [key, damage] : args.Get<std::map<int64_t, float>>(0)) rows.push_back({.heroKey = key, .totalDmg = damage});
    // Heroes with equal damage keep the order of the map, by ascending key, but still get
    // different ranks.
    std::stable_sort(rows.begin(), rows.end(), [](auto& a, auto& b) { return a.totalDmg > b.totalDmg; });
    auto count = args.Get<size_t>(1);
    for (size_t i = 0; i < rows.size(); ++i) {
      rows[i].rank = static_cast<int>(i) + 1;
      rows[i].firstDmg = rows[0].totalDmg;
      // With a count the lines follow each other at 0.2, 0.4, 0.6 seconds and so on; without one,
      // -1 shows them all immediately.
      rows[i].delayAnim = count > 0 ? apart * static_cast<float>(i + 1) : -1;
    }
    // Cut after sorting and ranking, so the lines with the least damage drop out.
    if (count > 0 && rows.size() > count) rows.resize(count);
    rankGrid->SetInfoList(rows, rankItem);
    if (count > 0)  // a tap anywhere continues
      for (auto* touchable : Owner().AllBelow<Touchable>()) touchable->blocks = false;
  }
};
COMPONENT(PveDamageRankPanel, UIPanelCtrlBase);
PANEL(PveDamageRankPanel, UIPanelDefine::PveDamageRankSmall, UIPanelDefine::PveDamageRankBig);
}  // namespace
