#pragma once
#include "net/messages.h"
#include "ui/buttons.h"
#include "ui/panel.h"

struct GC_ReFreshname_Msg {
  static constexpr int16_t wireId = 13010;
  int32_t feedback = 0;
  std::string name;
  Extension extension;
};
struct GC_Rename_Msg {
  static constexpr int16_t wireId = 13012;
  int32_t feedback = 0;
  std::string name;
  Extension extension;
};

// How wide a name is shown: Latin letters count one, others two for each unit of UTF-16.
int NameWidth(std::string_view name);

// The role's first name is free, each later one costs more diamonds. Opened with a name to begin with, or none.
class UIRenamePanel : public UIPanelCtrlBase {
 public:
  CHILD(TextInput, inputName);
  CHILD(Label, lblConsumeDiamond);
  CHILD(SceneObject, objRenameTimesUsedUp);
  CHILD(UIButton3, btnRenameOK);

  void _OnOpen(const Args& args) override;
  void CloseClick() override;  // a player without a name can't leave before he has chosen one
  void SetName(const std::string& name) { inputName->value = name; }
  void OnRandomNameClicked();
  void OnSaveNameClicked();
  void RenameOK(const std::string& name);  // the server has taken it

 private:
  void ShowPrice();
};
