/*
 * Holds the forms for logging in, registering and recovering a password, and the checks they
 * share. A click collects the form's fields into a list of faults; AreFit shows the first that
 * applies, and only a list without any lets the form pass its texts to
 * LevelManagerLogin::SetLoginState, which carries on from there. The forms share a single error
 * line, that of the form opened last, so each form has to call AccountForms::Opened when it opens.
 * Two panels arrange the forms as tabbed pages: one for the login, one for a guest who registers
 * during the game.
 */
#include "app/login/account_forms.h"

#include "app/ids.h"
#include "app/login/account_list.h"
#include "app/login/ids.h"
#include "app/login/level_manager_login.h"
#include "core/localization.h"
#include "core/text.h"
#include "engine/clock.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;

namespace {
// Belongs to the form opened last. Tell checks it before each use, since that form may have been
// closed or destroyed meanwhile.
Handle<Label> errorLine;

// Both limits are allowed values, counted in characters: 6 and 12 pass, 5 and 13 don't.
constexpr int shortest = 6, longest = 12;
int Length(const std::string& text) { return MUtils::GetCharactorCount(text); }
}  // namespace

void AccountForms::Opened(Label* line) {
  errorLine = line;
  line->text.clear();
}
// Returns false when no form is there to show the text, because the label is gone or not running
// or its panel isn't active. The caller can then tell the player in another way.
bool AccountForms::Tell(const std::string& text) {
  auto* panel = errorLine && errorLine->Running() ? errorLine->Owner().GetInParents<UIPanelCtrlBase>() : nullptr;
  if (!panel || !panel->isUIActive()) return false;
  errorLine->text = text;
  return true;
}
// The order of the list decides which message appears, as only the first fault that applies is
// shown. Without a fault the empty text wipes an earlier message. The result doesn't depend on
// whether the message could be shown.
bool AccountForms::AreFit(const std::vector<Fault>& faults) {
  auto fault = std::find_if(faults.begin(), faults.end(), [](auto& one) { return one.is; });
  Tell(fault == faults.end() ? "" : Get(fault->key));
  return fault == faults.end();
}
// Empty fields come first, so that an empty account is reported as missing and not as too short.
// With the account "abc" and no password the player is asked for the password first, and hears of
// the short account on the next try.
std::vector<AccountForms::Fault> AccountForms::AccountFaults(const std::string& account, const std::string& password) {
  // An account that was registered with a code is named by its e-mail address, which may be longer than other names.
  bool isAddress = MUtils::IsEmailAddress(account);
  return {{account.empty(), "Enter_Account"},
          {password.empty(), "Enter_Password"},
          {Length(account) < shortest, "Account_Length_Short"},
          {Length(account) > longest && !isAddress, "Account_Length_Long"},
          {Length(password) < shortest, "Password_Length_Short"},
          {Length(password) > longest, "Password_Length_Long"},
          {MUtils::IsChinese(account), "Account_Cannot_Chinese"},
          {MUtils::IsChinese(password), "Password_Cannot_Chinese"}};
}

void AccountForms::ShowAgreement() { OpenPanel(UIPanelDefine::UserAgreenmentPanel, true, true); }

