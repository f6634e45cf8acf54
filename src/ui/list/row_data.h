// What lists show: rows of values, and the small components of a row's template that take them.
#pragma once
#include <any>

#include "engine/object/event.h"
#include "engine/object/scene_object.h"

namespace morva {

/// One row. Value i goes to the row template's handler i; the types have to be the same.
struct TemporaryVariables {
  std::vector<std::any> Data;

  TemporaryVariables() = default;
  template <class... Values>
    requires(sizeof...(Values) > 0)
  explicit TemporaryVariables(Values&&... values) {
    (Data.push_back(value(std::forward<Values>(values))), ...);
  }

 private:
  template <class V>
  static std::any value(V&& given) {
    if constexpr (std::is_convertible_v<V, std::string_view>)
      return std::string(std::string_view(given));
    else
      return std::forward<V>(given);
  }
};

class ListTemporaryVariables {
 public:
  void Add(TemporaryVariables row) { _rows.push_back(std::move(row)); }
  template <class... Values>
  void Add(Values&&... values) {
    _rows.emplace_back(std::forward<Values>(values)...);
  }
  void Clear() { _rows.clear(); }
  int32 GetListCount() const { return int32(_rows.size()); }
  /// None, and a line in the log, for an index outside.
  const TemporaryVariables* GetElementVariables(int32 index) const;

 private:
  std::vector<TemporaryVariables> _rows;
};

class TemporaryVariablesHandler : public Component {
 public:
  void Handle(const std::any& value) {
    data = value;
    OnHandle(data);
  }
  void ReHandle() { OnHandle(data); }
  virtual void OnHandle(const std::any& value) = 0;

  MEMBERS(TemporaryVariablesHandler, Component, ReHandle)

 protected:
  /// Logs that a value is missing or of another type; what is shown stays.
  void refuse(const std::any& value, const std::type_info& wanted) const;
  std::any data;
};

/// Passes values of type T on to whatever its template wires to it. A feature names the handler of
/// its own record like those below.
template <class T>
class RowHandler : public TemporaryVariablesHandler {
 public:
  UIEvent<T> setValueEvent;

  void OnHandle(const std::any& value) override {
    if (auto* known = std::any_cast<T>(&value))
      setValueEvent(*known);
    else
      refuse(value, typeid(T));
  }
  MEMBERS(RowHandler, TemporaryVariablesHandler, setValueEvent)
};

class TemporaryBoolHandler : public RowHandler<bool> {
  MEMBERS(TemporaryBoolHandler, RowHandler)
};
class TemporaryIntHandler : public RowHandler<int32> {
  MEMBERS(TemporaryIntHandler, RowHandler)
};
class TemporaryFloatHandler : public RowHandler<float> {
  MEMBERS(TemporaryFloatHandler, RowHandler)
};
class TemporaryStringHandler : public RowHandler<std::string> {
  MEMBERS(TemporaryStringHandler, RowHandler)
};
class TemporaryColorHandler : public RowHandler<Color> {
  MEMBERS(TemporaryColorHandler, RowHandler)
};

}  // namespace morva
