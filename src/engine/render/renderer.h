#pragma once

#include "engine/core/rect.h"
#include "engine/core/shared.h"
#include "engine/render/material.h"
#include "engine/render/sorting_layer.h"
#include "engine/scene/component.h"

namespace engine {

class Batch;
class Camera;

// Something that a camera sees. It is drawn by sorting layer, then by order, then by the depth of its object:
// what lies farther back comes first.
class Renderer : public Component {
public:
    SortingLayer sorting_layer;
    std::int32_t sorting_order = 0;

    // The material it shares with others; none means the ordinary one.
    Shared<Material> material;
    const Material& shown_material() const { return material ? *material : *Material::Default(); }
    // Its own copy of the material, made at the first call. Copies of this renderer share it.
    Material& OwnMaterial();

    // Values of this renderer alone, which leave the shared material untouched.
    virtual Parameters GetProperties() const { return properties_; }
    virtual void SetProperties(Parameters properties) { properties_ = std::move(properties); }

    // The part of the world that it covers.
    virtual Rect bounds() const = 0;
    // A quick first look: false when it surely covers nothing of the area.
    virtual bool MayCover(const Rect&) const { return true; }
    // Whether a camera saw it when the last frame was drawn.
    bool visible() const { return *visible_; }

    void OnEnable() override;
    void OnDisable() override;

protected:
    friend class Camera;

    // Called right after bounds(), by each camera that sees it.
    virtual void Draw(Batch& batch) const = 0;

    // Values of the material and of this renderer together.
    Parameters::Shape shape() const;
    // How far the top leans to a side at the most, in heights of the picture.
    float most_lean() const;

private:
    bool ReportSight() const;

    Fresh<std::uint32_t> place_;  // in the list of all renderers, from 1 on
    Fresh<bool> seen_;            // while a frame is drawn
    Fresh<bool> visible_;
    bool own_material_ = false;
    Parameters properties_;

    FIELDS(Renderer, sorting_layer, sorting_order, material)
};

// For components that want to know when a renderer on their object comes into sight or leaves it.
class SightListener {
public:
    virtual ~SightListener() = default;
    virtual void OnBecameVisible() {}
    virtual void OnBecameInvisible() {}
};

// Draws all renderers below its object as one: they keep their order among each other, and the group's own
// layer, order and depth decide what the whole covers.
class SortingGroup : public Component {
public:
    SortingLayer sorting_layer;
    std::int32_t sorting_order = 0;

    void OnEnable() override;
    void OnDisable() override;

    FIELDS(SortingGroup, sorting_layer, sorting_order)
};

}  // namespace engine
