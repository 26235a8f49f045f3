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
  return at == names.end() ? std::to_string(code) : at->second;  // a language may know more codes
}

std::string ErrorNotice::Text(int code) {
  std::string name = Name(code), text = NorvikLocalization::Get(name);
  return text == name ? NorvikLocalization::Get("Login_OtherCode", code) : text;
}
bool ErrorNotice::IsRegistered(int code) {
  return code == LOGIN_SUCC || code == PHONEREGISTERED_SUCC || code == NEWPHONEREGISTERED_SUCC;
}
bool ErrorNotice::IsLogin(int code) {
  // The channels' families of codes begin at 5000, and each with its success.
  return code == LOGIN_SUCC || (code >= LOGINUC_SUCC && Name(code).ends_with("_SUCC"));
}
