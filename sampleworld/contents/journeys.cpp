// Where the ark sails, and the floors of the eternal maze.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

Archives journeyTables(const Keys& keys) {
  const auto table = [&](const char* text) { return bytes(enciphered(text, keys.texts)); };
  Archives all;
  for (const std::string region : {"region_japan", "region_thai"}) {
    auto& ark = all["ark.zip"];
    const std::string harbours = "ark/" + region + "/";
    ark[harbours + "Ark.dat"] = table(
        "一つめの航海~The first voyage\n"
        "1-1@港~1-1@Harbours\n"
        "0,やなぎの村の桟橋~Willow Village quay\n"
        "1,木かげの休み場~Shady Rest\n"
        "1-2@森~1-2@Woods\n"
        "2,もみの森~Fir Wood\n"
        "二つめの航海~The second voyage\n"
        "2-1@草原~2-1@Meadows\n"
        "3,風わたる草原~Windy Meadow");
    // Number, area, and the place there
    ark[harbours + "MapTable_Ark.dat"] =
        table("0,400,82,25\n1,265,32,32\n2,300,50,140\n3,260,50,140");
    ark[harbours + "Seal.dat"] = table("265");
    ark[harbours + "Ark_Boss.dat"] = table("ボスのすむ所~Where bosses live\n0,もみの森~Fir Wood");
    ark[harbours + "MapTable_Ark_Boss.dat"] = table("0,300,50,140");

    auto& maze = all["eternalmaze.zip"];
    const std::string floors = "EternalMaze/" + region + "/";
    // Number, how player and camera look, area, and the place there
    maze[floors + "MapTable_maze.dat"] = table("0,90,225,500,7,7\n1,270,135,505,88,7");
    maze[floors + "Seal_maze.dat"] = table("labyrinthOpenFloor=10");
  }
  return all;
}
const auto journeyArchives = archives<journeyTables>();

}  // namespace
}  // namespace morva::sample
