/*
 * Puts together what is known of a transform item: its master data, the model it turns into, and
 * the text about that model. transformKind asks theKinds by item number and hands it readKind as
 * the way to make an entry. readKind takes the model from Models, then reads the description named
 * after it.
 */
#include "state/transform_kind.h"

#include "foundation/lifetimes.h"
#include "foundation/lookup.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/archives/scrambled_lines.h"
#include "state/master/remembered.h"

namespace morva {
namespace {

constexpr auto kArchive = "transform/transform_setting.zip";

struct Models {
  Models() {
    for (const auto& line : scrambledLines(kArchive, "transform_model_master.bin")) {
      const auto parts = splitAt(line, ",");
      // Lines other than two numbers are skipped; if an item comes twice, the first line holds.
      if (parts.size() != 2) continue;
      const auto id = parseInt(parts[0]), model = parseInt(parts[1]);
      if (id && model) byItem.emplace(*id, *model);
    }
  }
  std::map<int32, int32> byItem;
};
PerDownload<Models> models;
PerDownload<master::Remembered<int32, std::shared_ptr<const TransformKind>>> theKinds;

std::shared_ptr<const TransformKind> readKind(int32 item) {
  auto kind = std::make_shared<TransformKind>(TransformKind{GetTransformItemData(item)});
  kind->model = get(models->byItem, item, 0);
  // Without a model there is no description to read, so the comment stays empty.
  if (kind->model == 0) return kind;
  const auto lines =
      scrambledLines(kArchive, fmt::format("transform_description_{}.bin", kind->model));
  // Surplus lines are ignored, and missing ones leave their places empty.
  for (size_t i = 0; i < std::min(lines.size(), kind->comment.size()); ++i)
    kind->comment[i] = lines[i];
  return kind;
}

}  // namespace

std::shared_ptr<const TransformKind> transformKind(int32 item) {
  return theKinds->get(item, [=] { return readKind(item); });
}

}  // namespace morva
