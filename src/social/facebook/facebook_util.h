#pragma once
#include <functional>
#include <string>

#include "core/common_define.h"

// The social network's application on the device. Requests return at once; the device answers later by the callbacks below. Of
// several requests of one kind only the last gets an answer.
namespace FaceBookUtil {
using TextCallback = std::function<void(const std::string& text)>;

void FaceBookGetMyInfo(TextCallback callback);      // "1,Anna"
void FaceBookGetFriendList(TextCallback callback);  // {"friends": "8,Ben,picture;9,Cleo,picture"}
void FaceBookFriendInvite(const std::string& friendList, const std::string& inviteTitle, const std::string& inviteMessage,
                          TextCallback callback);
// Sends nothing. `callback` is called if the device reports that something was shared.
void FaceBookShare(const std::string& contentUrl, const std::string& contentTitle, const std::string& contentDes,
                   VoidDelegate callback);

// Called with the device's answers.
void FBGetMyInfoCallback(const std::string& text);
void FBGetFriendListCallback(const std::string& text);
void FBFriendInviteCallback(const std::string& text);
void ShareMessageSuccesCallback();

// Statistics for the network, which this client doesn't send.
inline void FacebookEventPurchase(const std::string&) {}
inline void FacebookEvent(const std::string&) {}
inline void FaceBookLogin() {}
inline void FacebookLogout() {}
}  // namespace FaceBookUtil
