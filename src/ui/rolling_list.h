#pragma once
#include "engine/ui/widgets.h"

// A line of a ticker. It shows row `dataIndex` of the data.
class UICirculationRollingListItemBase : public Component {
 public:
  virtual void SetData(int dataIndex, const Value& dataList);
};

// A ticker: its lines roll upwards without end when there are more rows than fit into the area, else they stand still. The lines
// are its children, as many as the area holds and one more.
class UICirculationRollingList : public Component {
 public:
  SETTING(float, rollAreaHeight, 200);  // centred on the list
  SETTING(float, rollSpeed, 40);        // units a second
  SETTING(float, itemHeight, 40);
  SETTING(float, itemGap, 10);
  SETTING(bool, testBtn, false);                           // for trying out a template: it rolls at once,
  SETTING(int, testDataCount, 0);                          // with so many rows
  OPTIONAL_CHILD(UICirculationRollingListItemBase, line);  // is copied until the area is full
  void SetList(int dataCount, const Value& dataList);
  template <class T>
  void SetList(const std::vector<T>& rows) {
    SetList(static_cast<int>(rows.size()), Store(rows));
  }
  void Reposition();  // the lines stand below each other again
  void Stop() { enableRoll = false; }
  void Step() override;

 private:
  std::vector<Handle<UICirculationRollingListItemBase>> rollItemList;  // the top one first
  bool enableRoll = false;
  Value dataList_;
  int dataCount_ = 0, dataIndex = 0;  // dataIndex: of the bottom line
};
