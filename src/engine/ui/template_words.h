#pragma once
#include <string>

#include "engine/component.h"

// Keeps the text that a template gives to the label on the same object. It is the key of the text's translations, which a
// translated text can't be: two texts can be equal in one language and differ in another.
class TemplateWords : public Component {
 public:
  SETTING(std::string, key, "");
};
