#include "engine/audio/sound.h"

#include "engine/resources/resources.h"

namespace engine {
namespace {

const AssetKind sounds(typeid(Sound), "sounds", ".ogg", [](const ContentFile& file, const RecordType*) {
    return Shared<Asset>(Shared<Sound>::Make(file.Read()));
});

}  // namespace
}  // namespace engine
