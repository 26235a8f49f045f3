/*
 * Identifies and describes the device from the kernel's answers and a stored random id.
 */
#include "host/device.h"

#include <sys/utsname.h>
#include <unistd.h>

#include <random>

#include "engine/preferences.h"
#include "host/secrets.h"

// Guests are known by it. It is kept in two places, because lost preferences would cost them their heroes.
std::string Host::DeviceId() {
  constexpr const char* key = "Host.DeviceId";
  auto id = Preferences::GetString(key);
  // The loop below adds only missing digits, so a complete id from either place stays as it is.
  if (id.empty()) id = Secret(key);
  std::random_device random;
  static constexpr char digits[] = "0123456789abcdef";
  while (id.size() < 32) id += digits[random() % 16];
  // Writing both places restores whichever copy was lost.
  Preferences::SetString(key, id);
  SetSecret(key, id);
  return id;
}

static utsname System() {
  utsname system{};
  uname(&system);
  return system;
}
std::string Host::DeviceModel() { return System().machine; }
std::string Host::OperatingSystem() { return std::string(System().sysname) + ' ' + System().release; }

Host::Hardware Host::GetHardware() {
  // 4194304 pages of 4096 bytes are 17179869184 bytes, or 16384 megabytes.
  auto bytes = static_cast<int64_t>(sysconf(_SC_PHYS_PAGES)) * sysconf(_SC_PAGESIZE);
  return {static_cast<int>(sysconf(_SC_NPROCESSORS_ONLN)), static_cast<int>(bytes / (1024 * 1024))};
}