// The login with an account.
class UINormalLoginpanel : public Component {
 public:
  CHILD(UIDropDownChooseList, popupListAccount);
  CHILD(TextInput, inputPassword);
  CHILD(Label, lblErrorNotice);
  // After a guest login loginAccount isn't offered; the account remembered from before is taken
  // instead, as it is when loginAccount is empty.
  void OnOpenPanel() {
    auto account = LevelManagerLogin::isYKLogin ? "" : LevelManagerLogin::loginAccount;
    if (account.empty()) account = LevelManagerLogin::GetLastAccount();
    popupListAccount->OnArrowUpClicked();
    popupListAccount->inputAccount->value = account;
    // The known password belongs to loginAccount alone. For another account the field starts
    // empty.
    inputPassword->value = account == LevelManagerLogin::loginAccount ? LevelManagerLogin::loginPassword : "";
    Owner().SetActive(true);
    AccountForms::Opened(this);
  }
  void OnClosePanel() { Owner().SetActive(false); }
  void OnLoginClicked() {
    auto &account = popupListAccount->inputAccount->value, &password = inputPassword->value;
    if (AccountForms::AreFit(AccountForms::AccountFaults(account, password)))
      LevelManagerLogin::SetLoginState(LS_NEW_LOGIN_REGIST, LOGIN_OP_NORMALOGIN, {account, password});
  }
  // A message is about the text as it was when the button was clicked, so it goes as soon as the
  // text changes.
  void OnInputChange() { lblErrorNotice->text.clear(); }
  void OnClearAccountClicked() { popupListAccount->inputAccount->value.clear(); }
  void OnClearPasswordClicked() { inputPassword->value.clear(); }
  // Page 1 is "New account", because UILoginAndRegistpanel puts the login in front as page 0. The
  // call finds SelectPage by its name, so renaming that method breaks this button.
  void OnRegistClicked() { CallAbove(*this, "SelectPage", Store(1)); }
  // Passes a state without an operation. The request itself follows from UIFindPasswordpanel, with
  // LOGIN_OP_FINDPWD.
  void OnForgetPasswordClicked() { LevelManagerLogin::SetLoginState(LS_FIND_PASSWORD); }
};
COMPONENT(UINormalLoginpanel, Component, OnLoginClicked, OnClearAccountClicked, OnClearPasswordClicked, OnRegistClicked,
          OnInputChange, OnForgetPasswordClicked);

// The registration of an account.
COMPONENT(UINormalRegistpanel, Component, OnRegistClicked, OnOpenAgreenmentClicked, OnInputChange);

void UINormalRegistpanel::OnOpenPanel() {
  Owner().SetActive(true);
  AccountForms::Opened(this);
}
void UINormalRegistpanel::OnRegistClicked() {
  auto &account = inputAccount->value, &password = inputPassword->value, &email = inputPhoneNumber->value;
  auto faults = AccountForms::AccountFaults(account, password);
  // AccountFaults lets an e-mail address exceed the limit, but a name chosen here may not: an
  // address of 16 characters passes there and is stopped by this entry. Coming after the shared
  // faults, it shows only when none of those applies.
  faults.push_back({Length(account) > longest, "Account_Length_Long"});
  faults.push_back({!MUtils::IsEmailAddress(email), "Enter_Correct_Email"});
  faults.push_back({!toggleAgreenment->value, "Read_Agreenmnet_First"});
  if (AccountForms::AreFit(faults))
    LevelManagerLogin::SetLoginState(LS_NEW_LOGIN_REGIST, LOGIN_OP_USERREGISTER, {account, password, email});
}

// The registration with a code.
COMPONENT(UIPhoneRegistpanel, Component, OnSendVarifyCodeClicked, OnRegistClicked, OnOpenAgreenmentClicked, OnInputChange);

void UIPhoneRegistpanel::OnCreate() { UiPhone = this; }
void UIPhoneRegistpanel::OnOpenPanel() {
  // Set on each opening and not just on creation, since the login panel and the guest's panel each
  // hold such a form. UiPhone has to mean the one the player is looking at.
  UiPhone = this;
  Owner().SetActive(true);
  AccountForms::Opened(this);
}
void UIPhoneRegistpanel::OnSendVarifyCodeClicked() {
  auto& address = inputPhoneNumber->value;
  // The keys speak of a telephone, but what is asked for and checked is an e-mail address.
  if (AccountForms::AreFit({{address.empty(), "Enter_Telephone"}, {!MUtils::IsEmailAddress(address), "Enter_Correct_Telephone"}}))
    LevelManagerLogin::SetLoginState(LS_NEW_REGIST, LOING_OP_GETPHONECODE, {address});
}
void UIPhoneRegistpanel::OnRegistClicked() {
  auto &address = inputPhoneNumber->value, &password = inputPassword->value, &code = inputVarifyCode->value;
  // The empty fields are all reported before the malformed ones. The address has no length limit,
  // though it becomes the account's name; AccountFaults makes an exception for such names at the
  // login.
  if (AccountForms::AreFit({{address.empty(), "Enter_Telephone"},
                            {code.empty(), "Enter_VarifyCode"},
                            {password.empty(), "Enter_Password"},
                            {!MUtils::IsEmailAddress(address), "Enter_Correct_Telephone"},
                            {Length(password) < shortest, "Password_Length_Short"},
                            {Length(password) > longest, "Password_Length_Long"},
                            {MUtils::IsChinese(password), "Password_Cannot_Chinese"},
                            {!toggleAgreenment->value, "Read_Agreenmnet_First"},
                            {!MUtils::IsNumber(code), "Enter_Correct_VarifyCode"}}))
    LevelManagerLogin::SetLoginState(LS_NEW_LOGIN_REGIST, LOGIN_OP_PHONEREGISTER, {address, password, code});
}

