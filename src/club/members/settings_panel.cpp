/*
 * Lets members with the needed rights rename the club, edit its texts and its condition for
 * joining, advertise it and write a mail to everyone; leaving or dissolving the club is here too.
 * ClubSettingUpPanel joins settings, log, recruiting and applicants as tabs, while renaming and
 * mail also have panels of their own. The settings page sends only what differs from the data in
 * club, and remembers what it was last told so that an update doesn't wipe out unsaved text.
 * Saving and renaming need clubInfo to be loaded, and saving the texts also needs noticeInfo.
 */
#include "club/hall/club_messages.h"
#include "club/hall/club_name.h"
#include "club/hall/join_condition.h"
#include "club/hall/notice_board.h"
#include "club/ids.h"
#include "club/members/club_pages.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "player/world_chat.h"
#include "staticdata/static_data_center.h"
#include "ui/other_id.h"
#include "ui/purse.h"

using namespace ClubDataCenter;
using NorvikLocalization::Get;

namespace {
// Renames the club if the name is new and the player can pay.
void Rename(const std::string& name, const std::string& flag) {
  // On merged servers it begins with the old server's name, and so does the settings page's field.
  auto& present = club->clubInfo->clubName;
  // ClubNamePanel starts with the short name and the settings page with the full one, so either
  // counts as unchanged. A new flag alone is still a change.
  if ((name == present || name == ClubNames::Short(present)) && flag == club->clubInfo->clubFlag)
    return Tip("ClubRename_SameWithCur");
  // Checked after the comparison, so an unchanged name is turned down before the cost matters.
  if (MUtils::CheckUserDiamondAndShowNotice(StaticDataCenter::GetClubConstVO()->costMoney))
    ClubCGMessage::CG_Modify_Club_Name(name, flag, ClubId(), true);
}
}  // namespace

class ClubNamePanel : public UIPanelCtrlBase {
 public:
  CHILD(TextInput, inputName);
  CHILD(TextInput, inputFlag);
  CHILD(Label, labelCost);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    labelCost->SetText(StaticDataCenter::GetClubConstVO()->costMoney);
    auto name = ClubNames::Short(club->clubInfo->clubName), flag = club->clubInfo->clubFlag;
    // The field starts with the present name, and the placeholder brings it back to view if the
    // player empties the field.
    inputName->placeholder = name.empty() ? Get("ClubRename_DefaultText") : name;
    inputFlag->placeholder = flag.empty() ? Get("ClubFlag_DefaultText") : flag;
    inputName->value = name;
    inputFlag->value = flag;
  }
  void OnOkBtnClicked() {
    // Trimmed before the checks, so that spaces at the ends neither pass as a name nor make the
    // old one look new.
    std::string name(MUtils::Trim(inputName->value)), flag(MUtils::Trim(inputFlag->value));
    if (ClubNames::AreGood(name, flag)) Rename(name, flag);
  }
  void OnClick() { CloseClick(); }
};
COMPONENT(ClubNamePanel, UIPanelCtrlBase, OnOkBtnClicked, OnClick);
PANEL(ClubNamePanel, UIPanelDefine::ClubNamePanel);

// The club's settings: its name, its texts and the condition for joining. Also has the button to leave or dissolve the club.
class ClubJoinSettingPanel : public ClubPage {
 public:
  CHILD(ClubJoinSettingCtrl, settingCtrl);
  CHILD(TextInput, inputAffiche);      // text for the members
  CHILD(TextInput, inputDeclaration);  // text for everybody
  CHILD(TextInput, inputClubName);
  CHILD(Label, renameCostLbl);
  CHILD(Button, renameBtn);
  CHILD(Label, dissAndQuitLbl);
  CHILD(SceneObject, settingBtns);  // arrows that change the condition for joining
  CHILD(Grid, buttons);             // centres the buttons that are visible
  CHILD(SceneObject, confirmBtn);

