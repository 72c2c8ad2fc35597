#include "gui/widgets.h"

#include "foundation/sprites/easy_sprites_collection.h"

void SetText(const Ref<engine::Label>& label, std::string text) {
    if (label) label->SetText(std::move(text));
}

void SetPicture(const Ref<engine::SpriteWidget>& widget, const Shared<engine::Sprite>& sprite) {
    if (!widget) return;
    widget->SetSprite(sprite);
    if (sprite) widget->FitSprite();
}

void SetPicture(const Ref<engine::SpriteWidget>& widget, const std::string& name) {
    if (widget) SetPicture(widget, name.empty() ? nullptr : EasySpritesCollection::GetSprite(name));
}

void SetUsable(const Ref<engine::Button>& button, bool usable) {
    if (!button) return;
    button->SetUsable(usable);
    button->SetState(usable ? engine::ButtonState::Normal : engine::ButtonState::Disabled, true);
}
