/*
 * Finds files by name in a stack of sources, which are plain folders or zip archives, and reads
 * them whole. A search walks the stack from its newest entry to its oldest, and an entry mounted
 * below a folder name answers just the names that begin with it. The stack lives in one shared
 * state that is built on first use with the two entries for the package. That state also holds two
 * counters by which other code can tell that kept results are stale; asking for either one also
 * checks whether the package has changed.
 */
#include "engine/assets/assets.h"

#include <zip.h>

#include <filesystem>
#include <vector>

#include "engine/files.h"
#include "engine/log.h"

namespace {
class Folder : public FileSource {
 public:
  explicit Folder(std::string path) : path_(std::move(path)) {}
  bool Has(const std::string& name) const override {
    return Files::IsSafe(name) && std::filesystem::is_regular_file(Path() + "/" + name);
  }
  std::optional<std::string> Read(const std::string& name) const override {
    auto content = Has(name) ? Files::Read(Path() + "/" + name) : std::nullopt;
    if (!content) Log::Error(Str("can't read ", Path(), "/", name));
    return content;
  }
  std::vector<std::string> Names() const override {
    std::vector<std::string> names;
    // With an error code, a folder that can't be opened yields an empty list here instead of an
    // exception.
    std::error_code none;
    for (auto& entry : std::filesystem::recursive_directory_iterator(Path(), none))
      if (entry.is_regular_file()) names.push_back(entry.path().lexically_relative(Path()));
    return names;
  }

 protected:
  virtual std::string Path() const { return path_; }
  std::string path_;
};
class PackageFolder : public Folder {
  using Folder::Folder;
  // The package's location is asked for on each call, so the same entry follows when another
  // package comes into use.
  std::string Path() const override { return Files::Package() + path_; }
};

class Bundle : public FileSource {
 public:
  // Takes over the archive: the destructor closes it, discarding any changes.
  Bundle(std::string path, zip_t* archive) : path_(std::move(path)), archive_(archive) {}
  ~Bundle() override { zip_discard(archive_); }
  bool Has(const std::string& name) const override { return zip_name_locate(archive_, name.c_str(), 0) >= 0; }
  std::optional<std::string> Read(const std::string& name) const override {
    // No file can be packed more tightly, so a larger size in the archive's list is wrong.
    constexpr zip_uint64_t bestCompression = 1032;
    zip_stat_t about;
    // Dividing can't overflow, unlike multiplying the packed size. With 10 packed bytes, up to
    // 11351 unpacked ones pass, since 11351 / 1032 rounds down to 10. This comes before the buffer
    // of that size is allocated.
    bool sound = zip_stat(archive_, name.c_str(), 0, &about) == 0 && about.size / bestCompression <= about.comp_size;
    std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(sound ? zip_fopen(archive_, name.c_str(), 0) : nullptr, &zip_fclose);
    std::string content(file ? about.size : 0, '\0');
    char beyond;  // the checksum is compared at the end of the file, so read up to it
    if (!file || zip_fread(file.get(), content.data(), content.size()) != static_cast<zip_int64_t>(content.size()) ||
        zip_fread(file.get(), &beyond, 1) != 0) {
      Log::Error(Str("the bundle ", path_, " is damaged at ", name));
      return std::nullopt;
    }
    return content;
  }
  std::vector<std::string> Names() const override {
    std::vector<std::string> names;
    for (zip_int64_t i = 0; i < zip_get_num_entries(archive_, 0); ++i) names.push_back(zip_get_name(archive_, i, 0));
    return names;
  }

 private:
  std::string path_;
  zip_t* archive_;
};

// Whether the unpacked files have a bearable size. Even a small archive can unpack to a huge one.
bool IsBearable(zip_t* archive) {
  constexpr zip_uint64_t most = 64 << 20;
  zip_uint64_t size = 0;
  zip_stat_t about;
  // Each size is cut to just above the limit before it is added, so the sum can't wrap round to a
  // small number.
  for (zip_int64_t i = 0; i < zip_get_num_entries(archive, 0) && size <= most; ++i)
    if (zip_stat_index(archive, static_cast<zip_uint64_t>(i), 0, &about) == 0) size += std::min(about.size, most + 1);
  return size <= most;
}

struct Place {
  std::string path, folder;
  std::unique_ptr<FileSource> source;
};
struct Places {
  std::vector<Place> all;
  std::string package;
  int generation = 0, replacements = 0;
  Places() {
    all.push_back({"", "", std::make_unique<PackageFolder>("")});
    // "PanelPrefab/Styles.json" is thus read from templates/Styles.json in the package.
    all.push_back({"", "PanelPrefab/", std::make_unique<PackageFolder>("/templates")});
  }
};
Places& State() {
  static Places places;
  return places;
}

// The newest place that has the file, and the file's name there.
std::pair<const FileSource*, std::string> Find(const std::string& name) {
  if (!Files::IsSafe(name)) {
    Log::Error("not the name of an asset: " + name);
    return std::pair(nullptr, "");
  }
  auto& all = State().all;
  // A place mounted below "maps/" is asked for "a.json" when the name is "maps/a.json".
  for (auto place = all.rbegin(); place != all.rend(); ++place)
    if (name.starts_with(place->folder))
      if (auto inside = name.substr(place->folder.size()); place->source->Has(inside)) return {place->source.get(), inside};
  return {};
}
}  // namespace

std::unique_ptr<FileSource> FileSource::Open(const std::string& path) {
  if (std::filesystem::is_directory(path)) return std::make_unique<Folder>(path);
  int code = 0;
  if (auto* archive = zip_open(path.c_str(), ZIP_RDONLY | ZIP_CHECKCONS, &code)) {
    // The bundle owns the archive before its size is checked, so refusing it closes it too.
    auto bundle = std::make_unique<Bundle>(path, archive);
    if (IsBearable(archive)) return bundle;
    Log::Error(Str("the bundle ", path, " is too large"));
    return nullptr;
  }
  zip_error_t error;
  zip_error_init_with_code(&error, code);
  Log::Error(Str("can't open the bundle ", path, ": ", zip_error_strerror(&error)));
  zip_error_fini(&error);
  return nullptr;
}

namespace Assets {
bool Mount(const std::string& path, const std::string& folder) {
  auto source = FileSource::Open(path);
  if (!source) return false;
  auto inside = folder.empty() ? "" : folder + "/";
  // Find logs an error for unsafe names, so those in the new source are sorted out first.
  auto isHere = [&](auto& name) { return Files::IsSafe(name) && Has(inside + name); };
  // This must come before the source joins the stack; afterwards each of its files would be found
  // there and count as replaced.
  bool replaces = std::ranges::any_of(source->Names(), isHere);
  State().all.push_back({path, inside, std::move(source)});
  ++State().generation;
  if (replaces) ++State().replacements;
  return true;
}
void Unmount(const std::string& path) {
  std::erase_if(State().all, [&](auto& place) { return place.path == path; });
  // Files that the removed place covered come into view again, so this counts as a replacement
  // too.
  Renew();
}
bool Has(const std::string& name) { return Find(name).first; }
std::optional<std::string> Read(const std::string& name) {
  auto [source, inside] = Find(name);
  return source ? source->Read(inside) : std::nullopt;
}
int Generation() {
  auto& places = State();
  // A change of package is noticed at the first call after it and treated as if existing files
  // were replaced.
  if (places.package != Files::Package()) {
    places.package = Files::Package();
    Renew();
  }
  return places.generation;
}
int Replacements() {
  Generation();  // notices whether another package is in use
  return State().replacements;
}
void Renew() {
  ++State().generation;
  ++State().replacements;
}
}  // namespace Assets
