#pragma once
#include <string>
#include <vector>

#include "ui/panel.h"

// Shared by the account forms. Each form has a line that shows what is wrong, also when the login centre refuses.
namespace AccountForms {
void Opened(Label* errorLine);  // `errorLine` belongs to the form that is now open
template <class Form>
void Opened(Form* form) {
  Opened(form->lblErrorNotice.Get());
  for (auto* input : form->Owner().template AllBelow<TextInput>()) input->changed = Bound(form, &Form::OnInputChange);
}
bool Tell(const std::string& text);  // shows it in the open form; false: no form is open

// A mistake in what was typed: whether it was made, and the key of the text that tells the player.
struct Fault {
  bool is;
  const char* key;
};
bool AreFit(const std::vector<Fault>& faults);  // otherwise shows the first mistake
std::vector<Fault> AccountFaults(const std::string& account, const std::string& password);
void ShowAgreement();  // opens the user agreement for reading
}  // namespace AccountForms

// Registers an account with a code that is sent to the player's e-mail address. A new code can be requested after a minute.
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
  void PhonAuthen_Succ();  // the code was sent
  void ResetSendVarifyCodeButton();

 private:
  double lockedUntil_ = 0;  // until then no new code can be requested; in real time, which goes on while the page is hidden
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
