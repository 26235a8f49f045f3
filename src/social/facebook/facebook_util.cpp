/*
 * Passes requests to a Java class on the device and hands its later answers to the waiting
 * callbacks. Each kind of request has one slot: a new request replaces the callback in it, and an
 * answer empties it. An answer that finds its slot empty is dropped.
 */
#include "social/facebook/facebook_util.h"

#include <utility>

#include "engine/log.h"
#include "host/bridge.h"

namespace FaceBookUtil {
namespace {
const GameCallJavaBridge network("com.calderwyn.ostrel.FaceBookUtil");
TextCallback myInfo, friendList, invitation;
VoidDelegate share;

// If the device doesn't have the network's application, no answer comes.
void Ask(const char* what, const GameCallJavaBridge::Arguments& args = {}) {
  Guard(what, [&] { network.CallMethodReturnVoid(what, args); });
}
// The slot is emptied before the call, because the callback may start a new request of the same
// kind. Emptying it afterwards would delete that request's callback.
void Answer(TextCallback& waiting, const std::string& text) {
  auto callback = std::exchange(waiting, nullptr);
  if (callback) callback(text);
}
}  // namespace

void FaceBookGetMyInfo(TextCallback callback) {
  // The callback is stored before the device is asked, so that even an immediate answer finds it.
  myInfo = std::move(callback);
  Ask("FaceBookGetMyInfo");
}
void FaceBookGetFriendList(TextCallback callback) {
  friendList = std::move(callback);
  Ask("FaceBookGetFriendList");
}
void FaceBookFriendInvite(const std::string& friends, const std::string& inviteTitle, const std::string& inviteMessage,
                          TextCallback callback) {
  invitation = std::move(callback);
  Ask("FaceBookFriendInvite", {friends, inviteTitle, inviteMessage});
}
void FaceBookShare(const std::string&, const std::string&, const std::string&, VoidDelegate callback) {
  share = std::move(callback);
}

void FBGetMyInfoCallback(const std::string& text) { Answer(myInfo, text); }
void FBGetFriendListCallback(const std::string& text) { Answer(friendList, text); }
void FBFriendInviteCallback(const std::string& text) { Answer(invitation, text); }
void ShareMessageSuccesCallback() {
  auto callback = std::exchange(share, nullptr);
  if (callback) callback();
}
}  // namespace FaceBookUtil
