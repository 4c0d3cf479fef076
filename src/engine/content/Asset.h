#pragma once

#include <boost/describe/class.hpp>
#include <string>

namespace engine {

/// A base for records of the content that need to know their own name: the key by which content finds them.
class Asset {
 public:
    Asset() = default;
    explicit Asset(std::string name) : _name(std::move(name)) {}

    const std::string& Name() const { return _name; }

 private:
    friend class Content;
    std::string _name;
    BOOST_DESCRIBE_CLASS(Asset, (), (), (), ())
};

}  // namespace engine
