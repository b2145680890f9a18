/*
 * Checks the life of nodes in a scene, the order of siblings and the geometry of a node. Probe
 * writes entries, exits, updates and its destruction into a log, so a single string shows both
 * what happened and in which order. The fixture runs a scene and drives the director step by step.
 * The geometry tests at the end need neither scene nor director.
 */
#include "engine/scene/Node.h"

#include <gtest/gtest.h>

#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"

using namespace engine;

namespace {

/// Writes what happens to it into a log.
class Probe : public Node {
public:
    static Probe* create(std::string& log, std::string name) {
        // The log is set after construction, so a probe can't write from its constructor. The
        // private destructor keeps probes off the stack and leaves their end to the reference
        // count.
        Probe* probe = make<Probe>();
        probe->log_ = &log;
        probe->name_ = std::move(name);
        return probe;
    }
    void onEnter() override {
        *log_ += "+" + name_;
        Node::onEnter();
        if (entered) entered();
    }
    void onExit() override {
        Node::onExit();
        *log_ += "-" + name_;
    }
    void update(float) override { *log_ += name_; }

    std::function<void()> entered;

private:
    ~Probe() override { *log_ += "~" + name_; }
    template <std::derived_from<Object> T, class... Args>
    friend T* engine::make(Args&&... args);

    std::string* log_ = nullptr;
    std::string name_;
};

class NodeTest : public testing::Test {
protected:
    void SetUp() override { Director::instance().runScene(scene); }
    // Probes write into the log of this fixture until they are gone.
    void TearDown() override {
        // The fixture and the director both hold the scene, and both must let go while the log
        // still exists.
        scene = nullptr;
        Director::shutDown();
    }
    void steps(int count) {
        for (int i = 0; i < count; ++i) Director::instance().frame();
    }

    std::string log;
    Ref<Scene> scene = Scene::create();
};

std::string tagsOf(const Node& node) {
    std::string tags;
    for (const Node* child : node.children()) tags += std::to_string(child->tag());
    return tags;
}

}  // namespace

TEST_F(NodeTest, RunsOnAfterRemovingItselfAndDiesAtTheEndOfTheStep) {
    Probe* node = Probe::create(log, "n");
    scene->addChild(node);
    node->scheduleOnce(
        "leave",
        [&, node](float) {
            // The scene held the only lasting reference, so from here on the node lives just until
            // the end of the step. Its log shows the exit at once, "alone" next and "~n" last. The
            // update, the action and the timer set after the removal leave no trace.
            scene->removeAllChildren();
            log += node->isRunning() ? "running" : "alone";
            node->scheduleOnce(
                "never", [&](float) { log += "never"; }, 0);
        },
        0);
    node->scheduleUpdate();
    node->runAction(call([&] { log += "action"; }));
    steps(3);
    EXPECT_EQ(log, "+n-nalone~n");
}

TEST_F(NodeTest, ChildrenEnterOnceWhereverTheyAreAdded) {
    Probe *parent = Probe::create(log, "p"), *first = Probe::create(log, "a");
    Node* second = Probe::create(log, "b");
    // The second child is added while the parent is still entering its children. It could be
    // entered by addChild() and again by that walk, but "+b" may appear once.
    first->entered = [&] { parent->addChild(second); };
    parent->addChild(first);
    EXPECT_EQ(log, "");
    scene->addChild(parent);
    EXPECT_EQ(log, "+p+a+b");
    // Moving a running node to another running parent is neither an exit nor an entry, so the log
    // stays as it is. The first child then also survives the removal of its old parent.
    scene->addChild(first);
    EXPECT_EQ(first->parent(), scene);
    parent->removeFromParent();
    EXPECT_EQ(log, "+p+a+b-b-p");
}

