#include "engine/assets/assets.h"

#include <zip.h>

#include <filesystem>
#include <fstream>
#include <vector>

#include "engine/log.h"

namespace {
namespace fs = std::filesystem;

class Folder : public FileSource {
 public:
  explicit Folder(fs::path root) : root_(std::move(root)) {}
  bool Has(const std::string& name) const override { return Assets::IsSafeName(name) && fs::is_regular_file(root_ / name); }
  std::optional<std::string> Read(const std::string& name) const override {
    std::ifstream in;
    if (Has(name)) in.open(root_ / name, std::ios::binary);
    if (!in.is_open()) return Log::Error(Str("can't read ", (root_ / name).string())), std::nullopt;
    return std::string(std::istreambuf_iterator<char>(in), {});
  }

 private:
  fs::path root_;
};

class Bundle : public FileSource {
 public:
  Bundle(std::string path, zip_t* archive) : path_(std::move(path)), archive_(archive) {}
  ~Bundle() override { zip_discard(archive_); }
  bool Has(const std::string& name) const override { return zip_name_locate(archive_, name.c_str(), 0) >= 0; }
  std::optional<std::string> Read(const std::string& name) const override {
    constexpr zip_uint64_t bestCompression = 1032;  // a size beyond what the packed bytes can hold is a lie
    zip_stat_t about;
    bool known = zip_stat(archive_, name.c_str(), 0, &about) == 0 && about.size / bestCompression <= about.comp_size;
    std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(known ? zip_fopen(archive_, name.c_str(), 0) : nullptr, &zip_fclose);
    std::string content(file ? about.size : 0, '\0');
    // One byte more than there should be: its end is where the checksum is compared.
    char beyond;
    if (!file || zip_fread(file.get(), content.data(), content.size()) != static_cast<zip_int64_t>(content.size()) ||
        zip_fread(file.get(), &beyond, 1) != 0)
      return Log::Error(Str("the bundle ", path_, " is damaged at ", name)), std::nullopt;
    return content;
  }

 private:
  std::string path_;
  zip_t* archive_;
};

struct Mounted {
  std::string path, folder;
  std::unique_ptr<FileSource> source;
};
struct {
  std::vector<Mounted> places;
  int generation = 0;
} state;

// The newest place that has the file, and the file's name there.
const FileSource* Find(std::string_view name, std::string& inside) {
  if (!Assets::IsSafeName(name)) return Log::Error(Str("not a name of an asset: ", name)), nullptr;
  for (auto place = state.places.rbegin(); place != state.places.rend(); ++place) {
    if (!name.starts_with(place->folder)) continue;
    inside = name.substr(place->folder.size());
    if (!inside.empty() && place->source->Has(inside)) return place->source.get();
  }
  return nullptr;
}
}  // namespace

std::unique_ptr<FileSource> FileSource::Open(const std::string& path) {
  if (fs::is_directory(path)) return std::make_unique<Folder>(path);
  int code = 0;
  if (auto* archive = zip_open(path.c_str(), ZIP_RDONLY | ZIP_CHECKCONS, &code)) return std::make_unique<Bundle>(path, archive);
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
  state.places.push_back({path, folder.empty() ? "" : folder + "/", std::move(source)});
  ++state.generation;
  return true;
}
void Unmount(const std::string& path) {
  std::erase_if(state.places, [&](auto& place) { return place.path == path; });
  ++state.generation;
}
bool Has(std::string_view name) {
  std::string inside;
  return Find(name, inside);
}
std::optional<std::string> Read(std::string_view name) {
  std::string inside;
  auto* source = Find(name, inside);
  return source ? source->Read(inside) : std::nullopt;
}
int Generation() { return state.generation; }

bool IsSafeName(std::string_view name) {
  if (name.empty() || name[0] == '/' || name.find_first_of(std::string_view("\\:\0", 3)) != name.npos) return false;
  for (size_t at = 0; at <= name.size();) {
    auto end = std::min(name.find('/', at), name.size());
    if (name.substr(at, end - at) == "..") return false;
    at = end + 1;
  }
  return true;
}
}  // namespace Assets
