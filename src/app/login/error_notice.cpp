#include "app/login/error_notice.h"

#include <map>

#include "core/localization.h"
#include "core/text.h"

static std::string Name(int code) {
#define ENTRY(name, code) \
  { code, #name }
  static const std::map<int, const char*> names{LOGIN_CODES(ENTRY)};
#undef ENTRY
  auto at = names.find(code);
  return at == names.end() ? std::to_string(code) : at->second;  // the texts of a language may hold codes that aren't listed here
}

std::string ErrorNotice::Text(int code) {
  std::string name = Name(code), text = NorvikLocalization::Get(name);
  return text == name ? NorvikLocalization::Get("Login_OtherCode", code) : text;
}
bool ErrorNotice::IsRegistered(int code) {
  return code == LOGIN_SUCC || code == PHONEREGISTERED_SUCC || code == NEWPHONEREGISTERED_SUCC;
}
bool ErrorNotice::IsLogin(int code) {
  // Each channel has its own range of codes, from 5000 on, and in each range one code means success.
  return code == LOGIN_SUCC || (code >= LOGINUC_SUCC && Name(code).ends_with("_SUCC"));
}
