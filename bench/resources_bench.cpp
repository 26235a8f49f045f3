// Reading the package's files at the start, when nothing has to be downloaded.
#include <benchmark/benchmark.h>

#include "engine/assets/assets.h"
#include "engine/files.h"
#include "resources/asset_bundle_path.h"
#include "resources/resource_manager.h"

static void ListLocalVersions(benchmark::State& state) {
  for (auto _ : state) ResourceManager::LoadLocalVersions();
}
BENCHMARK(ListLocalVersions)->Unit(benchmark::kMillisecond);

static void ReadTablesFromTheirBundle(benchmark::State& state) {
  auto path = Files::Data() + "/tables.bundle";
  // The bundle is packed and written once, before the loop, so that only opening and reading are
  // timed.
  Files::Write(path, AssetBundlePath::Pack(AssetBundlePath::PackageBundles().at(AssetBundlePath::STATIC_DATA_CENTER)));
  for (auto _ : state) {
    // Opened anew in each round, so the cost of opening and listing the names is part of the
    // result.
    auto bundle = FileSource::Open(path);
    for (auto& name : bundle->Names()) benchmark::DoNotOptimize(bundle->Read(name));
  }
}
BENCHMARK(ReadTablesFromTheirBundle)->Unit(benchmark::kMillisecond);
