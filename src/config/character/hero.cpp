#include "config/character/hero.hpp"

#include "config/battle/predicate.hpp"

std::ostream& operator<<(std::ostream& out, const sm_hero& row) {
    return printRecord(out, membersOf<sm_hero>, &row,
                       join(", SpecialPredicates = ", printed(predicates(row.special_predicate))));
}
