package com.velmo.qmgame;

public class QmUtils {
    static void qmPlatformCall(String command) {
        Calls.add("qmPlatformCall", command);
    }
}
