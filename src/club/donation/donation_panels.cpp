/*
 * Shows the club's donation screens and sends what the player does in them to the server. The list
 * of requests and the choice of a fragment follow the data bus and redraw from the message in each
 * event, while the other three panels are filled from the arguments they are opened with. A new
 * request goes from the main panel to the choice of a fragment and on to the message input, with
 * the fragment's id as argument. After a donation or a request the main data is asked for again,
 * so the lists and counts come from the server and aren't adjusted here.
 */
#include "club/donation/donation.h"
#include "club/donation/ids.h"
#include "club/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "hero/hero_data_center.h"
#include "player/role_data_center.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/item_icon.h"
#include "ui/rolling_list.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

// Null for an unknown id, which is also logged, so callers have to check the row before they use
// it.
static Row<HeroFragmentTemplateVO> RowOf(int chipId) {
  auto row = HeroFragmentTemplateVODataCenter::GetTemplateVO(chipId);
  if (!row) Log::Error(Str(chipId, "is not in HeroFragmentTemplateVO!"));
  return row;
}
// The hero's key is the fragment's id without its last two digits: 10203 / 100 gives hero 102. An
// unknown hero gives an empty name, so callers can put the result into a text unchecked.
static std::string HeroOf(int chipId) {
  auto hero = HeroTemplateVODataCenter::GetTemplateVO(chipId / 100);
  if (!hero) Log::Error(Str(chipId / 100, "is not in HeroTemplateVO!"));
  return hero ? Get(hero->nameType) : "";
}

// The progress of a request.
class DonationProgress : public Component {
 public:
  CHILD(UIIconCtrl, chip);
  CHILD(ProgressBar, progress);
  CHILD(Label, lblProgress);
  void Show(int chipId, int donated) {
    auto row = RowOf(chipId);
    chip->SetInfo(chipId, ItemKinds::HeroDebris);
    // The icon doesn't need the row, so it is set before this check. A requirement below 1 stops
    // here too, because the next line divides by it. With 3 of 20 fragments the bar is at 0.15 and
    // the label reads "3/20".
    if (!row || row->Donation < 1) return;
    progress->value = static_cast<float>(donated) / static_cast<float>(row->Donation);
    lblProgress->SetText(Str(donated, '/', row->Donation));
  }
};
COMPONENT(DonationProgress, Component);

class ClubDonationItem : public UISuperGridCell<DonateRequestInfo> {
 public:
  CHILD(DonationProgress, progress);
  CHILD(Label, lblRequestName);
  CHILD(Label, lblMessage);
  CHILD(Label, lblCurOwnCount);
  CHILD(Button, donationBtn);
  CHILD(SceneObject, alreadyDonationTip);
  CHILD(SceneObject, debrisNotEnoughTip);

  void Show() override {
    // At most one of the button and the two tips is visible. A member's request with status 0
    // shows the button if the player owns the fragment, otherwise the tip that he has too few;
    // status 1 shows that he has already donated. His own request shows none of them.
    bool isMine = data.requestUid == RoleDataCenter::Info().roleKey, isOpen = !isMine && data.status == 0;
    progress->Show(data.chipId, data.donate);
    // Members choose these texts themselves, so they are shown literally and not read as markup.
    // This has to stay ahead of the SetText calls if a text is never to be parsed.
    lblRequestName->markup = lblMessage->markup = false;
    lblRequestName->SetText(isMine ? Get("Id_General_Me") : data.requestName);
    lblMessage->SetText(data.message);
    lblCurOwnCount->SetText(Get("Club_Donation_Own", data.chipNum));
    donationBtn->Owner().SetActive(isOpen && data.chipNum > 0);
    debrisNotEnoughTip->SetActive(isOpen && data.chipNum < 1);
    alreadyDonationTip->SetActive(!isMine && data.status == 1);
  }
};
COMPONENT(ClubDonationItem, UISuperGridItemCtrl);

