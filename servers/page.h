#pragma once
#include "servers/game.h"
#include "servers/listener.h"

// Defines a page of one of the servers:
//
//   PAGE(Login, "clientNotice.py", const WebRequest& request) { return {"Title&Welcome&1&0"}; }
#define PAGE(host, page, ...) WEB_PAGE(UNIQUE_NAME(page_), host, page, __VA_ARGS__)
#define WEB_PAGE(name, host, page, ...)                                                                      \
  static WebReply name(__VA_ARGS__);                                                                         \
  [[maybe_unused]] static const bool UNIQUE_NAME(entered_) = GameServer::EnterPage(Host::host, page, &name); \
  static WebReply name(__VA_ARGS__)

enum class Host { Center, Login, Resource, Statistics, Game };

namespace GameServer {
using Page = WebReply (*)(const WebRequest& request);
bool EnterPage(Host host, const std::string& page, Page show);
}  // namespace GameServer
