#pragma once

// What the device says about its way into the internet.
namespace Host {
enum class Reachability { None, Carrier, Wifi };  // Wifi stands for any local network
Reachability InternetReachability();
void SetInternetReachability(Reachability to);  // as when the player walks out of reach
}  // namespace Host

namespace MUtils {
inline bool HaveNetwork() { return Host::InternetReachability() != Host::Reachability::None; }
inline bool HaveWifi() { return Host::InternetReachability() == Host::Reachability::Wifi; }
}  // namespace MUtils
