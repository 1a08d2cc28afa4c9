/*
 * Checks which events the observable property, list and dictionary raise, in what order, and what
 * a handler sees at that moment. Subscribed handlers write short codes to a shared list: + for an
 * addition, - for a removal, = for a change, ++ for a range and -- for a clearing. Comparing the
 * full list also proves that operations without effect stay silent where they should.
 */
using EngineCore.NotifierTypes;
using PairArgs = Core.EventSystem.GenericPairEventArgs<int, string>;

namespace Tests.Core;

public class ObservableValueTests
{
    readonly List<string> _calls = [];

    [Fact]
    public void APropertyHoldsTheValueThenTellsThenRunsItsAction()
    {
        NotifierProperty<int> property = null!;
        property = new(5, onChangeAction: () => _calls.Add("action"));
        property.OnValueChanged.AddSubscription((sender, args) => _calls.Add($"{sender == property} {args.Value} {property.Value}"));

        property.Value = 5;
        Assert.Empty(_calls);
        property.Value = 6;
        // The handler already reads the new value 6 from the property, and the action runs after
        // it.
        Assert.Equal(["True 6 6", "action"], _calls);
    }

    /// <summary>
    /// Assigns the value the property already holds and counts the calls of its action, so 0 means
    /// the value was found equal and 1 means it was announced anyway.
    /// </summary>
    int Announced<T>(T value, TypeDispatchEventMode mode = TypeDispatchEventMode.ValueChange)
    {
        var count = 0;
        NotifierProperty<T> property = new(value, mode, () => count++);
        property.Value = value;
        return count;
    }

    [Fact]
    public void OnlyAChangeIsAnnounced()
    {
        Assert.Equal(1, Announced(1, TypeDispatchEventMode.Always));
        // NaN counts as unchanged in a float or a Color, but a vector with a NaN component differs
        // from itself and is announced at each assignment.
        Assert.Equal(0, Announced(float.NaN));
        Assert.Equal(0, Announced(new global::Engine.Color(1, float.NaN, 0)));
        Assert.Equal(0, Announced(new Vector3(1, 2, 3)));
        Assert.Equal(1, Announced(new Vector3(1, float.NaN, 3)));
        Assert.Equal(1, Announced(new Vector2(float.NaN, 3)));
        Assert.Equal(0, Announced(new string('x', 3)));
        Assert.Equal(0, Announced<string?>(null));
    }

    [Fact]
    public void APlainZeroIsAValueAndAnySenderWillDo()
    {
        Assert.Equal("0", new NotifierProperty<float>(0).ToString());
        Assert.Equal("NULL value", new NotifierProperty<string?>().ToString());

        // An explicit null sender is passed on as null; without the argument the property itself
        // is the sender.
        NotifierProperty<int> property = new(sender: null);
        property.OnValueChanged.AddSubscription((sender, _) => _calls.Add(sender is null ? "nobody" : "somebody"));
        property.Value = 1;
        Assert.Equal(["nobody"], _calls);
    }

    [Fact]
    public void AListTellsWhatHappenedWhere()
    {
        NotifierList<string> list = [];
        list.OnAddItem.AddSubscription((_, args) => _calls.Add($"+{args.Value}@{args.Key}"));
        list.OnRemoveItem.AddSubscription((_, args) => _calls.Add($"-{args.Value}@{args.Key}"));
        list.OnElementChange.AddSubscription((_, args) => _calls.Add($"={args.Value}@{args.Key}"));
        list.OnAddRange.AddSubscription((_, args) => _calls.Add($"++{string.Concat(args.Value)}"));
        list.OnClear.AddSubscription((_, args) => _calls.Add($"--{string.Concat(args.Value)} of {list.Count}"));

        list.Add("a");
        list.Insert(0, "b");
        list.AddRange(["a", "c"]);
        // The list is b, a, a, c here, so the first a, at index 1, goes. Removing "x" finds
        // nothing and raises nothing.
        list.Remove("a");
        list.Remove("x");
        list.RemoveAt(0);
        // Assigning an equal element is still announced, unlike an equal value in a property.
        list[0] = "a";
        // Handlers get the old items while Count is already 0. Clearing an empty list is announced
        // too.
        list.Clear();
        list.Clear();

        Assert.Equal(["+a@0", "+b@0", "++ac", "-a@1", "-b@0", "=a@0", "--ac of 0", "-- of 0"], _calls);
    }

