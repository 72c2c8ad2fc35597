/*
 * Keeps the tree of objects with their places, activity and components. An object owns its
 * components and children, and is itself listed with its parent or, as a root, with its scene.
 * World places are worked out on demand: a change calls Touch, which marks the object and those
 * below it, and the next reading calls Place. Changes of the tree or of the switch lead to
 * RefreshActivity, which finds the objects whose activity differs from before and tells their
 * components. Whoever calls EnterTree has to refresh afterwards.
 */
#include "engine/scene/scene_object.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/quaternion.hpp>
#include <glm/matrix.hpp>
#include <stdexcept>

#include "engine/core/log.h"
#include "engine/scene/routine_list.h"
#include "engine/scene/scene.h"

namespace engine {
namespace {

// Ids share maps with the game's own, which are positive; -1 means "none yet" there.
std::int64_t next_id = -2;

const glm::quat NO_ROTATION(1, 0, 0, 0);

}  // namespace

SceneObject& SceneObject::Create(std::string name, SceneObject* parent) {
    auto* object = new SceneObject(std::move(name));
    object->EnterTree(parent, parent ? nullptr : &Scenes::active());
    RefreshActivity({&object, 1});
    return *object;
}

SceneObject::SceneObject(std::string name) : name_(std::move(name)), id_(next_id--) {}

// Copies the object's own values only. Parent, scene, children and components stay empty for
// CopyTree and EnterTree to fill; the copy has an id of its own and starts inactive, so that a
// refresh can wake it. It isn't placed, as the cached world place is not taken over.
SceneObject::SceneObject(const SceneObject& other)
    : Tracked(other),
      name_(other.name_),
      id_(next_id--),
      local_position_(other.local_position_),
      local_rotation_(other.local_rotation_),
      local_scale_(other.local_scale_),
      layer_(other.layer_),
      placed_(false),
      tells_moves_(other.tells_moves_),
      active_self_(other.active_self_) {}

// Runs none of the last callbacks, which are the work of EndLife, and doesn't take the object off
// its parent's or scene's list.
SceneObject::~SceneObject() {
    for (Component* component : components_) delete component;
    for (SceneObject* child : children_) delete child;
}

// ---- Copies ----

SceneObject& SceneObject::Clone(SceneObject* parent) const {
    SceneObject* copy = nullptr;
    // The tracked members of components are only met on the way. Where a reference to one was copied before
    // it, the copy is made again, now knowing of them.
    std::vector<const Tracked*> members;
    for (int round = 0; round == 0 || (round == 1 && !members.empty()); ++round) {
        delete copy;
        Copying copying;
        // Everything known is announced before copying starts, because a reference may lead to an
        // object that is copied later than the one that holds it.
        ExpectCopies(copying);
        for (const Tracked* member : members) copying.Expect(*member);
        copy = CopyTree();
        members = copying.CopiedTooLate();
    }
    copy->EnterTree(parent, parent ? nullptr : &Scenes::active());
    RefreshActivity({&copy, 1});
    return *copy;
}

void SceneObject::ExpectCopies(Copying& copying) const {
    copying.Expect(*this);
    for (const Component* component : components_) copying.Expect(*component);
    for (const SceneObject* child : children_) child->ExpectCopies(copying);
}

SceneObject* SceneObject::CopyTree() const {
    auto* copy = new SceneObject(*this);
    try {
        // With the room made beforehand, push_back can't throw between making a component and
        // storing it, which would leak it.
        copy->components_.reserve(components_.size());
        for (const Component* component : components_) {
            const RecordType& type = component->type();
            if (!type.copy) throw std::logic_error(Join("a ", type.name, " can't be copied"));
            // The copy function works on the address of the whole object, which may differ from
            // that of its Component part when there are several bases. The cast to void gives the
            // first, and As leads back to the second.
            void* made = type.copy(dynamic_cast<const void*>(component));
            auto* made_component = static_cast<Component*>(type.As(made, Component::Type()));
            made_component->object_ = copy;
            made_component->type_ = &type;
            copy->components_.push_back(made_component);
        }
        copy->children_.reserve(children_.size());
        for (const SceneObject* child : children_) {
            SceneObject* made = child->CopyTree();
            made->parent_ = copy;
            copy->children_.push_back(made);
        }
    } catch (...) {
        // The destructor also frees the components and children that were already stored in the
        // unfinished copy.
        delete copy;
        throw;
    }
    return copy;
}

// ---- The tree ----

Scene* SceneObject::scene() const { return root().scene_; }

void SceneObject::SetLayerBelow(int layer) {
    SetLayer(layer);
    for (SceneObject* child : children_) child->SetLayerBelow(layer);
}

// Needs a parent or a scene. The holder of templates and those of loading scenes have neither, so
// this must not be called on them.
std::vector<SceneObject*>& SceneObject::Siblings() const {
    return parent_ ? parent_->children_ : scene_->roots_;
}

// Give either a parent or a scene, never both: only roots know their scene. An object that is
// already in a list must leave it first.
void SceneObject::EnterTree(SceneObject* parent, Scene* scene) {
    parent_ = parent;
    scene_ = scene;
    Siblings().push_back(this);
    Touch();
}

// The object must be in its list. Searching from the back, base() points one past the match, hence
// the step back: for the last of [a, b, c] it is the end, and one less is c. Parent and scene keep
// their old values.
void SceneObject::LeaveTree() {
    std::vector<SceneObject*>& siblings = Siblings();
    // Most of what goes came late.
    siblings.erase(std::find(siblings.rbegin(), siblings.rend(), this).base() - 1);
}

void SceneObject::SetParent(SceneObject* parent, Keep keep) {
    if (parent == parent_ || ended_) return;
    if (parent && parent->ended_) Destroy(this);  // it goes where its parent has gone
    if (parent && parent->IsBelow(*this)) {
        LogError("Can't put ", name_, " below itself");
        return;
    }
    const glm::vec3 old_position = position();
    const glm::quat old_rotation = rotation();
    const glm::vec3 old_scale = scale();
    // Read before the object moves, since afterwards the way up leads elsewhere. An object that
    // had no scene, such as a template, goes to the active one when it gets no parent.
    Scene* home = scene();
    LeaveTree();
    EnterTree(parent, parent ? nullptr : home ? home : &Scenes::active());
    if (keep == Keep::WorldPlace) {
        SetPosition(old_position);
        SetRotation(old_rotation);
        // World scale 2 below a parent of scale 4 gives a local 0.5. Where the parent's scale is 0
        // there is nothing to divide by, and the old value is taken as it is.
        const glm::vec3 above = parent ? parent->scale() : glm::vec3(1);
        const auto share = [](float whole, float part) { return part != 0 ? whole / part : whole; };
        SetLocalScale(
            {share(old_scale.x, above.x), share(old_scale.y, above.y), share(old_scale.z, above.z)});
    }
    SceneObject* self = this;
    RefreshActivity({&self, 1});
}

int SceneObject::sibling_index() const {
    const std::vector<SceneObject*>& siblings = Siblings();
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

// The index counts without the object itself: in [a, b, c], moving a to 1 gives [b, a, c]. A
// negative index means first.
void SceneObject::SetSiblingIndex(int index) {
    std::vector<SceneObject*>& siblings = Siblings();
    LeaveTree();
    siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
    TellReordered();
}

void SceneObject::TellReordered() {
    if (tells_moves_) {
        for (Component* component : components_) component->OnReordered();
    }
    for (SceneObject* child : children_) child->TellReordered();
}

SceneObject& SceneObject::root() const {
    const SceneObject* object = this;
    while (object->parent_) object = object->parent_;
    return const_cast<SceneObject&>(*object);
}

bool SceneObject::IsBelow(const SceneObject& other) const {
    for (const SceneObject* object = this; object; object = object->parent_) {
        if (object == &other) return true;
    }
    return false;
}

SceneObject* SceneObject::FindChild(std::string_view name) const {
    if (const std::size_t slash = name.find('/'); slash != std::string_view::npos) {
        // Only the nearest match for the first part is followed. If the b of "a/b" lies below
        // another a, the result is nullptr.
        SceneObject* child = FindChild(name.substr(0, slash));
        return child ? child->FindChild(name.substr(slash + 1)) : nullptr;
    }
    // Breadth first: the children of each object visited go to the end of the queue, so nearer
    // levels are compared before deeper ones.
    std::vector<SceneObject*> queue = children_;
    for (std::size_t i = 0; i < queue.size(); ++i) {
        SceneObject* next = queue[i];
        if (next->name_ == name) return next;
        queue.insert(queue.end(), next->children_.begin(), next->children_.end());
    }
    return nullptr;
}

// ---- Place ----

// An object that is not placed and has moved has only such objects below it, so the walk may end there.
void SceneObject::Touch() {
    // Components therefore hear of the first move only, and of no other until somebody reads the
    // place or clears the mark.
    if (!placed_ && moved_) return;
    placed_ = false;
    moved_ = true;
    if (tells_moves_) {
        for (Component* component : components_) component->OnMoved();
    }
    for (SceneObject* child : children_) child->Touch();
}

// Placing comes first because it also places all above. Otherwise an ancestor that is still marked
// would stop its next Touch early, and this object would never be marked as moved again.
void SceneObject::ClearMoved() {
    Place();
    moved_ = false;
}

// Fills the cached world place, parents first, so a placed object has only placed ones above it.
// Touch relies on that.
void SceneObject::Place() const {
    if (placed_) return;
    placed_ = true;
    glm::mat3 local(local_scale_.x, 0, 0, 0, local_scale_.y, 0, 0, 0, local_scale_.z);
    if (local_rotation_ != NO_ROTATION) local = glm::mat3_cast(local_rotation_) * local;
    if (!parent_) {
        axes_ = local;
        position_ = local_position_;
        return;
    }
    parent_->Place();
    axes_ = parent_->axes_ * local;
    // The parent's axes carry its scale and rotation: with the parent at x 10 and scale 2, a local
    // x of 3 lies at 10 + 2 * 3 = 16.
    position_ = parent_->position_ + parent_->axes_ * local_position_;
}

glm::vec3 SceneObject::position() const {
    Place();
    return position_;
}

const glm::mat3& SceneObject::axes() const {
    Place();
    return axes_;
}

void SceneObject::SetPosition(const glm::vec3& position) {
    SetLocalPosition(parent_ ? parent_->ToLocal(position) : position);
}

void SceneObject::SetXY(const glm::vec2& position) { SetPosition({position, this->position().z}); }

void SceneObject::SetLocalPosition(const glm::vec3& position) {
    if (position == local_position_) return;
    local_position_ = position;
    Touch();
}

// Made of the rotations alone, all the way up at each call; a mirroring scale above has no part in
// it.
glm::quat SceneObject::rotation() const {
    return parent_ ? parent_->rotation() * local_rotation_ : local_rotation_;
}

void SceneObject::SetRotation(const glm::quat& rotation) {
    // World rotation is parent times local, so the parent's inverse goes on the left. Quaternions
    // don't commute, and the other order would give a different turn.
    SetLocalRotation(parent_ ? glm::inverse(parent_->rotation()) * rotation : rotation);
}

void SceneObject::SetLocalRotation(const glm::quat& rotation) {
    if (rotation == local_rotation_) return;
    local_rotation_ = rotation;
    Touch();
}

float SceneObject::angle() const {
    const glm::quat q = rotation();
    const float degrees =
        glm::degrees(std::atan2(2 * (q.w * q.z + q.x * q.y), 1 - 2 * (q.y * q.y + q.z * q.z)));
    // atan2 answers from -180 to 180, so a quarter turn clockwise comes as -90 and goes out as
    // 270.
    return degrees < 0 ? degrees + 360 : degrees;
}

// Replaces the whole world rotation; a tilt around x or y is lost.
void SceneObject::SetAngle(float degrees) {
    SetRotation(glm::angleAxis(glm::radians(degrees), glm::vec3(0, 0, 1)));
}

// Many sets of angles describe the same rotation, so these may differ from the ones that were set.
glm::vec3 SceneObject::local_angles() const { return glm::degrees(glm::eulerAngles(local_rotation_)); }

void SceneObject::SetLocalAngles(const glm::vec3& degrees) {
    SetLocalRotation(glm::quat(glm::radians(degrees)));
}

glm::vec3 SceneObject::scale() const {
    Place();
    const glm::quat turn = rotation();
    if (turn == NO_ROTATION) return {axes_[0].x, axes_[1].y, axes_[2].z};
    // Undoing the rotation leaves the scale on the diagonal with its sign, which the lengths of
    // the axes would lose. A skew, as from a turned child below an unevenly scaled parent, sits
    // beside the diagonal and is dropped.
    const glm::mat3 straight = glm::transpose(glm::mat3_cast(turn)) * axes_;
    return {straight[0].x, straight[1].y, straight[2].z};
}

void SceneObject::SetLocalScale(const glm::vec3& scale) {
    if (scale == local_scale_) return;
    local_scale_ = scale;
    Touch();
}

glm::vec3 SceneObject::ToWorld(const glm::vec3& local_point) const {
    Place();
    return position_ + axes_ * local_point;
}

glm::vec3 SceneObject::ToLocal(const glm::vec3& world_point) const {
    Place();
    if (glm::determinant(axes_) == 0) return glm::vec3(0);  // flattened: all points are one
    return glm::inverse(axes_) * (world_point - position_);
}

// ---- Activity ----

void SceneObject::SetActive(bool active) {
    if (active == active_self_ || ended_) return;
    active_self_ = active;
    SceneObject* self = this;
    RefreshActivity({&self, 1});
}

void SceneObject::RefreshActivity(std::span<SceneObject* const> objects) {
    // Callbacks change the activity of others from inside; each call works on its own end of the list.
    static std::vector<Component*> changed;
    // The list serves as a stack. If this call holds entries 0 to 2, a call from one of its
    // callbacks starts at 3 and cuts the list back to 3 when it ends. Entries are reached by index
    // because such a call may move the storage.
    const std::size_t first = changed.size();
    for (SceneObject* object : objects) object->GatherChanged(changed);
    const std::size_t last = changed.size();
    for (std::size_t i = first; i < last; ++i) {
        if (!changed[i]->object_->active_) RoutineList::End(*changed[i]);
    }
    // A loop of its own, so that all the gathered components have gone through EnsureAwake before
    // the first is refreshed and its callbacks can look at the others.
    for (std::size_t i = first; i < last; ++i) changed[i]->EnsureAwake();
    for (std::size_t i = first; i < last; ++i) changed[i]->Refresh();
    changed.resize(first);
}

void SceneObject::GatherChanged(std::vector<Component*>& changed) {
    const bool active = active_self_ && !ended_ && (parent_ ? parent_->active_ : !Scenes::ending_);
    // What is below depends on this value only through its parent, so if it stays the same the
    // walk can end here. A newly added child has to be refreshed itself.
    if (active == active_) return;
    active_ = active;
    activations_ += active;
    changed.insert(changed.end(), components_.begin(), components_.end());
    for (SceneObject* child : children_) child->GatherChanged(changed);
}

void SceneObject::EndLife() {
    // Set before the refresh, which thereby switches off the whole tree below, and SetActive and
    // SetParent do nothing from now on.
    ended_ = true;
    SceneObject* self = this;
    RefreshActivity({&self, 1});
    // A callback may still add, remove and reorder, so they are gone through until all have ended.
    const auto end_all = [](const auto& list, auto end) {
        // Passes repeat until one meets nothing that hasn't ended, which catches entries that a
        // reorder moved to a place already passed. This needs End to set the mark on the
        // component.
        for (bool found = true; found;) {
            found = false;
            for (std::size_t i = 0; i < list.size(); ++i) {
                if (list[i]->ended_) continue;
                found = true;
                (list[i]->*end)();
            }
        }
    };
    end_all(components_, &Component::End);
    end_all(children_, &SceneObject::EndLife);
}

// ---- Components ----

Component& SceneObject::AddComponent(const RecordType& type) {
    if (!type.component || !type.create) throw std::invalid_argument(Join(type.name, " is no component"));
    // create answers with the address of the whole object, and As finds the Component part in it.
    auto* component = static_cast<Component*>(type.As(type.create(), Component::Type()));
    Attach(component, type);
    return *component;
}

// Takes ownership. Object, type and list entry are set before the component wakes up, so its first
// callbacks can already use them and find it among the others.
void SceneObject::Attach(Component* component, const RecordType& type) {
    component->object_ = this;
    component->type_ = &type;
    components_.push_back(component);
    tells_moves_ |= type.component->hears_moves;
    component->EnsureAwake();
    component->Refresh();
}

}  // namespace engine
