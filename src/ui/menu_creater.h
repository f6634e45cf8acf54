// Opens menus, one at a time.
#pragma once
#include <functional>
#include <string>

#include "engine/object/scene_object.h"
#include "engine/task/task.h"

namespace morva {
class UIHierarchyMenu;
}

namespace morva::MenuCreater {

/// Says to a new menu what it has to know before it gets itself ready.
using Tell = std::function<void(UIHierarchyMenu&)>;

/// Closes all menus and windows, and takes touches away until the menu stands. None when it is the
/// top menu already.
Task<Ref<SceneObject>> CreateMenuAsync(std::string templateName, CancelToken token = {},
                                       Tell tell = nullptr);
/// A fixed part of a scene, such as its header: not a menu on the stack.
Task<Ref<SceneObject>> CreateSystemTemplateAsync(std::string templateName, CancelToken token = {});

/// Whether a menu is on its way.
bool IsLoaded();

}  // namespace morva::MenuCreater
