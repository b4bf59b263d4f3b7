/*
 * Walks the field descriptions in gameConfig and writes a made-up value at each described offset,
 * going down through records, lists and tables by recursion. The choices come from a small
 * generator with a fixed seed, so two stores of the same row count hold the same values. The
 * constructor does all of it; afterwards data is ready to be packed or compared.
 */
#pragma once
// A store with a value in every column of every table, for tests of the file format and for measuring it.
#include <deque>

#include "config/store/msgpack.hpp"
#include "config/store/store.hpp"

struct AnyStore {
    GameConfigData data;
    // A deque leaves its strings where they are as it grows, so views of earlier row names stay
    // good.
    std::deque<std::string> keys;
    uint32_t seed = 7;

    explicit AnyStore(int rows) {  // in all
        constexpr int tables = 85;
        // Whole division: 2000 rows give 23 for a table, and fewer than 85 give none.
        for (auto& field : gameConfig) fill(*field.type, reinterpret_cast<char*>(&data) + field.offset, rows / tables);
    }

private:
    // Xorshift, then the high half of a product: the result is 0 to below - 1, so next(2) is the
    // top bit of the seed. A seed of 0 would stay 0 for ever.
    uint32_t next(uint32_t below) {
        seed ^= seed << 13, seed ^= seed >> 17, seed ^= seed << 5;
        return uint32_t(uint64_t(seed) * below >> 32);
    }
    void fill(const Type& type, void* into, int rows) {
        static constexpr Text words[] = {"", "狼", "10101,5;10102,20", "1101:60,1102:40",
                                         "雾柳村的灯灭了，夜里只剩下风声。"};
        static constexpr int numbers[] = {0, 1, 3, 10, 100, 250, -5, 11001, 70000, 2000000000};
        switch (type.kind) {
            case Kind::text:
                *static_cast<Text*>(into) = words[next(std::size(words))];
                break;
            case Kind::boolean:
                *static_cast<bool*>(into) = next(2);
                break;
            case Kind::float32:
                *static_cast<float*>(into) = float(next(1000)) / 8;
                break;
            case Kind::float64:
                *static_cast<double*>(into) = next(1000) / 1000.0;
                break;
            // Without a fraction a date packs into 4 bytes, with one into 8, so both forms can
            // come up.
            case Kind::date:
                *static_cast<Date*>(into) = {1750000000, next(2) * 5};
                break;
            case Kind::int64:
                *static_cast<int64_t*>(into) = numbers[next(std::size(numbers))] * int64_t(1000);
                break;
            case Kind::record:
                for (auto& field : *type.members) fill(*field.type, static_cast<char*>(into) + field.offset, rows);
                break;
            case Kind::list:
                for (int i = 0; i < 4; i++) fill(*type.element, type.add(into, nullptr), rows);
                break;
            case Kind::table:
                for (int i = 0; i < rows; i++) {
                    // Keys must differ within a table: numbers run 0, 7, 14, and names 0-0, 1-1 up
                    // to 4-4 and then 0-5, told apart by the i at their end.
                    int number = i * 7;
                    Text name(std::string_view(keys.emplace_back(join(i % 5, "-", i))));
                    fill(*type.element,
                         type.add(into, type.key->kind == Kind::text ? static_cast<void*>(&name) : &number), rows);
                }
                break;
            default:
                *static_cast<int*>(into) = next(2) ? numbers[next(std::size(numbers))] : int(next(100000));
        }
    }
};
