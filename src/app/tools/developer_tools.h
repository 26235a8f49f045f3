#pragma once

namespace DeveloperTools {
void Show();  // the console's button, over all screens from now on
}
