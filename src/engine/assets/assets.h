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
  virtual std::optional<std::string> Read(const std::string& name) const = 0;  // an existing file that can't be read is logged
  virtual std::vector<std::string> Names() const = 0;
};

// The files of all mounted places; the place that was mounted last comes first. The package is always mounted, with its templates
// below PanelPrefab/.
namespace Assets {
// Mounts a bundle or a folder. If `folder` is given, its files are found below that name.
bool Mount(const std::string& path, const std::string& folder = "");
void Unmount(const std::string& path);
bool Has(const std::string& name);
std::optional<std::string> Read(const std::string& name);  // none: no place has it
int Generation();    // changes with each Mount and Unmount: then files that code has kept must be read again
int Replacements();  // changes only when an existing file may have been replaced
void Renew();        // for the time after new files have arrived: makes all code read its files again
}  // namespace Assets
