#pragma once

#include <boost/json/object.hpp>
#include <filesystem>
#include <string>

#include "engine/base/Vector.h"

/// Puts the pictures of the park together. A drawing of content/art/shapes/park stands on the ground on its
/// shadow, and says itself what else belongs to it, in empty groups:
///
///     <g data-picture="🦆" data-foot="300 240" data-width="70" data-clip="Park_Swim"/>
///
/// That is a picture, an emoji or another drawing, whose foot (or data-middle, or data-top) is at that point,
/// in units from the upper left corner. It turns about that point. A drawing without a width keeps its own.
/// data-behind="yes" puts it behind the drawing, data-clip moves it, data-turn and data-grey make it look
/// broken, data-color dyes it.
///
///     <g data-ride="wagon.svg cart.svg" data-count="6" data-width="76" data-seconds="14" data-gap="58"
///        data-way="310,504 267,505 ..."/>
///
/// These go round and round on their way, in turn; without a gap they spread over it. data-shadow="none" on
/// the root is for what lies flat. data-drawing there names another drawing of that size, which is seen in
/// place of this one: that dresses it anew, and takes no memory; data-color dyes it, too.
class ParkPictures {
 public:
    explicit ParkPictures(std::filesystem::path shapes) : _shapes(std::move(shapes)) {}

    /// On which all that is made from now on stands; the usual one without a name.
    void SetShadow(const std::string& drawing) {
        _shadow = drawing.empty() ? "Park/shadow" : SpriteOf(drawing);
    }

    struct Look {
        boost::json::object Node;  // of a prefab
        float Top = 0, Width = 0;  // how high and wide it is, as seen on the screen, in world units
    };
    /// Throws a std::runtime_error that says what is wrong with it.
    Look Make(const std::string& drawing);

    /// The picture's name in the game. The art packer learns it from `Sprites`.
    std::string SpriteOf(const std::string& picture);
    const boost::json::object& Sprites() const { return _sprites; }

 private:
    struct Drawing;

    boost::json::object MakeRide(const Drawing& drawing, const std::string& group, float nearer);
    boost::json::object MakePart(const Drawing& drawing, const std::string& group, float nearer, int number);
    boost::json::object Renderer(const std::string& picture, float width, engine::Vector2 pivot);
    Drawing Read(const std::string& name) const;

    std::filesystem::path _shapes;
    std::string _shadow;
    boost::json::object _sprites;
};
