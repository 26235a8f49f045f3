#include "platform/host_receiver.h"

#include <nlohmann/json.hpp>

#include "commerce/payment/recharge_manager.h"
#include "core/keys.h"
#include "core/notices.h"
#include "core/text.h"
#include "platform/platform_manager.h"

COMPONENT(HostReceiver, Component);

void HostReceiver::Receive(const std::string& text, const char* codeName) {
  auto told = nlohmann::json::parse(text, nullptr, false);
  auto type = told.is_object() ? told.find("callbackType") : told.end();
  if (type == told.end()) return Log::Warning(Class().name + " can't read what the host says");
  auto code = told.find(codeName), data = told.find("data");
  bool isWhole = type->is_string() && code != told.end() && code->is_number_integer() && data != told.end();
  if (!isWhole) return Log::Warning(Class().name + " can't read what the host says");
  Log::Info(Str(Class().name, " hears ", *type, ", code=", *code));  // without the data, which hold the player's proof
  if (auto handler = handlers_.find(*type); handler != handlers_.end())
    handler->second(*code, data->is_string() ? data->get<std::string>() : data->dump());
}
void HostReceiver::ReceivePlain(const std::string& callbackType, const std::string& text) {
  auto parts = MUtils::Split(text, "#");
  auto code = parts.size() == 2 ? MUtils::Parse<int>(parts[0]) : std::nullopt;
  Log::Info(Str(Class().name, " hears ", callbackType, ", code=", code.value_or(-1)));
  handlers_.at(callbackType)(code.value_or(-1), code ? std::string(parts[1]) : "");
}

bool HostReceiver::TakeLogin(const std::string& data) {
  auto names = MUtils::Split(login.data, "|"), parts = MUtils::Split(data, "|");
  if (parts.size() < names.size()) {
    Log::Error(Class().name + ": the login lacks a part");
    return false;
  }
  for (size_t i = 0; i < names.size(); ++i) loginFields[std::string(names[i])] = parts[i];
  if (auto uin = loginFields.find("uin"); uin != loginFields.end()) UIN = uin->second;
  return true;
}
void HostReceiver::OnLoginResult(int code, const std::string& data) {
  PlatformManager::awaitingShop = nullptr;
  if (code == successCode && TakeLogin(data)) return SendLoginResultToServer();
  if (code != successCode) Log::Info(Str("Failed login, code=", code, ", msg=", data));
}
void HostReceiver::SendLoginResultToServer() {
  ForceInputCtrl::Hide();  // the host has answered
  CompleteLogin();
  auto values = loginFields;
  values["game"] = Keys::gameCode;
  std::string proof;
  for (auto name : MUtils::Split(login.isSigned, "|")) proof += values[std::string(name)];
  values["sign"] = Keys::Sign(proof);
  std::string request;
  for (size_t at = 0, open; at != login.method.npos;) {
    open = login.method.find('{', at);
    request += login.method.substr(at, open - at);
    if (open == login.method.npos) break;
    at = login.method.find('}', open) + 1;
    request += MUtils::UrlEncode(values[login.method.substr(open + 1, at - open - 2)]);
  }
  PlatformManager::roof::loginAtCentre(request, login.by);
}

void HostReceiver::OnPayResult(int code, const std::string&) {
  if (code == successCode) RechargeManager::OnBuySuccess(Class().name);
}