  void Open() override {
    // One common limit while typing. The separate limits of the two texts are checked by IsGood
    // when they are saved.
    for (auto* input : {inputAffiche.Get(), inputDeclaration.Get()})
      input->characterLimit = StaticDataCenter::GetConstVO()->club.club_name_notice_max;
    renameCostLbl->SetText(Get("Club_ChangeNameCost", StaticDataCenter::GetClubConstVO()->costMoney));
    // Selecting the page drops unsaved edits and starts from the club's data. Show passes false
    // and keeps them.
    Fill(true);
  }
  void Show() override {
    Fill(false);
    bool canSetUp = MayI(&JobTemplateVO::setup), canWrite = MayI(&JobTemplateVO::notice),
         canRename = MayI(&JobTemplateVO::updateName);
    for (auto* part : {&renameBtn->Owner(), &renameCostLbl->Owner()}) part->SetActive(canRename);
    Allow(*inputClubName, canRename);
    for (auto* input : {inputAffiche.Get(), inputDeclaration.Get()}) Allow(*input, canWrite);
    settingBtns->SetActive(canSetUp);
    // One button saves both the rule and the texts, so either right is enough to show it.
    // IsNewRule and IsNewAffiche test the rights again for their own part.
    confirmBtn->SetActive(canSetUp || canWrite);
    buttons->dirty = true;
    // OnDismiss tests the same right, so the label matches what the button will do.
    dissAndQuitLbl->SetText(Get(MayI(&JobTemplateVO::dissolution) ? "Club_Dismiss" : "Club_Quit"));
  }
  void OnModifyName() {
    if (!MayI(&JobTemplateVO::updateName)) return Tip("ClubJoinSettingPanel_noRenamePermission");
    std::string name(MUtils::Trim(inputClubName->value));
    // Passes the present flag along, since this page changes the name alone.
    if (ClubNames::IsGoodName(name)) Rename(name, club->clubInfo->clubFlag);
  }
  // Saves everything. Templates can also have separate buttons for AfficheModified and NoticeModified.
  void OnOkBtnClicked() {
    bool isNewDeclaration = ClubNames::OneLine(inputDeclaration->value) != club->noticeInfo->notice;
    // A new declaration that is empty or too long stops here, before the other settings are sent.
    if (isNewDeclaration && !NoticeModified()) return;
    // Skipped when the declaration was the only change, because AfficheModified would then tell
    // the player that nothing has changed. If nothing at all is new, it is called for exactly that
    // tip.
    if (!isNewDeclaration || IsNewRule() || IsNewAffiche()) AfficheModified();
  }
  // Saves the text for the members and the condition for joining. Returns whether something has changed.
  bool AfficheModified() {
    auto affiche = ClubNames::OneLine(inputAffiche->value);
    // Applies even if only the rule is new: a bad text holds back both.
    if (!IsGood(affiche, StaticDataCenter::GetClubConstVO()->noticeCount, "ClubAffiche_MaxWords")) return false;
    bool isNewRule = IsNewRule(), isNewAffiche = IsNewAffiche();
    // One that stays empty stands for a part with nothing to send, so TellSaved can take both in
    // every case.
    Asked rule, words;
    if (isNewRule) rule = ClubCGMessage::CG_Modify_Club_Apply(settingCtrl->limitType, settingCtrl->limitLevel, ClubId(), 0, true);
    if (isNewAffiche) words = ClubCGMessage::CG_Modify_Club_Affiche(affiche, club->clubInfo->id, true);
    // The cast gives both branches the type void, as the operator requires when Tip returns
    // nothing.
    isNewRule || isNewAffiche ? void(TellSaved(rule, words)) : Tip("Club_config_save_nochange");
    return isNewRule || isNewAffiche;
  }
  // Saves the text for everybody. The reply confirms it to the player.
  bool NoticeModified() {
    auto declaration = ClubNames::OneLine(inputDeclaration->value);
    if (!IsGood(declaration, StaticDataCenter::GetClubConstVO()->declarationCount, "ClubNotice_MaxWords")) return false;
    if (declaration != club->noticeInfo->notice) ClubCGMessage::CG_Modify_Club_Notice(declaration, club->clubInfo->id, true);
    // True for unchanged text as well: OnOkBtnClicked needs to know whether the text was rejected,
    // not whether it was sent.
    return true;
  }
  void OnDismiss() {
    // Without the right to dissolve the club, the same button leaves it.
    if (!MayI(&JobTemplateVO::dissolution)) return OnClickQuit();
    MUtils::ShowNotice(Get("ClubJoinSettingPanel_sureDismissClub"), SureDismiss, nullptr);
  }
  void OnClickQuit() { MUtils::ShowNotice(Get("ConfirmQuitClub"), ConfirmQuit, nullptr); }

