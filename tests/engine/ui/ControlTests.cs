/*
 * Drives the toggle, scroll bar, text field and dropdown through simulated clicks, drags and keys,
 * and checks both their state and the events they raise. A test builds its control from boxes on
 * the stage, adds a listener that writes to a list, acts, and compares the whole list, so a
 * surplus event fails as surely as a missing one. The text tests share Field, Type and Tap. Input
 * set on the hands takes effect with the next step of the stage, which Type and Tap make
 * themselves.
 */
namespace Tests.EngineLayer;

public class ControlTests
{
    readonly Stage _stage = new();

    [Fact]
    public void AToggleCanBeSetWithoutAnEvent()
    {
        var toggle = _stage.Box("Toggle", 0, 0, 50, 50).Object.Add<Toggle>();
        toggle.Mark = _stage.Box("Mark", 0, 0, 20, 20, toggle.Transform);
        var heard = new List<bool>();
        toggle.Changed += heard.Add;
        toggle.SetSilently(true);
        Assert.True(toggle.IsOn && toggle.Mark.IsEnabled);
        // The click turns the toggle off and is the first event. Of the two assignments after it
        // only the first changes anything, and the click on the unusable toggle does nothing,
        // which leaves false and true.
        _stage.Click(25, 25);
        toggle.IsOn = true;
        toggle.IsOn = true;
        toggle.IsUsable = false;
        _stage.Click(25, 25);
        Assert.Equal([false, true], heard);
    }

    /// <summary>
    /// The handle takes a third of 300, so its centre travels from 50 to 250. A press at 150
    /// centres it there: (150 - 50) / 200 = 0.5. The drag to 200 gives 0.75, or 0.25 when vertical,
    /// because that value counts from the top.
    /// </summary>
    [Theory]
    [InlineData(false, 150, 20, 0.5f, 0.75f)]
    [InlineData(true, 20, 150, 0.5f, 0.25f)]
    public void ASliderFollowsPointerAndCode(bool vertical, float x, float y, float atPress, float afterDrag)
    {
        var bar = _stage.Box("Track", 0, 0, vertical ? 40 : 300, vertical ? 300 : 40).Object.Add<ScrollBar>();
        bar.Handle = _stage.Box("Handle", 0, 0, 0, 0, bar.Transform).Rectangle;
        bar.IsVertical = vertical;
        bar.HandleSize = 1 / 3f;
        var heard = new List<float>();
        bar.Changed += heard.Add;
        // Setting the value in code is heard too, hence the leading 1 in the expected list. It
        // also puts the handle at the far end, so the press lands beside it.
        bar.Value = 1;
        _stage.Press(x, y);
        _stage.Drag(x + 50, y + 50);
        _stage.Release();
        Assert.Equal([1, atPress, afterDrag], heard.Select(value => MathF.Round(value, 3)));
        // With its centre at 200 the handle reaches from 150 to 250 on either axis, so 160 is on
        // it and 140 is not.
        Assert.True(
            bar.Handle.Contains(vertical ? new(20, 160) : new(160, 20)) && !bar.Handle.Contains(vertical ? new(20, 140) : new(140, 20))
        );
    }

    [Fact]
    public void AProgressBarIsAsLongAsItsHandle()
    {
        var bar = _stage.Box("Track", 0, 0, 300, 40).Object.Add<ScrollBar>();
        bar.Handle = _stage.Box("Handle", 0, 0, 0, 0, bar.Transform).Rectangle;
        // Without a size of its own the handle is exactly as long as its share of the track: 0.4 ×
        // 300 = 120.
        bar.Handle.SizeDelta = Vector2.Zero;
        bar.HandleSize = 0.4f;
        Assert.Equal(120, bar.Handle.Width, 0.01f);
        Assert.Equal(0, bar.Handle.Position.X, 0.01f);
    }

