/*
 * Carries out the game's Java calls through JNI. connect runs first and keeps the class loader of
 * a main class; call then enters Java on the current thread, finds the class through that loader,
 * converts the arguments and picks the JNI function by the signature's return type. What Java
 * throws during lookup or in the method is cleared, logged and answered with nothing.
 */
#include "app/start/jni/JniSide.h"

#include <algorithm>
#include <cstring>
#include <vector>

#include "app/start/jni/JavaText.h"
#include "engine/services/Log.h"

namespace {

/// Where Java puts its environment. The JDK's header and Android's want different pointers.
struct Place {
    JNIEnv** env;
    operator JNIEnv**() const { return env; }
    operator void**() const { return reinterpret_cast<void**>(env); }
};

/// Java on the current thread, which needn't be one of Java's. Objects made through it are freed at the end.
class Visit {
public:
    explicit Visit(JavaVM* machine) : machine_(machine) {
        // True only if this visit attached the thread, so that one attached before stays attached.
        attached_ = machine->GetEnv(Place{&env_}, JNI_VERSION_1_6) == JNI_EDETACHED &&
                    machine->AttachCurrentThread(Place{&env_}, nullptr) == JNI_OK;
        if (env_) env_->PushLocalFrame(16);
    }
    ~Visit() {
        // The frame goes first, as the environment is no longer valid after detaching.
        if (env_) env_->PopLocalFrame(nullptr);
        if (attached_) machine_->DetachCurrentThread();
    }
    Visit(const Visit&) = delete;
    Visit& operator=(const Visit&) = delete;

    JNIEnv* env() const { return env_; }

private:
    JavaVM* machine_;
    JNIEnv* env_ = nullptr;
    bool attached_;
};

/// Takes back what Java threw, so that the next call isn't hurt by it.
bool threw(JNIEnv* env) {
    if (!env->ExceptionCheck()) return false;
    env->ExceptionClear();
    return true;
}

jvalue argument(JNIEnv* env, const JavaSide::Value& value) {
    // A jvalue is a union: a number fills i, a text fills l.
    jvalue made{};
    if (const int* const number = std::get_if<int>(&value))
        made.i = *number;
    else
        made.l = toJava(env, std::get<std::string>(value));
    return made;
}

}  // namespace

bool JniSide::connect(JavaVM* machine, JNIEnv* env) {
    for (const char* mainClass : {"com/velmo/qmgame/QmGame", "com/mivo/kd/QmGame"}) {
        const jclass found = env->FindClass(mainClass);
        // A build may lack one of the classes; the error is cleared and the next name tried.
        if (threw(env)) continue;
        // On a thread attached from native code, FindClass sees only the system's classes, so the
        // application's own loader is kept for later.
        const jmethodID getLoader =
            env->GetMethodID(env->GetObjectClass(found), "getClassLoader", "()Ljava/lang/ClassLoader;");
        const jobject loader = env->CallObjectMethod(found, getLoader);
        loadClass_ = env->GetMethodID(env->GetObjectClass(loader), "loadClass",
                                      "(Ljava/lang/String;)Ljava/lang/Class;");
        // A local reference would end with JNI_OnLoad; method ids need no such care.
        loader_ = env->NewGlobalRef(loader);
        machine_ = machine;
        return true;
    }
    return false;
}

jclass JniSide::findClass(JNIEnv* env, const char* classPath) const {
    std::string name = classPath;
    // loadClass wants com.velmo.qmgame.QmUtils where JNI writes com/velmo/qmgame/QmUtils.
    std::replace(name.begin(), name.end(), '/', '.');
    return static_cast<jclass>(env->CallObjectMethod(loader_, loadClass_, toJava(env, name)));
}

std::optional<JavaSide::Value> JniSide::call(const char* classPath, const char* method, const char* signature,
                                             std::span<const Value> arguments) {
    const Visit visit(machine_);
    JNIEnv* const env = visit.env();
    if (!env) return std::nullopt;
    const jclass owner = findClass(env, classPath);
    // With an exception pending most JNI functions must not be called, so a class that wasn't
    // found skips the lookup.
    const jmethodID id = threw(env) ? nullptr : env->GetStaticMethodID(owner, method, signature);
    if (threw(env) || !id) {
        engine::log("no Java method %s.%s", classPath, method);
        return std::nullopt;
    }
    std::vector<jvalue> values;
    for (const Value& value : arguments) values.push_back(argument(env, value));

    Value result = 0;
    switch (std::strchr(signature, ')')[1]) {
        case 'V':
            env->CallStaticVoidMethodA(owner, id, values.data());
            break;
        case 'Z':
            result = env->CallStaticBooleanMethodA(owner, id, values.data()) ? 1 : 0;
            break;
        case 'I':
            result = env->CallStaticIntMethodA(owner, id, values.data());
            break;
        default:
            result =
                fromJava(env, static_cast<jstring>(env->CallStaticObjectMethodA(owner, id, values.data())));
    }
    // The result counts only if nothing was thrown. Texts are already copied, so they outlast the
    // visit.
    if (!threw(env)) return result;
    engine::log("Java method %s.%s failed", classPath, method);
    return std::nullopt;
}
