#include "engine/scene/Object.h"

#include <vector>

#include "engine/scene/ObjectList.h"

namespace engine {
namespace {

size_t liveObjects = 0;
ObjectList* objectList = nullptr;

std::vector<Object*>& pool() {
    static std::vector<Object*> objects;
    return objects;
}

}  // namespace

void listObjectsIn(ObjectList* list) {
    objectList = list;
}

Object::Object() {
    ++liveObjects;
    if (objectList) objectList->insert(this);
}
Object::~Object() {
    --liveObjects;
    if (objectList) objectList->erase(this);
}

size_t Object::liveCount() {
    return liveObjects;
}

void Object::release() {
    if (--references_ > 0) return;
    if (handle_) *handle_ = nullptr;
    // A destructor may take and drop references to the object; they must not delete it again.
    references_ = 1 << 30;
    delete this;
}

void Object::releaseLater() {
    pool().push_back(this);
}

std::shared_ptr<Object*> Object::handle() {
    if (!handle_) handle_ = std::make_shared<Object*>(this);
    return handle_;
}

void drainAutoreleasePool() {
    std::vector<Object*>& objects = pool();
    // Destructors give up more references while this runs.
    for (size_t i = 0; i < objects.size(); ++i) objects[i]->release();
    objects.clear();
}

}  // namespace engine
