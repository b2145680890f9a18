package com.velmo.qmgame;

public class QmGame {
    static {
        System.load(System.getProperty("game.library"));
    }

    static String getDeviceParams(int type) {
        if (type == 9) throw new IllegalStateException();
        return type == 5 ? null : "参数😀" + type;
    }

    static boolean qmToGetPermission() {
        return true;
    }

    static void hwGameLogin() {
        Calls.add("hwGameLogin");
    }

    static void x7syLogin() {
        Calls.add("x7syLogin");
    }

    static void x7syQuit() {
        Calls.add("x7syQuit");
    }

    static void sdkGameLogout() {
        Calls.add("sdkGameLogout");
    }

    static void startPayment(String order) {
        Calls.add("startPayment", order);
    }

    static void x7sySavePlayerInfo(String text) {
        Calls.add("x7sySavePlayerInfo", text);
    }

    static int startwxpay(String a, String b, String c, String d, String e) {
        Calls.add("startwxpay", a, b, c, d, e);
        return 22;
    }

    static int startAlipay(String a, String b, String c, String d, String e) {
        Calls.add("startAlipay", a, b, c, d, e);
        return 33;
    }

    static void logInWithoutData() {
        nativePlatformLoginSucceed(null);
    }

    static native String nativeGetNotifyUrl();
    static native void nativePlatformLoginSucceed(String userData);
    static native void nativeSetPlatformLoginInfo(String userData);
    static native void nativePlatformLoginFail(String reason);
    static native void nativeGameLoginOut();
    static native void nativePlatformLogoutSucceed();
    static native void nativeSetPlatformLogoutInfo();
    static native void nativePaymentResult(String result);
    static native void nativeSDKPayResult(String result);
    static native void nativeXiaoMipayResult(String order, int payType, int code);
    static native void setCertificationInfo(int adult, int certified);
    static native void nativeThinkingAnaly(String id);
    static native void nativewxpayResult(String a, int b, String c);
    static native void nativeAlipayResult(String a, int b, String c);
    static native void nativeGetOrderDetail(String text);
    static native void nativeJavaCallCppBridge(String text);
    static native void nativeGameAgreeIn();
}
