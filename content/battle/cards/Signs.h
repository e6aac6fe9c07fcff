// What is seen and heard on those whom a warcard touches: templates with a CardSign.
#pragma once

#include <string>
#include <string_view>

namespace Olvex::Content::Signs {

bool Has(std::string_view name); // as the cards' table names them: "Heal"
std::string TemplateOf(std::string_view name);

void Register();

} // namespace Olvex::Content::Signs
