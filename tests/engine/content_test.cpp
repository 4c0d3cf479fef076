#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/describe/Json.h"
#include "engine/describe/Register.h"
#include "engine/routine/Routines.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/World.h"
#include "support/Folders.h"

using namespace engine;

namespace fixture {

enum class Taste { Sweet = 1, Sour = 5 };
BOOST_DESCRIBE_ENUM(Taste, Sweet, Sour)

struct IFood {
    virtual ~IFood() = default;
    virtual int Worth() const = 0;
};
struct Fruit : virtual IFood {
    std::string Title;
    Taste Kind = Taste::Sweet;
    std::vector<int> Seeds;
    int Worth() const override { return static_cast<int>(Seeds.size()); }
    BOOST_DESCRIBE_CLASS(Fruit, (IFood), (Title, Kind, Seeds), (), ())
};
REGISTER_SAVED(Fruit, "Farm.Fruit, food");

struct Basket {
    std::vector<Shared<IFood>> Foods;
    Map<std::string, Vector2> Places;
    std::optional<float> Weight;
    Color Tint;
    DateTime Picked;
    BOOST_DESCRIBE_CLASS(Basket, (), (Foods, Places, Weight, Tint, Picked), (), ())
};
REGISTER(Basket);

class Label : public Component {
 public:
    const std::string& Text() const { return _text; }
    int Size = 10;

 private:
    std::string _text;
    BOOST_DESCRIBE_CLASS(Label, (Component), (Size), (), (_text))
};
REGISTER(Label);

class BlinkingLabel : public Label {
 public:
    float Seconds = 1;
    BOOST_DESCRIBE_CLASS(BlinkingLabel, (Label), (Seconds), (), ())
};
REGISTER(BlinkingLabel);

struct Portion {
    std::string Of;
    int Grams = 0;
    bool IsNothing() const { return Grams < 1; }
    BOOST_DESCRIBE_CLASS(Portion, (), (Of, Grams), (), ())
};
struct Ware {
    int Price = 0;
    BOOST_DESCRIBE_CLASS(Ware, (), (Price), (), ())
};
struct Meal : Ware {
    std::vector<Portion> Portions;
    Shared<const Fruit> Dessert;
    OrNone<Shared<const Fruit>> Garnish;
    BOOST_DESCRIBE_CLASS(Meal, (Ware), (Portions, Dessert, Garnish), (), ())
    static constexpr std::string_view Needed[] = {"Portions", "Price"};
};
REGISTER(Meal);

/// Something that all copies of a shop would share.
struct Clerk {
    Ref<Label> Desk;
    BOOST_DESCRIBE_CLASS(Clerk, (), (Desk), (), ())
};
REGISTER(Clerk);

struct Hours {
    int Begin = 0, End = 24;
    void CheckContent() const {
        if (End <= Begin) throw std::runtime_error("ends before it begins");
    }
    BOOST_DESCRIBE_CLASS(Hours, (), (Begin, End), (), ())
};

class Shop : public Component {
 public:
    Hours _open;
    Shared<Clerk> _clerk;
    Ref<Label> _title;
    Optional<Label> _price;
    Ref<SceneObject> _self;
    Shared<const IFood> _offer;
    Template<Label> _template;
    BOOST_DESCRIBE_CLASS(Shop, (Component), (), (), (_open, _clerk, _title, _price, _self, _offer, _template))
};
REGISTER(Shop);

}  // namespace fixture

namespace {

using namespace fixture;

struct ContentTest : testing::Test {
    std::filesystem::path Folder = FreshFolder();
    Log::Sink Before = Log::SetSink([](Log::Level, std::string_view) {});

    ~ContentTest() override {
        Log::SetSink(Before);
        std::filesystem::remove_all(Folder);
    }
    void Write(const std::string& name, const std::string& text) { std::ofstream(Folder / name) << text; }
    void WriteFruits() {
        Write("fruits.json", R"({ "type": "fixture::Fruit", "labels": ["food"], "assets": {
            "apple": { "Title": "Apple", "Seeds": [1, 2, 3] },  // the best
            "lemon": { "Title": "Lemon", "Kind": "Sour" }, } })");
    }
};

