// Deeds in the field, where nobody is held up and a yes shows by itself:
//
//   co_await doneOrTold(RequestPetReturn(whileAlive()), "pet_return"_text);
//
// The player reads a no, and whatever comes late.
#pragma once
#include "ui/awaited.h"

namespace morva {

/// By the name of what was asked.
template <class Answer, detail::KeepsNothing IsYes = decltype(kIsGranted)>
Task<> doneOrTold(Settling<Answer> question, std::string name, IsYes isYes = {}) {
  const auto deed = co_await doneOrSlow(std::move(question).named(name, isYes));
  if (deed.done() && !isYes(*co_await deed)) logDeed(name, false);
}

}  // namespace morva
