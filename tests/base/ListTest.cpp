#include <gtest/gtest.h>

#include "base/DList.h"

namespace {

struct Counted {
    explicit Counted(int& alive) : alive_(alive) { ++alive_; }
    ~Counted() { --alive_; }
    int& alive_;
};

}  // namespace

TEST(DList, GrowsInItsStepsAndKeepsFreeSlotsNull) {
    int alive = 0;
    DList<Counted> list(true);
    for (int i = 0; i < 11; ++i) list.addElement(new Counted(alive));
    EXPECT_EQ(list.capacity, 21);
    for (int i = 11; i < 21; ++i) EXPECT_EQ(list.items[i], nullptr);
    for (int i = 11; i < 22; ++i) list.addElement(new Counted(alive));
    EXPECT_EQ(list.capacity, 43);
    EXPECT_EQ(alive, 22);
}

TEST(DList, AnOwningListDeletesWhatItDrops) {
    int alive = 0;
    {
        DList<Counted> list(true);
        for (int i = 0; i < 4; ++i) list.addElement(new Counted(alive));
        Counted* const last = list.items[3];
        EXPECT_EQ(list.removeElement(list.items[1]), nullptr);
        EXPECT_EQ(alive, 3);
        EXPECT_EQ(list.items[2], last);
        EXPECT_EQ(list.items[3], nullptr);
    }
    EXPECT_EQ(alive, 0);
}

TEST(DList, ABorrowingListHandsBackWhatItDrops) {
    int a = 1, b = 2, c = 3, stranger = 4;
    DList<int> list(false);
    list.addElement(&a);
    list.insertElementAt(&c, 1);
    list.insertElementAt(&b, 1);
    EXPECT_THAT(std::vector<int*>(list.begin(), list.end()), testing::ElementsAre(&a, &b, &c));

    EXPECT_EQ(list.removeElement(&stranger), nullptr);
    EXPECT_EQ(list.removeElement(nullptr), nullptr);
    EXPECT_EQ(list.count, 3);
    EXPECT_EQ(list.removeElement(&a), &a);
    EXPECT_EQ(list.removeElementAt(1), &c);
    EXPECT_THAT(std::vector<int*>(list.begin(), list.end()), testing::ElementsAre(&b));
}

TEST(DVector, KeepsItsValuesWhenItGrowsWhileAddingOneOfThem) {
    DVector<int> vector(2);
    vector.addElement(7);
    vector.addElement(8);
    vector.addElement(vector.items[0]);
    EXPECT_EQ(vector.capacity, 5);
    EXPECT_THAT(std::vector<int>(vector.begin(), vector.end()), testing::ElementsAre(7, 8, 7));
}