class ClubDonationLogItem : public UICirculationRollingListItemBase {
 public:
  CHILD(Label, text);
  void SetData(int index, const Value& rows) override {
    auto all = Load<std::vector<DonateInfo>>(rows);
    // The check comes before the cast to size_t, which would turn a negative index into a huge
    // one.
    if (index < 0 || index >= std::ssize(all)) return Log::Error("dataIndex is out of range");
    auto& one = all[static_cast<size_t>(index)];
    // Markup stays on for this label, so the two names are passed through MUtils::Literal instead.
    text->SetText(Get("Club_Donation_RequestLog", MUtils::Literal(one.donateName), MUtils::Literal(one.requestName), one.chipNum,
                      HeroOf(one.chipId)));
  }
};
COMPONENT(ClubDonationLogItem, UICirculationRollingListItemBase);

// The members' requests, and the log of donations.
class ClubDonationPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, requestGrid);
  TEMPLATE(ClubDonationItem, request);
  CHILD(UICirculationRollingList, rollingLog);
  CHILD(SceneObject, noRecordTip);
  CHILD(UIButton3, donationBtn);
  CHILD(UICountDownTimer, countDown);  // until the player may ask again
  CHILD(Label, requestRemainCount);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    requestGrid->SetInfoList(std::vector<DonateRequestInfo>(), request);  // start at the top of the list
    // The handler is registered before the request goes out, so it is in place when the reply
    // arrives.
    Follow(EmDataType::CLUB_DONATION_MAINDATA, &ClubDonationPanel::UpdateClubDonationData, false);
    AskUntilTold(*this, [] { return ClubDonationCGMessage::CG_Show_DonateData(true); });
  }
  void OnDonationBtnClick() { OpenPanel(UIPanelDefine::ClubDonationChooseHeroPanel); }
  void OnHelpBtnClick() { UIHelpPanel::Show(Get("Club_Donation_HelpInfo")); }
  // The buttons of all cells share this handler, which finds its request by going up from the
  // button to the cell. The day's limit is checked first, so its tip appears whether or not the
  // player owns the fragment. The server is told whose request it is, not which fragment. Nothing
  // is counted down here: todayDonationCount changes when the main data arrives again.
  void OnGiveClick(Button* button) {
    auto* item = button->Owner().GetInParents<ClubDonationItem>();
    if (*ClubDataCenter::todayDonationCount < 1) return Tip("Club_Donation_DonationCountNotEnough");
    if (item && item->data.chipNum > 0)
      ClubDonationCGMessage::CG_Answer_Donate(item->data.requestUid, true).Then(ClubDataCenter::AskForDonations);
  }

 private:
  void UpdateClubDonationData(const Args& news) {
    if (news.empty()) return;  // the data is out of date and is being requested again
    auto told = news.Get<Ptr<GC_Show_DonateData_Msg>>(0);
    // A copy, because the message is shared through its Ptr and the next step removes entries from
    // the list.
    auto open = told->requestList;
    std::erase_if(open, [](auto& one) {
      // An id of 0 is dropped without a lookup, since RowOf would log it as an error. Unknown
      // fragments go as well, and so do complete requests: with 20 needed, a request with 19 stays
      // and one with 20 is removed.
      auto row = one.chipId != 0 ? RowOf(one.chipId) : nullptr;
      return !row || one.donate >= row->Donation;
    });
    requestGrid->SetInfoList(open, request);
    rollingLog->SetList(told->infoList);
    noRecordTip->SetActive(told->infoList.empty());
    countDown->Owner().SetActive(told->lastTime > 0);
    // The server sends seconds and the timer is given milliseconds: 90 becomes 90000. The 64-bit
    // factor keeps a long wait from overflowing int32_t.
    if (told->lastTime > 0)
      countDown->StartCountDown(told->lastTime * int64_t{1000}, Bound(this, &ClubDonationPanel::DonationTimeOver));
    donationBtn->SetState(told->requestNum > 0);
    requestRemainCount->SetText(Str(Get("Club_Donation_RequestRemainCount"), ' ', told->donateNum));
  }
  // Runs when the countdown ends. It enables the button on the spot, without asking the server for
  // new data.
  void DonationTimeOver() {
    donationBtn->SetState(true);
    countDown->Owner().SetActive(false);
  }
};
COMPONENT(ClubDonationPanel, UIPanelCtrlBase, OnDonationBtnClick, OnHelpBtnClick, OnGiveClick);
PANEL(ClubDonationPanel, UIPanelDefine::ClubDonationPanel);

