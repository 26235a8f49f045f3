/*
 * Keeps the paths of the two folders in one shared state, and reads and writes whole files. Paths
 * are used as given: callers put the folder in front themselves.
 */
#include "engine/files.h"

#include <filesystem>
#include <fstream>

#include "engine/log.h"

namespace fs = std::filesystem;

namespace {
struct Folders {
  std::string package = "sample", data = "data";
};
Folders& State() {
  static Folders folders;
  return folders;
}
}  // namespace

namespace Files {
const std::string& Package() { return State().package; }
const std::string& Data() { return State().data; }
void SetPackage(std::string folder) { State().package = std::move(folder); }
void SetData(std::string folder) { State().data = std::move(folder); }

bool IsSafe(std::string_view name) {
  // The length 3 is spelled out because the list ends with a zero character, at which a plain
  // literal would stop.
  if (name.empty() || name.find_first_of(std::string_view("\\:\0", 3)) != name.npos) return false;
  fs::path path(name);
  // Whole parts are compared, so "a..b" passes and "a/../b" doesn't.
  return path.is_relative() && std::none_of(path.begin(), path.end(), [](auto& part) { return part == ".." || part == "."; });
}

std::optional<std::string> Read(const std::string& path) {
  std::error_code error;
  if (!fs::is_regular_file(path, error)) return {};
  std::ifstream file(path, std::ios::binary);
  std::string bytes(std::istreambuf_iterator<char>(file), {});
  if (file.bad() || !file.is_open()) return {};
  return bytes;
}

bool Write(const std::string& path, std::string_view bytes) {
  std::error_code error;
  if (auto folder = fs::path(path).parent_path(); !folder.empty()) fs::create_directories(folder, error);
  // In the same folder as the target, so that the rename needn't cross file systems.
  auto beside = path + ".new";
  std::ofstream file(beside, std::ios::binary | std::ios::trunc);
  fs::permissions(beside, fs::perms::owner_read | fs::perms::owner_write,
                  error);  // sessions and codes must not be read by other accounts
  file.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
  // Closing flushes the last bytes, so a full disk shows in the stream's state before the old file
  // is replaced.
  file.close();
  if (file) fs::rename(beside, path, error);
  if (file && !error) return true;
  Log::Error(Str("can't write ", path, error ? ": " + error.message() : ""));
  fs::remove(beside, error);
  return false;
}
}  // namespace Files
