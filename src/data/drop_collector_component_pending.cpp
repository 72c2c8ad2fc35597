// What is declared and not built yet.
// clang-format off
#include "data/drop_collector_component.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// The bodies in this group hand their own qualified name to PENDING as plain text and give nothing
// back. The compiler does not check that text, so it has to follow by hand when a method is
// renamed.
auto DropCollectorComponent::StartComponent() -> void { PENDING("DropCollectorComponent::StartComponent"); }
auto DropCollectorComponent::UpdateComponent(float delta_time) -> void { PENDING("DropCollectorComponent::UpdateComponent"); }
auto DropCollectorComponent::OnTriggerEnter(engine::Collider& other) -> void { PENDING("DropCollectorComponent::OnTriggerEnter"); }
auto DropCollectorComponent::CheckDrop(Ref<DropResGameObject> drop) -> void { PENDING("DropCollectorComponent::CheckDrop"); }
