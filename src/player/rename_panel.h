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

// The width of a name: Latin letters count 1, others 2 for each UTF-16 unit.
int NameWidth(std::string_view name);

// Names the role. The first name is free; each later one costs more diamonds. Opened with a suggested name, or without arguments.
class UIRenamePanel : public UIPanelCtrlBase {
 public:
  CHILD(TextInput, inputName);
  CHILD(Label, lblConsumeDiamond);
  CHILD(SceneObject, objRenameTimesUsedUp);
  CHILD(UIButton3, btnRenameOK);

  void _OnOpen(const Args& args) override;
  void CloseClick() override;  // can't be closed before the role has a name
  void SetName(const std::string& name) { inputName->value = name; }
  void OnRandomNameClicked();
  void OnSaveNameClicked();
  void RenameOK(const std::string& name);  // called when the server has accepted the name

 private:
  void ShowPrice();
};
