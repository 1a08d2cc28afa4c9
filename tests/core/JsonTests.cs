/*
 * Tests two serializers. JsonSerializer writes type names from a JsonTypes registry and must
 * refuse names that the registry can't build, while CustomJsonSerializer adapts member names and
 * booleans to foreign services. State and Item hold observable members, which should be stored as
 * plain values and filled in place when read. Foreign serves the naming and boolean cases.
 */
using System.Text;
using Core.Serialization;
using EngineCore.NotifierTypes;
using Newtonsoft.Json;
using JsonSerializer = Core.Serialization.JsonSerializer;

namespace Tests.Core;

public class JsonTests
{
    public class Item
    {
        public string Id = "";
        public readonly NotifierProperty<int> count = new();
    }

    public class RareItem : Item;

    /// <summary>
    /// The members have no setters, so reading has to fill the existing instances. Subscriptions
    /// made on them beforehand therefore stay in force.
    /// </summary>
    public class State
    {
        public NotifierProperty<string?> Name { get; } = new();

        [JsonConverter(typeof(NotifierListJsonConverter<Item>))]
        public NotifierList<Item> Inventory { get; } = [];

        [JsonConverter(typeof(NotifierDictionaryJsonConverter<int, string>))]
        public NotifierDictionary<int, string> Slots { get; } = [];
    }

    /// <summary>
    /// The registered names are what appears in "$type", and container names are built from them,
    /// as in "NotifierList[Item]".
    /// </summary>
    readonly JsonSerializer _serializer = new(new JsonTypes().Add<State>("State").Add<Item>("Item").Add<RareItem>("RareItem"));

    static Item NewItem(string id, int count)
    {
        Item item = new() { Id = id };
        item.count.Value = count;
        return item;
    }

    [Fact]
    public void ObservableValuesAreStoredAsThePlainValuesTheyHold()
    {
        State state = new();
        state.Name.Value = "Ann";
        state.Inventory.Add(NewItem("gun", 2));
        state.Slots.Add(1, "gun");

        Assert.Equal(
            """{"$type":"State","Name":"Ann","Inventory":{"$type":"NotifierList[Item]","$values":[{"$type":"Item","Id":"gun","count":2}]},"Slots":{"$type":"NotifierDictionary[int,string]","1":"gun"}}""",
            _serializer.SerializeString(state)
        );
    }

    [Fact]
    public void ReadingFillsTheInstancesThatHaveListeners()
    {
        State stored = new();
        stored.Name.Value = "Ann";
        // The RareItem keeps its default Id, which is the empty third entry expected below. Its
        // type must survive although the list is declared for Item.
        stored.Inventory.AddRange([NewItem("gun", 2), new RareItem()]);
        stored.Slots.Add(2, "hat");
        var text = _serializer.SerializeString(stored);

        State state = new();
        List<string> calls = [];
        state.Inventory.Add(NewItem("old", 1));
        state.Slots.Add(1, "gun");
        state.Name.OnValueChanged.AddSubscription((_, args) => calls.Add(args.Value ?? "nobody"));
        state.Inventory.OnAddRange.AddSubscription((_, args) => calls.Add($"{args.Value.Count()} items"));
        state.Slots.OnAddRange.AddSubscription((_, args) => calls.Add($"{args.Value.Count} slots"));
        _serializer.Populate(text, state);
        // Null differs from "Ann", so it is announced. The empty array removes nothing but still
        // raises OnAddRange with 0 items, and Slots, absent from the text, stays silent.
        _serializer.Populate("""{"Name":null,"Inventory":[]}""", state);

        Assert.Equal(["Ann", "2 items", "1 slots", "nobody", "0 items"], calls);
        // Populate appends to what is there: "old" was in the list before the text was read.
        Assert.Equal(["old", "gun", ""], state.Inventory.Select(item => item.Id));
        Assert.Equal(2, state.Inventory[1].count.Value);
        Assert.IsType<RareItem>(state.Inventory[2]);
        Assert.Equal([1, 2], state.Slots.Keys);
    }

