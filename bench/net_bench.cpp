/*
 * Times three steps of the client's messages: reading a reply with 1,000 heroes, unpacking it, and
 * building a request. Reply makes the bytes for the first two. For the third, operator new is
 * replaced by one that counts its calls.
 */
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <new>
#include <random>

#include "net/data_helper.h"
#include "net/messages.h"

static size_t allocations = 0;
[[gnu::noinline]] void* operator new(size_t size) {
  ++allocations;
  if (void* room = std::malloc(size)) return room;
  throw std::bad_alloc();
}
// Both forms of delete are replaced together with new, because the memory comes from malloc and
// has to go back through free.
[[gnu::noinline]] void operator delete(void* room) noexcept { std::free(room); }
[[gnu::noinline]] void operator delete(void* room, size_t) noexcept { std::free(room); }

namespace {
struct Ten {
  int64_t key;
  int32_t a, b, c, d, e, f, g;
  int16_t h;
  uint8_t i;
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
  // Has its default seed, so the sequence of numbers is the same in each run and results can be
  // compared.
  std::minstd_rand any;
  auto ten = [&] {
    return Ten{int64_t(any()), 1, int(any() % 100), 3, int(any() % 5000), 5, int(any()), 7, int16_t(any() % 10), 9};
  };
  for (int i = 0; i < 1000; ++i) msg.heroes.push_back(Make<Hero>(ten(), ten(), ten(), ten(), ten(), ten()));
  BytesWriter writer;
  writer.Write(msg);
  return writer.Bytes();
}

// Reading 1,000 heroes with 60 fields each should take less than 2 ms.
void ReadHeroes(benchmark::State& state) {
  auto reply = Reply();
  for (auto _ : state) benchmark::DoNotOptimize(MsgReader(reply).Read<GC_Heroes_Msg>());
}
BENCHMARK(ReadHeroes)->Unit(benchmark::kMillisecond);

void UnpackHeroes(benchmark::State& state) {
  DataHelper helper;
  // Compressed first and then encoded, so the loop decodes before it uncompresses. Packing is done
  // once and isn't timed.
  auto body = helper.Encode(DataHelper::compress(Reply()), 1);
  for (auto _ : state) benchmark::DoNotOptimize(DataHelper::uncompress(helper.Decode(body)));
}
BENCHMARK(UnpackHeroes)->Unit(benchmark::kMillisecond);

// After the first request, building one shouldn't allocate any memory.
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
  // Read after the first build, so that what the writer allocates at its start isn't counted.
  // Three allocations in 1,000 rounds would give 0.003.
  size_t before = allocations;
  for (auto _ : state) build();
  state.counters["allocations"] = static_cast<double>(allocations - before) / static_cast<double>(state.iterations());
}
BENCHMARK(BuildRequest);
}  // namespace
