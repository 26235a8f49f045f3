#include "net/service.h"

#include <deque>
#include <map>

#include "core/per_player.h"
#include "core/td_debug.h"
#include "core/timer_schedule.h"
#include "engine/clock.h"
#include "engine/frame.h"
#include "engine/web.h"
#include "host/network.h"
#include "net/data_bus.h"
#include "net/reply.h"
#include "net/server_time.h"
#include "net/system_module.h"

namespace {
using Writers = std::deque<std::unique_ptr<MsgWriter>>;

struct Transport {
  std::string url;
  std::unique_ptr<DataHelper> dataHelper;  // of this login
  bool isNetAvaliable = false;
  double checkNetTimer = 0, sendHeartbeatTime = 0;
  std::string cookie;
  int64_t session = 0;  // grows with each clearing: a late reply must not answer a new request of the same serial
  int64_t sendings = 0;
  bool wasRefused = false;  // whether the last answer was a refusal
  int64_t news = 0;         // the last data event published by an answer for which touches were held back

  Writers waitForCallbackList;           // sent, and not answered
  Writers waitForSendQueue;              // held back while two are waiting
  std::map<int16_t, int64_t> firstSent;  // when each waiting request was, by serial; ms of the monotonic clock
  std::vector<int16_t> requestBeanLst;   // serials that the server has not confirmed
  std::deque<ReceiveMessage> receivedMsgList;
  std::deque<int16_t> waitForConfirmSerialIDLst;  // serials that wait for their handling, in order
  BytesWriter bytesWriter;
};
Transport net;

// Whatever their sender asks, these never show the loading indicator: heroes stepping onto the field, the exit, the guide.
constexpr int16_t noWaitingMsgs[] = {13609, 13706, 13708, 13406, 13404, 13301, 12200};

constexpr int16_t asyncRequest = 13000;
constexpr size_t longestReply = 8 << 20;  // reading a reply takes several times as much memory

// The request and, behind it, a short message that lists what is unconfirmed and, when it is sent again, how often it was.
std::string GetAyncRequestMsg(const MsgWriter& msg) {
  auto& to = net.bytesWriter;
  bool again = msg.sendTimes > 1;
  to.ClearStream();
  to.writeBytes(msg.Bytes());
  to.writeUShort(static_cast<uint16_t>(8 + 2 * net.requestBeanLst.size() + (again ? 2 : 0)));
  to.writeShort(asyncRequest);
  to.Write(net.requestBeanLst);
  to.writeShort(again ? 2 : 0);
  if (again) to.writeShort(msg.sendTimes);

  std::string body = to.Bytes();
  if (NetService::NET_MESSAGE_COMPRESS) {
    body = DataHelper::compress(body);
    TDDebug::LogNet(Str("压缩，数据长度 ", to.Bytes().size(), "->", body.size()), DebugLevel::Detail);
  }
  if (NetService::NET_MESSAGE_ENCODE) body = net.dataHelper->Encode(body, msg.serialID);
  return body;
}

// Ends a request's wait; false when nobody waits, as for the second reply to a request that was sent twice.
bool RemoveFromWaitList(ReceiveMessage& reply, size_t length, int64_t received) {
  auto serialID = reply.serialID;
  auto& waiting = net.waitForCallbackList;
  auto at = std::find_if(waiting.begin(), waiting.end(), [&](auto& msg) { return msg->serialID == serialID; });
  if (at == waiting.end()) {
    TDDebug::LogNet(Str("<<==收到，流水号=", serialID, " 长度=", length, "，在消息列表中不存在。"), DebugLevel::Warning);
    return false;
  }
  auto msg = std::move(*at);
  waiting.erase(at);
  NetService::screens::answered(*msg, received);
  TDDebug::LogNet(Str("<<==收到，流水号=", serialID, " 长度=", length, " 耗时=", Clock::RealTime() - msg->sendRealtime),
                  DebugLevel::Detail);
  // The server repeats its first answer to a request that is sent again, so a time in it is old. The new time is asked for a
  // little later, because its reply resets `newDay`, which the city must have seen by then.
  constexpr int64_t old = 10'000, later = 20'000;
  bool tellsTime = std::ranges::count(reply.msgs, GC_System_Time_Msg::wireId, &ReceiveMessage::Message::messageID) > 0;
  auto first = net.firstSent.extract(serialID);
  if (tellsTime && first && msg->sendTimes > 1 && Clock::MonotonicMs() - first.mapped() > old)
    TimerSchedule::AddSchedule(
        "SystemTimeWasOld", [] { SystemCGMessage::CG_Sys_GetTime(false); }, later);
  reply.request = msg->messageID;
  reply.asked = msg->asked;
  reply.heldTouches = msg->msgNeedShowLoading;
  CGMessage::RecycleWriter(std::move(msg));
  return true;
}

void ReceiveMsgFromServer(std::string data) {
  int64_t received = SystemDataCenter::Now();
  if (data.empty()) return TDDebug::LogNet("解压，数据长度=0", DebugLevel::Error);
  if (NetService::NET_MESSAGE_ENCODE) data = net.dataHelper->Decode(data);
  if (NetService::NET_MESSAGE_COMPRESS) {
    auto whole = DataHelper::uncompress(data);
    if (!whole) return TDDebug::LogNet(Str("解压，数据长度=", data.size(), "，失败。"), DebugLevel::Error);
    TDDebug::LogNet(Str("解压，数据长度=", data.size()), DebugLevel::Detail);
    data = std::move(*whole);
  }
  for (auto& block : ReceiveMessage::ReadBlocks(data))
    if (RemoveFromWaitList(block, data.size(), received)) net.receivedMsgList.push_back(std::move(block));
}

void StartSendMessage(MsgWriter& msg) {
  net.sendHeartbeatTime = Clock::RealTime() + NetService::HEARTBEAT_TIME;
  msg.sendRealtime = Clock::RealTime();
  msg.sendTimeOnserverTime = SystemDataCenter::Now();
  msg.sendException = false;
  if (++msg.sendTimes == 1) net.firstSent[msg.serialID] = Clock::MonotonicMs();
  msg.sendNumber = ++net.sendings;
  TDDebug::LogNet(Str("==>>发送，流水号=", msg.serialID, " 消息号=", msg.messageID, " 长度=", msg.Bytes().size()));

  Web::Request request{.url = net.url,
                       .headers = {{"connection", "close"}, {"enctype", "multipart/form-data"}},
                       .body = GetAyncRequestMsg(msg),
                       .longestReply = longestReply};
  if (!net.cookie.empty()) request.headers.push_back({"Cookie", net.cookie});
  Web::Send(std::move(request), [session = net.session, number = msg.sendNumber](const Web::Reply& reply) {
    if (session != net.session) return;
    if (reply.error.empty()) return ReceiveMsgFromServer(reply.body);
    TDDebug::LogNet(Str("URL=", Web::ForLog(net.url), " Error:", reply.error, " Content:", reply.body.size()), DebugLevel::Error);
    // A request that was sent again since then still has its chance.
    for (auto& msg : net.waitForCallbackList)
      if (msg->sendNumber == number) msg->sendException = true;
  });
}
void SendNow(std::unique_ptr<MsgWriter> msg) {
  net.waitForCallbackList.push_back(std::move(msg));
  StartSendMessage(*net.waitForCallbackList.back());
}
bool Crowded() { return net.waitForCallbackList.size() >= 2; }

void UpdateSendTimeout() {
  for (auto& msg : net.waitForCallbackList) {
    if (Clock::RealTime() - msg->sendRealtime <= msg->sendTimes * NetService::SEND_MESSAGE_TIMEOUT) continue;
    if (msg->sendTimes > NetService::SEND_MESSAGE_COUNT) {
      msg->sendException = true;
      continue;
    }
    TDDebug::LogNet(Str("超时，流水号=", msg->serialID, "，消息号=", msg->messageID, "，重发=", msg->sendTimes));
    return StartSendMessage(*msg);  // one a frame
  }
}

void UpdateSendPackage() {
  if (auto& queue = net.waitForSendQueue; !queue.empty()) {
    if (Crowded()) return;
    auto msg = std::move(queue.front());
    queue.pop_front();
    SendNow(std::move(msg));
  } else if (net.isNetAvaliable && Clock::RealTime() > net.sendHeartbeatTime) {
    SystemCGMessage::CG_Sys_GetTime(false);
  }
}

void UpdateShowLoadingUI() {
  auto any = [](Writers& writers, bool MsgWriter::*is) {
    return std::any_of(writers.begin(), writers.end(), [&](auto& msg) { return (*msg).*is; });
  };
  if (any(net.waitForCallbackList, &MsgWriter::sendException)) {
    NetService::screens::showFlower(false);  // it would take the dialog's touches
    return NetService::screens::openReconnect();
  }
  // Touches are held back until the screens show the result, because another touch would do the same again.
  NetService::screens::showFlower(
      any(net.waitForCallbackList, &MsgWriter::msgNeedShowLoading) || any(net.waitForSendQueue, &MsgWriter::msgNeedShowLoading) ||
      std::ranges::any_of(net.receivedMsgList, &ReceiveMessage::heldTouches) || !DynamicDataCenter::IsShown(net.news));
}

void CheckNetAvaliable() {
  if (Clock::RealTime() < net.checkNetTimer) return;
  net.checkNetTimer = Clock::RealTime() + NetService::CHECK_NET_INTERVAL;
  bool reachable = Host::InternetReachability() != Host::Reachability::None;
  if (net.isNetAvaliable && !reachable) {
    net.isNetAvaliable = false;
    NetService::screens::networkLost();
  } else if (!net.isNetAvaliable && reachable && !net.url.empty()) {
    net.isNetAvaliable = true;
    net.sendHeartbeatTime = Clock::RealTime() + NetService::HEARTBEAT_TIME;
  }
}

bool Answers(const GCMessage::Reader& reader, int16_t message, int16_t request) {
  return reader.answers.empty() ? message == request + 1 : std::ranges::count(reader.answers, request) > 0;
}
void AnalysisMsg(const ReceiveMessage& block) {
  auto& readers = GCMessage::GetObservers();
  auto session = net.session;
  using enum Asked::State;
  std::optional<Asked::State> answer;
  bool isRefused = false;
  block.asked.Answer();
  for (size_t i = 0; i < block.msgs.size() && session == net.session; ++i) {
    auto& [id, content] = block.msgs[i];
    auto what = Str("****解析，流水号=", block.serialID, "(", i, ")，消息号=", id);
    auto at = readers.find(id);
    if (at == readers.end()) {
      TDDebug::LogNet(what + "，未找到消息处理方法。", DebugLevel::Error);
      continue;
    }
    MsgReader reader(content);
    auto how = Lost;  // it can't be read
    if (Guard(what, [&] { how = at->second.read(reader) ? Taken : Refused; })) TDDebug::LogNet(what);
    if (Answers(at->second, id, block.request))
      answer = std::max(answer.value_or(Taken), how);
    else
      isRefused |= how == Refused;
  }
  // Other messages in a reply don't decide how the request ended, unless it has no answer of its own: a hero's step onto the
  // field is refused by the message that would have brought the hero.
  auto ended = answer.value_or(isRefused ? Refused : Taken);
  net.wasRefused = ended == Refused;
  if (block.heldTouches) net.news = DynamicDataCenter::LastCall();
  // A message may send the player back to the login. Then the request counts as lost.
  block.asked.End(session == net.session ? ended : Lost);
}

void AnalysisAllMsgs() {
  auto& received = net.receivedMsgList;
  auto take = [&](auto at) {
    auto block = std::move(*at);
    received.erase(at);
    AnalysisMsg(block);
  };
  if (!NetService::ANALYSIS_NET_MESSAGE_ORDERLY) {
    while (!received.empty()) take(received.begin());
    return;
  }
  auto& order = net.waitForConfirmSerialIDLst;
  if (order.empty()) return TDDebug::LogNet("AnalysisMsg: 流水号等待确认列表为空。", DebugLevel::Error);
  auto at = std::ranges::find(received, order.front(), &ReceiveMessage::serialID);
  if (at == received.end()) return TDDebug::LogNet(Str("****解析，正在等待流水号=", order.front()), DebugLevel::Detail);
  order.pop_front();
  take(at);
}

void GC_Aync_Request(const GC_Aync_Request_Msg& msg) {
  std::erase_if(net.requestBeanLst, [&](auto serial) {
    return std::find(msg.requestIdList.begin(), msg.requestIdList.end(), serial) != msg.requestIdList.end();
  });
}

void Step() {
  if (!NetService::screens::isReconnectOpen()) {
    UpdateSendTimeout();
    UpdateSendPackage();
    UpdateShowLoadingUI();
  }
  CheckNetAvaliable();
  if (net.isNetAvaliable && !net.receivedMsgList.empty()) AnalysisAllMsgs();
}
const bool entered = (Frame::AtBegin(&Step), Session::AtLeave().push_back(&NetService::ClearAllData), true);

MESSAGES(TransportGCMessage);
void TransportGCMessage::CollectObservers() { On(GC_Aync_Request); }
}  // namespace

