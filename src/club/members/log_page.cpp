/*
 * Turns the club's log into sentences. An entry holds the id of a template and a list of words,
 * which Tell puts into the template's text; the page rebuilds the list each time it is shown.
 */
#include "club/members/club_pages.h"
#include "core/localization.h"
#include "core/players_words.h"
#include "core/text.h"
#include "core/time.h"
#include "staticdata/gear/items.h"
#include "ui/super_grid.h"

using ClubDataCenter::club;
using NorvikLocalization::Get;

namespace {
// The entry as a sentence.
std::string Tell(const LogInfoBean& entry) {
  auto row = ClubLogTemplateVODataCenter::GetTemplateVO(entry.modelId, true);
  auto words = entry.parameterList;
  // Each word needs its own marker, because the loop below reads marker[i] for every word.
  if (!row || words.size() != row->marker.size()) {
    Log::Error(Str("logInfo.parameterList count != markers.Length time ", entry.logTime, "model id ", entry.modelId));
    return Get("club_log_item_error");
  }
  // Marker 1 means that the word is the key of a text. Others are shown as they are, without being
  // read as markup.
  for (size_t i = 0; i < words.size(); ++i) words[i] = row->marker[i] == 1 ? Get(words[i]) : MUtils::Literal(words[i]);
  bool namesItem = row->condition == 9 || row->condition == 10;
  // Here the second word is an item's id. If no such item is found, the word stays as it is.
  if (namesItem && words.size() > 1) {
    auto item = ItemTemplateVODataCenter::GetTemplateVO(MUtils::PraseInt(words[1], 0), true);
    if (item) words[1] = Get(item->nameID);
  }
  return Get(row->contentID, words);
}
}  // namespace

class UIClubLogItem : public UISuperGridCell<LogInfoBean> {
 public:
  CHILD(Label, timeLabel);
  CHILD(Label, logLabel);
  void Show() override {
    auto time = MUtils::GetDateTimeByJAVALong(data.logTime);
    timeLabel->SetText(Get("Id_General_MonthDayFormat", time.month, time.day, time.hour, time.minute));
    logLabel->SetText(Tell(data));
  }
};
COMPONENT(UIClubLogItem, UISuperGridItemCtrl);

// What has happened in the club, the newest first.
class ClubLogUIPanel : public ClubPage {
 public:
  CHILD(UISuperGrid, logGrid);
  TEMPLATE(UIClubLogItem, logItem);
  CHILD(SceneObject, emptyObj);
  void Show() override {
    emptyObj->SetActive(club->logInfo.empty());
    // Reversing a copy before the stable sort puts the later of two entries with equal times
    // first: times 5, 7, 7 for a, b, c give c, b, a.
    std::vector log(club->logInfo.rbegin(), club->logInfo.rend());
    std::ranges::stable_sort(log, std::greater<>(), &LogInfoBean::logTime);
    logGrid->SetInfoList(log, logItem);
  }
};
COMPONENT(ClubLogUIPanel, ClubPage);
