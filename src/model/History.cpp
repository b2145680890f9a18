#include "model/History.h"

History* history = nullptr;
