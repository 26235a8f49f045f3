#pragma once
#include <functional>
#include <string>
#include <vector>

// Receipts of a store that the login centre has yet to accept: a list for each role, in the device's protected store, because
// a receipt is worth what was paid. In the list each ends with "@".
class ChargeReceiptStorage {
 public:
  explicit ChargeReceiptStorage(std::string keyName) : keyName_(std::move(keyName)) {}
  std::string GetReceiptTableKey(int64_t role) const;  // the name of the role's list in the store
  std::vector<std::string> Receipts(int64_t role) const;
  void AddReceiptToLocal(int64_t role, const std::string& receipt);
  void RemoveReceiptToLocal(int64_t role, const std::string& receipt);

 private:
  std::string keyName_;
};

// Receipts that need no more handling. A store may tell of one again, also after the game was restarted, so this device keeps
// their digests.
namespace DoneReceipts {
bool Has(const std::string& receipt);
void Add(const std::string& receipt);
}  // namespace DoneReceipts

// Sends receipts to the login centre: a new one at once, older ones when the player comes back, the newest first.
class ReceiptDesk {
 public:
  struct Store {
    const char* name;  // for the log
    const char* keyName;
    const char* page;                 // a page of the login centre
    char separator;                   // between the parts of a receipt
    std::vector<const char*> fields;  // as the page calls them; the first is the order's number
    int accepted, used;
    std::vector<const char*> faults;  // texts of the codes after `accepted`
    bool tellsOldFaults = false;      // the player is told when an older receipt is refused
  };
  explicit ReceiptDesk(Store store) : store_(std::move(store)), storage_(store_.keyName) {}
  void Take(const std::string& receipt);  // a receipt for what was bought just now
  void SendWhatIsLeft();

 private:
  static constexpr int nobody = 0, unreadable = -1;  // used in place of the centre's code
  void Send(int64_t role, const std::string& receipt, std::function<void(int code)> answered);
  void SendNext(int64_t role, std::vector<std::string> left);
  bool IsRefused(int code) const { return code > 0 && code != store_.accepted && code != store_.used; }
  void TellFault(int64_t role, int code) const;

  Store store_;
  ChargeReceiptStorage storage_;
};