    /// <summary>
    /// At this size an "A" of the font is 60 wide. The text starts at the left edge, so a test can
    /// work out from x which gap between letters a click means.
    /// </summary>
    TextField Field()
    {
        var field = _stage.Box("Field", 0, 0, 600, 100).Object.Add<TextField>();
        field.Label = _stage.World.Create("Text", field.Transform).Add<Label>();
        field.Label.Rectangle.Stretch();
        field.Label.Alignment = Alignment.MiddleLeft;
        field.Label.Font = TinyFont.Make();
        field.Label.Size = 100;
        return field;
    }

    void Type(string text)
    {
        foreach (var character in text)
            _stage.Hands.Type(character);
        // One step takes in all the characters, so the field has to handle several in order within
        // a frame.
        _stage.Step();
    }

    /// <summary>
    /// Press and release get a step each, so the key is seen going down before it comes up.
    /// </summary>
    void Tap(Key key)
    {
        _stage.Hands.Set(key, true);
        _stage.Step();
        _stage.Hands.Set(key, false);
        _stage.Step();
    }

    [Fact]
    public void AFieldTakesWhatIsTypedWhileItIsSelected()
    {
        var field = Field();
        field.MaxCharacters = 5;
        var heard = new List<string>();
        field.Changed += heard.Add;
        field.Ended += text => heard.Add("ended " + text);
        // Nothing is selected yet, so this letter is lost and must not appear in the list.
        Type("B");
        _stage.Click(10, 50);
        field.SetSilently("AA");
        // The second letter spans 60 to 120, so 100 puts the caret behind it and the next "B"
        // makes "AAB". The tab adds nothing.
        _stage.Click(100, 50); // nearer to the end of the second letter
        Type("B\t");
        Tap(Key.Home);
        Tap(Key.Delete);
        Tap(Key.Right);
        // The caret stands after the "A" of "AB". Three letters fill the field to its five
        // characters and the fourth is refused without an event.
        Type("OOOO");
        Tap(Key.Backspace);
        Tap(Key.Enter);
        // Enter has ended the editing, so this letter goes nowhere.
        Type("B");
        Assert.Equal(["AAB", "AB", "AOB", "AOOB", "AOOOB", "AOOB", "ended AOOB"], heard);
        Assert.Equal("AOOB", field.Label!.Text);

        _stage.Click(10, 50);
        // A click outside the field ends the editing as Enter did, which adds the eighth entry.
        _stage.Click(10, 500);
        Assert.Equal("ended AOOB", heard[^1]);
        Assert.Equal(8, heard.Count);
    }

    [Fact]
    public void EnterSubmitsWithoutAltAndLeavesTheFieldSelected()
    {
        var field = Field();
        var submitted = new List<string>();
        field.Submitted += submitted.Add;
        field.Focus();
        Type("A");
        _stage.Hands.Set(Key.LeftAlt, true);
        // With Alt held, Enter must not submit.
        Tap(Key.Enter);
        _stage.Hands.Set(Key.LeftAlt, false);
        Assert.Empty(submitted);
        Tap(Key.Enter);
        // This letter arrives only if the field is still selected after Enter.
        Type("B");
        Tap(Key.KeypadEnter);
        Assert.Equal(["A", "AB"], submitted);
    }

    /// <summary>
    /// The caret starts before "one", at 9 of 12. A word includes the punctuation and space after
    /// it, so Backspace removes "fox, " as a whole. The "+" shows where the caret ended up.
    /// </summary>
    [Theory]
    [InlineData(Key.Left, "Red fox, +one")]
    [InlineData(Key.Right, "Red fox, one+")]
    [InlineData(Key.Backspace, "Red +one")]
    [InlineData(Key.Delete, "Red fox, +")]
    public void WithControlAKeyTakesAWholeWord(Key key, string result)
    {
        var field = Field();
        field.Text = "Red fox, one";
        field.Focus();
        Tap(Key.End);
        for (var letter = 0; letter < 3; letter++)
            Tap(Key.Left);
        // Left needs a word before the caret to jump over, so it starts from the end and goes from
        // 12 back to 9.
        if (key == Key.Left)
            Tap(Key.End);
        _stage.Hands.Set(Key.LeftControl, true);
        Tap(key);
        _stage.Hands.Set(Key.LeftControl, false);
        Type("+");
        Assert.Equal(result, field.Text);
    }

