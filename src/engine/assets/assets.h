#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// A place that files are read from by name: a bundle (a zip archive) or, while developing, a plain folder.
class FileSource {
 public:
  // Null, with one line in the log, when there is none or the bundle is damaged.
  static std::unique_ptr<FileSource> Open(const std::string& path);
  virtual ~FileSource() = default;
  virtual bool Has(const std::string& name) const = 0;
  virtual std::optional<std::string> Read(const std::string& name) const = 0;  // logged when it is there and can't be read
  virtual std::vector<std::string> Names() const = 0;
};

// The files of all that is mounted, the newest first. The package is there from the start, its templates as PanelPrefab/...
namespace Assets {
// The files then stand below the given folder's name, if any.
bool Mount(const std::string& path, const std::string& folder = "");
void Unmount(const std::string& path);
bool Has(const std::string& name);
std::optional<std::string> Read(const std::string& name);  // none: no place has it
int Generation();                                          // changes with what is mounted, for those who keep what they read
int Replacements();                                        // changes only when a file that was there may be another now
void Renew();                                              // newer files have come: what was kept is read again
}  // namespace Assets
