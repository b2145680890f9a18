// Reference counting: objects, owning references, weak handles and the autorelease pool.
#pragma once
#include <concepts>
#include <cstddef>
#include <memory>
#include <utility>

namespace engine {

/// A counted object. It starts with one reference, which `make` hands to the pool.
/// Main thread only.
class Object {
public:
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    void retain() { ++references_; }
    /// True when more than one reference is held.
    bool isShared() const { return references_ > 1; }
    void release();
    /// Gives one reference up at the end of the current step, not now.
    void releaseLater();

    /// Objects alive in the whole program; tests look for leaks with it.
    static size_t liveCount();

protected:
    Object();
    virtual ~Object();

private:
    template <class T>
    friend class WeakRef;
    std::shared_ptr<Object*> handle();

    int references_ = 1;
    std::shared_ptr<Object*> handle_;
};

/// Releases what was given up since the last call; the director calls it after each step.
void drainAutoreleasePool();

/// Makes an object that frees itself at the end of the step unless somebody keeps it.
template <std::derived_from<Object> T, class... Args>
T* make(Args&&... args) {
    T* object = new T(std::forward<Args>(args)...);
    object->releaseLater();
    return object;
}

/// `make` and `init(...)`; null when `init` fails.
template <std::derived_from<Object> T, class... Args>
T* makeInit(Args&&... args) {
    T* object = make<T>();
    return object->init(std::forward<Args>(args)...) ? object : nullptr;
}

/// An owning reference.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object) {
        if (object_) object_->retain();
    }
    Ref(const Ref& o) : Ref(o.object_) {}
    Ref(Ref&& o) noexcept : object_(std::exchange(o.object_, nullptr)) {}
    template <std::derived_from<T> U>
    Ref(const Ref<U>& o) : Ref(o.get()) {}
    ~Ref() {
        if (object_) object_->release();
    }
    Ref& operator=(Ref o) noexcept {
        std::swap(object_, o.object_);
        return *this;
    }

    T* get() const { return object_; }
    T* operator->() const { return object_; }
    T& operator*() const { return *object_; }
    operator T*() const { return object_; }

private:
    T* object_ = nullptr;
};

/// A handle that reads null once the object is gone.
template <class T>
class WeakRef {
public:
    WeakRef() = default;
    WeakRef(std::nullptr_t) {}
    WeakRef(T* object) : object_(object), handle_(object ? object->handle() : nullptr) {}

    T* get() const { return handle_ && *handle_ ? object_ : nullptr; }
    T* operator->() const { return get(); }
    explicit operator bool() const { return get() != nullptr; }

private:
    T* object_ = nullptr;
    std::shared_ptr<Object*> handle_;
};

}  // namespace engine
