package com.velmo.qmgame;

import java.util.Arrays;

/** Notes what the game calls. */
public class Calls {
    private static String made = "";

    public static synchronized void add(String method, Object... arguments) {
        made += method + Arrays.toString(arguments);
    }

    /** What was called since the last time. */
    static synchronized String take() {
        String all = made;
        made = "";
        return all;
    }
}
