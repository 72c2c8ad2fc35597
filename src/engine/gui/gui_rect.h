#pragma once

#include <string>

#include "engine/core/rect.h"
#include "engine/core/shared.h"
#include "engine/scene/scene_object.h"

namespace engine {

class Panel;

// Ties one side of a rectangle to another one: to the point at this share of its width (or height), and so
// many pixels right of (or above) it. Content may write "0.5+10" for a side tied to the rectangle above in
// the tree.
struct AnchorSide {
    Ref<SceneObject> target;
    bool to_parent = false;  // in place of a target
    float relative = 0;
    int absolute = 0;

    bool attached() const { return to_parent || target; }
    // The same with another distance.
    AnchorSide MovedTo(int absolute) const {
        AnchorSide moved = *this;
        moved.absolute = absolute;
        return moved;
    }
    void FromText(const std::string& text);
    bool operator==(const AnchorSide&) const = default;

    FIELDS(AnchorSide, target, to_parent, relative, absolute)
};

// What widgets and panels have in common: an area, an opacity that all below it share, and an anchor for each
// side. An anchored rectangle follows its targets late in every frame, and at once in UpdateAnchors.
class GuiRect : public Component {
public:
    // Its area in the coordinates of its own object.
    virtual Rect box() const = 0;
    // The same in those of another object.
    Rect BoxIn(const SceneObject& space) const;
    // Around all widgets of an object and below it. Of a clipped panel below it only the clip counts.
    static Rect BoundsBelow(const SceneObject& object, const SceneObject& space, Among among = Among::Active);

    virtual float alpha() const = 0;
    virtual void SetAlpha(float alpha) = 0;
    // Its own together with that of all above.
    float final_alpha() const;

    // The panel that draws it: its own or the nearest above.
    Panel* panel() const;

    const AnchorSide& left_anchor() const { return left_anchor_; }
    void SetLeftAnchor(const AnchorSide& anchor) { SetArea(left_anchor_, anchor); }
    const AnchorSide& right_anchor() const { return right_anchor_; }
    void SetRightAnchor(const AnchorSide& anchor) { SetArea(right_anchor_, anchor); }
    const AnchorSide& bottom_anchor() const { return bottom_anchor_; }
    void SetBottomAnchor(const AnchorSide& anchor) { SetArea(bottom_anchor_, anchor); }
    const AnchorSide& top_anchor() const { return top_anchor_; }
    void SetTopAnchor(const AnchorSide& anchor) { SetArea(top_anchor_, anchor); }
    bool anchored() const;
    void DetachAnchors();
    bool UpdateAnchors();  // answers whether it had to move
    // Of this object and all below it, inactive ones included, parents first.
    static void UpdateAnchorsBelow(const SceneObject& object);

    // Draws it anew, and what is tied to it, although nothing that it knows of has changed.
    void Refresh() { Note(true, true); }

    void OnEnable() override;
    void OnDisable() override;
    void OnMoved() override;
    void OnReordered() override;

protected:
    GuiRect() = default;
    GuiRect(const GuiRect&) = default;

    // Give a field a new value and take note when that changes how it looks, or also which area it takes.
    template <class T>
    void SetLook(T& field, const std::type_identity_t<T>& value) {
        if (field == value) return;
        field = value;
        Note(true, false);
    }
    template <class T>
    void SetArea(T& field, const std::type_identity_t<T>& value) {
        if (field == value) return;
        field = value;
        Note(true, true);
    }
    void Note(bool looks_different, bool takes_other_area);

    // Takes a new area, in whole pixels of the object above.
    virtual void SetBox(const Rect& box) = 0;

private:
    friend class Gui;

    // What the interface knows of it while it is active.
    struct Record {
        std::uint32_t place = 0;  // in the list of all active ones, from 1 on
        bool noted = false;
        bool looks_different = false;
        Ref<Panel> drawn_by;
    };
    Fresh<Record> record_;

    AnchorSide left_anchor_;
    AnchorSide right_anchor_;
    AnchorSide bottom_anchor_;
    AnchorSide top_anchor_;

    FIELDS(GuiRect, left_anchor_, right_anchor_, bottom_anchor_, top_anchor_)
};

}  // namespace engine