TEST_F(NodeTest, TimersAndActionsBeginOnEntryAndEndWithRemoval) {
    const Ref<Probe> node = Probe::create(log, "u");
    node->scheduleUpdate();
    node->runAction(sequence({delay(2 * Director::kStep), call([&] { log += "!"; })}));
    // Outside a scene no time passes, so these five steps must not use up the delay.
    steps(5);
    EXPECT_EQ(log, "");
    node->setVisible(false);
    scene->addChild(node);
    steps(3);
    // After the entry "+u" come three updates, and the callback follows the second one, when the
    // delay of two steps is over. Being hidden changes nothing.
    EXPECT_EQ(log, "+uuu!u");
    log.clear();
    node->removeFromParent();
    scene->addChild(node);
    steps(3);
    // Removal drops the timers and actions for good, so entering again brings back neither.
    EXPECT_EQ(log, "-u+u");
}

TEST_F(NodeTest, ChildrenLieByZThenByTimeOfAdding) {
    const std::pair<int, int> tagsAndZ[] = {{1, 5}, {2, 0}, {3, -1}, {4, 0}};
    for (const auto& [tag, z] : tagsAndZ) scene->addChild(Node::create(), z, tag);
    EXPECT_EQ(tagsOf(*scene), "3241");
    // Setting even the same z again puts the node behind its equals in z, so 2 now comes after 4.
    scene->childByTag(2)->setZ(0);
    EXPECT_EQ(tagsOf(*scene), "3421");
    // The list changes during the loop, which must still visit just the four children it began
    // with. The new ones have the odd tag 7 and would be removed if the loop reached them.
    for (Node* child : scene->children()) {
        if (child->tag() % 2)
            child->removeFromParent();
        else
            scene->addChild(Node::create(), 0, 7);
    }
    EXPECT_EQ(tagsOf(*scene), "4277");
}

TEST(NodePlace, PivotAndCornerFollowTheKindOfNode) {
    const struct {
        const char* name;
        bool corner;
        Vec2 anchor;
        void (*change)(Node&);
        Rect box;
    } cases[] = {
        {"centred", false, {0.5f, 0.5f}, [](Node&) {}, {-10, 10, 40, 20}},
        {"centred, scaled", false, {0.5f, 0.5f}, [](Node& n) { n.setScale(2); }, {-30, 0, 80, 40}},
        {"corner", true, {0.5f, 0.5f}, [](Node&) {}, {10, 20, 40, 20}},
        {"corner, scaled about its centre",
         true,
         {0.5f, 0.5f},
         [](Node& n) { n.setScale(0.5f); },
         {20, 25, 20, 10}},
        {"corner, scaled about its own pivot",
         true,
         {0, 1},
         [](Node& n) { n.setScale(0.5f); },
         {10, 30, 20, 10}},
        {"turned right", false, {0, 0}, [](Node& n) { n.setRotation(90); }, {10, -20, 20, 40}},
        {"mirrored", false, {0, 0}, [](Node& n) { n.setTurn(180); }, {-30, 20, 40, 20}},
    };
    for (const auto& c : cases) {
        const Ref<Node> node = Node::create();
        node->setContentSize({40, 20});
        node->setAnchor(c.anchor);
        node->setPositionIsCorner(c.corner);
        node->setPosition(10, 20);
        c.change(*node);
        const Rect box = node->boundingBox();
        EXPECT_NEAR(box.x, c.box.x, 1e-4) << c.name;
        EXPECT_NEAR(box.y, c.box.y, 1e-4) << c.name;
        EXPECT_NEAR(box.width, c.box.width, 1e-4) << c.name;
        EXPECT_NEAR(box.height, c.box.height, 1e-4) << c.name;
    }
}

TEST(NodePlace, PointsGoToTheWorldAndBackThroughScaledParents) {
    const Ref<Node> parent = Node::create(), child = Node::create();
    parent->setContentSize({100, 100});
    parent->setAnchor({0.5f, 0.5f});
    parent->setPosition(200, 100);
    parent->setScale(2);
    parent->addChild(child);
    child->setPosition(10, 0);
    // The parent's corner lies at 200 - 100 and 100 - 100. The point is (11, 1) in the parent,
    // doubled (22, 2), and so (122, 2) in the world.
    EXPECT_EQ(child->nodeToWorld({1, 1}), (Vec2{122, 2}));
    EXPECT_EQ(child->worldToNode({122, 2}), (Vec2{1, 1}));
}
