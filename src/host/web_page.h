#pragma once
#include <string>

namespace Host {
// Shows a page in the device's browser; false when it can't. Only http and https are opened.
bool OpenWebPage(const std::string& address);
// Also opens pages of the device's app store.
bool OpenShopPage(const std::string& address);
}  // namespace Host
