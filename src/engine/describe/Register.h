#pragma once

#include "engine/describe/Describe.h"
#include "engine/draw/SpriteSpelling.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

/// Makes a described class known by name: a component to prefabs and scenes, a record to content and saves.
/// Stands in the class's .cpp file, at namespace scope.
#define REGISTER(Class) REGISTER_SAVED(Class, "")

/// The same for a record that saves name otherwise than the code does: "Its.Namespace.Name, its.module".
#define REGISTER_SAVED(Class, savedTag) REGISTER_AS(Class, savedTag, __COUNTER__)
#define REGISTER_AS(Class, savedTag, number) REGISTER_NUMBERED(Class, savedTag, number)
#define REGISTER_NUMBERED(Class, savedTag, number)          \
    [[maybe_unused]] static const bool registered##number = \
        ::engine::RegisteredType::Add(::engine::describe::Registered<Class>(savedTag))

namespace engine::describe {

template <class Reference, class T>
void FillReference(TypeTable& table) {
    table.Form = TypeTable::Form::Reference;
    table.Target = [](const void* reference) -> Owner* {
        T* target = static_cast<const Reference*>(reference)->Get();
        if constexpr (std::is_base_of_v<Owner, T>) {
            return target;
        } else {
            return dynamic_cast<Owner*>(target);
        }
    };
    table.Redirect = [](void* reference, Owner* target) {
        *static_cast<Reference*>(reference) = Reference(dynamic_cast<T*>(target));
    };
    table.PointAt = [](void* reference, SceneObject& object) {
        T* target = nullptr;
        if constexpr (std::is_same_v<T, SceneObject>) {
            target = &object;
        } else {
            target = object.Get<T>();
        }
        *static_cast<Reference*>(reference) = Reference(target);
        return target != nullptr;
    };
}

template <class T>
void Fill(TypeTable& table, Ref<T>*) {
    FillReference<Ref<T>, T>(table);
}

template <class T>
void Fill(TypeTable& table, Optional<T>*) {
    FillReference<Optional<T>, T>(table);
    table.MayBeOpen = true;
}

template <class T>
void Fill(TypeTable& table, Template<T>*) {
    table.Form = TypeTable::Form::Prefab;
    table.SetPrefab = [](void* slot, std::shared_ptr<const Prefab> prefab) {
        *static_cast<Template<T>*>(slot) = Template<T>(std::move(prefab));
    };
    table.FitsPrefab = [](const void* slot) {
        if constexpr (std::is_same_v<T, SceneObject>) {
            return true;
        } else {
            auto& prefab = *static_cast<const Template<T>*>(slot);
            return !prefab || prefab.Prefab().Tree().template Get<T>() != nullptr;
        }
    };
    table.PrefabType = TypeName<T>();
}

}  // namespace engine::describe
