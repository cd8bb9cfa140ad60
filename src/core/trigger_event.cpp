#include "core/trigger_event.h"  // registers the class, for scenes that name it
