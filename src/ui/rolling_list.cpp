/*
 * Keeps a ticker running with a few recycled lines. SetList provides the lines and fills them,
 * Reposition stacks them, and Step moves them up and sends the top one to the bottom with the next
 * row.
 */
#include "ui/rolling_list.h"

#include "engine/clock.h"
#include "ui/list_items.h"

COMPONENT(UICirculationRollingListItemBase, Component);
COMPONENT(UICirculationRollingList, Component, Reposition, Stop);

void UICirculationRollingListItemBase::SetData(int dataIndex, const Value&) {
  Log::Info("UICirculationRollingListItemBase.SetData: dataIndex = " + std::to_string(dataIndex));  // must be overridden
}

void UICirculationRollingList::SetList(int dataCount, const Value& dataList) {
  dataCount_ = dataCount;
  dataList_ = dataList;
  // The last line needs no gap below it, hence the added one: by default 210 / 50 gives 4 fitting
  // lines, and 5 are made.
  int fitting = static_cast<int>((rollAreaHeight + itemGap) / (itemHeight + itemGap));
  ProvideItems(rollItemList, Owner(), line, fitting + 1);
  Reposition();
  enableRoll = fitting < dataCount;
  for (int i = 0; i < static_cast<int>(rollItemList.size()); ++i) {
    auto& item = *rollItemList[i];
    bool shown = enableRoll || i < dataCount;
    item.Owner().SetActive(shown);
    if (shown) Guard(item.Class().name, [&] { item.SetData(i % dataCount, dataList_); });
  }
  dataIndex = enableRoll ? (static_cast<int>(rollItemList.size()) - 1) % dataCount : 0;
}

void UICirculationRollingList::Reposition() {
  float y = (rollAreaHeight - itemHeight) / 2;
  for (auto& item : rollItemList) {
    item->Owner().position.y = y;
    y -= itemHeight + itemGap;
  }
}

void UICirculationRollingList::Step() {
  if (testBtn) SetList(testDataCount, {});
  testBtn = false;
  if (!enableRoll || rollItemList.empty()) return;
  constexpr float most = 0.04f;  // a slow frame doesn't make them jump
  for (auto& item : rollItemList) item->Owner().position.y += std::min(Clock::DeltaTime(), most) * rollSpeed;
  auto top = rollItemList.front();
  // By default a line has left the area once its centre reaches 120.
  if (top->Owner().position.y < (rollAreaHeight + itemHeight) / 2) return;
  // This must precede the rotation, while back() is still the bottom line. top is a handle of its
  // own and keeps meaning the moved line.
  top->Owner().position.y = rollItemList.back()->Owner().position.y - itemHeight - itemGap;
  std::rotate(rollItemList.begin(), rollItemList.begin() + 1, rollItemList.end());
  dataIndex = (dataIndex + 1) % dataCount_;
  top->SetData(dataIndex, dataList_);
}
