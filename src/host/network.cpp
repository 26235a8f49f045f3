/*
 * Holds a simulated connection state, Wifi until a caller changes it.
 */
#include "host/network.h"

static Host::Reachability reachability = Host::Reachability::Wifi;

Host::Reachability Host::InternetReachability() { return reachability; }
void Host::SetInternetReachability(Reachability to) { reachability = to; }
