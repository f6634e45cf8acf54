// The areas, and the people who always stand in them.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

const auto area = masterRows("Area", R"(AreaID|Name|Mode
200|やなぎの村|1
260|風わたる草原|1)");

const auto portalArea = masterRows("PortalArea", R"(AreaID
200)");

const auto areaResurrectionLimit = masterRows("AreaResurrectionLimit", R"(AreaID|ResurrectionLimit
260|-1)");

const auto nPCName = masterRows("NPCName", R"(JName|EName|THName
宿屋の主人|Innkeeper|เจ้าของโรงแรม
鍛冶屋|Blacksmith|ช่างตีเหล็ก
案内人|Guide|มัคคุเทศก์)");

}  // namespace
}  // namespace morva::sample
