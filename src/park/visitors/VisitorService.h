#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// The people who walk through the park.
class VisitorService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// After the very first opening, and after each one; "OpenTarrowin" counts them.
    Signal<> OnFirstOpening, OnTarrowinOpened;

    /// The park has opened to visitors at least once.
    bool FirstOpened() const { return _save.FirstOpened; }
    /// It has opened today.
    bool IsOpen() const { return _save.FirstOpened; }

 private:
    struct VisitorServiceSaveData {
        bool FirstOpened = false;
        BOOST_DESCRIBE_CLASS(VisitorServiceSaveData, (), (FirstOpened), (), ())
    };

    VisitorServiceSaveData _save;  // scenes may say that it has opened
    BOOST_DESCRIBE_CLASS(VisitorService, (InitializableService), (), (), (_save))
};

}  // namespace game
