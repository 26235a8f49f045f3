#pragma once
#include "net/data_helper.h"
#include "servers/page.h"

// An account that the login centre knows. A guest's has no name; it is found by the device, or by the guest's id at a shop.
struct Account {
  int64_t id = 0;
  std::string name, salt, digest;  // of the password
  std::string email, device;
  std::string code;  // by which the game servers know who has logged in
};
struct Accounts {
  int64_t next = 10001;
  std::vector<Account> all;
  std::map<std::string, std::string> codes;  // that prove an e-mail address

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

// Who plays a role, and how its messages are scrambled.
struct Admission {
  int64_t account = 0;
  int32_t server = 0;
  int64_t login = 0;  // when
  std::string cookie;
  ScramblerKeys keys;
};

// The player's language, by the number that client and servers know it by.
struct Spoken {
  int32_t language = 0;
};

// The sessions that have ended last. A client that still sends requests in one of them is told why it has ended.
struct EndedSessions {
  enum Why : int32_t { TooLong = -1087, Elsewhere = -1098 };
  struct One {
    std::string cookie;
    ScramblerKeys keys;
    Why why = TooLong;
  };
  std::vector<One> last;

  void Add(Admission& session, Why why);  // its cookie is worth nothing from now on
};

std::string ToHex(std::string_view bytes);
std::string Token();  // 64 characters that nobody can guess

// Whether the request comes from a client: it has signed these fields with the key that both know.
bool IsSigned(const WebRequest& request, std::initializer_list<const char*> fields);
// Logs in a player without an account of the game. `device` is the device, or a shop and the player's id there.
WebReply WelcomeFrom(const std::string& device);
// When a guest makes an account: the friends whom he has invited from the social network count for that account too.
void KeepInvitations(int64_t guest, int64_t account);
WebReply Refuse(int code);
