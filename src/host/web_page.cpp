#include "host/web_page.h"

#include <SDL.h>

#include <string_view>

#include "engine/log.h"

bool Host::OpenWebPage(const std::string& address) {
  if (!address.starts_with("https://") && !address.starts_with("http://")) return Log::Warning("no page to open: " + address), false;
  auto* driver = SDL_GetCurrentVideoDriver();  // where nobody looks at the screen, nobody would look at a page
  return driver && std::string_view(driver) != "dummy" && SDL_OpenURL(address.c_str()) == 0;
}
