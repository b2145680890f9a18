package com.mivo.kd;

import com.velmo.qmgame.Calls;

public class QmGame {
    static String getDeviceParams(int type) {
        return "kd" + type;
    }

    static void Login() {
        Calls.add("kd.Login");
    }

    static void Logout() {
        Calls.add("kd.Logout");
    }

    static void startPayment(String order) {
        Calls.add("kd.startPayment", order);
    }

    static native void nativeSetPlatformLoginInfo(String userData);
    static native void nativePaymentResult(String result);
    static native void nativeThinkingAnaly(String id);
    static native void nativeGameAgreeIn();
}
