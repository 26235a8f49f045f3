#pragma once

// The id of a screen: the folder and the name of its template. A caller may append "|" and whole numbers, as in
// "City/UIFbLevelPanel|3,1"; the panel gets them when it opens. Each feature declares its own, in its ids.h; what a lower floor
// opens by its id is declared there.
//   PANEL_ID(BagPanel, "City/UIBagPanel")   // is UIPanelDefine::BagPanel from here on
#define PANEL_ID(name, path)                \
  namespace UIPanelDefine {                 \
  inline constexpr const char* name = path; \
  }

// The folder of all screens among the templates.
PANEL_ID(PathPanelPrefab, "PanelPrefab/")
