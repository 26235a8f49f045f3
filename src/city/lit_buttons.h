#pragma once

// Whether the city's buttons show a red dot now. Some panels behind them repeat the dot only then.
namespace RedPointManager {
bool IsMainUIPanelRedPointActive_Instance();  // the campaign's button; also true while the city's panel is closed
bool IsMainUIPanelRedPointActive_Activity();
bool IsMainUIPanelRedPointActive_OperationActivity();
bool IsMainUIPanelRedPointActive_Formation();  // the line-up's button, only its dot for better equipment
bool IsSceneUIPanelRedPointActive_OrnamentGrab();
}  // namespace RedPointManager
