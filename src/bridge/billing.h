// The items that cost money.
#pragma once
#include "engine/base/types.h"

namespace morva::NativeConnection {

/// Customer::billingItemCount() is -1 until the answer comes.
void RequestBillingItemCount(int32 itemId);

}  // namespace morva::NativeConnection
