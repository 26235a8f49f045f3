#include "ui/emoticon_text.h"

#include <gtest/gtest.h>

#include "engine/scene_object.h"

TEST(EmoticonText, PutsFacesBetweenTheWords) {
  auto* object = SceneObject::Create("bubble");
  auto* text = object->Add<ExpressionAndTextCtrl>();
  auto* word = SceneObject::Create("word", object)->Add<Label>();
  word->overflow = Label::Overflow::ResizeFreely;
  text->word = word;
  text->emoticon = SceneObject::Create("emoticon", object)->Add<Sprite>();
  text->MaxLineWidth = 300;
  auto faces = [&](const std::string& words) {
    text->SetText(words);
    std::string all;
    for (auto& child : object->Children())
      if (auto* sprite = child->Get<Sprite>(); sprite && sprite != text->emoticon && child->ActiveSelf())
        all += sprite->spriteName;
    return all;
  };
  EXPECT_EQ(faces("well {3} met{12}{50}{07}{a}"), "{3}{12}");
  Scene::Clear();
}
