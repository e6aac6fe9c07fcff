/*
 * Turns the pairs that touch in a physics step into reports, by comparing them with the pairs of
 * the step before. Begin() sets the old list aside, Add() and AddPassed() fill the new one in any
 * order, and Report() sorts it and tells the components. These may disable colliders while the
 * lists are being walked, so Drop() empties entries and does not erase them.
 */
#include "engine/physics/Touches.h"

#include "engine/objects/TellComponents.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Contact.h"

namespace Engine {

namespace {

// Tells the components on the collider's object, and those on the object of its body.
template <class Report>
void Tell(const Collider& collider, const Report& report) {
    const Body* body = collider.body();
    TellComponents(collider.object(), "contact", Listeners::All, report);
    if (body && &body->object() != &collider.object())
        TellComponents(body->object(), "contact", Listeners::All, report);
}

auto TriggerReport(void (Component::*report)(Collider&)) {
    return [report](Collider& own, const Touches::Side& side, const Vector3&) {
        Collider& other = *side.collider;
        Tell(own, [&](Component& to) { (to.*report)(other); });
    };
}

// Gives both orders of a pair the same key: 7 and 3 become (3, 7).
std::pair<int, int> IdsOf(const Collider& a, const Collider& b) { return std::minmax({a.id(), b.id()}); }

} // namespace

void Touches::Begin() {
    std::swap(now_, before_);
    now_.clear();
    passages_.clear();
}

void Touches::Add(const Side& a, const Side& b, const Vector3& outOfB) {
    const bool ordered = a.collider->id() < b.collider->id();
    // When the sides are swapped, the direction must be turned round as well, to point out of the
    // new b.
    now_.push_back({IdsOf(*a.collider, *b.collider), ordered ? a : b, ordered ? b : a, ordered ? outOfB : -outOfB,
                    a.collider->trigger() || b.collider->trigger()});
}

void Touches::AddPassed(Collider& trigger, Collider& other, const Vector3& way, float share) {
    if (Had(trigger, other)) return; // the two touched before this step already
    Add({&trigger, {}}, {&other, {}}, {});
    // Goes back from the end by the rest of the way: at x = 10, after a way of 4 with a share of
    // 0.25, they met at 10 - 3 = 7. The trigger must have a body.
    passages_.push_back(
        {share, IdsOf(trigger, other), &trigger, trigger.body()->place().position() - way * (1 - share)});
}

const Touches::Touch* Touches::Find(const List& list, std::pair<int, int> ids) {
    // The list must be sorted by ids, so now_ can be searched only once Report has sorted it. A
    // dropped touch counts as not found.
    const auto found = std::lower_bound(list.begin(), list.end(), ids,
                                        [](const Touch& touch, const auto& ids) { return touch.ids < ids; });
    return found != list.end() && found->ids == ids && found->a.collider ? &*found : nullptr;
}

bool Touches::Had(const Collider& a, const Collider& b) const { return Find(before_, IdsOf(a, b)); }

void Touches::Drop(const Collider& collider) {
    for (List* list : {&now_, &before_}) {
        for (Touch& touch : *list) {
            if (touch.a.collider == &collider || touch.b.collider == &collider) {
                // The ids stay, so the list remains sorted for Find.
                touch.a.collider = touch.b.collider = nullptr;
            }
        }
    }
}

// Any report may switch a collider off, which drops its touches.
template <class Tell>
void Touches::TellBoth(const Touch& touch, const Tell& tell) {
    tell(*touch.a.collider, touch.b, touch.outOfB);
    if (touch.a.collider) tell(*touch.b.collider, touch.a, -touch.outOfB);
}

template <class Chosen, class Tell>
void Touches::Each(List& list, const Chosen& chosen, const Tell& tell) {
    for (const Touch& touch : list) {
        if (touch.a.collider && chosen(touch)) TellBoth(touch, tell);
    }
}

void Touches::ReportPassages() {
    // Meetings are told in the order of the way, and the ids decide between equal shares.
    std::ranges::sort(passages_, {}, [](const Passage& passage) { return std::pair(passage.share, passage.ids); });
    for (const Passage& passage : passages_) {
        const Touch* touch = Find(now_, passage.ids);
        const Body* body = touch ? passage.trigger->body() : nullptr;
        if (!body || !touch->began) continue;
        // Cleared so that Report does not tell the same entry again afterwards.
        now_[static_cast<size_t>(touch - now_.data())].began = false;

        Place& place = body->place();
        const Vector3 end = place.position();
        place.setPosition(passage.bodyPosition);
        const uint32_t version = place.version();
        TellBoth(*touch, TriggerReport(&Component::TriggerEntered));
        // The body stands at the meeting point during the report. It goes on to its end only if no
        // report has moved it, doomed its object or stopped the trigger.
        const bool goesOn = passage.trigger->running() && !body->object().doomed() && place.version() == version;
        if (goesOn) place.setPosition(end);
    }
}

void Touches::Report() {
    std::sort(now_.begin(), now_.end(), [](const Touch& a, const Touch& b) { return a.ids < b.ids; });
    const auto same = [](const Touch& a, const Touch& b) { return a.ids == b.ids; };
    // A pair may have been added several times, and one entry of it remains.
    now_.erase(std::unique(now_.begin(), now_.end(), same), now_.end());
    for (Touch& touch : now_) touch.began = !Find(before_, touch.ids);

    const auto contact = [](Collider& own, const Side& other, const Vector3& normal) {
        const Contact contact{&own, other.collider, other.point, normal};
        Tell(own, [&](Component& to) { to.ContactBegan(contact); });
    };
    Each(now_, [](const Touch& touch) { return touch.began && !touch.trigger; }, contact);
    ReportPassages();
    Each(
        now_, [](const Touch& touch) { return touch.began && touch.trigger; },
        TriggerReport(&Component::TriggerEntered));
    // A trigger that was entered in this step is told that it stayed, too.
    Each(now_, [](const Touch& touch) { return touch.trigger; }, TriggerReport(&Component::TriggerStayed));
    Each(
        before_, [&](const Touch& touch) { return touch.trigger && !Find(now_, touch.ids); },
        TriggerReport(&Component::TriggerLeft));
}

} // namespace Engine
