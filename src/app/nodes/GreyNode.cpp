/*
 * Shows a node or a whole subtree in grey, or normally again, by handing the fitting shader
 * function to one recursive walk.
 */
#include "app/nodes/GreyNode.h"

#include "engine/draw/Renderer.h"
#include "engine/scene/Node.h"

using namespace engine;

// `skipped` counts direct children only; deeper levels get −1, which never counts down to 0. With
// 1, the first child is changed, the second left out, and the others follow at −1 and below.
static void changeTree(Node* node, int skipped, void (*change)(Node*)) {
    change(node);
    int turn = skipped;
    for (const Ref<Node>& child : node->children())
        if (turn-- != 0) changeTree(child, -1, change);
}

void addSpriteGray(Node* node) {
    // Created at the first use, shared by all grey nodes and never destroyed.
    static const Ref<Shader>& grey = *new Ref<Shader>(Shader::create(R"(
        void main() {
            vec4 color = texture2D(u_texture, v_uv);
            gl_FragColor = vec4(vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), color.a);
        })"));
    node->setShader(grey);
}

void removeSpriteGray(Node* node) {
    node->setShader(nullptr);
}

void addSpriteGrayAndChild(Node* node, int skipped) {
    changeTree(node, skipped, addSpriteGray);
}

void removeSpriteGrayAndChild(Node* node, int skipped) {
    changeTree(node, skipped, removeSpriteGray);
}
