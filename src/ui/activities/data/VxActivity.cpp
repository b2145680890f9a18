#include "ui/activities/data/VxActivity.h"

VxActivity* VxActivity::getInstance() {
    static VxActivity instance;
    return &instance;
}

void VxActivity::init() {
    clearExchInfo();
}
