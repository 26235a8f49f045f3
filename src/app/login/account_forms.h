#pragma once
#include <string>
#include <vector>

#include "ui/panel.h"

// What the forms for accounts share: each has a line that says what is wrong, also when the login centre refuses.
namespace AccountForms {
void Opened(Label* errorLine);  // of the form that is seen from now on
template <class Form>
void Opened(Form* form) {
  Opened(form->lblErrorNotice.Get());
  for (auto* input : form->Owner().template AllBelow<TextInput>()) input->changed = Bound(form, &Form::OnInputChange);
}
bool Tell(const std::string& text);  // false: no form is open

// A reason not to send what was typed, by the key of its text.
struct Fault {
  bool is;
  const char* key;
};
bool AreFit(const std::vector<Fault>& faults);  // else the first one is told
std::vector<Fault> AccountFaults(const std::string& account, const std::string& password);
void ShowAgreement();  // to read
}  // namespace AccountForms

// Registers an account with a code that is sent to the player's address. Another can be asked for after a minute.
class UIPhoneRegistpanel : public Component {
 public:
  static inline Handle<UIPhoneRegistpanel> UiPhone;
  CHILD(TextInput, inputPhoneNumber);  // an e-mail address
  CHILD(TextInput, inputPassword);
  CHILD(TextInput, inputVarifyCode);
  CHILD(Toggle, toggleAgreenment);
  CHILD(Button, btnSendMsg);
  CHILD(Label, lblSendMsg);
  CHILD(Label, lblErrorNotice);
  void OnCreate() override;
  void Step() override;
  void OnOpenPanel();
  void OnClosePanel() { Owner().SetActive(false); }
  void OnSendVarifyCodeClicked();
  void OnRegistClicked();
  void OnOpenAgreenmentClicked() { AccountForms::ShowAgreement(); }
  void OnInputChange() { lblErrorNotice->text.clear(); }
  void PhonAuthen_Succ();  // the code is on its way
  void ResetSendVarifyCodeButton();

 private:
  double lockedUntil_ = 0;  // on the real clock, which goes on while the page is hidden
};

class UINormalRegistpanel : public Component {
 public:
  CHILD(TextInput, inputAccount);
  CHILD(TextInput, inputPassword);
  CHILD(TextInput, inputPhoneNumber);  // an e-mail address
  CHILD(Toggle, toggleAgreenment);
  CHILD(Label, lblErrorNotice);
  void OnOpenPanel();
  void OnClosePanel() { Owner().SetActive(false); }
  void OnRegistClicked();
  void OnOpenAgreenmentClicked() { AccountForms::ShowAgreement(); }
  void OnInputChange() { lblErrorNotice->text.clear(); }
};
