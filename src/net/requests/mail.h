// Letters between players, and reports to the operators.
#pragma once
#include <string>

#include "engine/base/types.h"

namespace morva {

/// Has the server tell whether there is a new one.
void sendInquiryNewMail();

enum class ReportReason : int8 { Chat = 1, Nuisance = 2 };
/// Tells the operators of somebody.
void sendReport(int32 whom, ReportReason reason, std::string title, std::string body);

}  // namespace morva
