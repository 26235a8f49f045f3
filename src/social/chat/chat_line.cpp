/*
 * Fills a cell of the chat list with one line and acts on taps. UIUseHornItem::Show() picks the
 * side, and SetInfo() fills it and returns the height that the cell takes. What a line is follows
 * from its channel, giftKey and content: IsDonation() and IsInvitation() sort out two kinds, other
 * lines with a giftKey are red packets, and the rest are text, perhaps with a link. The tap
 * handlers read worldOutEx or the link's keys, so SetInfo() must have run before them.
 */
#include "social/chat/chat_line.h"

#include "club/hall/club_data_center.h"
#include "club/hall/club_messages.h"
#include "club/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/hero_messages.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "player/role_data_center.h"
#include "pvp/team/team_fighting.h"
#include "show/display_model_manager.h"
#include "social/chat/translation.h"
#include "social/red_packets/red_packets.h"
#include "staticdata/shared/function_ids.h"
#include "ui/rewards.h"

using NorvikLocalization::Get;

COMPONENT(ChatLinkCtrl, Component, OnClick);
COMPONENT(UIUseHornListItem, Component, OnRedPacketClicked, OnClubDonationBtnClick, OnTeamFightingJoin, OnTranslateClick);
COMPONENT(UIUseHornItem, UISuperGridItemCtrl);

// The place of the bracket that closes this one. Names of clubs can have brackets of their own.
static size_t ClosingBracket(std::string_view text, size_t open) {
  int depth = 0;
  for (size_t at = open; at < text.size(); ++at) {
    if (text[at] == '[') ++depth;
    if (text[at] == ']' && --depth == 0) return at;
  }
  // Reached if the brackets don't balance: the first ']' then has to do. "[[A]B]" closes at 5, but
  // "[[A] hi" at 3. Without a '[' the result is npos.
  return open == text.npos ? open : text.find(']', open);
}
std::string ChatLinkCtrl::Show(const WorldOut& line) {
  auto open = line.content.find('['), close = ClosingBracket(line.content, open);
  playerKey_ = line.uid;
  // Fill() is tried only if the bracket closes. If either fails, the content is returned with its
  // brackets, so nothing of the line is lost.
  bool isShown = close != std::string::npos && Fill(line.chatParam);
  Owner().SetActive(isShown);
  if (!isShown) return line.content;
  return std::string(MUtils::Trim(line.content.substr(0, open) + line.content.substr(close + 1)));
}
bool ChatLinkCtrl::Fill(const CommonParamBean& link) {
  kind_ = static_cast<Kind>(link.type);
  bool hasKey = !link.longParamList.empty();
  if (link.intParamList.empty() || (kind_ != ClubJoin && !hasKey)) return false;
  int id = link.intParamList[0];
  // A club link can come without a long key and then uses the int id; other kinds were turned away
  // above.
  key_ = hasKey ? link.longParamList[0] : id;
  heroStar->SetStar(0);
  if (kind_ == ClubJoin)
    nameLabel->SetText(Get("Club_JoinTheClub"));
  else if (kind_ == ShareYuhun)
    nameLabel->SetText(GetCommonItemInfo(ItemKinds::Yuhun, id).myName);
  else if (auto hero = HeroTemplateVODataCenter::GetTemplateVO(id); kind_ == ShareHero && hero) {
    nameLabel->SetText(Get(hero->nameType));
    heroStar->SetStar(hero->star);
  } else
    return false;
  nameLabel->FitContent();
  constexpr int margin = 18, gap = 8;
  int stars = heroStar->stars->Owner().ActiveSelf() ? heroStar->stars->width + gap : 0;
  background->width = nameLabel->width + stars + 2 * margin;
  // Name and stars are centred as one group. With a name 100 wide and stars of 40, the plate is
  // 100 + 48 + 36 = 184 wide, the name moves to -24 and the stars to 54.
  nameLabel->Owner().position.x = static_cast<float>(-stars) / 2;
  heroStar->Owner().position.x = static_cast<float>(nameLabel->width + gap) / 2;
  return true;
}
void ChatLinkCtrl::OnClick() {
  if (kind_ == ClubJoin) ClubCGMessage::CG_Join_Club(static_cast<int32_t>(key_), true);
  if (kind_ != ShareHero) return;
  if (DisplayModelManager::CurryDisplayType() != EmModelDisplayType::None) return Tip("HeroIsShowing");
  HeronewCGMessage::CG_Hero_Info(playerKey_, key_, true);
}

// Features send some lines themselves. `giftKey` of such a line says what it is about.
static bool IsFrom(const WorldOut& line, EmTalkMsgType channel) { return line.msgtype == static_cast<int32_t>(channel); }
static bool IsDonation(const WorldOut& line) {
  return line.giftKey != 0 && IsFrom(line, EmTalkMsgType::Club) && line.content.empty();
}
static bool IsInvitation(const WorldOut& line) {
  return line.giftKey != 0 && (IsFrom(line, EmTalkMsgType::Team) || (IsFrom(line, EmTalkMsgType::Club) && !line.content.empty()));
}

std::string SystemDataCenter::WordsOfFeature(const WorldOut& line) {
  if (IsDonation(line)) {
    // The hero's template id is giftKey without its last two digits: 120305 gives 1203.
    auto hero = HeroTemplateVODataCenter::GetTemplateVO(static_cast<int32_t>(line.giftKey) / 100, true);
    return hero ? Get("Club_MessageOut_Donation", Get(hero->nameType)) : "";
  }
  if (IsInvitation(line)) {
    auto team = TeamFightingTemplateVODataCenter::GetTemplateVO(MUtils::Parse<int>(line.content).value_or(0));
    return Get("TeamFightingTeamPanel_JoinInFromChat", team ? Str(Get(team->teamNameId1), "-", Get(team->teamNameId2)) : "");
  }
  return "";
}

