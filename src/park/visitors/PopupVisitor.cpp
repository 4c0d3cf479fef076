#include "park/visitors/PopupVisitor.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "park/visitors/VisitorService.h"

namespace game {

REGISTER(PopupVisitor);

void PopupVisitor::Fill() {
    Refresh();
    GetService<VisitorService>().OnVisitor.Add(this, &PopupVisitor::Refresh);
}

/// Whoever looks in on a full park would wait for the next ones in vain, and water for nobody.
void PopupVisitor::Refresh() {
    auto& visitors = GetService<VisitorService>();
    const bool isFull = visitors.GetVisitor() >= visitors.GetVisitorTotalMaximum();
    std::string text =
        Loca::Get("BeautifyPopups", isFull ? "beautify_visitor_full" : "beautify_visitor_description");
    text = Loca::Filled(std::move(text), "%%MIN%%", Loca::Number(visitors.SpawnInterval()));
    text = Loca::Filled(std::move(text), "%%AMOUNT%%", Loca::Number(visitors.SpawnAmount()));
    _descriptionText->SetText(text);
    _visitorAmountText->SetText(visitors.AmountText());
}

}  // namespace game
