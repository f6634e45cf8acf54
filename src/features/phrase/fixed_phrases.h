// What the player has written once, to be said at a touch. Each character has phrases of its own,
// in a file on this device.
#pragma once
#include <array>
#include <string>

#include "engine/base/callback_list.h"
#include "engine/object/singleton.h"
#include "engine/task/task.h"

namespace morva {

struct FixedPhrase {
  std::string title, text;

  /// Only that with a text can be said.
  bool isEmpty() const { return title.empty() && text.empty(); }
  /// As lists show it: short, or that there is none.
  std::string shortTitle() const;
  std::string shortText() const;
};

class FixedPhrases : public Singleton<FixedPhrases> {
 public:
  static constexpr int32 FIXED_PHRASE_MAX = 60;

  /// Counted from 0; players and the file count from 1. Null beyond the last one.
  const FixedPhrase* find(int32 number) const;
  const auto& all() const { return _phrases; }
  /// Keeps it in the file, too. Throws when it can't: then the old one stays.
  void set(int32 number, const FixedPhrase& phrase);
  void ReadFile();

  /// Runs its macros and says the rest. False while the last one is still in the air.
  bool UseFixedPhrase(int32 number);
  bool IsFixedPhraseWaiting() const { return _isWaiting; }
  /// A phrase is another now, or the player has to wait, or no longer.
  CallbackList<> changed;

  MEMBERS(FixedPhrases, Singleton<FixedPhrases>)

 protected:
  void onStart() override { ReadFile(); }

 private:
  Task<> wait();
  using Phrases = std::array<FixedPhrase, FIXED_PHRASE_MAX>;
  static void write(const Phrases& all);

  Phrases _phrases;
  bool _isWaiting = false;
};

}  // namespace morva
