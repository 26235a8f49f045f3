#pragma once
#include "engine/unique_name.h"
#include "net/data_type.h"
#include "staticdata/shared/function_ids.h"

// A feature is entered by a button in the city: a line of sample/templates/City/MainCityUIPanel.json with the function, the panel
// that opens, and the red dot. The feature's own code adds rules, which the city checks each second:
//   OFFERED(Functions::Roulette, OperationActivityDataCenter::IsActivityOpen(ActivityTypes::ROULETTE_ACTIVITY));
//   COUNTS_DOWN(Functions::Pet, BeastData, PetDataCenter::WishEnds());   // by the server's clock; 0: nothing to count
namespace CityButtons {
// A further condition for showing the button. Without a rule an open function is enough.
bool EnterRule(int functionID, bool (*isOffered)());
bool HasSomethingToShow(int functionID);

// The end of a count-down on the button. `ends` is called at each event of type `news`, and when the count-down is over.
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
