#include <gtest/gtest.h>

#include "core/text.h"
#include "engine/files.h"
#include "staticdata/static_data_center.h"

namespace {
// What the tables of the sample world name is there: rows, texts and pictures.
TEST(SampleWorld, HoldsTogether) {
  std::vector<std::string> faults;
  int receiver = Log::AddReceiver([&](Severity severity, std::string_view text) {
    if (severity != Severity::Info) faults.emplace_back(text);
  });
  Table::LoadAll("sample/tables");
  auto texts = MUtils::ReadKeyTexts(*Files::Read("sample/texts/English.txt"));
  for (auto& [name, store] : Table::All())
    for (auto& column : store->describe().columns)
      for (size_t i = 0; column.isTextKey && i < store->count; ++i) {
        auto& key = *reinterpret_cast<const TextKey*>(store->rows + i * store->rowSize + column.offset);
        if (!key.empty() && !texts.contains(key))
          faults.push_back(Str(name, ".csv:", store->lines[i], ": ", column.name, ": no text for ", key));
      }
  Log::RemoveReceiver(receiver);
  EXPECT_EQ(faults, std::vector<std::string>());
  EXPECT_EQ(StaticDataCenter::GetConstVO()->chance, 10000);
  Table::Load({});
}
}  // namespace
