// The areas, and the people who always stand in them.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

/// The map calls a place by the first of its hundred.
const auto area = masterRows("Area", R"(AreaID|Name|Mode
200|風わたる草原~Windy Meadow|1
260|風わたる草原~Windy Meadow|1
265|木かげの休み場~Shady Rest|1
300|もみの森~Fir Wood|1
400|やなぎの村~Willow Village|1
500|沈んだ迷宮~Sunken Maze|1
505|沈んだ迷宮~Sunken Maze|1
700000|専用エリア~Party area|8
710000|灯台~Lighthouse|9)");

const auto portalArea = masterRows("PortalArea", R"(AreaID
400)");

const auto nPCName = masterRows("NPCName", R"(JName|EName|THName
宿屋の主人|Innkeeper|เจ้าของโรงแรม
船頭|Ferryman|คนแจวเรือ
宝石職人|Jeweller|ช่างอัญมณี
鍛冶屋|Blacksmith|ช่างตีเหล็ก
仕立屋|Tailor|ช่างตัดเสื้อ
行商人|Pedlar|พ่อค้าเร่
遊び仲間|Game partner|เพื่อนเล่นเกม
楽師|Musician|นักดนตรี
売り子|Shopkeeper|คนขายของ
案内人|Guide|มัคคุเทศก์
伝令|Herald|ผู้ประกาศข่าว)");

/// What archives say of places beside their models.
Archives tables(const Keys& keys) {
  return {
      {"bin.zip",
       {{"bin/fieldinfo.dat", bytes("200=96,60\n400=96,60\n")},
        {"bin/SafeArea.dat", bytes(enciphered("265", keys.texts))},
        // Big-endian: two missions, of which the second one has a mark in the meadow.
        {"bin/MSNMARKER.bin",
         {0, 2, 0, 0, 0, 19, 1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 4, 60, 120, 0}}}},
      {"automove.zip", {{"automove.dat", bytes("area,floor,x,z,width,depth\n260,0,70,90,6,4\n")}}},
  };
}
const auto placeTables = archives<tables>();
const auto camera = settingLines(SettingsFile::Game,
                                 "isUseFollowCamera=1\n"
                                 "isUseCameraHmapComposit=1\n"
                                 "isUseEventBulletinBoard=1");
const auto heights = settingLines(SettingsFile::Client,
                                  "isUseHmapGetPixel=1\n"
                                  "ReleaseOpenAreaExceptional=710000-711000");

}  // namespace
}  // namespace morva::sample
