#include "core/localization.h"
#include "core/text.h"
#include "hero/lineup/common_formation.h"
#include "hero/lineup/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

// An entry in the list of halos: `mixed` can be active in a line-up, `fixed` is only described.
struct AuroraEntry {
  Row<AuroraTemplateVO> mixed;
  Row<AuroraFixedCampTemplateVO> fixed;
  int side = 0;  // the side whose line-up counts
};

class AuroraItemCtrl : public UISuperGridCell<AuroraEntry> {
 public:
  CHILD(Sprite, iconSp);
  CHILD(Label, descLbl);
  CHILD(Label, buff1Lbl);
  CHILD(Label, buff2Lbl);
  CHILD(Label, addDescLbl);

  void Show() override {
    if (data.mixed) return ShowMixed(*data.mixed);
    ShowHalo(*data.fixed, data.fixed->auroraIcon, true, false, {});
    addDescLbl->SetText(NorvikLocalization::Get(data.fixed->auroraAddDes));
  }

 private:
  // Dark heroes raise the percentages of the active halo, but not its whole numbers.
  void ShowMixed(const AuroraTemplateVO& halo) {
    bool isActive = CommonFormation::GetAuroraID(data.side) == halo.ID;
    auto& constants = StaticDataCenter::GetConstVO()->role;
    int dark = isActive ? CommonFormation::GetAuroraDarkNum(data.side) : 0;
    ShowHalo(halo, isActive ? CommonFormation::GetAuroraIcon(data.side) : halo.auroraIcon, isActive, isActive,
             {dark * constants.aurora_dark_attValue, dark * constants.aurora_dark_hpValue});
    addDescLbl->SetText("");
  }
  template <class Halo>
  void ShowHalo(const Halo& halo, const std::string& icon, bool isLit, bool isActive, std::array<int, 2> more) {
    iconSp->spriteName = icon;
    iconSp->grey = !isLit;
    descLbl->SetText(NorvikLocalization::Get(halo.auroraDes));
    std::array lines{buff1Lbl.Get(), buff2Lbl.Get()};
    for (size_t i = 0; i < lines.size(); ++i) {
      auto& bonus = halo.bonus[i];
      constexpr int inParts = 1;
      auto value = bonus.type == inParts ? Str(std::lrint(StaticDataCenter::GetPercent(bonus.value + more[i]) * 100), "%")
                                         : Str(bonus.value);
      lines[i]->SetText(NorvikLocalization::Get(halo.bonusDes[i], value));
      lines[i]->color = isActive ? Color{0.37f, 1, 0.1f} : Color{};
    }
    constexpr float lower = 45;  // for halos without a bonus
    if (!descAt_) descAt_ = descLbl->Owner().position.y;
    descLbl->Owner().position.y = *descAt_ - (lines[0]->text.empty() && lines[1]->text.empty() ? lower : 0);
  }
  std::optional<float> descAt_;
};
COMPONENT(AuroraItemCtrl, UISuperGridItemCtrl);

// Lists all halos, with that of a side's line-up lit. Opened with the side: 1 is the player's, any other the opponent's.
class AuroraPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(AuroraItemCtrl, item);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    std::vector<AuroraEntry> all;
    int side = args.Get<int>(0);
    for (auto* halo : AuroraTemplateVODataCenter::Rows()) all.push_back({.mixed = halo, .side = side});
    for (auto* halo : AuroraFixedCampTemplateVODataCenter::Rows()) all.push_back({.fixed = halo, .side = side});
    grid->SetInfoList(all, item);
  }
};
COMPONENT(AuroraPanel, UIPanelCtrlBase);
PANEL(AuroraPanel, UIPanelDefine::UIAuroraPanel);
