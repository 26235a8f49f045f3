#pragma once
#include <string>

#include "engine/component.h"

// What a template says on the label beside it: the key of its translations. Two words that read alike in one language need not do
// so in the next.
class TemplateWords : public Component {
 public:
  SETTING(std::string, key, "");
};
