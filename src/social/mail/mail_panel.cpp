/*
 * Shows the mailbox as a grid of rows beside the text of the chosen mail, and turns clicks into
 * requests. The panel does not change a mail itself: the data centre applies the server's replies,
 * and its events make the panel redraw. Rows and the open mail point to Email objects of the
 * stored list, so a new status needs a redraw but no new list.
 */
#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "net/server_time.h"
#include "player/granted_rewards.h"
#include "social/mail/ids.h"
#include "social/mail/mail_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/panel_gate.h"
#include "ui/super_grid.h"

using MailDataCenter::mails;
using NorvikLocalization::Get;

class UIMailItem : public UISuperGridCell<Ptr<Email>> {
 public:
  CHILD(Sprite, icom);  // the envelope
  CHILD(Label, title);
  CHILD(Label, time);
  CHILD(SceneObject, fujian);  // shown if the mail has attachments
  SETTING(Color, grayColor, {0.6f, 0.6f, 0.66f});

  void Show() override {
    std::vector<std::string> words;
    // Words in a title go in as they stand; those of the content, in UIMailContent, may be keys of
    // texts.
    for (auto& word : data->titleParamList) words.push_back(MUtils::Literal(word));
    title->SetText(Get(data->title, words));
    time->SetText(Age(SystemDataCenter::GetServerTime() - data->createtime));
    // USED_REWARD counts as read too.
    bool isRead = data->status != Email::NON_READ;
    icom->spriteName = isRead ? "icon_youjian_yidu" : "icon_youjian_weidu";
    if (auto* ground = Owner().Get<Sprite>()) ground->color = isRead ? grayColor : Color();
    fujian->SetActive(data->status != Email::USED_REWARD && !data->rewardDataList.empty());
  }
  void OnCheckClick() { EmailCGMessage::CG_Read_Email(data->key, true); }

 private:
  // Takes the largest unit that fits and drops the rest: 7,260,000 ms is two hours and one minute
  // and shows as 2 hours. Less than a minute, or a creation time ahead of the server's clock,
  // gives the text without a number.
  static std::string Age(int64_t ms) {
    constexpr int64_t minute = 60'000, hour = 60 * minute, day = 24 * hour;
    if (ms >= day) return Get("MAIL_TIME_DAY", ms / day);
    if (ms >= hour) return Get("MAIL_TIME_HOUR", ms / hour);
    if (ms >= minute) return Get("MAIL_TIME_MINUTE", ms / minute);
    return Get("MAIL_TIME_SECOND");
  }
};
COMPONENT(UIMailItem, UISuperGridItemCtrl, OnCheckClick);

// The mail that was chosen.
class UIMailContent : public Component {
 public:
  CHILD(ScrollView, contentScrollView);
  CHILD(Label, content);
  CHILD(SceneObject, annex);  // the attachments
  CHILD(AwardGridCtrl, itemGrid);
  CHILD(UIButton3, useBtn);
  CHILD(SceneObject, viewPvp);

  void OnOpen(const Ptr<Email>& mail) {
    // Must be worked out before mailData is replaced. It compares keys, because the same mail is
    // opened again after its status changes or an update brings a new object, and the reader's
    // scroll position should survive that.
    bool isAnother = !mailData || mailData->key != mail->key;
    mailData = mail;
    Owner().SetActive(true);
    std::vector<std::string> words;
    for (auto& word : mail->contentParamList) {  // keys of texts, or texts that players have written
      // If Get returns the key unchanged, the word is taken to be no key and goes in literally. So
      // `$ABC` is looked up as ABC, while a player's name without a text of its own stays a name.
      auto key = word.starts_with('$') ? word.substr(1) : word, text = Get(key);
      words.push_back(text == key ? MUtils::Literal(word) : text);
    }
    content->SetText(Get(mail->content, words));
    if (isAnother) contentScrollView->ResetPosition();
    annex->SetActive(!mail->rewardDataList.empty());
    itemGrid->ShowAwards(mail->rewardDataList);
    useBtn->SetState(mail->status != Email::USED_REWARD);
    viewPvp->SetActive(mail->battleinfoid > 0);
  }
  void OnAnnexClick() { EmailCGMessage::CG_Receive_Annex(mailData->key, true); }
  void OnViewPvpClick() { PvpDataCenter::Watch({}, 0, mailData->battleinfoid); }
  Ptr<Email> mailData;
};
COMPONENT(UIMailContent, Component, OnAnnexClick, OnViewPvpClick);

class UIMailPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, mailItemGrid);
  TEMPLATE(UIMailItem, mailItem);
  CHILD(UIMailContent, contentview);
  CHILD(Label, mailNum);  // number of unread mails and of all mails
  CHILD(SceneObject, mailEmpty);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    contentview->Owner().SetActive(false);
    // Forgets the mail from the last time the screen was open, so that the first list opens its
    // top row.
    contentview->mailData = nullptr;
    mailItemGrid->SetCallBackFunction(this, &UIMailPanel::OnMailItemClick);
    // The events are followed before the list is asked for, because a stored list is published
    // during the request itself.
    Follow(EmDataType::GET_MAIL_LIST, &UIMailPanel::GetMailList, false);
    Follow(EmDataType::UPDATE_MAIL_LIST, &UIMailPanel::GetMailList, false);
    Follow(EmDataType::CHECK_MAIL, &UIMailPanel::CheckMail, false);
    Follow(EmDataType::CHECK_ANNEX, &UIMailPanel::CheckAnnex, false);
    AskForList();
  }
  void OnMailItemClick(UIMailItem* row) { Select(row->nDataIndex); }
  void OnDeleteAllClick() {
    MUtils::ShowNotice(
        "mail_delete_all_prompt", [] { EmailCGMessage::CG_Delete_Email(true); }, nullptr);
  }
  void OnAllGetClick() {
    // Relies on GC_Receive_All_Annex having dropped the stored list by then. With a list still
    // stored, CheckMailList would just publish the old one again.
    EmailCGMessage::CG_Receive_All_Annex(true).IfTaken(Bound(this, [this] { AskForList(); }));
  }

 private:
  void AskForList() {
    AskUntilTold(*this, [] { return MailDataCenter::CheckMailList(true); });
  }
  void GetMailList() {
    if (!mails->mailList) return;
    auto& list = *mails->mailList;
    // The open mail stays open when the list changes.
    auto& read = contentview->mailData;
    // Searches by key, since an update may have replaced the object. With no open mail nothing
    // matches, and the first row is chosen below.
    auto shown = std::ranges::find_if(list, [&](auto& mail) { return read && mail->key == read->key; });
    bool stays = shown != list.end();
    mailItemGrid->SetInfoList(list, mailItem, false, !stays);
    mailEmpty->SetActive(list.empty());
    contentview->Owner().SetActive(!list.empty());
    // If the open mail has moved from row 0 to row 3, row 3 is selected without scrolling. If it
    // is gone, row 0 is selected and scrolled to.
    if (!list.empty()) Select(stays ? static_cast<int>(shown - list.begin()) : 0, !stays);
    ShowCount();
  }
  void Select(int index, bool scrolls = true) {
    auto mail = mailItemGrid->GetBaseData<Ptr<Email>>(index);
    mailItemGrid->SelectItem(index, false, scrolls);
    contentview->OnOpen(mail);
    // The status changes when the server's reply arrives, not here; CheckMail then redraws the
    // rows and the count.
    if (mail->status == Email::NON_READ) EmailCGMessage::CG_Read_Email(mail->key, true);
  }
  void ShowCount() {
    if (!mails->mailList) return;
    auto& list = *mails->mailList;
    auto unread = std::count_if(list.begin(), list.end(), [](auto& mail) { return mail->status == Email::NON_READ; });
    mailNum->SetText(Str(unread, "/", list.size()));
  }
  void CheckMail() {
    mailItemGrid->RefreshShowingItem();
    ShowCount();
  }
  // Shows what was received, then refreshes the rows and the open mail, whose button depends on
  // the status that SetStatus has just changed. The key is the same, so the text does not scroll
  // back.
  void CheckAnnex(const Args& args) {
    if (args.empty()) return;
    SystemGCHandler::ShowGranted(args.Get<Ptr<GC_Receive_Annex_Msg>>(0)->rewardDataList);
    CheckMail();
    if (contentview->mailData) contentview->OnOpen(contentview->mailData);
  }
};
COMPONENT(UIMailPanel, UIPanelCtrlBase, OnDeleteAllClick, OnAllGetClick);
PANEL(UIMailPanel, UIPanelDefine::MailPanel);
BELONGS_TO(UIPanelDefine::MailPanel, Functions::Mail);
