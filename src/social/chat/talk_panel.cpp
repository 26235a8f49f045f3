/*
 * Shows the chat and sends what the player types, either as a plain line or as a horn. Both
 * screens send through SystemDataCenter::Say, and both follow the same result event, so the chat
 * panel remembers its own sent text to know what to remove. The lines live in shared chat data
 * with one list for each channel, and the index of a tab serves as channel number and as index of
 * that list. While the chat is in view it keeps asking the server for news, and incoming events
 * redraw the list.
 */
#include "social/chat/talk_panel.h"

#include "club/hall/club_data_center.h"
#include "commerce/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "gear/soul_gems/gem_data_center.h"
#include "hero/hero_sharing.h"
#include "hero/ids.h"
#include "host/web_page.h"
#include "net/server_time.h"
#include "net/server_timer.h"
#include "net/system_module.h"
#include "player/function_switches.h"
#include "player/functions.h"
#include "player/horns.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "player/shops/shop_data_center.h"
#include "scene/game_state.h"
#include "social/chat/ids.h"
#include "staticdata/battle/waves.h"
#include "staticdata/shared/functions.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/purse.h"

using NorvikLocalization::Get;
using SystemDataCenter::chat;
using enum EmTalkMsgType;

COMPONENT(UITalkPanel, UIPanelCtrlBase, OnTabSelected, OnItemClick, OnHornClick, OnBugBtnClick, OnBBSBtnClick);
PANEL(UITalkPanel, UIPanelDefine::TalkPanel);

// Players who leave a club no longer see its chat.
AT_START {
  ClubDataCenter::AtLeavingClub([] {
    chat->lists[static_cast<size_t>(Club)].clear();
    chat->hasNewClubMsg = false;
  });
}

static const SocialConstants& Limits() { return StaticDataCenter::GetConstVO()->social; }

void SystemDataCenter::LimitWords(TextInput& input, int maxWordNum) {
  if (MUtils::GetCharactorCount(input.value) > maxWordNum) input.value = MUtils::TruncateString(input.value, maxWordNum, "");
}
void SystemDataCenter::Say(EmTalkMsgType channel, const std::string& words) {
  constexpr int sharesHero = 1;
  CommonParamBean link{.type = sharesHero, .longParamList = {chat->shareHeroKey}};
  WorldOutCGMessage::CG_Send_WorldOut(channel, words, link, true);
}

// Does nothing if no gem has this key. The key is put in brackets before the content, so key 42
// with "look" is sent as "[42]look", while the link carries the gem's code and key.
void SystemDataCenter::ShareYuhun(int64_t yuhunKey, const std::string& content) {
  constexpr int sharesGem = 3;
  auto gem = YuHunDataCenter::GetYuHunByKey(yuhunKey);
  if (!gem) return;
  CommonParamBean link{.type = sharesGem, .intParamList = {gem->serverData.yuhunCode}, .longParamList = {yuhunKey}};
  WorldOutCGMessage::CG_Send_WorldOut(World, Str('[', yuhunKey, ']', content), link, true);
}

void UITalkPanel::OnCreate() {
  // The order of the tabs must match the values of EmTalkMsgType, because Channel() casts the
  // selected index to a channel and the same index picks the list in chat->lists.
  tabCtrl->SetTabs({{Get("Chat_tab_World")},
                    {Get("Chat_tab_Club")},
                    {Get("Chat_tab_RedPacket")},
                    {Get("Chat_tab_Team")},
                    {Get("Chat_tab_ClubJoin")}});
  inputWords->placeholder = Get("Chat_defaulttext");
  inputWords->changed = Bound(this, &UITalkPanel::CutWords);
}
void UITalkPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  bool isOpen = RoleDataCenter::IsFunctionOpened(Functions::Chat);
  canChatGroup->SetActive(isOpen);
  cannotChatGroup->SetActive(!isOpen);
  limitLv->SetText(isOpen ? "" : SystemDataCenter::WhenChatOpens());
  bbsObj->SetActive(hasForum() && !FunctionOpenMgr::CheckFunctionOffByGM(Functions::Forum));
  Follow(EmDataType::UseHornContent, &UITalkPanel::OnReceiveWorldOut, false);
  Follow(EmDataType::UseHornContentTranslated, &UITalkPanel::OnTranslateCallBack, false);
  Follow(EmDataType::UseHornSendResult, &UITalkPanel::Sent, false);
  Follow(EmDataType::worldRedPacketRequestTime, &UITalkPanel::RequestTimeEvent, false);
  ShowTabs();
  maxWordNum = Limits().worldoutmax;
  tabCtrl->SelectTab(static_cast<int>(Main::IsInClub() ? Club : World));
  if (!args.empty()) inputWords->value = args.Get<std::string>(0);
}
// Without a club the Club tab stays hidden, but ClubJoin already shows once the club function is
// open.
void UITalkPanel::ShowTabs() {
  bool hasClubs = RoleDataCenter::IsFunctionOpened(Functions::Club);
  tabCtrl->SetBtnVisable(static_cast<int>(Club), hasClubs && RoleDataCenter::Info().clubId > 0);
  tabCtrl->SetBtnVisable(static_cast<int>(ClubJoin), hasClubs);
}

