// Makes the adapters known to templates even where no code uses them.
#include "ui/widgets/event_adapters.h"
