#include "platform/receipts.h"

#include "commerce/payment/recharge_manager.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/text.h"
#include "engine/log.h"
#include "engine/web.h"
#include "host/secrets.h"

std::string ChargeReceiptStorage::GetReceiptTableKey() const { return Str("dickey", keyName_, Session::roleKey); }
std::vector<std::string> ChargeReceiptStorage::Receipts() const {
  std::vector<std::string> receipts;
  auto kept = Host::Secret(GetReceiptTableKey());
  for (auto receipt : MUtils::Split(kept, "@"))
    if (!receipt.empty()) receipts.emplace_back(receipt);
  return receipts;
}
std::string ChargeReceiptStorage::GetReceiptFormLocal(int index) const {
  auto all = Receipts();
  return index >= 0 && index < std::ssize(all) ? all[static_cast<size_t>(index)] : "";
}
void ChargeReceiptStorage::AddReceiptToLocal(const std::string& receipt) {
  auto kept = Host::Secret(GetReceiptTableKey());
  Host::SetSecret(GetReceiptTableKey(), kept + (kept.empty() || kept.back() == '@' ? "" : "@") + receipt + "@");
}
void ChargeReceiptStorage::RemoveReceiptToLocal(const std::string& receipt) {
  std::string kept;
  for (auto& one : Receipts())
    if (one != receipt) kept += one + "@";
  Host::SetSecret(GetReceiptTableKey(), kept);
}

void ReceiptDesk::Send(const std::string& receipt, std::function<void(int)> answered) {
  auto parts = MUtils::Split(receipt, std::string(1, store_.separator));
  if (parts.size() != store_.fields.size()) {
    Log::Error(Str("a receipt has ", parts.size(), " parts"));
    return answered(0);
  }
  std::string form;
  for (size_t i = 0; i < parts.size(); ++i)
    form += Str(i ? "&" : "", store_.fields[i], '=', MUtils::UrlEncode(std::string(parts[i])));
  std::string orderId(parts[0]);
  Web::Send({.url = RechargeManager::login().server + store_.page,
             .headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
             .body = form},
            [this, receipt, orderId, player = Session::roleKey, answered](const Web::Reply& reply) {
              if (!reply.error.empty()) Log::Error(Str(store_.name, " charge 请求失败 : orderId ", orderId));
              if (!reply.error.empty() || player != Session::roleKey) return answered(0);
              int code = MUtils::Parse<int>(std::string_view(reply.body).substr(0, reply.body.find('&'))).value_or(0);
              if (code == store_.accepted || code == store_.used) storage_.RemoveReceiptToLocal(receipt);
              if (IsRefused(code)) Log::Error(Str(store_.name, " charge failed : orderId ", orderId, " returnCode ", code));
              auto order = MUtils::Parse<int64_t>(orderId);
              if (code == store_.accepted && order) RechargeManager::AddOrder(*order);
              answered(code);
            });
}

void ReceiptDesk::Take(const std::string& receipt) {
  storage_.AddReceiptToLocal(receipt);
  Send(receipt, [this](int code) {
    ForceInputCtrl::ShowForceInputPanel(false);
    if (code != 0 && IsRefused(code)) TellFault(code);  // without an answer it is kept
  });
}
void ReceiptDesk::TellFault(int code) const {
  size_t fault = static_cast<size_t>(code - store_.accepted - 1);
  MUtils::ShowNoticeWithoutCancel(fault < store_.faults.size() ? store_.faults[fault] : std::to_string(code));
}

void ReceiptDesk::SendWhatIsLeft() { SendNext(storage_.Receipts()); }
void ReceiptDesk::SendNext(std::vector<std::string> left) {
  if (left.empty()) return;
  auto receipt = std::move(left.back());
  left.pop_back();
  Send(receipt, [this, left = std::move(left)](int code) {
    if (code == 0) return;  // nobody there: another time
    if (store_.tellsOldFaults && IsRefused(code)) return TellFault(code);
    SendNext(left);
  });
}