void UITalkPanel::OnTabSelected(int) {
  // The other tabs set no limit of their own. They keep the one in force, which is worldoutmax
  // from _OnOpen until another tab changes it.
  if (Channel() == World) maxWordNum = Limits().worldoutmax;
  if (Channel() == Club) maxWordNum = Limits().cluboutmax;
  ShowLines();
}
// New lines of other channels don't refresh the list, as that would scroll away from the older lines that the player reads.
void UITalkPanel::OnReceiveWorldOut() {
  if (chat->lists.at(tabCtrl->curSelect) != shown_) ShowLines();
}
void UITalkPanel::ShowLines() {
  // This also runs when a line arrives while the Club tab is open, so a message that is already on
  // the screen doesn't stay marked as new.
  if (Channel() == Club) chat->hasNewClubMsg = false;
  auto& lines = chat->lists.at(tabCtrl->curSelect);
  shown_ = lines;
  grid->SetInfoList(lines, line, true, true);
  if (!lines.empty()) grid->SelectItem(static_cast<int>(lines.size()) - 1, false, true, false);  // scrolls to the newest line
}

// The refusals with a tip come before the pause starts, so they cost the player no waiting time. A
// click during the pause is ignored without a tip.
void UITalkPanel::OnItemClick() {
  if (inputWords->value.empty()) return Tip("UseHorn_EmptyTips");
  if (Channel() == ClubJoin) return Tip("UseHorn_ForbidTips");
  if (!pause_.IsOver()) return;
  pause_ = Limits().talkspacetime;
  said_ = inputWords->value;
  SystemDataCenter::Say(Channel(), said_);
}
// The server has accepted the text, so it is removed from the input. Text that was typed after it stays.
void UITalkPanel::Sent() {
  auto said = std::exchange(said_, "");
  // If "hello" was sent and the input now reads "hello there", " there" remains. If the beginning
  // was edited in the meantime, nothing is removed. An empty said_ is harmless: every text starts
  // with it, and erasing zero characters changes nothing.
  if (inputWords->value.starts_with(said)) inputWords->value.erase(0, said.size());
}
void UITalkPanel::OnHornClick() {
  said_.clear();  // the answer to a horn must not change this input
  // A horn goes either to the club or to the world, so every tab except Club leads to a world
  // horn.
  OpenPanel(UIPanelDefine::UseHornPanel, Channel() == Club ? Club : World);
}
void UITalkPanel::OnBugBtnClick() {
  if (!openCustomerFeedback()) Host::OpenWebPage(bugReportAddress());
}
void UITalkPanel::OnBBSBtnClick() { Host::OpenWebPage(Get("Setting_BBS_address")); }

// The server sends new chat lines along with the answer to any request, so a request goes out at intervals.
void UITalkPanel::Step() {
  // A hidden panel sends nothing. As refreshAt_ begins at 0, the first step in view asks at once.
  // The lower bound of one second keeps a setting of 0 from causing a request in each frame.
  if (!isUIActive() || Clock::RealTime() < refreshAt_) return;
  refreshAt_ = Clock::RealTime() + std::max(Limits().talkrefreshspacetime, 1);
  RoleCGMessage::CG_Update_Role(false);
}

// The arguments are the text, the id of the line and its channel. An empty text means that the
// translation failed, and the tip for it appears only if the line's own tab is selected.
void UITalkPanel::OnTranslateCallBack(const Args& args) {
  if (args.size() < 3) return;
  auto translated = args.Get<std::string>(0);
  auto channel = args.Get<size_t>(2);
  if (static_cast<int>(channel) != tabCtrl->curSelect) return;
  if (translated.empty()) Tip("TranslationServerConnectionFailed_Tips");
  auto& lines = chat->lists[channel];
  // Must be read before the list is set again, because the translated text can change how far the
  // grid scrolls.
  bool isAtEnd = grid->GetOffsetNow() >= grid->FarthestOffset();
  grid->SetInfoList(lines, line, true);
  if (!isAtEnd) return;  // the player has scrolled to older lines
  auto told = std::ranges::find(lines, args.Get<int32_t>(1), [](auto& one) { return one->worldOutId; });
  if (told != lines.end()) grid->SelectItem(static_cast<int>(told - lines.begin()), false, true, false);
}

