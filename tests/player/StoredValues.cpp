/*
 * Flattens the save into a map from the path of each element to its value. List descends through
 * the elements and also into XML documents that are stored as text in one. If two values get the
 * same path, the later one replaces the earlier.
 */
#include "tests/player/StoredValues.h"

#include "framework/core/plugins/GameSecrets.h"
#include "framework/io/SecurePlayerPrefs.h"
#include "framework/io/XmlDocument.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Testing {

using namespace Framework::IO;

namespace {

// An item of a list is called by its id, if it has one: its place changes with the catalogue.
std::string NameOf(const XmlElement& element) {
    for (const char* id : {"Id", "Ed"}) {
        if (const XmlElement* child = element.FindChild(id)) return *child->GetAttribute("V");
    }
    return element.name();
}

void List(const XmlParent& parent, const std::string& way, std::map<std::string, std::string>& values) {
    for (const auto& child : parent.children()) {
        const std::string place = way + "/" + NameOf(*child);
        if (const std::string* value = child->GetAttribute("V")) values[place] = *value;
        // The inner document continues the path of its element: a root "Cash" with V="5" inside
        // "/Save/Data" becomes "/Save/Data/Cash" with the value "5".
        if (child->value().starts_with("<?xml")) {
            XmlDocument inner;
            inner.LoadXml(child->value());
            List(inner, place, values);
        } else if (!child->value().empty()) {
            values[place] = child->value();
        }
        List(*child, place, values);
    }
}

} // namespace

std::map<std::string, std::string> StoredValues() {
    XmlDocument save;
    save.LoadXml(
        SecurePlayerPrefs::GetString(Game::SaveGame::UsualKey, Plugins::GameSecrets::instance().saveSecretKey()));
    std::map<std::string, std::string> values;
    List(save, "", values);
    return values;
}

} // namespace Olvex::Testing
