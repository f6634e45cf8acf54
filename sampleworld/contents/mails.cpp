// The words of the mails that the world itself writes.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

// Writes the line that names a server mail's title, sender, body and thanks by text keys; the call
// of newTexts below gives those keys their words, so both must spell them alike.
Archives serverMails(const Keys& keys) {
  return {{"bin.zip",
           {{"bin/MiniMailMessageSettings.dat",
             bytes(enciphered("-1,sample_mail_title,sample_mail_sender,sample_mail_body,"
                              "sample_mail_taken",
                              keys.texts))}}}};
}
const auto wordsOfServer = archives<serverMails>();
// After the key come Japanese, English and Thai. Each body keeps {0}, {1} and {2}.
const auto texts = newTexts(
    "sample_mail_title|三日かぎりの贈り物|A gift, for three days only|ของขวัญสามวัน\n"
    "sample_mail_sender|港の市場|The harbour market|ตลาดท่าเรือ\n"
    "sample_mail_body|{0}をどうぞ。{1}まで受け取れます。{2}|A gift for you: {0}. Take it by {1}. "
    "{2}"
    "|รับ {0} ได้ถึง {1} {2}\n"
    "sample_mail_taken|受け取ってくれてありがとう。|Thank you for accepting it.|ขอบคุณที่รับไว้");

}  // namespace
}  // namespace morva::sample
