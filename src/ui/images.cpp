/*
 * Turns picture ids into an atlas or texture name, asks the loader for it and sizes the widget to
 * match. In both id-based widgets the public setter calls Choose, which looks up the row, stores
 * the ids and starts the load, and Fit runs at once and again when the loader calls back. originId
 * keeps the id that was asked for, so that OnLocalize can choose again after a change of language.
 * The flip-book needs no ids: Step counts time and MoveOn picks the next frame by name.
 */
#include "ui/images.h"

#include "core/localization.h"
#include "engine/clock.h"
#include "engine/ui/pictures.h"
#include "resources/asset_bundle_loader.h"
#include "staticdata/static_data_center.h"

COMPONENT(UIImageCtrl, Sprite, SetImage, HideImage, OnLocalize);
COMPONENT(UITextureCtrl, Picture, SetTexture, ReleaseTexture, OnLocalize);
COMPONENT(UITextureAnimation, Picture, Play, Pause, ResetToBeginning);

void UIImageCtrl::SetImage(int imageID) {
  if (!Choose(imageID)) return HideImage();
  Owner().SetActive(true);
  SetEnabled(true);
}
// A picture that must be fetched first appears once it is here, unless it was hidden meanwhile.
bool UIImageCtrl::Choose(int imageID) {
  // Ids of 0 and below mean no picture and never reach the table.
  auto row = imageID > 0 ? StaticDataCenter::GetIconImageData(imageID) : nullptr;
  if (!row) return false;
  originId = imageID;
  myImageId = row->imageID;
  atlas = row->atlasName;
  spriteName = row->imageName;
  // The suffix goes onto the name just copied from the row, so choosing again can't append it
  // twice.
  if (atlas.find("atlas_yingxiongtouxiang") != atlas.npos) atlas += IconShaper == 2 ? "_ling" : IconShaper == 1 ? "_yuan" : "";
  AssetBundleLoader::LoadPicture(atlas, spriteName, Bound(this, &UIImageCtrl::Fit));
  Fit();
  return true;
}
// The loader may call this after HideImage, which is why an empty name ends it. With fitMode, a
// box of 100x100 and a picture of 200x50 give min(0.5, 2) = 0.5, so the widget becomes 100x25.
void UIImageCtrl::Fit() {
  if (spriteName.empty()) return;
  if (fitMode) {
    // SetSize below changes width and height, so the box is kept from the first fit; otherwise it
    // would shrink from picture to picture.
    if (box_ == glm::vec2(0)) box_ = {width, height};
    auto size = Pictures::NaturalSize(atlas, spriteName);
    size *= std::min(box_.x / size.x, box_.y / size.y);
    SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
  } else if (spriteSize) {
    MakePixelPerfect();
  }
}
void UIImageCtrl::HideImage() {
  SetEnabled(false);
  atlas.clear();
  spriteName.clear();
  myImageId = originId = -1;
}
// Calls Choose and not SetImage, so that a change of language doesn't show an icon that was
// switched off. After HideImage originId is -1 and nothing happens.
void UIImageCtrl::OnLocalize() {
  if (originId > 0) Choose(originId);
}

void UITextureCtrl::OnCreate() {
  if (fixImageID > 0) SetTexture(fixImageID);
}
// The id of the texture in the player's language.
static int TextureHere(int textureID) {
  auto other = multiLanguageTextureTemplateVODataCenter::GetTemplateVO(textureID);
  return other ? other->pictures.In(NorvikLocalization::curLanguage) : textureID;
}
static constexpr const char* textures = "textures";

// An unknown id leaves preLoadReady false, so SetPreLoadTextureInfo then does nothing.
void UITextureCtrl::LoadTexture(int textureID) {
  preLoadReady = false;
  preLoadId_ = textureID;
  auto row = TextureDataDataCenter::GetTemplateVO(TextureHere(textureID), true);
  if (!row) return;
  // Loads may end after another one was asked for; only the latest id may report ready.
  auto isThere = [this, textureID] {
    if (preLoadId_ == textureID) preLoadReady = true;
  };
  preLoadReady = !AssetBundleLoader::LoadPicture(textures, row->textureName, Bound(this, isThere));
}
// A call before the picture is ready is dropped, not kept for later. SetTexture clears the flag,
// so one load serves one showing.
void UITextureCtrl::SetPreLoadTextureInfo() {
  if (preLoadReady) SetTexture(preLoadId_);
}
bool UITextureCtrl::SetTexture(int textureID) {
  preLoadReady = false;
  bool isKnown = Choose(textureID);
  if (!isKnown) ReleaseTexture();
  if (isKnown) Owner().SetActive(true);
  SetEnabled(isKnown);
  return isKnown;
}
bool UITextureCtrl::Choose(int textureID) {
  auto row = TextureDataDataCenter::GetTemplateVO(TextureHere(textureID), true);
  if (!row) return false;
  originId = textureID;
  myImageId = row->textureID;
  pictureName = row->textureName;
  // The part is given in fractions of the texture. Fit multiplies by them: a texture of 1024x512
  // with w 0.5 and h 0.25 makes a widget of 512x128.
  part = row->bWhole ? glm::vec4(0, 0, 1, 1) : glm::vec4(row->x, row->y, row->w, row->h);
  AssetBundleLoader::LoadPicture(textures, pictureName, Bound(this, &UITextureCtrl::Fit));
  Fit();
  return true;
}
void UITextureCtrl::Fit() {
  if (!spriteSize || pictureName.empty()) return;
  auto size = Pictures::NaturalSize(textures, pictureName);
  SetSize(static_cast<int>(size.x * part.z), static_cast<int>(size.y * part.w));
}
void UITextureCtrl::ReleaseTexture() {
  SetEnabled(false);
  pictureName.clear();
  myImageId = originId = -1;
}
void UITextureCtrl::OnLocalize() {
  if (originId > 0) Choose(originId);
}

// Moves at most one frame a step, however long the step took. At a framerate of 10 or -10 a frame
// stays for 0.1 seconds; 0 holds the picture still.
void UITextureAnimation::Step() {
  if (framerate == 0 || frames.empty()) return;
  shownFor_ += ignoreTimeScale ? Clock::UnscaledDeltaTime() : Clock::DeltaTime();
  if (shownFor_ < 1. / std::abs(framerate)) return;
  if (!MoveOn()) {
    Owner().SetActive(false);
    SetEnabled(false);
  }
}
// Shows the next frame. Returns false at the end of an animation that doesn't loop.
bool UITextureAnimation::MoveOn() {
  // Adding count before the remainder keeps a backward step in range: with 4 frames, -1 becomes 3
  // and 4 becomes 0.
  int count = static_cast<int>(frames.size()), next = index_ + (framerate < 0 ? -1 : 1);
  if (!loop && (next < 0 || next >= count)) return false;
  index_ = (next + count) % count;
  pictureName = frames[index_];
  shownFor_ = 0;
  return true;
}
// A paused animation goes on with its next frame, one that stands at its end starts over, and a
// running one isn't disturbed.
void UITextureAnimation::Play() {
  Owner().SetActive(true);
  if (!Enabled() && !frames.empty() && !MoveOn()) ResetToBeginning();
  SetEnabled(true);
}
void UITextureAnimation::ResetToBeginning() {
  if (frames.empty()) return;
  index_ = framerate < 0 ? static_cast<int>(frames.size()) - 1 : 0;
  pictureName = frames[index_];
  shownFor_ = 0;
}