    [Fact]
    public void CollectionsOfRegisteredTypesComeBackAsTheyWere()
    {
        // As the array is declared as object, the runtime types can only come back through what
        // the text says about them. The values cover nested generics, an array of two nulls and
        // plain values.
        object[] values =
        [
            new Dictionary<string, List<Item>> { ["a"] = [new RareItem()] },
            new HashSet<int> { 1 },
            new Item[2],
            "text",
            2.5,
        ];
        var read = _serializer.Deserialize<object[]>(_serializer.Serialize(values))!;

        Assert.Equal(values.Select(value => value.GetType()), read.Select(value => value.GetType()));
        Assert.IsType<RareItem>(Assert.IsType<Dictionary<string, List<Item>>>(read[0])["a"][0]);
    }

    /// <summary>
    /// The names cover an unregistered type, alone and as an argument, a generic type that is not
    /// offered, a wrong number of arguments and broken brackets. Five nested lists are refused
    /// although List and int are known, so depth matters too.
    /// </summary>
    [Theory]
    [InlineData("System.IO.FileInfo, System.Runtime")]
    [InlineData("System.IO.FileInfo")]
    [InlineData("List[System.IO.FileInfo]")]
    [InlineData("Lazy[Item]")]
    [InlineData("Dictionary[Item]")]
    [InlineData("List[List[List[List[List[int]]]]]")]
    [InlineData("]")]
    [InlineData("[]")]
    public void NoOtherTypeIsMadeFromAText(string name)
    {
        // With two dollar signs only doubled braces interpolate, so the single ones stay as JSON.
        var text = $$"""{"$type":"{{name}}"}""";
        var error = Assert.Throws<SerializationException>(() => _serializer.Deserialize<object>(Encoding.UTF8.GetBytes(text)));
        Assert.Equal($"Failed to deserialize {text} to object of type Object", error.Message);
    }

    [Fact]
    public void WhatCannotBeReadBackIsNotWritten()
    {
        // An empty list is enough to fail, because the name of the list type needs a name for its
        // element type.
        var error = Assert.Throws<SerializationException>(() => _serializer.Serialize(new List<JsonTests>()));
        Assert.Contains("JsonTests has no name in JSON", error.InnerException!.Message);
        Assert.Equal("Object to serialize is NULL", Assert.Throws<SerializationException>(() => _serializer.Serialize(null!)).Message);
    }

    /// <summary>
    /// Members compete for names here. Name and Title both lead to "name", and the explicit
    /// attribute wins, so Name is not written. ItemID and ItemId both lead to "item_id"; the first
    /// gets it and the second keeps its own spelling.
    /// </summary>
    class Foreign
    {
        public string Name = "dropped",
            PlayerName = "Ann",
            ItemID = "1",
            ItemId = "2";
        public int MaxHP { get; private set; } = 3;

        [JsonProperty("name")]
        public string Title = "kept";
        public bool Ready = true;
    }

    [Fact]
    public void ForeignServicesNameMembersTheirWay()
    {
        var custom = CustomJsonSerializer.Instance;
        Assert.Equal(
            """{"player_name":"Ann","item_id":"1","ItemId":"2","name":"kept","ready":true,"max_hp":3}""",
            custom.SerializeString(new Foreign())
        );
        // MaxHP has a private setter, and reading must still reach it.
        Assert.Equal(7, custom.DeserializeString<Foreign>("""{"max_hp":7}""")!.MaxHP);
    }

    /// <summary>
    /// Ready starts as true, so a false result proves that the value was assigned. The number 1 and
    /// the text "1" count as true, but the text "true" does not. The member after it makes the
    /// reader continue, so an object such as {"a":1} has to be consumed whole.
    /// </summary>
    [Theory]
    [InlineData("true", true)]
    [InlineData("1", true)]
    [InlineData("1.0", true)]
    [InlineData("\"1\"", true)]
    [InlineData("\"true\"", false)]
    [InlineData("null", false)]
    [InlineData("{\"a\":1}", false)]
    public void ForeignServicesWriteTruthTheirWay(string text, bool truth) =>
        Assert.Equal(truth, CustomJsonSerializer.Instance.DeserializeString<Foreign>($$"""{"ready":{{text}},"name":""}""")!.Ready);
}