// Locks the send button for a minute, so that codes aren't requested in quick succession. The end
// is kept as a point in time, so a frame that takes long doesn't stretch the wait.
void UIPhoneRegistpanel::PhonAuthen_Succ() {
  constexpr double seconds = 60;
  lockedUntil_ = Clock::RealTime() + seconds;
  btnSendMsg->SetInteractable(false);
}
// Zero in lockedUntil_ means that no wait is running, which makes Step return at once.
void UIPhoneRegistpanel::ResetSendVarifyCodeButton() {
  lockedUntil_ = 0;
  btnSendMsg->SetInteractable(true);
  lblSendMsg->text = Get("Login_Regist_SendMsg");
}
// Locked at 100 s, the wait ends at 160 s; at 112.5 s there are 47.5 s left, shown as 47. The
// fraction is cut off, so the last second reads 0 before the button is released.
void UIPhoneRegistpanel::Step() {
  if (lockedUntil_ == 0) return;
  double left = lockedUntil_ - Clock::RealTime();
  if (left <= 0) return ResetSendVarifyCodeButton();
  lblSendMsg->text = Str(Get("Login_Regist_SendMsgAgain"), "\n(", static_cast<int>(left), "s)");
}

// Sends a new password to a player who has forgotten his.
class UIFindPasswordpanel : public UIPanelCtrlBase {
 public:
  CHILD(TextInput, inputAccount);
  CHILD(TextInput, inputPhoneNumber);  // an e-mail address
  CHILD(Label, lblErrorNotice);
  void _OnOpen(const Args&) override { AccountForms::Opened(this); }
  void OnInputChange() { lblErrorNotice->text.clear(); }
  void OnFindPasswordClicked() {
    auto &account = inputAccount->value, &email = inputPhoneNumber->value;
    // The account may be a long e-mail address here too, as those registered with a code have one
    // for a name.
    if (AccountForms::AreFit({{account.empty(), "Enter_Correct_Account"},
                              {email.empty(), "Enter_Telephone"},
                              {MUtils::IsChinese(account), "Account_Cannot_Chinese"},
                              {Length(account) < shortest, "Account_Length_Short"},
                              {Length(account) > longest && !MUtils::IsEmailAddress(account), "Account_Length_Long"},
                              {!MUtils::IsEmailAddress(email), "Enter_Correct_Email"}}))
      LevelManagerLogin::SetLoginState(LS_FIND_PASSWORD, LOGIN_OP_FINDPWD, {account, email, ""});
  }
  void OnGotoLoginPanelClicked() {
    // Names the base class on purpose: this class's own CloseClick leads back to this method, and
    // calling it would never end.
    UIPanelCtrlBase::CloseClick();
    LevelManagerLogin::SetLoginState(LS_NEW_LOGIN_REGIST);  // which opens the login form anew
  }
  void OnReturnLoginRegistClicked() { OnGotoLoginPanelClicked(); }
  // Closing the panel in any other way also goes back to the login form, so the player isn't left
  // without a screen.
  void CloseClick() override { OnReturnLoginRegistClicked(); }
};
COMPONENT(UIFindPasswordpanel, UIPanelCtrlBase, OnFindPasswordClicked, OnGotoLoginPanelClicked, OnReturnLoginRegistClicked);
PANEL(UIFindPasswordpanel, UIPanelDefine::UIFindPasswordpanel);

