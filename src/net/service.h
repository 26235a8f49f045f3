#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/hook.h"
#include "net/data_helper.h"
#include "net/messages.h"

// Carries the requests to the game server, each as a web request of its own. Delivery is made sure here: a request is kept and
// sent again until a reply bears its serial number, three times at most; then the reconnect dialog asks the player. Each sending
// also names the serials that the server has not confirmed. It steps itself at the start of each frame.
namespace NetService {
constexpr double SEND_MESSAGE_TIMEOUT = 5;               // seconds, times the number of sendings
constexpr int SEND_MESSAGE_COUNT = 2;                    // sendings after which the next time-out is a failure
constexpr int SEND_MESSAGE_COUNT_MAX = 4;                // waiting requests from which on a further one is worth a warning
constexpr int SEND_MESSAGE_FAIL_TIMES_RETURN_LOGIN = 3;  // so often the reconnect dialog tries before it leads to the login
constexpr double HEARTBEAT_TIME = 300;
constexpr double CHECK_NET_INTERVAL = 2;

// What the game server's login reply says, beside the address for SetUrl.
inline bool NET_MESSAGE_COMPRESS = true, NET_MESSAGE_ENCODE = true;
inline int32_t uniqueId = 0;  // the player's, in every request

// False: replies are handled as they come. True: in the order of their requests, one a frame.
inline bool ANALYSIS_NET_MESSAGE_ORDERLY = false;

// The address of the game server after a login to it; empty: there is none. Bodies are scrambled by the built-in keys until the
// server has handed out its own.
void SetUrl(const std::string& linkUrl);
bool SetKeys(ScramblerKeys keys);  // false when they are not usable
void SendPackage(std::unique_ptr<MsgWriter> msgWriter);
void ResendExceptionPackage();
bool IsNetAvaliable();
bool WasRefused();    // whether the server refused the request that it answered last
bool AwaitsAnswer();  // to any request, also while the player is asked whether to send it again
// Forgets requests and replies when the player leaves; what is on its way still reaches the server.
void ClearAllData();

// Asks a web address for a text; null when it can't be had. The game server's login saves the session's cookie for the requests.
using RequestTextCallBack = std::function<void(const std::string* text)>;
void StartNewCoroutine(const std::string& url, RequestTextCallBack callBack, bool saveSession = false);
// The same without a session. The callback gets the body also when the server answers with an error.
void StartWebRequest(const std::string& url, RequestTextCallBack callback);

// What the transport shows, on screens of higher floors.
namespace screens {
inline Hook<void(bool show)> showFlower;  // the loading indicator; called each frame
inline Hook<bool()> isReconnectOpen;
inline Hook<void()> openReconnect;
inline Hook<void()> networkLost;
// A reply came for a request; `received` is when, on the server's clock.
inline Hook<void(const MsgWriter& request, int64_t received)> answered;
}  // namespace screens
}  // namespace NetService
