#pragma once

namespace DeveloperTools {
void Show();  // shows the console's button over all screens
}
