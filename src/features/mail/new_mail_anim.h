// The letter that rolls in when new mail has come, blinks for a while, and stays until the player
// has looked into the mailbox.
#pragma once
#include "engine/task/task.h"
#include "engine/ui/picture.h"
#include "state/news.h"

namespace morva {

class NewMailAnim : public Component {
 public:
  /// Does nothing while the letter is still there.
  void AnimIcon();
  /// Where no menu is open.
  void openMails();
  void onCreate() override {
    onChange(CHANGE_FLAG::MAIL_NEW).add(_listening, bind(this, &NewMailAnim::AnimIcon));
  }
  void onStart() override;

  Ref<Picture> mailIcon;
  float startX = 1442;  // where it comes from, in units of the canvas
  float totalTime = 1;  // seconds that it rolls
  float flashTime = 1;  // seconds of each fading out, and of each return
  int32 flashMax = 20;

 private:
  Task<> animate();
  void rest();
  bool _running = false;
  MEMBERS(NewMailAnim, Component, mailIcon, startX, totalTime, flashTime, flashMax, openMails)
};

}  // namespace morva
