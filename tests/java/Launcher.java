import java.io.File;
import java.net.URL;
import java.net.URLClassLoader;

/** Loads the game's classes as a phone does: by a loader of their own, which native threads don't see. */
class Launcher {
    static void start(String directory) throws Exception {
        URL[] places = {new File(directory).toURI().toURL()};
        Class.forName("com.velmo.qmgame.QmGame", true, new URLClassLoader(places));
    }
}
