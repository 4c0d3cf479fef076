#include "guilds/windows/Pennant.h"

#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(Pennant);

/// The amounts of colours, cuts and patterns have no common divisor: each guild differs from the next in all
/// three, and all ways to combine them come up.
void Pennant::Show(std::int32_t guildId, const std::string& tag) {
    auto id = static_cast<std::uint32_t>(guildId);
    const PennantCut& cut = _cuts[id % _cuts.size()];
    _cloth->SetSprite(cut.Cloth);
    _cloth->SetColor(_colors[id % _colors.size()]);
    _over->SetSprite(cut.Over);
    std::size_t pattern = id % (_patterns.size() + 1);
    _pattern->SetActive(pattern < _patterns.size());
    if (pattern < _patterns.size()) _pattern->SetSprite(_patterns[pattern]);
    _tag->SetText(tag);
    _whole->SetLocalScale(Need<Area>().Size().x / _whole->Need<Area>().Size().x);
}

}  // namespace game
