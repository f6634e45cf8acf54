#include "ui/ui_resources_loader.h"

#include "engine/base/global.h"
#include "engine/object/template.h"
#include "engine/task/waits.h"

namespace morva::UIResourcesLoader {
namespace {

Global<CancelSource> allRequests;

}  // namespace

Ref<SceneObject> create(const std::string& templateName) {
  auto original = loadTemplate(templateName);
  if (!original) return nullptr;
  auto& copy = instantiate(*original);
  copy.setName(templateName);
  return copy;
}

Task<Ref<SceneObject>> RequestAsync(std::string templateName, CancelToken token) {
  CancelToken either(allRequests->token(), token);
  either.throwIfCancelled();
  co_await nextFrame(either);
  co_return create(templateName);
}

void RequestAllCancel() {
  allRequests->cancel();
  *allRequests = CancelSource();
}

}  // namespace morva::UIResourcesLoader
