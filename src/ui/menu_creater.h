// Opens menus, one at a time.
#pragma once
#include <string>

#include "engine/object/scene_object.h"
#include "engine/task/task.h"

namespace morva::MenuCreater {

/// Closes all menus and windows, and takes touches away until the menu stands. None when it is the
/// top menu already.
Task<Ref<SceneObject>> CreateMenuAsync(std::string templateName, CancelToken token = {});
/// A fixed part of a scene, such as its header: not a menu on the stack.
Task<Ref<SceneObject>> CreateSystemTemplateAsync(std::string templateName, CancelToken token = {});

/// Whether a menu is on its way.
bool IsLoaded();

}  // namespace morva::MenuCreater
