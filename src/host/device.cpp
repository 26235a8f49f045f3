#include "host/device.h"

#include <random>

#include "engine/preferences.h"

std::string Host::DeviceId() {
  auto id = Preferences::GetString("Host.DeviceId");
  if (!id.empty()) return id;
  std::random_device random;
  static constexpr char digits[] = "0123456789abcdef";
  for (int i = 0; i < 32; ++i) id += digits[random() % 16];
  Preferences::SetString("Host.DeviceId", id);
  return id;
}
