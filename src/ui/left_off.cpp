#include "ui/left_off.h"

#include "foundation/lifetimes.h"

namespace morva {
namespace {

struct Writing {
  Ref<SceneObject> window;  // none: it was left off
  std::vector<std::string> words;
};
PerLogin<std::map<std::string, Writing>> writings;

}  // namespace

void keepWriting(SceneObject& window, const std::string& what,
                 std::vector<Ref<InputField>> fields) {
  auto& [where, words] = (*writings)[what];
  where = window;
  if (words.empty())
    for (const auto& field : fields) words.push_back(field->text);
  for (size_t i = 0; i < fields.size(); ++i) {
    auto& field = *fields[i];
    if (field.text != words[i]) field.change(field.text = words[i]);
    field.change.add([=](const std::string& typed) {
      if (const auto kept = writings->find(what); kept != writings->end())
        kept->second.words[i] = typed;
    });
  }
}

void endWriting(SceneObject& window) {
  if (auto* all = writings.existing())
    std::erase_if(*all, [&](const auto& one) { return one.second.window == Ref(window); });
}

void leaveOffWriting(SceneObject& window) {
  if (auto* all = writings.existing())
    for (auto& [what, writing] : *all)
      if (writing.window == Ref(window)) writing.window = nullptr;
}

}  // namespace morva