 private:
  // Both requests are already on their way, so waiting for one after the other costs nothing, and
  // the player gets one confirmation if neither is refused. The parameters are values because the
  // coroutine outlives the locals of AfficheModified.
  static Routine TellSaved(Asked rule, Asked words) {
    co_await rule;
    co_await words;
    if (!rule.WasRefused() && !words.WasRefused()) Tip("Club_config_save_conform");
  }
  static void SureDismiss() { ClubCGMessage::CG_Dissolve_Club(ClubId(), false); }
  static void ConfirmQuit() {
    // The player may have lost the club while the question was open, and then there is nothing to
    // quit.
    if (club->clubInfo) ClubCGMessage::CG_Quit_Club(club->clubInfo->id, true);
  }
  // Shows the tip itself, so callers only have to stop on false.
  static bool IsGood(const std::string& text, int longest, const char* tooLong) {
    if (!text.empty() && ClubNames::Fits(text, longest)) return true;
    Tip(text.empty() ? "Id_General_InputCannotBeEmpty" : tooLong);
    return false;
  }
  // Whether the player has changed the rule for joining, which only some members may.
  bool IsNewRule() const {
    auto& rule = club->clubInfo->clubLimitJoinBean;
    // The right comes first, so a player without it never sends a rule, whatever the control
    // holds.
    return MayI(&JobTemplateVO::setup) && (settingCtrl->limitType != rule.limitCond || settingCtrl->limitLevel != rule.limitLv);
  }
  bool IsNewAffiche() const {
    // Compared after OneLine, the form in which the text is sent, so that a line break alone
    // doesn't differ from what was saved.
    return MayI(&JobTemplateVO::notice) && ClubNames::OneLine(inputAffiche->value) != club->noticeInfo->affiche;
  }
  // Adds the Touchable if the field has none, so templates needn't provide it.
  static void Allow(TextInput& input, bool isAllowed) { input.Owner().GetOrAdd<Touchable>()->SetEnabled(isAllowed); }
  // If another leader changes a setting meanwhile, its field shows the new value, because saving the old one would undo the
  // change. Text that the player is editing stays.
  void Fill(bool isAnew) {
    if (!club->clubInfo || !club->noticeInfo) return;
    auto follow = [isAnew](TextInput& input, std::string& told, const std::string& now) {
      // If the server said A and the field still holds A, a new B replaces it. If the player has
      // made it Ax, the field stays, but told becomes B for the next comparison.
      if (isAnew || input.value == told) input.value = now;
      told = now;
    };
    auto& words = *club->noticeInfo;
    // An empty text is replaced by a default. told_ keeps that default too, so the field still
    // counts as untouched.
    follow(*inputAffiche, told_.affiche, words.affiche.empty() ? Get("ClubNotice_Default") : words.affiche);
    inputAffiche->placeholder = told_.affiche;
    follow(*inputDeclaration, told_.notice, words.notice);
    follow(*inputClubName, toldName_, club->clubInfo->clubName);
    auto& rule = club->clubInfo->clubLimitJoinBean;
    // The control is set only when the rule itself has changed, so other updates leave an unsaved
    // choice alone. A changed rule does replace it.
    if (isAnew || rule.limitCond != toldRule_.limitCond || rule.limitLv != toldRule_.limitLv)
      settingCtrl->SetData(rule.limitCond, rule.limitLv);
    toldRule_ = rule;
  }
  NoticeInfoBean told_;  // the values that the server sent last
  std::string toldName_;
  ClubLimitJoinBean toldRule_;
};
COMPONENT(ClubJoinSettingPanel, ClubPage, OnModifyName, OnOkBtnClicked, AfficheModified, NoticeModified, OnDismiss, OnClickQuit);

// Advertises the club in the public chat.
class ClubRecruitUIPanel : public ClubPage {
 public:
  CHILD(TextInput, content);
  void OnCreate() override {
    content->placeholder = Get("Club_RecruitInfo");
    content->changed = Bound(this, &ClubRecruitUIPanel::TruncateChatInput);
  }
  void OnSendChat() {
    // A second press while the first request is under way does nothing, so the message isn't sent
    // twice.
    if (calling_.IsOpen()) return;
    if (!pause_.IsOver()) return Tip("Club_RecruitSendCoolDown");
    calling_ = SystemDataCenter::ClubAdvertisment(club->clubInfo->id, club->clubInfo->clubName,
                                                  content->value.empty() ? Get("ClubAdvertisment") : content->value);
    // The pause starts when the server has taken the message, so after a refusal the player can
    // try again at once.
    calling_.IfTaken(Bound(this, [this] {
      Tip("Club_RecruitSendSuccess");
      pause_ = StaticDataCenter::GetConstVO()->club.club_recruit_CD;
    }));
  }

