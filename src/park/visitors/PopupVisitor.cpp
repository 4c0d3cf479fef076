#include "park/visitors/PopupVisitor.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "park/visitors/VisitorService.h"

namespace game {

REGISTER(PopupVisitor);

void PopupVisitor::Fill() {
    auto& visitors = GetService<VisitorService>();
    std::string text = Loca::Get("BeautifyPopups", "beautify_visitor_description");
    text = Loca::Filled(std::move(text), "%%MIN%%", Loca::Number(visitors.SpawnInterval()));
    text = Loca::Filled(std::move(text), "%%AMOUNT%%", Loca::Number(visitors.SpawnAmount()));
    _descriptionText->SetText(text);
    ShowAmount();
    visitors.OnVisitor.Add(this, &PopupVisitor::ShowAmount);
}

void PopupVisitor::ShowAmount() { _visitorAmountText->SetText(GetService<VisitorService>().AmountText()); }

}  // namespace game
