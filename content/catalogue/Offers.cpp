#include "content/catalogue/Catalogue.h"
#include "content/catalogue/Ids.h"
#include "game/database/offers/SubscriptionCardEntity.h"

namespace Olvex::Content {

using namespace Game;
using Engine::Object;

void BuildOffers(Object& database) {
    Object& offers = AddItem<Entity>(database, "Offers", DatabaseId(Single::Offers)).object();
    AddItem<SubscriptionCardEntity>(offers, "SubscriptionCard", DatabaseId(Single::SubscriptionCard));
}

} // namespace Olvex::Content
