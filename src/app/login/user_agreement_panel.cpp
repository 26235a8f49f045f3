#include "app/download_manager.h"
#include "app/ids.h"
#include "app/login/level_manager_login.h"
#include "app/login/user_agreement.h"
#include "core/localization.h"
#include "core/notices.h"
#include "engine/files.h"
#include "host/web_page.h"
#include "scene/loading_panel.h"
#include "ui/panel.h"

using NorvikLocalization::Get, NorvikLocalization::GetGULK;

// Shows the agreement page by page. Before the first start the player accepts it here. With the argument `true` it was opened
// from the settings, and the consent can be withdrawn. With a second `true` it is only for reading.
class UIUserAgreenmentPanel : public UIPanelCtrlBase {
 public:
  CHILD(Button, btnOK);
  CHILD(Button, btnClose);
  CHILD(Button, leftBtn);
  CHILD(Button, rightBtn);
  CHILD(Label, agreementLabel);
  CHILD(Label, pageNum);
  CHILD(Label, title);
  CHILD(Label, privacyPolicyLbl);
  CHILD(Label, agreeOrRevoke);
  SETTING(std::string, webHost, "");  // address of the full text; empty: there is none

  void _OnOpen(const Args& args) override {
    inSetting = args.Get<bool>(0);
    btnClose->Owner().SetActive(inSetting);
    btnOK->Owner().SetActive(!args.Get<bool>(1));
    title->text = GetGULK("PrivacyTitle");
    privacyPolicyLbl->text = GetGULK("PrivacyPolicy");
    privacyPolicyLbl->Owner().SetActive(!webHost.empty());
    agreeOrRevoke->text = GetGULK(inSetting ? "Revoke consent" : "Accept");
    pageTexts = SplitText(AgreementText(), *agreementLabel);
    curPageIndex = 0;
    hasSeen = inSetting;
    UpdatePageStatus();
  }
  void CloseClick() override {
    if (inSetting) UIPanelCtrlBase::CloseClick();  // before the start the player must answer
  }

  void OnAgreenmentClick() {
    Host::OpenWebPage(webHost + "/web/Title.html");
    hasSeen = true;
    UpdateBtn();
  }
  void OnOkBtnClicked() {
    if (inSetting)
      return MUtils::ShowNotice(
          Get("ConfirmRevoke"),
          [] {
            LevelManagerLogin::SetShowUserAgreenment(true);
            DownloadManager::QuitGame();
          },
          nullptr, Get("Revoke"), Get("Cancel"));
    LevelManagerLogin::SetShowUserAgreenment(false);
    ClosePanel();
    auto accepted = std::exchange(UserAgreement::accepted, {});
    if (accepted) accepted();
  }
  void OnLeftBtnClick() { TurnPage(-1); }
  void OnRightBtnClick() { TurnPage(1); }

 private:
  void TurnPage(int by) {
    curPageIndex = std::clamp(curPageIndex + by, 0, LastPage());
    UpdatePageStatus();
  }
  void UpdatePageStatus() {
    agreementLabel->text = pageTexts[static_cast<size_t>(curPageIndex)];
    pageNum->text = Str(curPageIndex + 1, " / ", pageTexts.size());
    leftBtn->SetInteractable(curPageIndex > 0);
    rightBtn->SetInteractable(curPageIndex < LastPage());
    hasSeen |= curPageIndex == LastPage();
    UpdateBtn();
  }
  void UpdateBtn() { btnOK->SetInteractable(hasSeen); }
  int LastPage() const { return static_cast<int>(pageTexts.size()) - 1; }

  // The text in the player's language, or the untranslated one.
  static std::string AgreementText() {
    for (auto& translation : {"_" + NorvikLocalization::curLanguage, std::string()})
      if (auto text = Files::Read(Str(Files::Package(), "/agreement", translation, ".txt"))) return *text;
    Log::Error("there is no agreement.txt");
    return "";
  }
  // Begins a new page. If the last page ends with a heading, the heading moves to the new one.
  static void AddPage(std::vector<std::string>& pages) {
    auto& full = pages.back();
    auto heading = full.rfind("\n\n");
    bool isLast = heading != full.npos && full.find('\n', heading + 2) == full.size() - 1;
    auto taken = isLast ? full.substr(heading + 2) : "";
    full.resize(full.size() - taken.size());
    pages.push_back(taken);
  }
  // Splits the text into pages of whole paragraphs that fit into the label at full size. There is always one page.
  static std::vector<std::string> SplitText(std::string text, Label& label) {
    std::vector<std::string> pages{""};
    auto fits = [&](const std::string& page) {
      label.text = page;
      return label.PrintedSize().y <= static_cast<float>(label.height);
    };
    label.overflow = Label::Overflow::ResizeHeight;  // measures the text without shrinking it
    while (!text.empty()) {
      auto end = std::min(text.find('\n'), text.size() - 1) + 1;
      auto paragraph = text.substr(0, end);
      text.erase(0, end);
      if (!pages.back().empty() && !fits(pages.back() + paragraph)) AddPage(pages);
      pages.back() += paragraph;
    }
    label.overflow = Label::Overflow::Shrink;
    return pages;
  }

  bool inSetting = false, hasSeen = false;  // the last page, or the full text
  int curPageIndex = 0;
  std::vector<std::string> pageTexts{""};
};
COMPONENT(UIUserAgreenmentPanel, UIPanelCtrlBase, OnAgreenmentClick, OnOkBtnClicked, OnLeftBtnClick, OnRightBtnClick);
PANEL(UIUserAgreenmentPanel, UIPanelDefine::UserAgreenmentPanel);

void UserAgreement::Begin(std::function<void()> start) {
  if (!LevelManagerLogin::IsShowUserAgreenment()) return start();
  UILoadingPanel::Hide();
  accepted = [start = std::move(start)] {
    UILoadingPanel::Show(false);
    start();
  };
  OpenPanel(UIPanelDefine::UserAgreenmentPanel);
}