// Asks for red packets at the time that the server has named, and for the number of free horns each morning.
void UITalkPanel::RequestTimeEvent() {
  auto when = [](const char* key, DateTime first, double seconds, void (*ask)()) {
    ServerTimer::AddExecuteTimeList(
        key,
        [ask](double left, auto&) {
          if (left <= 0) ask();
        },
        first, seconds, false);
  };
  auto lookForNews = [] { SystemCGMessage::CG_Sys_GetTime(false); };  // false: the request doesn't block touches
  auto first = chat->worldRedPacketRequestTime;
  when("RequestWorldRedPacketMessage", first, 20, lookForNews);
  // Starts one minute after the first request. The setting is in milliseconds and the timer takes
  // seconds, with one second as the least: 500 becomes 1, and 30000 becomes 30.
  when("RequestWorldRedPacketData", DateTime::At(first.Milliseconds() + 60'000),
       std::max(Limits().chargefeeintervaltime, 1000) / 1000., lookForNews);
  constexpr int64_t day = 86'400'000, fiveHours = 5 * 3'600'000;
  // At 14:00 the next five o'clock is tomorrow's, so a day is taken off to get today's. At 03:00
  // the next one is already today's and stays as it is.
  bool isLater = SystemDataCenter::GetRemoteServerDateTime().Milliseconds() % day > fiveHours;
  auto morning = SystemDataCenter::NextTimeOfDay(fiveHours).Milliseconds() - (isLater ? day : 0);  // the time of this morning
  when("RequestWorldOutFreeTimes", DateTime::At(morning), day / 1000., [] { BroadcastCGMessage::CG_Get_FreeTime(true); });
}

// Sends a horn: a chat line that also crosses the top of all players' screens.
class UseHornPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, titleText);
  CHILD(TextInput, inputWords);
  CHILD(SceneObject, freeUse);  // shown while the player has free horns left
  CHILD(Label, lblFreeTimes);
  CHILD(UIIconCtrl, itemIcon);  // the item that a horn costs otherwise

  void OnCreate() override {
    // While the player types, the text is only remembered and may exceed the limit. It is cut when
    // it is submitted, so OnSendBtnClicked has to check the length itself.
    inputWords->changed = Bound(this, &UseHornPanel::KeepWords);
    inputWords->submitted = Bound(this, &UseHornPanel::CutWords);
  }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    talkType = args.empty() ? World : args.Get<EmTalkMsgType>(0);
    Follow(EmDataType::UseHornSendResult, &UseHornPanel::Sent, false);
    Follow(EmDataType::ITEM_IN_SLOT, &UseHornPanel::_OnResume, false);
    Follow(EmDataType::UseHornContent, &UseHornPanel::_OnResume, false);
    AskUntilTold(*this, [] { return BroadcastCGMessage::CG_Get_FreeTime(true); });
  }
  void _OnResume() override {
    titleText->SetText(Get(talkType == Club ? "UseHorn_ClubTitle" : "UseHorn_Title"));
    inputWords->placeholder = Get("UseHorn_InputDefault", Limits().worldoutmax / 2);
    // Events can redraw the screen while the player types, and each redraw writes the kept text
    // back into the input. Without KeepWords at every change, a redraw would bring back older
    // text.
    inputWords->value = chat->useHornRemainContent;
    freeUse->SetActive(talkType == World && IsFree());
    lblFreeTimes->SetText(chat->freeChatTimes);
    itemIcon->Owner().SetActive(!IsFree());
    itemIcon->SetInfo(Limits().worldoutid, ItemKinds::NormalItem,
                      static_cast<int>(RoleDataCenter::GetMoneyNum(ItemKinds::NormalItem, Limits().worldoutid)));
  }
  void OnSendBtnClicked() {
    auto words = std::string(MUtils::Trim(inputWords->value));
    if (words.empty()) return Tip("UseHorn_CannotBeEmpty");
    if (MUtils::GetCharactorCount(words) > Limits().worldoutmax) return Tip("UseHorn_TooMuchWords");
    RewardSlot horn{ItemKinds::NormalItem, Limits().worldoutid, 1};
    // If the horn isn't free and the player lacks the item, the shop is asked for an offer. With
    // one, the purchase screen opens and nothing is sent, so the player has to press send again
    // afterwards. Without one, CanPay decides.
    auto good = IsFree() || RoleDataCenter::Has(horn) ? nullptr : ShopDataCenter::QuickShopBuyInfo(horn.kind, horn.id);
    if (good) {
      OpenPanel(UIPanelDefine::ShopMulBuy, good);
      return;
    }
    if (IsFree() || CanPay(horn)) SystemDataCenter::Say(talkType, words);
  }

 private:
  // Club horns are always free. A world horn needs both a free one left and a freetalknum above 0,
  // so 2 free horns with a freetalknum of 0 still cost the item.
  bool IsFree() const { return talkType != World || (chat->freeChatTimes > 0 && Limits().freetalknum > 0); }
  void KeepWords() { chat->useHornRemainContent = inputWords->value; }
  void CutWords() {
    SystemDataCenter::LimitWords(*inputWords, Limits().worldoutmax);
    KeepWords();
  }
  void Sent() {
    // Cleared only on this event, so a text that wasn't sent is still there later. Left uncleared,
    // the sent text would return to the input at the next redraw.
    chat->useHornRemainContent.clear();
    CloseClick();
  }
  EmTalkMsgType talkType = World;
};
COMPONENT(UseHornPanel, UIPanelCtrlBase, OnSendBtnClicked);
PANEL(UseHornPanel, UIPanelDefine::UseHornPanel);
