#include "engine/paint/Atlas.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <boost/json.hpp>
#include <cerrno>
#include <stdexcept>
#include <unordered_map>

#include "engine/app/Files.h"
#include "engine/app/Installation.h"
#include "engine/paint/AtlasFiles.h"

namespace engine {
namespace {

/// A part of the file.
struct FilePart {
    std::size_t From = 0, Size = 0;
};

/// Read in parts, when they are needed. It isn't mapped: all that was ever shown would then count as the
/// game's memory.
class PackedFile {
 public:
    explicit PackedFile(const std::filesystem::path& file)
        : _name(file.filename().string()), _descriptor(open(file.c_str(), O_RDONLY | O_CLOEXEC)) {
        struct stat info = {};
        if (_descriptor < 0 || fstat(_descriptor, &info) != 0) throw Damaged();
        _size = info.st_size;
    }
    ~PackedFile() { close(_descriptor); }
    PackedFile(const PackedFile&) = delete;
    PackedFile& operator=(const PackedFile&) = delete;

    std::size_t Size() const { return _size; }
    std::string Read(FilePart place) const {
        std::string part(place.Size, '\0');
        for (std::size_t done = 0; done < part.size();) {
            const ssize_t count = pread(_descriptor, &part[done], part.size() - done, place.From + done);
            if (count < 0 && errno == EINTR) continue;
            if (count <= 0) throw Damaged();
            done += count;
        }
        return part;
    }
    DamagedInstallation Damaged() const { return DamagedInstallation(_name + " is missing or damaged"); }

 private:
    std::string _name;
    int _descriptor;
    std::size_t _size = 0;
};

/// Keeps what was asked for lately. What has not been asked for while half of the budget filled up is
/// dropped.
class UnpackedLevels {
 public:
    using Key = std::size_t;  // where it lies in the file

    template <class Make>
    const Atlas::Level& Find(Key key, const Make& make) {
        if (auto found = _new.find(key); found != _new.end()) return found->second;
        auto known = _old.extract(key);
        Atlas::Level level = known ? std::move(known.mapped()) : make();
        constexpr std::size_t Budget = 16 << 20;
        if (_bytes > Budget / 2) {
            _old = std::exchange(_new, {});
            _bytes = 0;
        }
        _bytes += level.Pixels.size();
        return _new.emplace(key, std::move(level)).first->second;
    }

 private:
    std::unordered_map<Key, Atlas::Level> _new, _old;
    std::size_t _bytes = 0;  // of the new ones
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
    auto pixels = boost::json::value_to<std::array<std::uint16_t, 2>>(from.at("Pixels"));
    std::tie(picture.Width, picture.Height) = std::tuple_cat(pixels);
    picture.Opaque = from.at("Opaque").as_bool();
    return picture;
}

}  // namespace

struct Atlas::Data {
    explicit Data(const std::filesystem::path& folder) : File(folder / AtlasPixelsFile) {}

    std::array<FilePart, AtlasLevels> FindPacked(const boost::json::value& places) const {
        auto numbers = boost::json::value_to<std::array<std::size_t, 1 + AtlasLevels>>(places);
        std::array<FilePart, AtlasLevels> packed;
        std::size_t from = numbers[0];
        for (int level = 0; level < AtlasLevels; from += numbers[++level]) {
            packed[level] = {from, numbers[level + 1]};
            if (from + packed[level].Size > File.Size()) throw File.Damaged();
        }
        return packed;
    }

    PackedFile File;
    std::vector<Picture> Pictures;
    std::vector<std::array<FilePart, AtlasLevels>> Packed;  // of each picture
    std::unordered_map<std::string_view, const Picture*> ByName;
    UnpackedLevels Unpacked;
};

Atlas::Atlas(const std::filesystem::path& folder) {
    try {
        std::optional<std::string> text = ReadFile(folder / AtlasIndexFile);
        if (!text) throw std::runtime_error(std::string(AtlasIndexFile) + " is missing");
        _data = std::make_unique<Data>(folder);
        boost::json::value index = boost::json::parse(*text);
        for (auto& from : index.at("Pictures").as_array()) {
            _data->Pictures.push_back(ReadPicture(from));
            _data->Packed.push_back(_data->FindPacked(from.at("Packed")));
        }
    } catch (const std::exception& e) {
        throw DamagedInstallation("The pictures in " + folder.string() + " cannot be read: " + e.what());
    }
    for (const Picture& picture : _data->Pictures) _data->ByName[picture.Name] = &picture;
}

Atlas::~Atlas() = default;

Sprite Atlas::Find(std::string_view name) const {
    auto found = _data->ByName.find(name);
    return found == _data->ByName.end() ? Sprite() : Sprite(found->second);
}

std::span<const Picture> Atlas::Pictures() const { return _data->Pictures; }

const Atlas::Level& Atlas::Unpack(const Picture& picture, int level) const {
    const FilePart packed = _data->Packed.at(&picture - _data->Pictures.data())[level];
    return _data->Unpacked.Find(packed.From, [&] {
        const int width = picture.Width >> level, height = picture.Height >> level;
        return Level{width, height, UnpackPixels(_data->File.Read(packed), width, height)};
    });
}

}  // namespace engine
