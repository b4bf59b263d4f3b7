#pragma once
#include "foundation/listTexts.hpp"

enum class E_PredicateActionType : int;
enum class EF_PredicateAttachedTarget : uint8_t;

// An effect: what a skill, hero, piece of equipment, gem, pet, evolve node or challenge changes in a fight.
struct sm_predicate {
    RECORD(sm_predicate);
    FIELD(int, id);
    FIELD(Text, name);
    FIELD(Text, desc);          // X, Y and Z stand for its numbers
    FIELD(Text, attachTarget);  // EF_PredicateAttachedTarget names; "gem": gems roll it
    FIELD(Text, actionType);    // an E_PredicateActionType name
    FIELD(Text, actionParam1);  // fractions for the mul… actions: 0.1 is 10 % more
    FIELD(Text, actionParam2);
    FIELD(Text, actionParam3);
    FIELD(Text, uniqueKey);  // gems whose predicates share it count as one bonus
    FIELD(Text, desc2);      // of the evolve node
    FIELD(int, qual);        // of the gems that roll it
    FIELD(Ints, positions);  // slots of the gems that roll it
};

std::vector<const sm_predicate*> predicates(const Ints& ids);  // ids without a row are left out

E_PredicateActionType PredicateActionType(const sm_predicate&);  // none for an unknown name
EF_PredicateAttachedTarget AttachedTarget(const sm_predicate&);

// The numbers that stand for X, Y and Z in its description, as players read them: percents mostly.
std::array<float, 3> predicateAddNum(const sm_predicate&);
std::string predicateDescDeal(std::string_view desc, const std::array<float, 3>& numbers);
std::string getPredicateDesc(const sm_predicate&);  // its own description with its own numbers
std::ostream& operator<<(std::ostream&, const sm_predicate&);
std::string printed(const std::vector<const sm_predicate*>&);  // "[…, …]"
