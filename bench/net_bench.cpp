#include <benchmark/benchmark.h>

#include <cstdlib>
#include <new>

#include "net/data_helper.h"
#include "net/messages.h"

static size_t allocations = 0;
void* operator new(size_t size) {
  ++allocations;
  if (void* room = std::malloc(size)) return room;
  throw std::bad_alloc();
}
void operator delete(void* room) noexcept { std::free(room); }
void operator delete(void* room, size_t) noexcept { std::free(room); }

namespace {
struct Ten {
  int64_t key = 1'000'000'007;
  int32_t a = 1, b = 20, c = 300, d = 4000, e = 50'000, f = 600'000, g = -7;
  int16_t h = 8;
  uint8_t i = 9;
};
struct Hero {
  Ten first, second, third, fourth, fifth, sixth;
  std::string name = "雅典娜 Athena";
  Extension extension;
};
struct GC_Heroes_Msg {
  int32_t feedback = 1000;
  std::vector<Ptr<Hero>> heroes;
  Extension extension;
};
std::string Reply() {
  GC_Heroes_Msg msg;
  for (int i = 0; i < 1000; ++i) {
    auto hero = Make<Hero>();
    hero->first.key = i, hero->third.d = i * 7919;
    msg.heroes.push_back(hero);
  }
  BytesWriter writer;
  writer.Write(msg);
  return writer.Bytes();
}

// 1,000 heroes of 60 fields are to be read in under 2 ms.
void ReadHeroes(benchmark::State& state) {
  auto reply = Reply();
  for (auto _ : state) benchmark::DoNotOptimize(MsgReader(reply).Read<GC_Heroes_Msg>());
}
BENCHMARK(ReadHeroes)->Unit(benchmark::kMillisecond);

void UnpackHeroes(benchmark::State& state) {
  DataHelper helper;
  auto body = helper.Encode(DataHelper::compress(Reply()), 1);
  for (auto _ : state) benchmark::DoNotOptimize(DataHelper::uncompress(helper.Decode(body)));
}
BENCHMARK(UnpackHeroes)->Unit(benchmark::kMillisecond);

// To allocate nothing once the pool is warm.
void BuildRequest(benchmark::State& state) {
  const std::vector<int64_t> heroes{1, 2, 3, 4, 5};
  auto build = [&] {
    auto writer = CGMessage::ObtainWriter(13609);
    writer->Write(int32_t{5});
    writer->Write(heroes);
    writer->Write("a name");
    writer->Write(Extension());
    writer->Finish();
    CGMessage::RecycleWriter(std::move(writer));
  };
  build();
  size_t before = allocations;
  for (auto _ : state) build();
  state.counters["allocations"] = static_cast<double>(allocations - before) / static_cast<double>(state.iterations());
}
BENCHMARK(BuildRequest);
}  // namespace
