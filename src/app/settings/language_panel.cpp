/*
 * Fills a grid with the languages named in the constants table and keeps the player's choice in
 * tempSelect. A click only moves the selection; OnConfirm passes the choice to the localization
 * and closes the panel.
 */
#include "app/settings/ids.h"
#include "core/localization.h"
#include "core/text.h"
#include "staticdata/shared/constants.h"
#include "staticdata/static_data_center.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

class MutilanguageItemCtrl : public UISuperGridCell<std::string> {
 public:
  CHILD(Label, languageLbl);
  void Show() override { languageLbl->text = NorvikLocalization::Get(data); }
};
COMPONENT(MutilanguageItemCtrl, UISuperGridItemCtrl);

// Lets the player choose the language. It changes when he presses OK.
class UIMutilanguagePanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(MutilanguageItemCtrl, item);
  void _OnOpen(const Args&) override {
    // Starts with the present language, so that OK without a click keeps it.
    tempSelect = NorvikLocalization::curLanguage;
    std::vector<std::string> languages;
    auto row = StaticDataCenter::GetConstVO();
    for (auto name : MUtils::Split(row->role.mutiLanguages, ","))
      if (!name.empty()) languages.emplace_back(name);
    grid->SetCallBackFunction(this, &UIMutilanguagePanel::OnItemClick);
    grid->SetInfoList(languages, item, false, true);
    auto current = std::find(languages.begin(), languages.end(), tempSelect);
    // A present language that isn't in the table leaves the grid without a selection from here,
    // while tempSelect still holds it.
    if (current != languages.end()) grid->SelectItem(static_cast<int>(current - languages.begin()));
  }
  void OnItemClick(MutilanguageItemCtrl* chosen) {
    tempSelect = chosen->data;
    grid->SelectItem(chosen->nDataIndex);
  }
  void OnConfirm() {
    NorvikLocalization::SetLanguage(tempSelect);
    CloseClick();
  }

 private:
  std::string tempSelect;
};
COMPONENT(UIMutilanguagePanel, UIPanelCtrlBase, OnItemClick, OnConfirm);
PANEL(UIMutilanguagePanel, UIPanelDefine::UIMutilanguagePanel);
