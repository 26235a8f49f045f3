#pragma once
#include "hero/hero_data_center.h"
#include "show/model_loader.h"

// Describes a hero whose model is to be shown. GenerateInfoData makes the request for a LoadDisplayModelController of it.
struct GenerateLoadParamsBase {
  int modelId = 0;
  bool isShowOthers = false, isShowArtifact = true, isShowSuit = true, isShowWarHorse = true;
};
struct GenerateLoadParamsNormal : GenerateLoadParamsBase {
  int heroId = 0, warHorseId = 0;
  int artifactId = 0, artifactGrade = 0;
  int suitId = 0;    // the suit whose shine surrounds the hero; a skin hides it
  int hideSkin = 0;  // 1: the hero is seen without its skin
  std::vector<HeroSkin> skinList;
};
struct GenerateLoadParamsSynth : GenerateLoadParamsBase {
  Ptr<HeroData> herodata;
};
namespace GenerateLoadInfoData {
LoadDisplayModelInfoData GenerateInfoData(const GenerateLoadParamsNormal& params);
LoadDisplayModelInfoData GenerateInfoData(const GenerateLoadParamsSynth& params);
}  // namespace GenerateLoadInfoData