    NotifierDictionary<int, string> Table(TypeDispatchEventMode mode = TypeDispatchEventMode.ValueChange)
    {
        NotifierDictionary<int, string> table = new(mode);
        table.OnAddItem.AddSubscription((_, args) => _calls.Add($"+{args.Key}{args.Value}"));
        table.OnRemoveItem.AddSubscription((_, args) => _calls.Add($"-{args.Key}{args.Value}"));
        table.OnElementChange.AddSubscription((_, args) => _calls.Add($"={args.Key}{args.Value}"));
        table.OnAddRange.AddSubscription((_, args) => _calls.Add($"++{string.Join(",", args.Value)}"));
        table.OnClear.AddSubscription((_, args) => _calls.Add($"--{string.Join(",", args.Value)} of {table.Count}"));
        return table;
    }

    [Fact]
    public void ATableTellsAdditionsFromChanges()
    {
        var table = Table();
        table[1] = "a";
        // A different string instance with equal content is no change in ValueChange mode; Always
        // mode announces it, as shown below.
        table[1] = new string('a', 1);
        table[1] = "b";
        table.AddRange(new Dictionary<int, string> { [2] = "c" });
        // The key exists but the value differs, so the pair is not removed and nothing is raised.
        table.Remove(new KeyValuePair<int, string>(1, "other"));
        table.Remove(1);
        table.Clear();
        Assert.Equal(["+1a", "=1b", "++[2, c]", "-1b", "--[2, c] of 0"], _calls);

        _calls.Clear();
        table = Table(TypeDispatchEventMode.Always);
        table[1] = "a";
        table[1] = "a";
        Assert.Equal(["+1a", "=1a"], _calls);
    }

    [Fact]
    public void HandlersOfAKeyComeLastAndMayLeaveWhileTheyAreCalled()
    {
        var table = Table();
        // Unsubscribes itself while the handlers of key 1 are being called; Always, which comes
        // after it, must still get its turn.
        void Once(object sender, PairArgs args)
        {
            _calls.Add("once");
            table.UnsubscribeOnAddItem(1, Once);
        }
        void Always(object sender, PairArgs args) => _calls.Add($"always {args.Key}");
        table.SubscribeOnAddItem(1, Once);
        table.SubscribeOnAddItem(1, Always);
        // Subscribing the same handler again has no effect: each addition of key 1 calls it once.
        // Key 2 calls neither handler.
        table.SubscribeOnAddItem(1, Always);

        table.Add(1, "a");
        table.Add(2, "b");
        table.Remove(1);
        table.Add(1, "c");

        Assert.Equal(["+1a", "once", "always 1", "+2b", "-1a", "+1c", "always 1"], _calls);
    }

    [Fact]
    public void LateChangesComeOnceAdditionsFirst()
    {
        var table = Table();
        table.Add(3, "old");
        _calls.Clear();
        // AddLate and RemoveLate only queue their changes until Apply. A key already queued is
        // refused at once, but key 3, present in the table, is found only by Apply.
        table.AddLate(1, "a");
        table.AddLate(3, "twice");
        table.AddLate(2, "b");
        table.RemoveLate(1);
        table.RemoveLate(7);
        Assert.Throws<ArgumentException>(() => table.AddLate(1, "again"));

        // The first Apply throws because of key 3. Over the three calls the valid changes still
        // happen once, with additions before removals, and removing the absent key 7 is silent.
        Assert.Throws<ArgumentException>(table.Apply);
        table.Apply();
        table.Apply();

        Assert.Equal(["+1a", "+2b", "-1a"], _calls);
    }
}