class ClubDonationChooseHeroItem : public UISuperGridCell<ChipInfo> {
 public:
  CHILD(UIIconCtrl, chip);
  CHILD(Label, lblName);
  void Show() override {
    chip->SetInfo(data.itemId, ItemKinds::HeroDebris, data.count);
    lblName->SetText(HeroOf(data.itemId));
  }
};
COMPONENT(ClubDonationChooseHeroItem, UISuperGridItemCtrl);

class ClubDonationChooseHeroPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, chipGrid);
  TEMPLATE(ClubDonationChooseHeroItem, chipItem);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    chipGrid->SetCallBackFunction(this, &ClubDonationChooseHeroPanel::OnChooseHeroItemClick);
    chipGrid->StartAnew();
    Follow(EmDataType::CLUB_DONATION_DEBRISDATA, &ClubDonationChooseHeroPanel::OnDonationDebrisUpdate, false);
    AskUntilTold(*this, [] { return ClubDonationCGMessage::CG_Show_ChipData(true); });
  }
  void OnChooseHeroItemClick(ClubDonationChooseHeroItem* item) {
    // The id is copied first because the item belongs to the panel that CloseClick is about to
    // close.
    int chip = item->data.itemId;
    CloseClick();
    OpenPanel(UIPanelDefine::ClubDonationRequestInputPanle, chip);
  }
  // How many of these fragments the player has. 0: none, but he has the hero; -1: neither fragments nor the hero.
  static int CheckHaveCount(int chipId) {
    // A stack of fragments decides the result at once, even if its count is 0. The heroes are
    // searched only when there is no stack.
    if (auto stack = HeroDataCenter::GetHeroDebrisDataByID(chipId)) return stack->heroDebrisServerData.count;
    // Heroes without a template are skipped, as their fragment can't be told.
    bool hasHero = std::ranges::any_of(HeroDataCenter::GetAllHero(),
                                       [&](auto& hero) { return hero->heroTmpl && hero->heroTmpl->fragmentID == chipId; });
    return hasHero ? 0 : -1;
  }

 private:
  void OnDonationDebrisUpdate(const Args& news) {
    // Empty news carries no message to read, so the grid keeps what it shows.
    if (!news.empty()) chipGrid->SetInfoList(news.Get<Ptr<GC_Show_ChipData_Msg>>(0)->chipList, chipItem);
  }
};
COMPONENT(ClubDonationChooseHeroPanel, UIPanelCtrlBase);
PANEL(ClubDonationChooseHeroPanel, UIPanelDefine::ClubDonationChooseHeroPanel);

