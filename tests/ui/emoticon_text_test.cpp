/*
 * Sets texts with numbered faces in braces and looks at the labels and sprites that come of them.
 * Say builds a new bubble each time and clears the scene first, so a bubble must be examined
 * before Say is called again.
 */
#include "ui/emoticon_text.h"

#include <gtest/gtest.h>

#include "engine/scene_object.h"

namespace {
struct EmoticonText : testing::Test {
  SceneObject* Say(const std::string& words) {
    Scene::Clear();
    auto* object = SceneObject::Create("bubble");
    auto* text = object->Add<ExpressionAndTextCtrl>();
    auto* word = SceneObject::Create("word", object)->Add<Label>();
    word->overflow = Label::Overflow::ResizeFreely;
    text->word = word;
    text->emoticon = SceneObject::Create("emoticon", object)->Add<Sprite>();
    text->MaxLineWidth = 600;
    text->SetText(words);
    return object;
  }
  ~EmoticonText() override { Scene::Clear(); }
};

TEST_F(EmoticonText, PutsFacesBetweenTheWords) {
  std::string faces;
  // Hidden sprites are passed over. {50}, {07} and {a} yield no face, although they too are
  // written in braces.
  for (auto& child : Say("well {3} met{12}{50}{07}{a}")->Children())
    if (auto* sprite = child->Get<Sprite>(); sprite && child->ActiveSelf()) faces += sprite->spriteName;
  EXPECT_EQ(faces, "{3}{12}");
}

// The words of a line are one piece, and Arabic begins at the right.
TEST_F(EmoticonText, ArabicRunsFromTheRight) {
  // Finds a label by its whole text, spaces at the ends included. Both returns must be float for
  // the lambda's type to be deduced, hence 0.f.
  auto placeOf = [](SceneObject* bubble, const std::string& words) {
    for (auto& child : bubble->Children())
      if (auto* label = child->Get<Label>(); label && label->text == words) return child->position.x;
    ADD_FAILURE() << words;
    return 0.f;
  };
  auto* english = Say("well met {3}again");
  EXPECT_LT(placeOf(english, "well met "), placeOf(english, "again"));
  auto* arabic = Say("لا أحد {3}يمر");
  EXPECT_GT(placeOf(arabic, "لا أحد "), placeOf(arabic, "يمر"));
}
}  // namespace
