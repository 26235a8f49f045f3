/*
 * Makes a faulty but readable copy of a server message. Distort looks up the message's
 * description, and Copier walks through the bytes field by field along it, writing each value to
 * the output either as it was or replaced. Reader and description must stay in step, so each
 * original value is read even if it is changed or dropped.
 */
#include "net/messages.h"
#include "net/system_module.h"
#include "servers/mood.h"

namespace {
// Copies a message by its description ("int32 id, list of RewardData rewards") and changes some of the values.
class Copier {
 public:
  Copier(std::string_view bytes, std::mt19937_64& chance) : from_(bytes), chance_(chance) {}
  void Record(const std::string& name) {
    std::string_view fields = records.at(name);
    while (!fields.empty()) {
      auto field = fields.substr(0, EndOfField(fields));
      // Skips the comma and the space after it; the minimum covers the last field, which has
      // neither.
      fields.remove_prefix(std::min(fields.size(), field.size() + 2));
      auto space = field.rfind(' ');
      // A number in a field of this name is copied unchanged.
      isCode_ = field.substr(space + 1) == "feedback";
      Value(std::string(field.substr(0, space)));
    }
    auto extension = from_.readShort();  // every record ends with it
    Put(extension);
    if (extension > 0) to += from_.readBytes(static_cast<size_t>(extension));
  }
  bool IsDone() const { return from_.Left() == 0; }

  Wire::Records records;
  std::string to;

 private:
  template <class T>
  void Put(T value) {
    BytesWriter writer;
    writer.Write(value);
    to += writer.Bytes();
  }
  static size_t EndOfField(std::string_view fields) {
    // Commas inside angle brackets belong to the type and don't end the field.
    int depth = 0;
    size_t end = 0;
    for (; end < fields.size() && (depth > 0 || fields[end] != ','); ++end)
      depth += fields[end] == '<' ? 1 : fields[end] == '>' ? -1 : 0;
    return end;
  }
  // Changes about one value in 40.
  bool IsOdd() { return !isCode_ && chance_() % 40 == 0; }
  template <class T>
  void Number() {
    auto value = from_.Read<T>();
    using Limits = std::numeric_limits<T>;
    const T odd[] = {
        0, 1, static_cast<T>(-1), Limits::max(), Limits::min(), static_cast<T>(value + 1u), static_cast<T>(chance_())};
    Put(IsOdd() ? odd[chance_() % std::size(odd)] : value);
  }
  void Value(const std::string& type) {
    constexpr std::string_view list = "list of ";
    if (type == "int32") return Number<int32_t>();
    if (type == "int64") return Number<int64_t>();
    if (type == "int16") return Number<int16_t>();
    if (type == "uint8" || type == "int8") return Number<uint8_t>();
    if (type == "text") {
      static constexpr std::string_view odd[] = {"", "[ff0000]{0}{9}[/b", "#|,;:%s", "-1", "9999999999999999999", "\xff\xfe"};
      auto text = from_.readUTF();
      return Put(IsOdd() ? std::string(odd[chance_() % std::size(odd)]) : text);
    }
    if (!type.starts_with(list)) return Record(type);
    auto element = type.substr(list.size());
    // The count read rules the loop, while told is what the copy claims. For 3 elements, told is
    // between 0 and 4.
    int32_t count = from_.readInt(), told = count;
    if (IsOdd())
      told = count == 0 ? 0
                        // Drops the end of the list, or repeats it.
                        : static_cast<int32_t>(chance_() % static_cast<uint64_t>(count + 2));
    Put(told);
    // begin marks where the copy of this element starts. With 3 elements and told 1, the second
    // and third are read and cut off again; with told 4, the third is written twice.
    for (size_t i = 0, begin = to.size(); i < static_cast<size_t>(count); ++i, begin = to.size()) {
      Value(element);
      if (std::cmp_greater_equal(i, told)) to.resize(begin);
      if (told > count && std::cmp_equal(i + 1, count)) to += std::string(to, begin);
    }
  }

  MsgReader from_;
  std::mt19937_64& chance_;
  bool isCode_ = false;
};
}  // namespace

std::optional<std::string> GameServer::Distort(int message, std::string_view bytes, std::mt19937_64& chance) {
  auto reader = GCMessage::GetObservers().find(message);
  if (reader == GCMessage::GetObservers().end() || message == GC_Key_Msg::wireId) return {};
  Copier copier(bytes, chance);
  auto name = reader->second.form(copier.records);
  try {
    copier.Record(name);
  } catch (const BadData&) { return {}; }
  // Bytes left over mean that the description doesn't fit the message, so the copy is discarded.
  if (!copier.IsDone()) return {};
  return copier.to;
}