// Shows one of its pages at a time. Opened with the index of the first page.
class AccountPagesPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, uiTab);
  CHILD(UINormalRegistpanel, normalRegistPanel);
  CHILD(UIPhoneRegistpanel, phoneRegistPanel);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen({});
    // The tabs must exist before one of them can be selected.
    uiTab->SetTabs(Pages());
    uiTab->SelectTab(args.Get<int>(0));
  }
  // A tab's position in this list is the page number that OnTabSelected gets, so the two have to
  // change together.
  virtual std::vector<UITabCtrl::Tab> Pages() { return {{Get("New account")}, {Get("With an e-mail code")}}; }
  // Each form is opened or closed on every change, so at most one is open. A number that fits
  // neither closes both, which UILoginAndRegistpanel relies on.
  virtual void OnTabSelected(int page) {
    page == 0 ? normalRegistPanel->OnOpenPanel() : normalRegistPanel->OnClosePanel();
    page == 1 ? phoneRegistPanel->OnOpenPanel() : phoneRegistPanel->OnClosePanel();
  }
  void SelectPage(int page) { uiTab->SelectTab(page); }
};
COMPONENT(AccountPagesPanel, UIPanelCtrlBase, OnTabSelected, SelectPage);

// The pages for logging in and for registering.
class UILoginAndRegistpanel : public AccountPagesPanel {
 public:
  CHILD(UINormalLoginpanel, normalLoginPanel);
  std::vector<UITabCtrl::Tab> Pages() override {
    auto pages = AccountPagesPanel::Pages();
    pages.insert(pages.begin(), {Get("Log in")});
    return pages;
  }
  // The base class doesn't know the login page, so its numbers are one lower. Page 2 reaches it as
  // 1 and opens the form with the code; page 0 reaches it as -1 and closes both registration
  // forms, after which the login form opens.
  void OnTabSelected(int page) override {
    normalLoginPanel->OnClosePanel();
    AccountPagesPanel::OnTabSelected(page - 1);
    if (page == 0) normalLoginPanel->OnOpenPanel();
  }
  void OnReturnLoginRegistClicked() { LevelManagerLogin::SetLoginState(LS_CHOOSE_LOGIN_TYPE); }
  // The choice of the login opens, since there may be no screen behind this one.
  void CloseClick() override { OnReturnLoginRegistClicked(); }
};
COMPONENT(UILoginAndRegistpanel, AccountPagesPanel, OnReturnLoginRegistClicked);
PANEL(UILoginAndRegistpanel, UIPanelDefine::UILoginAndRegistpanel);

// Lets a guest register during the game. The new account gets the guest's role.
class UIBindAccountRegistpanel : public AccountPagesPanel {};
COMPONENT(UIBindAccountRegistpanel, AccountPagesPanel);
PANEL(UIBindAccountRegistpanel, UIPanelDefine::UIBindAccountRegistpanel);

// A button that empties its text field. It shows while the field holds text.
class ClearInput : public Component {
 public:
  void OnCreate() override {
    Owner().GetOrAdd<Touchable>();
    // The button has to lie below its text field in the object tree, as the field is looked for
    // among the parents.
    input_ = Owner().GetInParents<TextInput>();
  }
  // Hidden by transparency and not by switching the object off, because this check has to go on
  // running to notice new text.
  void Step() override { Owner().Get<Widget>()->SetAlpha(input_->value.empty() ? 0 : 0.7f); }
  void OnClick() {
    input_->value.clear();
    // Reported by hand, so that those who listen to the field learn of the clearing as they do of
    // typing.
    input_->changed();
  }

 private:
  Handle<TextInput> input_;
};
COMPONENT(ClearInput, Component, OnClick);
