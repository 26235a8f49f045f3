#pragma once
#include <set>

#include "core/text.h"
#include "engine/ui/widgets.h"
#include "ui/countdown.h"
#include "ui/panel.h"

// What a panel says now, but for the time that runs down on it.
inline std::multiset<std::string> Seen(const UIPanelCtrlBase& panel) {
  std::multiset<std::string> seen;
  for (auto* label : panel.Owner().AllBelow<Label>())
    if (label->Owner().Active() && !label->text.empty() && !label->Owner().Get<UICountDownTimer>())
      seen.insert(Str(label->Owner().name, " \"", label->text, "\" ", label->color.r, ' ', label->color.g));
  for (auto* sprite : panel.Owner().AllBelow<Sprite>())
    if (sprite->Owner().Active() && sprite->grey) seen.insert(sprite->Owner().name + " is grey");
  return seen;
}