// Asks for a short message to go with the request. Opened with the fragment's id.
class ClubDonationRequestInputPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIIconCtrl, chip);
  CHILD(Label, lblTitle);
  CHILD(TextInput, inputMessage);
  CHILD(Label, lblLimit);

  void OnCreate() override { inputMessage->submitted = Bound(this, &ClubDonationRequestInputPanel::TruncateChatInput); }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Kept for OnRequestBtnClick, which sends it with the message.
    chipId_ = args.Get<int>(0);
    auto row = RowOf(chipId_);
    chip->SetInfo(chipId_, ItemKinds::HeroDebris);
    lblTitle->SetText(Get("Club_Donation_RequestDebrisTitle", HeroOf(chipId_), row ? row->Donation : 0));
    // The player is told half of the number that TruncateChatInput enforces: a limit of 40 is
    // announced as 20. A change to one of the two places has to take the other into account.
    lblLimit->SetText(Get("Club_Donation_RequestMessageLimit", Limit() / 2));
    inputMessage->placeholder = Get("Club_Donation_RequestMessageTip");
    // The input field outlives a single opening, so a message typed for an earlier request has to
    // be removed.
    inputMessage->value.clear();
  }
  void OnRequestBtnClick() {
    // The button can be pressed without the text having been submitted, so the text is tidied here
    // once more. A message of nothing but spaces is empty afterwards and is replaced by the
    // default one.
    TruncateChatInput();
    auto& words = inputMessage->value;
    ClubDonationCGMessage::CG_Request_Donate(chipId_, words.empty() ? Get("Club_Donation_DefaultMessage") : words, true)
        .Then(ClubDataCenter::AskForDonations);
    CloseClick();
  }

 private:
  static int Limit() { return StaticDataCenter::GetClubConstVO()->donationMessageNum; }
  void TruncateChatInput() {
    auto words = inputMessage->value;
    // Line breaks become spaces before the trimming, so those at either end disappear with the
    // other blanks: "\nhi\n" turns into "hi". The length is measured last, and blanks at the ends
    // don't use up the limit. A text of exactly Limit() stays whole.
    std::ranges::replace(words, '\n', ' ');
    words = MUtils::Trim(std::string(words));
    inputMessage->value = MUtils::GetCharactorCount(words) > Limit() ? MUtils::TruncateString(words, Limit(), "") : words;
  }
  int chipId_ = 0;
};
COMPONENT(ClubDonationRequestInputPanel, UIPanelCtrlBase, OnRequestBtnClick);
PANEL(ClubDonationRequestInputPanel, UIPanelDefine::ClubDonationRequestInputPanle);

// One member's name, used by both panels below. The name is shown literally, without markup.
class ClubDonationNameItem : public UISuperGridCell<std::string> {
 public:
  CHILD(Label, lblName);
  void Show() override {
    lblName->markup = false;
    lblName->SetText(data);
  }
};
COMPONENT(ClubDonationNameItem, UISuperGridItemCtrl);

// Shows which members have donated for the player's request. Closing the panel thanks them.
class ClubDonationReceivedDebrisPanel : public UIPanelCtrlBase {
 public:
  CHILD(DonationProgress, progress);
  CHILD(Label, lblHeroName);
  CHILD(UISuperGrid, nameGrid);
  TEMPLATE(ClubDonationNameItem, name);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    *ClubDataCenter::unseenDonation = nullptr;
    // By now unseenDonation is already cleared, so ShowDonation won't open the panel again for
    // this message. The content is taken from the arguments alone, and a null message leaves the
    // panel unfilled.
    auto told = args.Get<Ptr<GC_Show_GetChipData_Msg>>(0);
    if (!told) return;
    progress->Show(told->chipId, told->donate);
    lblHeroName->SetText(HeroOf(told->chipId));
    nameGrid->SetInfoList(told->nameList, name, false, true);
  }
  // The acknowledgement goes out before the base class closes the panel. It carries no ids, unlike
  // the one of the thanks panel.
  void CloseClick() override {
    ClubDonationCGMessage::CG_Acknowledge(true);
    UIPanelCtrlBase::CloseClick();
  }
};
COMPONENT(ClubDonationReceivedDebrisPanel, UIPanelCtrlBase);
PANEL(ClubDonationReceivedDebrisPanel, UIPanelDefine::ClubDonationReceivedDebrisPanel);

// Shows which members thank the player. Opened with their keys and names.
class ClubDonationThanksPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, nameGrid);
  TEMPLATE(ClubDonationNameItem, name);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Both lists are needed: the keys first, then the names.
    if (args.size() < 2) return Log::Error("obj'Length is wrong!");
    // The keys aren't displayed. They are kept so that CloseClick can tell the server which thanks
    // the player has seen.
    uidList_ = args.Get<std::vector<int64_t>>(0);
    nameGrid->SetInfoList(args.Get<std::vector<std::string>>(1), name, false, true);
  }
  void CloseClick() override {
    ClubDonationCGMessage::CG_Close_Acknowledge(uidList_, true);
    UIPanelCtrlBase::CloseClick();
  }

 private:
  std::vector<int64_t> uidList_;
};
COMPONENT(ClubDonationThanksPanel, UIPanelCtrlBase);
PANEL(ClubDonationThanksPanel, UIPanelDefine::ClubDonationThanksPanel);
