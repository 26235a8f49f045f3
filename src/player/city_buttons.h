#pragma once
#include "engine/unique_name.h"
#include "net/data_type.h"
#include "staticdata/shared/function_ids.h"

// The way to a feature is a button in the city: a line of sample/templates/City/MainCityUIPanel.json, which names the function,
// the panel that opens and the red dot. What only the feature knows it says where it lives, and the city asks again each second:
//   OFFERED(Functions::Roulette, OperationActivityDataCenter::IsActivityOpen(ActivityTypes::ROULETTE_ACTIVITY));
//   COUNTS_DOWN(Functions::Pet, BeastData, PetDataCenter::WishEnds());   // by the server's clock; 0: nothing to count
namespace CityButtons {
// When it is offered beyond the function being open. Without a rule it always is.
bool EnterRule(int functionID, bool (*isOffered)());
bool HasSomethingToShow(int functionID);

// The time that it counts down. It is asked for again with each news of the type, and at the end of the count.
struct Count {
  DataType news;
  int64_t (*ends)();
};
bool EnterCount(int functionID, Count count);
const Count* CountOf(int functionID);
}  // namespace CityButtons

#define OFFERED(functionID, ...) \
  [[maybe_unused]] static const bool UNIQUE_NAME(offered_) = CityButtons::EnterRule(functionID, [] { return bool(__VA_ARGS__); })
#define COUNTS_DOWN(functionID, news, ...)                      \
  [[maybe_unused]] static const bool UNIQUE_NAME(countsDown_) = \
      CityButtons::EnterCount(functionID, {EmDataType::news, [] { return int64_t(__VA_ARGS__); }})
