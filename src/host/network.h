#pragma once

// The device's internet connection.
namespace Host {
enum class Reachability { None, Carrier, Wifi };  // Wifi stands for any local network
Reachability InternetReachability();
void SetInternetReachability(Reachability to);  // simulates a change, such as a lost connection
}  // namespace Host

namespace MUtils {
inline bool HaveNetwork() { return Host::InternetReachability() != Host::Reachability::None; }
inline bool HaveWifi() { return Host::InternetReachability() == Host::Reachability::Wifi; }
}  // namespace MUtils
