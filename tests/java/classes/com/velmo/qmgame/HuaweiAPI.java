package com.velmo.qmgame;

public class HuaweiAPI {
    static void hwSavePlayerInfo(String text) {
        Calls.add("hwSavePlayerInfo", text);
    }

    static void hwgetOrderDetail(String text) {
        Calls.add("hwgetOrderDetail", text);
    }

    static native void nativeHWLoginSucceed(String userData);
    static native void nativeHWLoginFail(String reason);
    static native void nativeHWSwitchAccount();
    static native void nativeHWConnectSucceed();
}