    [Fact]
    public void WhatIsMarkedIsReplaced()
    {
        var field = Field();
        field.SetSilently("ABOA");
        _stage.Press(70, 50); // after "A"
        _stage.Drag(160, 50); // after "O"
        _stage.Release();
        // "BO" is marked, and the typed letter takes its place: "ABOA" becomes "ABA".
        Type("B");
        Assert.Equal("ABA", field.Text);
        _stage.Hands.Set(Key.LeftControl, true);
        _stage.Step();
        // So quick that both are up again by the next step.
        _stage.Hands.Set(Key.A, true);
        _stage.Hands.Set(Key.LeftControl, false);
        _stage.Hands.Set(Key.A, false);
        _stage.Step();
        // The A has to count as pressed with Control, by the order of the events and not by what
        // is held at the end of the step. Then everything is marked and the "O" replaces it all.
        Type("O");
        Assert.Equal("O", field.Text);
    }

    [Fact]
    public void ADropdownShowsItsListAndChooses()
    {
        var dropdown = _stage.Box("Dropdown", 0, 200, 100, 30).Object.Add<Dropdown>();
        var list = _stage.Box("List", 0, -90, 100, 90, dropdown.Transform).Object;
        list.Add<ColumnLayout>();
        dropdown.Caption = _stage.World.Create("Caption", dropdown.Transform).Add<Label>();
        dropdown.Option = list.AddChild(
            "Option",
            option =>
            {
                option.Rectangle.SizeDelta = new Vector2(100, 30);
                option.Add<Image>();
                option.Add<Button>();
                option.AddChild("Text").Add<Label>();
            }
        );
        // The option is only a pattern to copy for the entries, so it stays hidden, as does the
        // list until it is opened.
        dropdown.Option.Active = list.Active = false;
        dropdown.List = list;
        dropdown.Options = ["One", "Two", "Three"];
        // The list lies over what comes later, too.
        var later = _stage.Box("Later", 0, 100, 300, 90).Object.Add<Button>();
        later.Clicked += () => Assert.Fail("The list was in front.");
        var heard = new List<int>();
        dropdown.Changed += heard.Add;

        dropdown.SetSilently(2);
        Assert.Equal("Three", dropdown.Caption.Text);
        // An index outside the options means no choice: -1 and an empty caption.
        dropdown.SetSilently(7);
        Assert.Equal((-1, ""), (dropdown.Index, dropdown.Caption.Text));
        _stage.Click(50, 210);
        Assert.True(dropdown.IsOpen);
        // The open list reaches from 200 down to 110 in rows of 30, so 150 is in the second row,
        // "Two". The later button lies there as well and must not get the click.
        _stage.Click(50, 150);
        Assert.Equal((false, "Two"), (dropdown.IsOpen, dropdown.Text));
        _stage.Click(50, 210);
        // This point is on the later button, yet the click only closes the list.
        _stage.Click(250, 150); // beside the list
        Assert.False(dropdown.IsOpen || list.Active);
        Assert.Equal([1], heard);
        // The entries are gone after closing and the pattern alone is left. Entries left behind
        // would pile up with each opening.
        Assert.Single(list.Transform.Children);

        // Where there is no room below, the list opens upwards.
        dropdown.Rectangle.AnchoredPosition = new Vector2(0, 20);
        _stage.Click(50, 30);
        // The dropdown now spans 20 to 50 and the list of 90 stands on it, from 50 to 140. The
        // lowest row, 50 to 80, is still the last option.
        _stage.Click(50, 60);
        Assert.Equal("Three", dropdown.Text);
        dropdown.Rectangle.AnchoredPosition = new Vector2(0, 200);
        _stage.Click(50, 210);
        _stage.Click(50, 190);
        Assert.Equal("One", dropdown.Text);
        Assert.Empty(_stage.Errors);
    }
}
