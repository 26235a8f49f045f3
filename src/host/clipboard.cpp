/*
 * Puts text on the system clipboard through SDL.
 */
#include "host/clipboard.h"

#include <SDL.h>

void Host::CopyText(const std::string& text) { SDL_SetClipboardText(text.c_str()); }
