#pragma once
#include "engine/component.h"
#include "net/data_type.h"

// Brings what the server said from the reply handlers to the views that show it. A handler updates its feature's data, then
// publishes the data's type; the views are called in later frames, one publication a frame, and of several only the newest:
//   DynamicDataCenter::ReceiveData(EmDataType::ARENA_DATA, message);
//   DynamicDataCenter::RequestData(EmDataType::ARENA_DATA, Bound(this, &UIArenaPanel::OnData), true);
namespace DynamicDataCenter {
using DataReceiveDelegate = Callback<const Args&>;

// Follows a type until RemoveCallBack. Data that has come before is announced to this view alone, without parameters; for data
// that hasn't, the server may be asked.
void RequestData(DataType dataType, const DataReceiveDelegate& func, bool sendToServer = false);
void RemoveCallBack(DataType dataType, const DataReceiveDelegate& func);

void Publish(DataType dataType, Args paras);
void MarkReceived(DataType dataType);
// Publishes data, and announces it to views that follow the type later.
template <class... A>
void ReceiveData(DataType dataType, A&&... paras) {
  MarkReceived(dataType);
  Publish(dataType, Args::Of(std::forward<A>(paras)...));
}
template <class... A>
void ReceiveSubData(DataType dataType, A&&... paras) {
  Publish(dataType, Args::Of(std::forward<A>(paras)...));
}
void RemoveDataMark(DataType dataType);
void RemoveDataAndRelatedCallBack(DataType dataType);

void Update();  // once a frame
// Whether the views have seen all that had been published when LastCall() was asked.
int64_t LastCall();
bool IsShown(int64_t upTo);

bool EnterFetch(DataType dataType, void (*request)());
}  // namespace DynamicDataCenter

// What asks the server for data that a view wants and that hasn't come:
//   FETCH(ARENA_DATA, if (RoleDataCenter::IsFunctionOpened(12)) ArenaCGMessage::CG_Show_Arena(true));
#define FETCH(dataType, ...) \
  [[maybe_unused]] static const bool fetch_##dataType = DynamicDataCenter::EnterFetch(EmDataType::dataType, [] { __VA_ARGS__; })
