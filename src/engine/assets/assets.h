#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>

// A place that files are read from by name: a bundle (a zip archive) or, while developing, a plain folder.
class FileSource {
 public:
  // Null, with one line in the log, when there is nothing or the bundle is damaged.
  static std::unique_ptr<FileSource> Open(const std::string& path);
  virtual ~FileSource() = default;
  virtual bool Has(const std::string& name) const = 0;
  virtual std::optional<std::string> Read(const std::string& name) const = 0;  // logged when it is there and can't be read
};

// The files of everything that is mounted, the newest first.
namespace Assets {
// The files then stand below the given folder's name: Mount("sample/templates", "PanelPrefab").
bool Mount(const std::string& path, const std::string& folder = "");
void Unmount(const std::string& path);
bool Has(std::string_view name);
std::optional<std::string> Read(std::string_view name);  // nothing when no place has it
int Generation();  // changes with what is mounted, for those who keep what they read

// Whether a name from outside stays below the folder it is put in: not empty, not absolute, no "..".
bool IsSafeName(std::string_view name);
}  // namespace Assets
