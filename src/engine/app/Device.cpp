#include "engine/app/Device.h"

#include <unistd.h>

#include <boost/uuid/random_generator.hpp>
#include <boost/uuid/uuid_io.hpp>
#include <fstream>

#include "engine/app/Files.h"
#include "engine/base/HashOf.h"
#include "engine/base/Log.h"

namespace engine {
namespace {

std::string FirstLine(const std::filesystem::path& file) {
    std::string line;
    std::getline(std::ifstream(file), line);
    return line.substr(0, line.find('\0'));  // what the firmware says ends with a zero
}

std::string Model() {
    std::string model = FirstLine("/sys/class/dmi/id/product_name");
    return model.empty() ? FirstLine("/sys/firmware/devicetree/base/model") : model;
}

std::string OperatingSystem() {
    constexpr std::string_view Key = "PRETTY_NAME=";
    std::ifstream release("/etc/os-release");
    for (std::string line; std::getline(release, line);) {
        if (!line.starts_with(Key)) continue;
        line.erase(0, Key.size());
        std::erase(line, '"');
        return line;
    }
    return "";
}

/// For machines without a number of their own. It lies beside the game's folder, so that it outlives that.
std::string RememberedIdentifier() {
    std::filesystem::path file = UserDataFolder("tarrowin-device");
    std::string identifier = FirstLine(file);
    if (!identifier.empty()) return identifier;
    identifier = to_string(boost::uuids::random_generator()());
    if (!WriteFile(file, identifier + "\n"))
        Log::Warning("[Device] ", file.string(), " could not be written, so this device will seem a new one");
    return identifier;
}

/// The machine's own number is meant to stay on it, so only a hash is told.
std::string UniqueIdentifier() {
    std::string machine = FirstLine("/etc/machine-id");
    if (machine.size() != 32) return RememberedIdentifier();  // empty, or "uninitialized"
    return HashOf("tarrowin/" + machine + "/" + std::to_string(::getuid()));
}

}  // namespace

Device ThisDevice(Device known) {
    if (known.Model.empty()) known.Model = Model();
    if (known.OperatingSystem.empty()) known.OperatingSystem = OperatingSystem();
    if (known.UniqueIdentifier.empty()) known.UniqueIdentifier = UniqueIdentifier();
    return known;
}

}  // namespace engine
