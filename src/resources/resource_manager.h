#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <string_view>

// A file of a version list: "Language/English.txt@0cc1...@1234".
struct AssetSheetOneLine {
  enum LoadArea { Package, Persistent };
  std::string path;      // its folders, each with a / behind
  std::string fileName;  // by which it is known everywhere
  std::string md5;
  int64_t size = 0;
  LoadArea loadType = Package;  // where the copy lies that is used
  std::string GetFullPath() const { return path + fileName; }
  std::string GetDownLoadMd5Path() const { return path + md5; }  // its name on the resource server
};

struct VersionList {
  std::string version;
  std::map<std::string, AssetSheetOneLine> files;  // by fileName
  static VersionList Read(std::string_view text);  // leaves out what isn't whole, and names that lead elsewhere
  std::string Text() const;
};

// Knows which copy of each file is the one to use: the package's, or a newer one from the resource server. A download counts once
// its size and digest are right and it lies in its place; until then the old copy stays in use.
namespace ResourceManager {
inline std::string ResVersioncode;  // of the files that are here; empty: those of the package
std::string Find(const std::string& textName);  // the path of a language file

void LoadLocalVersions();
// Asks which files the server has; its silence changes nothing. `done` hears how many have to be fetched now.
void CheckServer(const std::string& resouceServer, const std::string& resoruceBanch, std::function<void(int count)> done);
inline int64_t downloadSizeTotal = 0;
inline int downloadCountTotal = 0;
inline int downloadCountCur = 0;  // each try counts
void ToDownloadResource(std::function<void()> done);
inline std::function<void(int cur, int total)> showProgress;
}  // namespace ResourceManager
