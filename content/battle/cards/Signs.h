// The signs over everybody whom a warcard affects: templates with a CardSign, which show glyphs and play a sound.
#pragma once

#include <string>
#include <string_view>

namespace Olvex::Content::Signs {

bool Has(std::string_view name); // whether there is a sign with this name, such as "Heal"
std::string TemplateOf(std::string_view name);

void Register();

} // namespace Olvex::Content::Signs