int UIUseHornListItem::SetInfo(const Ptr<WorldOutEx>& told) {
  worldOutEx = told;
  auto& line = *told->_data;
  bool isMine = line.uid == Session::roleKey;
  sender->Show({line.uid, line.name, line.image, line.headFrameId, isMine ? RoleDataCenter::Info().lv : line.lv, line.vip,
                MemberOf(line)});
  // Lines with words from WordsOfFeature() skip link->Show(), so the plate of a line shown here
  // before has to be hidden first.
  link->Owner().SetActive(false);
  contentLabel->markup = translateContent->markup = false;
  auto made = SystemDataCenter::WordsOfFeature(line);
  contentLabel->SetText(made.empty() ? link->Show(line) : made);
  translateContent->SetText(told->translated);
  bool isRedPacket = line.giftKey != 0 && !IsDonation(line) && !IsInvitation(line);
  objRedPacket->SetActive(isRedPacket);
  contentBg->Owner().SetActive(!isRedPacket);
  clubDonationGoto->SetActive(IsDonation(line));
  lblTeamJoinIn->SetActive(IsInvitation(line) && !isMine);
  translateBtn->SetActive(!isMine && !isRedPacket && told->translated.empty() && !contentLabel->text.empty() &&
                          RoleDataCenter::IsFunctionOpened(Functions::Translate));

  // The bubble is as large as its parts, which stand one below the other.
  constexpr int gap = 8, top = 48, least = 120;
  // Each part adds its height and a gap, so one gap is taken off first: with margin 20, parts of
  // 30 and 24 give 32 + 38 + 32 = 102.
  int width = 0, height = 2 * margin - gap;
  std::vector<Widget*> parts;
  for (auto* label : {contentLabel.Get(), translateContent.Get()}) {
    label->Owner().SetActive(!label->text.empty());
    // The full width comes first, since an earlier line may have left the label narrow; then it
    // shrinks to the text as printed.
    label->width = mostWidth;
    label->FitContent();
    label->width = std::min(mostWidth, static_cast<int>(label->PrintedSize().x) + 2);
    if (!label->text.empty()) parts.push_back(label);
  }
  if (link->Owner().ActiveSelf()) parts.insert(parts.begin(), link->background.Get());
  for (auto* part : parts) {
    width = std::max(width, part->width);
    height += part->height + gap;
  }
  contentBg->SetSize(width + 2 * margin, height);
  auto room = contentBg->LocalRect();
  float y = room.top - static_cast<float>(margin);
  for (auto* part : parts) {
    // The link is moved by its own object, so that name and stars go along with the plate.
    auto* object = part == link->background ? &link->Owner() : &part->Owner();
    auto own = part->LocalRect();
    object->position = {room.left + static_cast<float>(margin) - own.left, y - own.top, 0};
    y -= own.Height() + gap;
  }
  return std::max(least, isRedPacket ? least : top + height);
}

void UIUseHornListItem::OnRedPacketClicked() {
  SystemDataCenter::chat->curPickingRedInfo = worldOutEx->_data;
  ChargefeeCGMessage::CG_Show_ChargeFee(worldOutEx->_data->giftKey, true);
}
void UIUseHornListItem::OnClubDonationBtnClick() {
  // The order matters: without a club the second check, which can show tips, isn't made.
  if (RoleDataCenter::Info().clubId > 0 && ClubDataCenter::IsClubFunctionOpenedAndShowTips(ClubFunctions::Donation))
    GoToPanel(UIPanelDefine::ClubDonationPanel);
}
void UIUseHornListItem::OnTeamFightingJoin() {
  auto& line = *worldOutEx->_data;
  // The content holds the team's number, as in WordsOfFeature(); text that is no number gives 0.
  TeamFightingDataCenter::JoinFromChat(MUtils::Parse<int>(line.content).value_or(0), line.msgtype, line.giftKey);
}
// The text without colour marks and repeated blanks.
static std::string NeedTranslateText(const std::string& content) {
  std::string text(MUtils::Trim(content));
  for (std::string_view mark : {"[fedf2a]", "[-]"})
    for (size_t at; (at = text.find(mark)) != text.npos;) text.erase(at, mark.size());
  // Has to follow the removal of marks, which can bring blanks together: "a [-] b" first becomes a
  // text with two blanks, then "a b".
  text.erase(std::ranges::unique(text, [](char a, char b) { return a == ' ' && b == ' '; }).begin(), text.end());
  return text;
}
void UIUseHornListItem::OnTranslateClick() {
  translateBtn->SetActive(false);
  auto text = NeedTranslateText(contentLabel->text);
  if (text.empty()) return;
  RtmTool::TranslateHorn(text, worldOutEx->worldOutId, static_cast<EmTalkMsgType>(worldOutEx->_data->msgtype));
}

void UIUseHornItem::Show() {
  bool isMine = data->_data->uid == Session::roleKey;
  mine->Owner().SetActive(isMine);
  other->Owner().SetActive(!isMine);
  // Only the visible side is filled, and the grid cell takes on its height.
  Owner().Get<Widget>()->height = (isMine ? mine : other)->SetInfo(data);
}
