// The question whether to quit.
#pragma once
#include "app/nodes/VxLayer.h"

class ExitGameLayer : public VxLayer {
public:
    /// The one dialog; it lives until it is closed. The caller shows it.
    static ExitGameLayer* getInstance();
    bool init() override;

    /// True for half a second after a channel was asked for its own dialog.
    static bool ms_bExitShow;

protected:
    ~ExitGameLayer() override { ms_bExitShow = false; }

private:
    void callBackCancel();

    static engine::WeakRef<ExitGameLayer> m_pInstance;
};
