/*
 * Turns the model code that a device reports into a name people know, by looking it up in a fixed
 * table, and passes unknown codes through.
 */
#include "platform/platform_name.h"

#include <map>

#include "host/device.h"

// Gives the model just as the host reports it. The table below isn't consulted, so a caller who
// wants the familiar name passes the result on to GetIOSPlatformName.
std::string PlatformName::GetPlatformName() { return Host::DeviceModel(); }
std::string PlatformName::GetIOSPlatformName(const std::string& platform) {
  // Built once, on the first call, and only read afterwards. Keys must match in full, comma
  // included, and several may share a name: "iPad2,1" to "iPad2,4" are all "iPad 2".
  static const std::map<std::string, std::string> names = {
      {"iPhone1,1", "iPhone 2G"},
      {"iPhone1,2", "iPhone 3G"},
      {"iPhone2,1", "iPhone 3GS"},
      {"iPhone3,1", "iPhone 4"},
      {"iPhone3,2", "iPhone 4"},
      {"iPhone3,3", "iPhone 4"},
      {"iPhone4,1", "iPhone 4S"},
      {"iPhone5,1", "iPhone 5"},
      {"iPhone5,2", "iPhone 5"},
      {"iPhone5,3", "iPhone 5c"},
      {"iPhone5,4", "iPhone 5c"},
      {"iPhone6,1", "iPhone 5s"},
      {"iPhone6,2", "iPhone 5s"},
      {"iPhone7,1", "iPhone 6 Plus"},
      {"iPhone7,2", "iPhone 6"},
      {"iPhone8,1", "iPhone 6S Plus"},
      {"iPhone8,2", "iPhone 6S"},
      {"iPod1,1", "iPod Touch 1G"},
      {"iPod2,1", "iPod Touch 2G"},
      {"iPod3,1", "iPod Touch 3G"},
      {"iPod4,1", "iPod Touch 4G"},
      {"iPod5,1", "iPod Touch 5G"},
      {"iPad1,1", "iPad 1G"},
      {"iPad2,1", "iPad 2"},
      {"iPad2,2", "iPad 2"},
      {"iPad2,3", "iPad 2"},
      {"iPad2,4", "iPad 2"},
      {"iPad2,5", "iPad Mini 1G"},
      {"iPad2,6", "iPad Mini 1G"},
      {"iPad2,7", "iPad Mini 1G"},
      {"iPad3,1", "iPad 3"},
      {"iPad3,2", "iPad 3"},
      {"iPad3,3", "iPad 3"},
      {"iPad3,4", "iPad 4"},
      {"iPad3,5", "iPad 4"},
      {"iPad3,6", "iPad 4"},
      {"iPad4,1", "iPad Air"},
      {"iPad4,2", "iPad Air"},
      {"iPad4,3", "iPad Air"},
      {"iPad4,4", "iPad Mini 2G "},
      {"iPad4,5", "iPad Mini 2G "},
      {"iPad4,6", "iPad Mini 2G "},
      {"iPad4,7", "iPad Mini 3 "},
      {"iPad4,8", "iPad Mini 3 "},
      {"iPad4,9", "iPad Mini 3 "},
      {"iPad5,1", "iPad Mini 4 WiFi  "},
      {"iPad5,2", "iPad Mini 4 WiFi+Cellular "},
      {"iPad5,3", "iPad Air2 "},
      {"iPad5,4", "iPad Air2 "},
      {"iPad6,7", "iPad Pro WiFi "},
      {"iPad6,8", "iPad Pro WiFi+Cellular"},
      {"i386", "iPhone Simulator"},
      {"x86_64", "iPhone Simulator"},
  };
  // Searched with find because the map is const and operator[] would insert. A code such as "Pixel
  // 7" isn't in the table and comes back unchanged.
  auto at = names.find(platform);
  return at == names.end() ? platform : at->second;
}
