// The files that come with the program: templates, shaders, texts, fonts.
#pragma once
#include <optional>
#include <string>
#include <vector>

namespace morva {

/// The content of assets/NAME; none when there is no such file. Any thread may ask.
std::optional<std::string> readAsset(const std::string& name);
/// Names of the files in that folder of the assets, sorted.
std::vector<std::string> listAssets(const std::string& folder);
/// Where the assets lie; "assets" below the working folder unless told otherwise.
void setAssetFolder(std::string folder);

}  // namespace morva