 private:
  void TruncateChatInput() {
    int most = StaticDataCenter::GetConstVO()->social.cluboutmax;
    // Text that fits stays exactly as typed. Longer text is put on one line and trimmed before it
    // is cut, so that spaces at its ends don't use up the limit.
    if (!ClubNames::Fits(content->value, most))
      content->value = MUtils::TruncateString(MUtils::Trim(ClubNames::OneLine(content->value)), most, "");
  }
  Asked calling_;
  Countdown pause_;  // until the club can advertise again
};
COMPONENT(ClubRecruitUIPanel, ClubPage, OnSendChat);

class ClubSettingUpPanel : public ClubPagesPanel {
 public:
  CHILD(ClubPage, joinSettingPanel);
  CHILD(ClubPage, logPanel);
  CHILD(ClubPage, recruitPanel);
  CHILD(ClubPage, auditPanel);

 protected:
  // The order matters: the ids registered below open the log, recruiting and applicants as tabs 1,
  // 2 and 3. The settings come first and need no right, which makes them a valid fallback for
  // ClubPagesPanel::Refresh.
  std::vector<Page> Pages() override {
    return {{"Club_Tab_Settings", joinSettingPanel},
            {"Club_Tab_Log", logPanel},
            {"Club_Tab_Recruit", recruitPanel, &JobTemplateVO::agree},
            {"Club_Tab_Applicants", auditPanel, &JobTemplateVO::agree}};
  }
};
COMPONENT(ClubSettingUpPanel, ClubPagesPanel);
// Opened without a number, the panel starts on tab 0, the settings. The rule button of
// ClubAuditPanel counts on this.
PANEL(ClubSettingUpPanel, UIPanelDefine::ClubJoinSettingPanel);
OTHER_ID("City/ClubBoxRewardPanel", "City/DailyTaskBoxAwardPanel");
OTHER_ID(UIPanelDefine::ClubLogUIPanel, "Club/ClubSettingUpPanel|1");
OTHER_ID(UIPanelDefine::ClubRecruitPanel, "Club/ClubSettingUpPanel|2");
OTHER_ID(UIPanelDefine::ClubAuditPanel, "Club/ClubSettingUpPanel|3");

// A mail to all members.
class ClubMailUIPanel : public UIPanelCtrlBase {
 public:
  CHILD(TextInput, content);
  CHILD(Label, leftCharacter);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    content->characterLimit = Most();
    content->changed = Bound(this, &ClubMailUIPanel::OnChangeValue);
    content->value.clear();
    // The counter is updated by hand wherever the code sets the field itself, here and in OnSend.
    OnChangeValue();
  }
  void OnSend() {
    if (content->value.empty()) return Tip("Club_MailContentEmpty");
    if (!ClubNames::Fits(content->value, Most())) return Tip("club_mail_text_maxtips", Most());
    // Emptying the field at once means that a second press finds no text and gets the tip instead
    // of sending the mail again.
    auto sent = std::exchange(content->value, "");
    OnChangeValue();
    // A refused mail goes back into the field, so the player doesn't have to write it again.
    ClubCGMessage::CG_Send_Mail(sent, true).IfRefused(Bound(this, [this, sent] {
      if (!content->value.empty()) return;  // the player is already writing the next mail
      content->value = sent;
      OnChangeValue();
    }));
  }

 private:
  static int Most() { return StaticDataCenter::GetConstVO()->club.club_mail_text_max; }
  void OnChangeValue() {
    // Counts characters of UTF-8 by skipping continuation bytes, whose top bits are 10. An a
    // followed by an accented e is the bytes 61 C3 A9; A9 is skipped, which leaves 2.
    auto letters = std::ranges::count_if(content->value, [](char byte) { return (byte & 0xC0) != 0x80; });
    leftCharacter->SetText(Get("Club_Log_Inputlimit", letters, Most()));
  }
};
COMPONENT(ClubMailUIPanel, UIPanelCtrlBase, OnSend);
PANEL(ClubMailUIPanel, UIPanelDefine::ClubEmailPanel);
