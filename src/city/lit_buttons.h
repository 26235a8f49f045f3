#pragma once

// Whether the city's buttons are marked at the moment: for screens behind them that repeat a mark only then.
namespace RedPointManager {
bool IsMainUIPanelRedPointActive_Instance();  // the campaign's; also true where there are no buttons
bool IsMainUIPanelRedPointActive_Activity();
bool IsMainUIPanelRedPointActive_OperationActivity();
bool IsMainUIPanelRedPointActive_Formation();  // the line-up's, for better equipment
bool IsSceneUIPanelRedPointActive_OrnamentGrab();
}  // namespace RedPointManager
