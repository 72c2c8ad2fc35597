/*
 * Gives a renderer values of its own through a new parameter set filled by a callback;
 * SpriteColorProperty sends one at the start, on becoming visible and when its colour has changed.
 */
#include "environment/sprite_properties.h"

#include "engine/render/texture.h"

TYPE(MaterialPropertyModifier, engine::Component);
TYPE(SpriteColorProperty, MaterialPropertyModifier);
TYPE(NormalMapSprite, MaterialPropertyModifier);

void MaterialPropertyModifier::DoUpdateRenderer(engine::Renderer* r,
                                                const PropertyModifier& modify_delegate) {
    if (!r) return;
    engine::Parameters properties;
    // Nothing but the main texture is copied into the new set, so the callback has to give every
    // other value it wants there.
    if (const auto texture = r->GetProperties().GetTexture("_MainTex")) {
        properties.SetTexture("_MainTex", texture);
    } else {
        LogInfo("Main tex is null");
    }
    modify_delegate(properties);
    r->SetProperties(std::move(properties));
}

void SpriteColorProperty::UpdateRenderer() {
    DoUpdateRenderer(object().GetComponent<engine::SpriteRenderer>(),
                     [color = color2](engine::Parameters& values) { values.SetColor("_Color2", color); });
    _last_color = color2;
}

void SpriteColorProperty::Update() {
    if (color2 != _last_color) UpdateRenderer();
}