namespace NetService {
bool IsNetAvaliable() { return net.isNetAvaliable; }
bool WasRefused() { return net.wasRefused; }
bool AwaitsAnswer() { return !net.waitForCallbackList.empty() || !net.waitForSendQueue.empty() || !net.receivedMsgList.empty(); }

void SetUrl(const std::string& linkUrl) {
  net.url = linkUrl;
  if (linkUrl.empty()) {
    net.isNetAvaliable = false;
    return;
  }
  net.dataHelper = std::make_unique<DataHelper>();
  net.checkNetTimer = 0;
  CheckNetAvaliable();
}
bool SetKeys(ScramblerKeys keys) { return net.dataHelper && net.dataHelper->Init(std::move(keys)); }

void SendPackage(std::unique_ptr<MsgWriter> msg) {
  if (net.url.empty()) return msg->asked.End(Asked::State::Lost);  // before the login there is no server to ask
  if (std::find(std::begin(noWaitingMsgs), std::end(noWaitingMsgs), msg->messageID) != std::end(noWaitingMsgs))
    msg->msgNeedShowLoading = false;
  if (std::find(net.requestBeanLst.begin(), net.requestBeanLst.end(), msg->serialID) == net.requestBeanLst.end())
    net.requestBeanLst.push_back(msg->serialID);
  if (ANALYSIS_NET_MESSAGE_ORDERLY) net.waitForConfirmSerialIDLst.push_back(msg->serialID);

  if (!msg->msgNeedShowLoading && Crowded()) {
    net.waitForSendQueue.push_back(std::move(msg));
    return;
  }
  if (msg->msgNeedShowLoading) {
    if (auto waiting = net.waitForCallbackList.size(); waiting >= SEND_MESSAGE_COUNT_MAX)
      TDDebug::LogNet(Str("同时发送消息数量=", waiting), DebugLevel::Warning);
    if (net.isNetAvaliable && !screens::isReconnectOpen()) screens::showFlower(true);
  }
  SendNow(std::move(msg));
}

void ResendExceptionPackage() {
  for (auto& msg : net.waitForCallbackList) {
    if (!msg->sendException) continue;
    TDDebug::LogNet(Str("==>>发送, 重新给服务器发消息，流水号 = ", msg->serialID, "    消息号 = ", msg->messageID));
    StartSendMessage(*msg);
  }
}

void ClearAllData() {
  // The message that the player leaves may still be waiting its turn.
  if (!net.url.empty())
    for (auto& msg : net.waitForSendQueue) StartSendMessage(*msg);
  ++net.session;
  for (auto* list : {&net.waitForCallbackList, &net.waitForSendQueue})
    for (auto& msg : *list) msg->asked.End(Asked::State::Lost);
  for (auto& block : net.receivedMsgList) block.asked.End(Asked::State::Lost);
  net.waitForCallbackList.clear();
  net.waitForSendQueue.clear();
  net.firstSent.clear();
  net.requestBeanLst.clear();
  net.receivedMsgList.clear();
  net.waitForConfirmSerialIDLst.clear();
  MsgWriter::serialNumber = 0;
  SetUrl("");
}

void StartNewCoroutine(const std::string& url, RequestTextCallBack callBack, bool saveSession) {
  if (saveSession) net.cookie.clear();
  TDDebug::LogNet(Str("GET，url=", Web::ForLog(url)));
  Web::Request request{.url = url, .longestReply = longestReply};
  // The game server knows its players by the session, on its other pages too.
  constexpr size_t schemeLength = 8;
  auto server = net.url.substr(0, net.url.find('/', schemeLength) + 1);
  if (!server.empty() && url.starts_with(server) && !net.cookie.empty()) request.headers.push_back({"Cookie", net.cookie});
  Web::Send(std::move(request), [=, session = net.session](const Web::Reply& reply) {
    if (!reply.error.empty()) {
      Log::Error(Str("URL =", Web::ForLog(url), " error is :", reply.error));
    } else if (saveSession && session == net.session) {  // else another login has begun since
      if (auto* cookie = reply.Find("Set-Cookie"))
        net.cookie = cookie->substr(0, cookie->find(';'));
      else
        Log::Warning("jsessionId is null!!!!!!!!!!!!");
    }
    if (callBack) callBack(reply.error.empty() ? &reply.body : nullptr);
  });
}

void StartWebRequest(const std::string& url, RequestTextCallBack callback) {
  Log::Info(Str("StartWebRequest:", Web::ForLog(url)));
  Web::Send({.url = url}, [=](const Web::Reply& reply) { callback(&reply.body); });
}
}  // namespace NetService
