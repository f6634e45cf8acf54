// What a display that looks at the game in each frame tells its templates: only news, so that
// nothing is made anew in a quiet frame.
#pragma once
#include <optional>
#include <tuple>

#include "engine/object/event.h"
#include "engine/object/scene_object.h"

namespace morva {

/// An event that templates bind. It is raised when the value is another one than the last.
template <class T>
class Output {
 public:
  void operator()(const auto& value) {
    if (_told && *_told == value) return;
    _told = T(value);
    _event(*_told);
  }

 private:
  friend struct ValueType<Output>;
  UIEvent<T> _event;
  std::optional<T> _told;
};

template <class T>
struct ValueType<Output<T>> {
  using Event = ValueType<UIEvent<T>>;
  static void read(Output<T>& output, const std::string& text, const TemplateContext& context) {
    Event::read(output._event, text, context);
  }
  static void copy(const Output<T>& from, Output<T>& to, const Copies& copies) {
    Event::copy(from._event, to._event, copies);
  }
};

/// Values that a text or a row is made of: if (_level.isNew(level)) _levelText(...);
template <class... Parts>
class Seen {
 public:
  bool isNew(const Parts&... parts) {
    if (_last && *_last == std::tie(parts...)) return false;
    _last.emplace(parts...);
    return true;
  }

 private:
  std::optional<std::tuple<Parts...>> _last;
};

/// Rows of which the first are shown. None is touched unless it is another number than the last.
template <class Row>
void showFirst(const std::vector<Ref<Row>>& rows, size_t count, Seen<size_t>& shown) {
  if (!shown.isNew(count)) return;
  for (size_t i = 0; i < rows.size(); ++i) rows[i]->object().setActive(i < count);
}

}  // namespace morva
