// The agreement in short, with links to the full texts on the web.
#pragma once
#include "ui/account/TextDialog.h"

class PrivacyLayer : public TextDialog {
public:
    static PrivacyLayer* create();
    static void open();
    bool init() override;
};
