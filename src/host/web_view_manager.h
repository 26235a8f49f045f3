#pragma once
#include "engine/component.h"

// Web pages that lie over the game. The hosts of this client open them in the browser instead (host/web_page.h).
class WebViewManager : public Component {
 public:
  static inline Handle<WebViewManager> instance;
  static WebViewManager* GetInstance() { return instance.Get(); }
  void OnStart() override { instance = this; }

  void OpenWebViewCall(const std::string&, int, int, int, int) {}
  void CloseWebViewCall() {}
  void ReturnWebViewCall() {}
};
