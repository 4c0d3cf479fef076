#include "core/items/ItemCatalogue.h"

#include <stdexcept>

#include "core/localization/Loca.h"
#include "core/localization/StringTable.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(ItemKind);

namespace {

/// Filled before main begins and never changed afterwards.
std::vector<ItemCatalogue::Source>& Sources() {
    static std::vector<ItemCatalogue::Source> sources;
    return sources;
}

Shared<const ItemKind> InContent(const std::string& identifier) {
    return App::Content().TryGet<ItemKind>(identifier);
}

const ItemCatalogue::Source* SourceOf(const std::string& identifier) {
    for (auto& source : Sources()) {
        if (source.Icon(identifier)) return &source;
    }
    return nullptr;
}

Shared<InventoryItemStackable> NewStackOf(const std::string& className) {
    const RegisteredType* type = RegisteredType::Find(className);
    if (!type || !type->MakeRecord) return nullptr;
    std::shared_ptr<void> stack = type->MakeRecord();
    auto* item = CastRecord(type->Table(), stack.get(), typeid(InventoryItemStackable));
    if (!item) return nullptr;
    return Shared(std::shared_ptr<InventoryItemStackable>(stack, static_cast<InventoryItemStackable*>(item)));
}

}  // namespace

void ItemId::CheckContent() const {
    if (!empty() && !ItemCatalogue::Knows(*this))
        throw std::runtime_error("there is no item \"" + *this + "\"; content/items.json lists them");
}

void ItemKind::CheckContent() const {
    if (!NewStackOf(Stack)) throw std::runtime_error("there is no kind of stack \"" + Stack + "\"");
    if (!Icon) return;
    CheckText("Shop", Name());
    CheckText("ItemDescriptions", Name());
}

bool ItemCatalogue::Add(const Source& source) {
    Sources().push_back(source);
    return true;
}

bool ItemCatalogue::Knows(const std::string& identifier) {
    return InContent(identifier) || SourceOf(identifier);
}

Sprite ItemCatalogue::Icon(const std::string& identifier) {
    if (auto kind = InContent(identifier)) return kind->Icon;
    auto* source = SourceOf(identifier);
    return source ? *source->Icon(identifier) : Sprite();
}

std::string ItemCatalogue::Name(const std::string& identifier) {
    if (InContent(identifier)) return Loca::Get(LocaTable::Shop, identifier);
    auto* source = SourceOf(identifier);
    return source ? source->Name(identifier) : "";
}

Shared<InventoryItemStackable> ItemCatalogue::NewStack(const std::string& identifier) {
    if (auto kind = InContent(identifier)) {
        auto stack = NewStackOf(kind->Stack);
        stack->Identifier = identifier;
        return stack;
    }
    auto* source = SourceOf(identifier);
    return source ? source->NewStack(identifier) : nullptr;
}

}  // namespace game
