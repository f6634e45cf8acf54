/*
 * Looks up a list's rows by index and logs what can't be handed over, without stopping the caller.
 */
#include "ui/list/row_data.h"

#include "engine/base/log.h"

namespace morva {

const TemporaryVariables* ListTemporaryVariables::GetElementVariables(int32 index) const {
  // The pointer leads into the vector, so the next Add or Clear may end it.
  if (index >= 0 && index < GetListCount()) return &_rows[size_t(index)];
  logError("リスト要素のVariablesが無い index：{}", index);
  return nullptr;
}

void TemporaryVariablesHandler::refuse(const std::any& value, const std::type_info& wanted) const {
  const std::string handler = fmt::format("{} ({})", object().name(), type().name);
  if (!value.has_value())
    logError("データが存在しません Null：{}", handler);
  else
    logError("意図しない型です Type：{} T：{} {}", value.type().name(), wanted.name(), handler);
}

}  // namespace morva
