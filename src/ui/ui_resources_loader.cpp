/*
 * Copies a template into the scene and hands it out only once its start function has succeeded.
 * Every other outcome of RequestAsync ends in destroying the copy.
 */
#include "ui/ui_resources_loader.h"

#include "engine/base/global.h"
#include "engine/base/log.h"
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

Task<Ref<SceneObject>> RequestAsync(std::string templateName, Start start, CancelToken token) {
  // Takes the token of the source current now, so a later RequestAllCancel reaches this request
  // even after the source is replaced.
  const CancelToken either(allRequests->token(), token);
  Ref<SceneObject> made;
  try {
    co_await nextFrame(either);
    made = create(templateName);
    if (!made) {
      logError("there is no template {}", templateName);
      co_return nullptr;
    }
    const bool isReady = !start || co_await start(*made);
    // The start function may finish although it was cancelled meanwhile; without this check the
    // copy would still be handed out.
    either.throwIfCancelled();
    if (isReady) co_return made;
  } catch (const Cancelled&) {
    destroyNow(made);
    throw;
  } catch (...) {
    logException(std::current_exception(), "while " + templateName + " was opened");
  }
  // Reached when start returned false or threw something other than Cancelled.
  destroyNow(made);
  co_return nullptr;
}

void RequestAllCancel() {
  // A cancelled source stays cancelled, so a new one must follow or later requests would stop at
  // once.
  allRequests->cancel();
  *allRequests = CancelSource();
}

}  // namespace morva::UIResourcesLoader
