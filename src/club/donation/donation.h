#pragma once
#include "club/hall/club_data_center.h"
#include "net/messages.h"

// Members ask the club for fragments of a hero. Others donate them one at a time and are thanked for it.

struct DonateRequestInfo {
  int32_t status = 0;   // 1: the player has already donated for this request
  int32_t chipId = 0;   // the fragment's key in HeroFragmentTemplateVO
  int32_t donate = 0;   // fragments donated so far
  int32_t chipNum = 0;  // how many of these fragments the player owns
  int32_t requestTime = 0;
  int64_t requestUid = 0;
  std::string requestName, message;
  Extension extension;
};
struct DonateInfo {  // an entry of the donation log
  int32_t chipId = 0, chipNum = 0, donateTime = 0;
  std::string donateName, requestName;
  int64_t donatelUid = 0, requestUid = 0;
  Extension extension;
};
struct GC_Show_DonateData_Msg {
  static constexpr int16_t wireId = 20095;
  int32_t feedback = 0;
  int32_t requestNum = 0, donateNum = 0;  // requests and donations that the player has left today
  int32_t lastTime = 0;                   // seconds until the player may ask again
  std::vector<int64_t> uidList;           // keys of the members who thank the player for a donation; nameList has their names
  std::vector<std::string> nameList;
  std::vector<DonateInfo> infoList;
  std::vector<DonateRequestInfo> requestList;
  Extension extension;
};
struct ChipInfo {
  int64_t key = 0;
  int32_t itemId = 0, count = 0;
  Extension extension;
};
struct GC_Show_ChipData_Msg {
  static constexpr int16_t wireId = 20097;
  int32_t feedback = 0;
  std::vector<ChipInfo> chipList;
  Extension extension;
};
struct GC_Answer_Donate_Msg {
  static constexpr int16_t wireId = 20101;
  int32_t feedback = 0;
  int32_t chipId = 0;
  Extension extension;
};
struct GC_Show_GetChipData_Msg {  // the player's request is complete
  static constexpr int16_t wireId = 20103;
  int32_t feedback = 0;
  int32_t chipId = 0, chipNum = 0, donate = 0;
  std::vector<std::string> nameList;  // the members who have given the fragments
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Request_Donate_Msg = BareReply<20099>;
using GC_Acknowledge_Msg = BareReply<20105>;
using GC_Close_Acknowledge_Msg = BareReply<20107>;

class ClubDonationCGMessage : CGMessage {
 public:
  static constexpr Request<20094> CG_Show_DonateData{};
  static constexpr Request<20096> CG_Show_ChipData{};
  static constexpr Request<20098, int32_t, std::string> CG_Request_Donate{"chipId", "message"};
  static constexpr Request<20100, int64_t> CG_Answer_Donate{"requesterUid"};
  static constexpr Request<20102> CG_Show_GetChipData{};
  static constexpr Request<20104> CG_Acknowledge{};
  static constexpr Request<20106, std::vector<int64_t>> CG_Close_Acknowledge{"uidList"};
};

namespace ClubDataCenter {
inline PerPlayer<int32_t> todayDonationCount;  // donations that the player can still make today
// A completed request of the player that he hasn't seen yet; null: there is none.
inline PerMember<Ptr<GC_Show_GetChipData_Msg>> unseenDonation;
void GetDonationMainInfo(const Ptr<GC_Show_DonateData_Msg>& told);
inline void AskForDonations() { ClubDonationCGMessage::CG_Show_DonateData(true); }
void GetDonationDebrisInfo(const Ptr<GC_Show_ChipData_Msg>& told);
}  // namespace ClubDataCenter