TEST_F(ContentTest, PrefabsBuildOnOthersAndFillReferencesByName) {
    WriteFruits();
    Write("prefabs.json", R"({ "type": "Prefab", "assets": {
        "Frame": { "fixture::Label": { "text": "frame" }, "children": [
            { "name": "panel", "children": [
                { "name": "title", "position": [1, 2], "fixture::Label": { "text": "none", "Size": 20 } },
                { "name": "close" } ] } ] },
        "FruitShop": { "prefab": "Frame", "remove": ["close"],
            "fixture::Shop": { "self": ".", "offer": "apple", "template": "Frame" },
            "children": [
                { "name": "title", "fixture::BlinkingLabel": { "Seconds": 2, "text": "Fruit" } },
                { "name": "panel", "children": [ { "name": "extra", "prefab": "Frame" } ] } ] } } })");
    Content content(Folder);
    EXPECT_EQ(content.CheckAll(), Problems());

    Clock time;
    Routines routines(time);
    World world(routines);
    Shop& shop = Instantiate(content.GetPrefab<Shop>("FruitShop"), world.Root());
    EXPECT_EQ(shop._title->Text(), "Fruit");
    EXPECT_EQ(shop._title->Size, 20);
    EXPECT_EQ(shop._title->Object().Components().size(), 1) << "the blinking one takes the plain one's place";
    EXPECT_EQ(shop._title->Position(), Vector3(1, 2));
    EXPECT_FALSE(shop._price);
    EXPECT_EQ(shop._self, &shop.Object());
    EXPECT_EQ(shop._offer->Worth(), 3);
    EXPECT_EQ(shop._template->Text(), "frame");
    EXPECT_EQ(shop.Object().Find("close"), shop.Object().Find("extra/panel/close"));
}

TEST_F(ContentTest, SaysWhichFilesCannotBeRead) {
    Write("syntax.json", "{\n  \"type\": oops }");
    Write("letters.json", "{ \"type\": \"\xFF\" }");
    Write("twice.json", R"({ "type": "Prefab", "assets": { "A": { "children": [{}, {}] },
        "A": {} } })");
    std::filesystem::create_directory(Folder / "folder.json");
    Write("unknown.json", R"({ "type": "Ghost", "assets": {} })");
    Write("follows.json", R"({ "type": "Prefab", "assets": { "B": { "prefab": "A" } } })");
    EXPECT_EQ(Content(Folder).CheckAll(), (Problems{"folder.json: the file cannot be read",
                                                    "letters.json: line 1, column 12: syntax error",
                                                    "syntax.json: line 2, column 11: syntax error",
                                                    "twice.json: line 2, column 11: \"A\" is there twice",
                                                    "unknown.json: there is no type of content \"Ghost\""}));
}

TEST_F(ContentTest, SaysWhereAndWhatIsWrong) {
    WriteFruits();
    Write("kind.json",
          R"({ "type": "fixture::Fruit", "assets": { "fig": { "Kind": 7 }, "nut": { "Kind": 5 } } })");
    Write("wrong.json", R"({ "type": "Prefab", "assets": {
        "Circle": { "prefab": "Ring" }, "Ring": { "prefab": "Circle" },
        "Shop": { "fixture::Shop": { "open": [18, 9], "offer": "pear", "template": "Empty" }, "colour": 1, "Ghost": {},
                  "children": [ { "name": "title", "fixture::Label": { "Size": "big", "weight": 1 } } ] },
        "Large": { "layer": 1e300 },
        "Sign": { "children": [ { "name": "titel", "Text": { "text": "Open" } } ] },
        "NoTitle": { "fixture::Shop": { "self": ".", "clerk": { "Desk": "." } } },
        "Empty": {} } })");
    std::string all;
    for (auto& problem : Content(Folder).CheckAll()) all += problem + "\n";
    for (auto* expected : {
             "kind.json: fig.Kind: 7 is none of Sweet, Sour",
             "wrong.json: Large: layer: needs a whole number",
             "wrong.json: Circle: a prefab builds on itself: Ring -> Circle -> Ring",
             "wrong.json: Shop: fixture::Shop.open: ends before it begins",
             "wrong.json: Shop: fixture::Shop.offer: there is no IFood \"pear\"",
             "wrong.json: Shop: fixture::Shop.template: the prefab has no",
             "wrong.json: Shop: colour: an object has no such property",
             "wrong.json: Shop: Ghost: there is no such component",
             "wrong.json: Shop/title: fixture::Label.Size: needs a whole number",
             "wrong.json: Shop/title: fixture::Label.weight: Label has no such member",
             "wrong.json: Shop: fixture::Shop.self: there is no child of this name",
             "wrong.json: Sign/titel: it has no Area",
             "wrong.json: NoTitle: fixture::Shop.title: there is no child of this name",
             "wrong.json: NoTitle: fixture::Shop.clerk.Desk: only a component itself can refer to an object",
         }) {
        EXPECT_NE(all.find(expected), std::string::npos) << expected << "\nis not in\n" << all;
    }
}

