#include <benchmark/benchmark.h>

#include "staticdata/table.h"

namespace {
// All tables, with 200,000 rows together. The keys are 10, 20, 30 and so on, so that references to key 10 find a row.
std::vector<Table::File> GrownTables() {
  std::vector<Table::File> files;
  size_t rows = 200'000 / Table::All().size();
  for (auto& [name, store] : Table::All()) {
    auto columns = store->describe().columns;
    auto row = store->make(1);
    std::string head, cells;
    for (auto& column : columns) {
      auto fits = [&](const char* text) { return column.read(static_cast<char*>(row.get()) + column.offset, text); };
      head += (head.empty() ? "" : ",") + column.name;
      if (&column != &columns[0]) cells += fits("text") ? ",1001001001" : fits("10") ? ",10" : fits("1") ? ",1" : ",";
    }
    std::string text = head + "\n";
    for (size_t i = 1; i <= rows; ++i) text += std::to_string(i * 10) + cells + "\n";
    files.push_back({name, std::move(text)});
  }
  return files;
}

void LoadAllTables(benchmark::State& state) {
  Log::SetConsole(
      static_cast<Severity>(3));  // no output: the tables of pictures have the same ids here, and each one would be logged
  auto files = GrownTables();
  size_t bytes = 0;
  for (auto& file : files) bytes += file.text.size();
  for (auto _ : state) Table::Load(files);
  state.SetBytesProcessed(static_cast<int64_t>(bytes * state.iterations()));
}
BENCHMARK(LoadAllTables)->Unit(benchmark::kMillisecond)->Iterations(3);
}  // namespace
