#pragma once
#include <functional>
#include <string>

#include "core/common_define.h"

// The host's side of the social network. It takes a request without a word and answers later, through the receiver that the build
// has for it. Of each kind one answer is waited for.
namespace FaceBookUtil {
using TextCallback = std::function<void(const std::string& text)>;

void FaceBookGetMyInfo(TextCallback callback);      // "1,Anna"
void FaceBookGetFriendList(TextCallback callback);  // {"friends": "8,Ben,picture;9,Cleo,picture"}
void FaceBookFriendInvite(const std::string& friendList, const std::string& inviteTitle, const std::string& inviteMessage,
                          TextCallback callback);
// Nothing is sent; the host may still say that something was shared.
void FaceBookShare(const std::string& contentUrl, const std::string& contentTitle, const std::string& contentDes,
                   VoidDelegate callback);

// What the receiver hands over.
void FBGetMyInfoCallback(const std::string& text);
void FBGetFriendListCallback(const std::string& text);
void FBFriendInviteCallback(const std::string& text);
void ShareMessageSuccesCallback();

// The network's own statistics, which this client doesn't serve.
inline void FacebookEventPurchase(const std::string&) {}
inline void FacebookEvent(const std::string&) {}
inline void FaceBookLogin() {}
inline void FacebookLogout() {}
}  // namespace FaceBookUtil
