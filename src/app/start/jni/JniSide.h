// The Java classes of a phone, or of any other Java virtual machine that loads the game.
#pragma once
#include <jni.h>

#include "app/phone/JavaSide.h"

class JniSide : public JavaSide {
public:
    /// On the thread that loads the library; false when the game's classes are missing.
    bool connect(JavaVM* machine, JNIEnv* env);
    std::optional<Value> call(const char* classPath, const char* method, const char* signature,
                              std::span<const Value> arguments) override;

private:
    jclass findClass(JNIEnv* env, const char* classPath) const;

    JavaVM* machine_ = nullptr;
    // Native threads look classes up where the application's own can't be found, so its loader is kept.
    jobject loader_ = nullptr;
    jmethodID loadClass_ = nullptr;
};
