package com.huawei.android.hms.agent;

import com.velmo.qmgame.Calls;

public class HuaWeiSdkTool {
    static void huaweiLoginActorInfo(String a, String b, String c) {
        Calls.add("huaweiLoginActorInfo", a, b, c);
    }

    static void toConsumHuaWeiPay(String purchase) {
        Calls.add("toConsumHuaWeiPay", purchase);
    }

    static void checkPay() {
        Calls.add("checkPay");
    }

    static void getAllPayReq(String text) {
        Calls.add("getAllPayReq", text);
    }

    static native String nativeGetNotifyUrl();
    static native String nativeGetHuaWeiData(int number);
    static native void nativeHWLoginSucceed(String userData);
    static native void nativeHWLoginFail(String reason);
    static native void nativehuaweipayResult(String order, int code, String message);
    static native void nativenewhuaweipayResult(String data, String token, String product, String order,
            int first, int second, String message);
    static native void nativeSetHwPayInfo(String key, String value);
}
