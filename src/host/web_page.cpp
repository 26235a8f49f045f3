/*
 * Passes an address to SDL to open outside the game, provided that it starts with a prefix the
 * calling function allows. Other addresses are logged and refused.
 */
#include "host/web_page.h"

#include <SDL.h>

#include <string_view>

#include "engine/log.h"

static bool Open(const std::string& address, std::initializer_list<std::string_view> kinds) {
  bool isKnown = std::any_of(kinds.begin(), kinds.end(), [&](auto kind) { return address.starts_with(kind); });
  if (!isKnown) {
    Log::Warning("no page to open: " + address);
    return false;
  }
  auto* driver = SDL_GetCurrentVideoDriver();  // without a visible screen, a page wouldn't be visible either
  // The driver is null while SDL's video isn't initialised; SDL_OpenURL returns 0 on success.
  return driver && std::string_view(driver) != "dummy" && SDL_OpenURL(address.c_str()) == 0;
}
bool Host::OpenWebPage(const std::string& address) { return Open(address, {"https://", "http://"}); }
bool Host::OpenShopPage(const std::string& address) {
  return Open(address, {"https://", "http://", "market://", "itms-apps://"});
}
