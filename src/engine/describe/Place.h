#pragma once

#include <string>
#include <string_view>

namespace engine {

/// Where a value stands in a text: "lines.json: Plant.Levels[2]". It names only its own part and points to
/// the value that it is in, so a reader makes one for each value at no cost; the text is put together when
/// there is something to say. Lives no longer than the one that it points to.
class Place {
 public:
    Place(std::string_view root) : _name(root) {}
    Place(const std::string& root) : _name(root) {}
    Place(const char* root) : _name(root) {}
    Place(const Place& record, std::string_view member) : _in(&record), _name(member) {}
    Place(const Place& list, std::size_t element) : _in(&list), _element(element) {}

    std::string Text() const {
        if (!_in) return std::string(_name);
        if (_name.empty()) return _in->Text() + "[" + std::to_string(_element) + "]";
        return _in->Text() + "." + std::string(_name);
    }

 private:
    const Place* _in = nullptr;
    std::string_view _name;
    std::size_t _element = 0;
};

}  // namespace engine
