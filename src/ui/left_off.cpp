/*
 * Holds one entry of written words for each `what`, per character. While its window is open the
 * entry follows the typing; leaveOffWriting() takes the window away, and the next keepWriting()
 * for that `what` puts the words back into the fields.
 */
#include "ui/left_off.h"

#include "state/per_character.h"

namespace morva {
namespace {

struct Writing {
  std::string what;
  Ref<SceneObject> window;  // none: it was left off
  std::vector<std::string> words;
};
PerCharacter<std::vector<Writing>> writings;

/// Windows end after all that is kept, too, and mustn't make it anew.
Writing* writingIn(const SceneObject& window) {
  auto* all = writings.existing();
  if (!all) return nullptr;
  const auto found = std::ranges::find_if(
      *all, [&](const Writing& one) { return one.window && &*one.window == &window; });
  return found == all->end() ? nullptr : &*found;
}

/// Nobody writes the same twice at once.
void forget(const std::string& what) {
  std::erase_if(*writings, [&](const Writing& one) { return one.what == what; });
}

}  // namespace

void keepWriting(SceneObject& window, const std::string& what,
                 std::vector<Ref<InputField>> fields) {
  Writing writing{what, window, {}};
  for (const auto& field : fields) writing.words.push_back(field->text);
  // Words go to fields by index, so one `what` needs the same fields in the same order each time.
  if (const auto old = std::ranges::find(*writings, what, &Writing::what); old != writings->end())
    writing.words = old->words;
  forget(what);
  writings->push_back(writing);
  for (size_t i = 0; i < fields.size(); ++i) {
    auto& field = *fields[i];
    if (field.text != writing.words[i]) field.change(field.text = writing.words[i]);
    field.change.add([i, in = Ref(window)](const std::string& typed) {
      // Looked up by window at each change: the vector moves its entries, and keepWritingAs() may
      // have put a new one in place.
      if (auto* kept = in ? writingIn(*in) : nullptr) kept->words[i] = typed;
    });
  }
}

void keepWritingAs(SceneObject& window, const std::string& what) {
  auto* found = writingIn(window);
  if (!found || found->what == what) return;
  // Copied, as endWriting() erases the entry that `found` points to.
  Writing writing = *found;
  endWriting(window);
  forget(what);
  writing.what = what;
  writings->push_back(std::move(writing));
}

void endWriting(SceneObject& window) {
  // The copy is needed: erase_if moves entries while it compares, which could change a `what`
  // referred to in place.
  if (const auto* found = writingIn(window)) forget(std::string(found->what));
}

void leaveOffWriting(SceneObject& window) {
  if (auto* found = writingIn(window)) found->window = nullptr;
}

void endSent(const std::vector<std::string>& words) {
  std::erase_if(*writings, [&](const Writing& one) { return !one.window && one.words == words; });
}

}  // namespace morva
