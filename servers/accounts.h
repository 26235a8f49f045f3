#pragma once
#include "net/data_helper.h"
#include "servers/page.h"

// An account of the login centre. A guest's account has no name; it is found by the device, or by the player's id in a shop.
struct Account {
  int64_t id = 0;
  std::string name, salt, digest;  // of the password
  std::string email, device;
  std::string code;  // proves to the game servers who has logged in
};
struct Accounts {
  int64_t next = 10001;
  std::vector<Account> all;
  std::map<std::string, std::string> codes;  // codes sent to e-mail addresses, to prove that the player owns them

  template <class T>
  Account* Find(T Account::*member, const std::type_identity_t<T>& value) {
    auto found = std::find_if(all.begin(), all.end(), [&](auto& account) { return account.*member == value; });
    return found == all.end() ? nullptr : &*found;
  }
};

struct GameServers {
  struct One {
    int32_t id = 0;
    std::string name;
    int32_t state = 0;  // 0: closed for maintenance, 1: new, 2: busy
  };
  std::vector<One> all;
};

// The account that plays a role, and the keys that scramble its messages.
struct Admission {
  int64_t account = 0;
  int32_t server = 0;
  int64_t login = 0;  // time of the login
  std::string cookie;
  ScramblerKeys keys;
};

// The player's language, as a number.
struct Spoken {
  int32_t language = 0;
};

// The latest sessions that have ended. If a client still sends requests in one of them, it is told the reason.
struct EndedSessions {
  enum Why : int32_t { TooLong = -1087, Elsewhere = -1098 };
  struct One {
    std::string cookie;
    ScramblerKeys keys;
    Why why = TooLong;
  };
  std::vector<One> last;

  void Add(Admission& session, Why why);  // also makes the session's cookie invalid
};

std::string ToHex(std::string_view bytes);
std::string Token();  // 64 random characters

// Checks the signature of a client's request. The client signs these fields with a key that both sides know.
bool IsSigned(const WebRequest& request, std::initializer_list<const char*> fields);
// Logs in a player without an account of the game. `device` is the device's id, or the shop and the player's id there.
WebReply WelcomeFrom(const std::string& device);
// Called when a guest creates an account: keeps the friends whom he has invited from the social network.
void KeepInvitations(int64_t guest, int64_t account);
WebReply Refuse(int code);
