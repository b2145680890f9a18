// The settings of the options page (History::settingFlags), kept on the device.
#pragma once

void saveSettingFlag();
void loadSettingFlag();