TEST_F(ContentTest, TellsWhatAuthorsHaveLeftOut) {
    WriteFruits();
    const std::pair<const char*, const char*> cases[] = {
        {R"("Portions": [{ "Grams": 5 }], "Price": 1, "Dessert": "apple")", ""},
        {R"("Price": 1, "Dessert": "apple")", ".Portions"},
        {R"("Portions": [{ "Grams": 5 }, { "Of": "rice" }], "Price": 1, "Dessert": "apple")", ".Portions[1]"},
        {R"("Portions": [{ "Grams": 5 }], "Price": 0, "Dessert": "apple")", ".Price"},
        {R"("Portions": [{ "Grams": 5 }], "Price": 1, "Garnish": "lemon")", ".Dessert"},
    };
    for (auto& [members, missing] : cases) {
        Write("meal.json",
              R"({ "type": "fixture::Meal", "assets": { "Lunch": { )" + std::string(members) + " } } }");
        Problems expected;
        if (*missing) {
            expected.push_back("meal.json: Lunch" + std::string(missing) +
                               ": is missing, empty or not above 0");
        }
        EXPECT_EQ(Content(Folder).CheckAll(), expected);
    }
    Meal saved;
    EXPECT_EQ(FromJson(R"({ "Price": 0 })", saved), Problems())
        << "what the game has written itself may lack all";
}

TEST_F(ContentTest, TheCatalogueAnswersInLaterFrames) {
    WriteFruits();
    Content content(Folder);
    auto lookup = content.Find<Fruit>({"food"});
    EXPECT_FALSE(lookup->IsDone());
    content.EveryFrame();
    ASSERT_TRUE(lookup->IsDone());
    ASSERT_EQ(lookup->Found.size(), 2u);
    Owner owner;
    std::string titles;
    auto loading = content.Load<Fruit>(lookup->Found,
                                       {&owner, [&](Shared<const Fruit> fruit) { titles += fruit->Title; }});
    EXPECT_EQ(titles, "");
    content.EveryFrame();
    EXPECT_EQ(titles, "AppleLemon");
    EXPECT_TRUE(loading->IsDone());
    EXPECT_THROW(content.Get<Fruit>("pear"), std::runtime_error);
}

TEST(Json, RecordsComeBackAsTheyWere) {
    Basket basket;
    auto fruit = MakeShared<Fruit>();
    fruit->Title = "Apple \"red\"";
    fruit->Kind = Taste::Sour;
    basket.Foods = {fruit, nullptr};
    basket.Places["b"] = {1, 0.1f};
    basket.Places["a"] = {};
    basket.Tint = {1, 0, 0, 1};
    basket.Picked = DateTime(2026, 1, 2);
    std::string text = ToJson(basket);
    EXPECT_EQ(
        text.find(
            R"({"Foods":[{"$type":"Farm.Fruit, food","Title":"Apple \"red\"","Kind":5,"Seeds":[]},null],)"),
        0u)
        << text;

    Basket read;
    EXPECT_EQ(FromJson(text, read), Problems());
    EXPECT_EQ(ToJson(read), text);
    EXPECT_EQ(read.Places.At("b").y, 0.1f);
    EXPECT_EQ(FromJson(R"({"Weight": 2, "Newer": true})", read), Problems())
        << "members of other versions are passed over";
    EXPECT_EQ(read.Weight, 2);
    EXPECT_EQ(FromJson(R"({"Foods": [{"$type": "Stone"}]})", read).size(), 1u);
    EXPECT_EQ(FromJson("{", read).size(), 1u);

    std::string wrong = "[\"\"";
    for (int i = 0; i < 100'000; ++i) wrong += ",\"\"";
    std::vector<std::int32_t> numbers;
    EXPECT_EQ(FromJson(wrong + "]", numbers).size(), 100u) << "the first ones say enough";
}

}  // namespace
