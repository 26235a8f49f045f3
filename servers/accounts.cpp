/*
 * Helpers for logins: random tokens as hex text, a check of request signatures, and a short memory
 * of ended sessions.
 */
#include "servers/accounts.h"

#include <openssl/rand.h>

#include "core/keys.h"
#include "core/text.h"

std::string ToHex(std::string_view bytes) {
  std::string text;
  // Unsigned, so that bytes from 128 up don't give a negative index.
  for (uint8_t byte : bytes) {
    text += "0123456789abcdef"[byte >> 4];
    text += "0123456789abcdef"[byte & 15];
  }
  return text;
}
std::string Token() {
  char bytes[32];
  if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes), sizeof bytes) != 1) throw std::runtime_error("no random bytes");
  return ToHex({bytes, sizeof bytes});
}
void EndedSessions::Add(Admission& session, Why why) {
  constexpr size_t most = 5;
  if (session.cookie.empty()) return;
  // The exchange empties the session's cookie, so adding the same session again does nothing.
  last.push_back({std::exchange(session.cookie, ""), session.keys, why});
  if (last.size() > most) last.erase(last.begin());
}
bool IsSigned(const WebRequest& request, std::initializer_list<const char*> fields) {
  std::string text;
  for (auto* field : fields) text += request[field];
  return request["safeMd5"] == Keys::Sign(text);
}
