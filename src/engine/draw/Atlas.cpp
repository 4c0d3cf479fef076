#include "engine/draw/Atlas.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <boost/json.hpp>
#include <stdexcept>
#include <unordered_map>

#include "engine/app/Files.h"
#include "engine/draw/AtlasFiles.h"

namespace engine {
namespace {

/// A page's file, mapped into memory.
class PageFile {
 public:
    PageFile(const std::filesystem::path& file, int width, int height) {
        for (int level = 0; level < AtlasLevels; ++level, width /= 2, height /= 2) {
            Levels.push_back({width, height, nullptr});
            _size += 4 * std::size_t(width) * height;
        }
        int descriptor = open(file.c_str(), O_RDONLY | O_CLOEXEC);
        struct stat info = {};
        bool isWhole = descriptor >= 0 && fstat(descriptor, &info) == 0 && std::size_t(info.st_size) == _size;
        void* memory = isWhole ? mmap(nullptr, _size, PROT_READ, MAP_PRIVATE, descriptor, 0) : MAP_FAILED;
        if (descriptor >= 0) close(descriptor);
        if (memory == MAP_FAILED)
            throw std::runtime_error(file.filename().string() + " is missing or damaged");
        _memory = static_cast<std::uint8_t*>(memory);
        const std::uint8_t* next = _memory;
        for (Atlas::Level& level : Levels) {
            level.Pixels = next;
            next += 4 * std::size_t(level.Width) * level.Height;
        }
    }
    PageFile(PageFile&& other) noexcept
        : Levels(std::move(other.Levels)),
          _memory(std::exchange(other._memory, nullptr)),
          _size(other._size) {}
    ~PageFile() {
        if (_memory) munmap(_memory, _size);
    }

    std::vector<Atlas::Level> Levels;

 private:
    std::uint8_t* _memory = nullptr;
    std::size_t _size = 0;
};

template <std::size_t Count>
std::array<float, Count> Numbers(const boost::json::value& list) {
    return boost::json::value_to<std::array<float, Count>>(list);
}

Picture ReadPicture(const boost::json::value& from) {
    Picture picture;
    picture.Name = from.at("Name").as_string();
    auto size = Numbers<2>(from.at("Size"));
    picture.Size = {size[0], size[1]};
    auto trimmed = Numbers<4>(from.at("Trimmed"));
    picture.Trimmed = {trimmed[0], trimmed[1], trimmed[2], trimmed[3]};
    auto border = Numbers<4>(from.at("Border"));
    picture.Nine = {border[0], border[1], border[2], border[3]};
    picture.Page = from.at("Page").to_number<std::uint16_t>();
    auto pixels = boost::json::value_to<std::array<std::uint16_t, 4>>(from.at("Pixels"));
    std::tie(picture.X, picture.Y, picture.Width, picture.Height) = std::tuple_cat(pixels);
    picture.Opaque = from.at("Opaque").as_bool();
    return picture;
}

}  // namespace

struct Atlas::Data {
    std::vector<PageFile> Pages;
    std::vector<Picture> Pictures;
    std::unordered_map<std::string_view, const Picture*> ByName;
};

Atlas::Atlas(const std::filesystem::path& folder) : _data(std::make_unique<Data>()) {
    try {
        std::optional<std::string> text = ReadFile(folder / AtlasIndexFile);
        if (!text) throw std::runtime_error(std::string(AtlasIndexFile) + " is missing");
        boost::json::value index = boost::json::parse(*text);
        for (auto& size : index.at("Pages").as_array())
            _data->Pages.emplace_back(folder / AtlasPageFile(_data->Pages.size()),
                                      size.at(0).to_number<int>(), size.at(1).to_number<int>());
        for (auto& from : index.at("Pictures").as_array()) {
            Picture picture = ReadPicture(from);
            const Level& page = _data->Pages.at(picture.Page).Levels[0];
            if (picture.X + picture.Width > page.Width || picture.Y + picture.Height > page.Height)
                throw std::runtime_error(picture.Name + " lies outside of its page");
            _data->Pictures.push_back(std::move(picture));
        }
    } catch (const std::exception& e) {
        throw std::runtime_error("The pictures in " + folder.string() + " cannot be read: " + e.what());
    }
    for (const Picture& picture : _data->Pictures) _data->ByName[picture.Name] = &picture;
}

Atlas::~Atlas() = default;

Sprite Atlas::Find(std::string_view name) const {
    auto found = _data->ByName.find(name);
    return found == _data->ByName.end() ? Sprite() : Sprite(found->second);
}

std::span<const Picture> Atlas::Pictures() const { return _data->Pictures; }

std::size_t Atlas::PageCount() const { return _data->Pages.size(); }

std::span<const Atlas::Level> Atlas::Page(std::size_t page) const { return _data->Pages.at(page).Levels; }

}  // namespace engine
