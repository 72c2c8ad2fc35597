#include "world/look/wgo_mark.h"

TYPE(WGOMark, engine::Component);
TYPE(WGOSpriteInCanBeRemovedMode, engine::Component);

// What merely can be removed carries no sign.
void WGOMark::Draw(MarkType type) { spr->sprite = type == MarkType::IsRemoving ? s_is_removing : nullptr; }
