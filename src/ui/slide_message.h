#pragma once

// What UISlideMessage calls its operation with. It stands on a panel: a quick swipe to the side is told, to turn a page by it.
enum class EmSlideDirection { left, right, up, down };
