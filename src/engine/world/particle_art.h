#pragma once
#include <memory>
#include <string_view>

struct Bitmap;

// The picture of a particle, `pixels` wide and high. An unknown name gives a glow.
std::shared_ptr<const Bitmap> ParticleArt(std::string_view name, int pixels);
