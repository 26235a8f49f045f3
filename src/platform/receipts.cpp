/*
 * Keeps the receipts of each role until the login centre has accepted them or calls them used, and
 * sends them there. A new receipt is written to the role's list before it is sent. When the
 * centre's code settles it, it leaves the list and its digest is recorded, so that a repeated one
 * is recognised. Refused and unanswered receipts stay listed for a later round, which sends them
 * one after another.
 */
#include "platform/receipts.h"

#include "commerce/payment/recharge_manager.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/text.h"
#include "engine/log.h"
#include "engine/web.h"
#include "host/secrets.h"

std::string ChargeReceiptStorage::GetReceiptTableKey(int64_t role) const { return Str("dickey", keyName_, role); }
std::vector<std::string> ChargeReceiptStorage::Receipts(int64_t role) const {
  std::vector<std::string> receipts;
  auto kept = Host::Secret(GetReceiptTableKey(role));
  // The list ends with "@", so splitting can give an empty last part, which is dropped: "a@b@"
  // gives a and b.
  for (auto receipt : MUtils::Split(kept, "@"))
    if (!receipt.empty()) receipts.emplace_back(receipt);
  return receipts;
}
void ChargeReceiptStorage::AddReceiptToLocal(int64_t role, const std::string& receipt) {
  if (std::ranges::count(Receipts(role), receipt) > 0) return;  // the store tells of a refused one again
  auto kept = Host::Secret(GetReceiptTableKey(role));
  // The "@" in front is added only if the kept text lacks one at its end, so both "a" and "a@"
  // become "a@b@" when b is added.
  Host::SetSecret(GetReceiptTableKey(role), kept + (kept.empty() || kept.back() == '@' ? "" : "@") + receipt + "@");
}
void ChargeReceiptStorage::RemoveReceiptToLocal(int64_t role, const std::string& receipt) {
  std::string kept;
  for (auto& one : Receipts(role))
    if (one != receipt) kept += one + "@";
  Host::SetSecret(GetReceiptTableKey(role), kept);
}

static constexpr const char* done = "receipts";
bool DoneReceipts::Has(const std::string& receipt) { return Host::Secret(done).find(MUtils::Md5(receipt)) != std::string::npos; }
void DoneReceipts::Add(const std::string& receipt) {
  // Digests stand side by side, 32 characters each, and the newest 200 remain. With 201 of them
  // the text has 6432 characters, so it is cut at 32 and the oldest one goes.
  constexpr size_t digest = 32, most = 200;
  auto kept = Host::Secret(done) + MUtils::Md5(receipt);
  Host::SetSecret(done, kept.substr(kept.size() - std::min(kept.size(), most * digest)));
}

void ReceiptDesk::Send(int64_t role, const std::string& receipt, std::function<void(int)> answered) {
  auto parts = MUtils::Split(receipt, std::string(1, store_.separator));
  // Parts and field names are paired by position, so their numbers must agree. Otherwise nothing
  // is sent and the callback gets its answer at once.
  if (parts.size() != store_.fields.size()) {
    Log::Error(Str("a receipt has ", parts.size(), " parts"));
    return answered(unreadable);
  }
  std::string form;
  for (size_t i = 0; i < parts.size(); ++i)
    form += Str(i ? "&" : "", store_.fields[i], '=', MUtils::UrlEncode(std::string(parts[i])));
  std::string orderId(parts[0]);
  // The callback holds `this`, so the desk must outlive the request.
  Web::Send({.url = RechargeManager::login().server + store_.page,
             .headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
             .body = form},
            [this, role, receipt, orderId, answered](const Web::Reply& reply) {
              if (DoneReceipts::Has(receipt)) return answered(store_.used);  // it was sent twice
              if (!reply.error.empty()) {
                Log::Error(Str(store_.name, " charge 请求失败 : orderId ", orderId));
                return answered(nobody);
              }
              // The code stands before the first "&"; without one the whole body is parsed. Text
              // that isn't a number gives -1, which IsRefused doesn't count as a refusal.
              int code = MUtils::Parse<int>(std::string_view(reply.body).substr(0, reply.body.find('&'))).value_or(unreadable);
              if (code == store_.accepted || code == store_.used) {
                storage_.RemoveReceiptToLocal(role, receipt);
                DoneReceipts::Add(receipt);
              }
              if (IsRefused(code)) Log::Error(Str(store_.name, " charge failed : orderId ", orderId, " returnCode ", code));
              auto order = MUtils::Parse<int64_t>(orderId);
              if (code == store_.accepted && order) RechargeManager::AddOrder(*order);
              answered(code);
            });
}

// The receipt belongs to the role that has ordered, even if another one plays now.
void ReceiptDesk::Take(const std::string& receipt) {
  if (DoneReceipts::Has(receipt)) return;
  auto number = MUtils::Parse<int64_t>(std::string_view(receipt).substr(0, receipt.find(store_.separator)));
  auto order = number ? RechargeManager::FindOrder(*number) : std::nullopt;
  int64_t role = order ? order->role : Session::roleKey;
  // Stored before sending, so that the receipt isn't lost if the game ends before the answer.
  storage_.AddReceiptToLocal(role, receipt);
  Send(role, receipt, [this, role](int code) {
    if (IsRefused(code)) TellFault(role, code);  // without an answer it is kept
  });
}
void ReceiptDesk::TellFault(int64_t role, int code) const {
  if (Session::roleKey != 0 && Session::roleKey != role) return;  // another player has logged in meanwhile
  // With `accepted` 1, code 3 gives index 1, the second text. A code below `accepted` wraps round
  // to a huge index, so the bare number is shown.
  size_t fault = static_cast<size_t>(code - store_.accepted - 1);
  MUtils::ShowNoticeWithoutCancel(fault < store_.faults.size() ? store_.faults[fault] : std::to_string(code));
}

void ReceiptDesk::SendWhatIsLeft() { SendNext(Session::roleKey, storage_.Receipts(Session::roleKey)); }
void ReceiptDesk::SendNext(int64_t role, std::vector<std::string> left) {
  if (left.empty()) return;
  auto receipt = std::move(left.back());
  left.pop_back();
  // The next receipt is sent only from the answer to this one, so the round has one request under
  // way at a time. A refused or unreadable receipt doesn't stop it.
  Send(role, receipt, [this, role, left = std::move(left)](int code) {
    if (code == nobody) return;  // without an answer the rest waits for the next time
    if (store_.tellsOldFaults && IsRefused(code)) TellFault(role, code);
    SendNext(role, left);
  });
}
