/*
 * Packs small zip bundles and reads them back through Assets and FileSource, to check which bundle
 * answers, which names are refused and how damage shows. Mounts are shared by the process, so a
 * test that mounts something also unmounts it. Where refusals or damage are the point, errors are
 * announced first.
 */
#include "engine/assets/assets.h"

#include <gtest/gtest.h>
#include <zip.h>

#include <filesystem>
#include <fstream>

#include "engine/files.h"
#include "tests/errors.h"

namespace {
struct AssetsTest : testing::Test {
  std::string Bundle(const std::string& file, std::initializer_list<std::pair<const char*, std::string>> files) {
    auto path = Files::Data() + "/" + file;
    std::filesystem::create_directories(Files::Data());
    auto* archive = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    // The last argument 0 makes libzip borrow the text, which it reads at zip_close, so the loop
    // must bind by reference.
    for (auto& [name, text] : files)
      zip_file_add(archive, name, zip_source_buffer(archive, text.data(), text.size(), 0), ZIP_FL_OVERWRITE);
    zip_close(archive);
    return path;
  }
};

TEST_F(AssetsTest, TheNewestBundleWins) {
  auto old = Bundle("old.zip", {{"a.csv", "old a"}, {"deep/b.csv", "old b"}});
  auto patch = Bundle("patch.zip", {{"a.csv", "new a"}, {"empty", ""}});
  int before = Assets::Replacements();
  ASSERT_TRUE(Assets::Mount(old, "Tables"));
  EXPECT_EQ(Assets::Replacements(), before) << "all of it is new";
  ASSERT_TRUE(Assets::Mount(patch, "Tables"));
  // The counter moves only when a mount hides a file that was already there, here a.csv.
  EXPECT_NE(Assets::Replacements(), before);
  EXPECT_EQ(Assets::Read("Tables/a.csv"), "new a");
  EXPECT_EQ(Assets::Read("Tables/deep/b.csv"), "old b");
  // An empty file is found and gives "", unlike a missing one.
  EXPECT_EQ(Assets::Read("Tables/empty"), "");
  EXPECT_EQ(Assets::Read("a.csv"), std::nullopt);
  Assets::Unmount(patch);
  EXPECT_EQ(Assets::Read("Tables/a.csv"), "old a");
  Assets::Unmount(old);
}

TEST_F(AssetsTest, NoFileNameReachesOutsideTheFolder) {
  ExpectAnyErrors();
  std::filesystem::create_directories(Files::Data() + "/inside");
  // The file really exists beside the mounted folder, so a refusal can't be due to its absence.
  Files::Write(Files::Data() + "/secret", "secret");
  Assets::Mount(Files::Data() + "/inside");
  for (std::string name : {"../secret", "x/../../secret", "/etc/passwd", "", "..\\secret"}) {
    EXPECT_FALSE(Assets::Has(name)) << name;
    EXPECT_FALSE(FileSource::Open(Files::Data() + "/inside")->Read(name)) << name;
  }
  Assets::Unmount(Files::Data() + "/inside");
}

TEST_F(AssetsTest, DamagedBundlesAreNoticedAndNotRead) {
  ExpectAnyErrors();
  std::string text(5000, 'x');
  auto path = Bundle("whole.zip", {{"text", text}});
  auto whole = *Files::Read(path);
  EXPECT_TRUE(FileSource::Open(path)->Read("text"));
  // The zip directory stands at the end, so even ten lost bytes spoil the 22-byte end record.
  for (size_t cut : {size_t{0}, size_t{10}, whole.size() - 10}) {
    Files::Write(path, whole.substr(0, cut));
    EXPECT_FALSE(FileSource::Open(path)) << cut;
  }
  // One wrong byte in the packed data.
  auto wrong = whole;
  wrong[40] ^= 1;
  Files::Write(path, wrong);
  auto bundle = FileSource::Open(path);
  // Either refusal will do: at opening, or at reading when the data fails its checksum.
  EXPECT_FALSE(bundle && bundle->Read("text"));
}
}  // namespace
