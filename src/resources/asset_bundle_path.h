#pragma once
#include <map>
#include <memory>
#include <string>

class FileSource;

// Assets, scenes and tables travel in bundles, which are zip archives. The package has them as loose files:
//   tables/               StaticDataCenter
//   Scenes/City.json      Level_City
//   assets/sound/hit.ogg  hit: one for each file, whatever folder it is in; effects of a kind share one
//   art/icons/sword.png   art_icons: one for each atlas, and for each picture outside of them
//   ui/MainCityUI/City/UIBagPanel.json   MainCityUI: screens for the city; BattleUI has those for fights
namespace AssetBundlePath {
inline const std::string extension = ".bundle", LEVEL_ASSETBUNDLE_PREFIX = "Level_", ART_PREFIX = "art_",
                         STATIC_DATA_CENTER = "StaticDataCenter" + extension;
inline bool isLoadUIFromAssetBundle = false;  // screens come from these bundles, not from the package's templates

std::string GetOutPackagePath();                                // the folder of the downloads
std::string GetLanguageAssetPath(const std::string& fileName);  // path of the language file in use: a download, or the package's
// The bundle of an effect: effect_p_fire holds p_fire_01, p_fire_02 ... Others have one of their own name.
std::string BundleOfEffect(const std::string& assetName);

// Paths of loose files by their names in the bundle.
using Contents = std::map<std::string, std::string>;
std::map<std::string, Contents> BundlesIn(const std::string& folder);      // bundles by file name
const std::map<std::string, Contents>& PackageBundles(bool anew = false);  // anew: reads the package's folder again
// Opens a bundle of the package; null: the package has none of that name.
std::unique_ptr<FileSource> OpenLoose(const std::string& bundle);
std::string Pack(const Contents& files);  // the same files give the same archive
}  // namespace AssetBundlePath
