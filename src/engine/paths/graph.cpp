/*
 * Default answers for graphs: no portal, nothing in the way, and paths that end at the node
 * itself.
 */
#include "engine/paths/graph.h"

namespace engine {

TYPE(Graph, Component);

std::optional<Portal> Graph::GetPortal(const Node&, const Node&) const { return std::nullopt; }
bool Graph::Linecast(glm::vec2, glm::vec2) const { return false; }
glm::vec3 Graph::GetEnd(const Node& node, glm::vec2) const { return node.point(); }

}  // namespace engine
