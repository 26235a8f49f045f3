#pragma once
#include <string>

// Services of the device that the host application offers to the game.
namespace AndroidIntraction {
int getPlatformType();                       // which shop the game came from; see PlatformManager. 0: none
std::string getMacAddress();                 // empty when it is kept secret
inline std::string getIMEI() { return ""; }  // it is never read
std::string GetCountryCode();
void CopyText(const std::string& text);  // for the player to paste elsewhere
bool OpenWeiXin();                       // false: it isn't installed
// A web page over the game; the margins are in pixels.
bool OpenWebViewJump(const std::string& url, int left, int top, int right, int bottom);
bool CloseWebViewJump();
bool ReturnWebViewJump();
}  // namespace AndroidIntraction

// The same services on iOS.
namespace IOSIntraction {
inline void CopyToClipboard(const std::string&) {}
inline std::string GetCountryCode() { return "default"; }
}  // namespace IOSIntraction

// The part of the screen that is cut out for a camera.
namespace NotchCompat {
bool hasDisplayCutout();
int getDisplayCutoutSize();  // how far down it reaches, in pixels
}  // namespace NotchCompat
