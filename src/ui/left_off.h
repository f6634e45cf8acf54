// What the player was writing when a fall, the server's event or a lost link closed the window: it
// stands there again when they write to the same ones next.
#pragma once
#include <string>
#include <vector>

#include "engine/ui/input_field.h"

namespace morva {

/// Begins with what was left off, and keeps what stands in the fields from now on. `what` also says
/// whom it is meant for: nobody else is to read it.
void keepWriting(SceneObject& window, const std::string& what, std::vector<Ref<InputField>> fields);
/// It is meant for somebody else.
void keepWritingAs(SceneObject& window, const std::string& what);
/// The player closes the window: it was sent, or they have thought better of it.
void endWriting(SceneObject& window);
/// Something else closes it.
void leaveOffWriting(SceneObject& window);
/// These words have been sent, though by now something else may have closed the window.
void endSent(const std::vector<std::string>& words);

}  // namespace morva
