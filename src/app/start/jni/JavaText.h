// Texts between the game and Java.
#pragma once
#include <jni.h>

#include <string>
#include <string_view>

// They go through UTF-16: what Java calls UTF-8 stores characters beyond 16 bits in a way of its own.
jstring toJava(JNIEnv* env, std::string_view utf8);
/// Empty for null.
std::string fromJava(JNIEnv* env, jstring text);
