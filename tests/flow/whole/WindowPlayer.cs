using System.Diagnostics;
using Tests.EngineLayer;

namespace Tests.Flow;

/// <summary>Works the game's window with mouse and keys, and learns from the client's log which screens are open.</summary>
sealed class WindowPlayer : IDisposable
{
    /// <summary>A small window spares the software renderer three quarters of its pixels.</summary>
    const float Scale = 0.5f;

    const int LeftButton = 1;
    const double StrideSeconds = 1;
    const double ShortestHoldSeconds = 0.2;
    const double LongestHoldSeconds = 3;

    /// <summary>What can come up in the lobby at any time, and the button that dismisses it.</summary>
    static readonly (ViewDescription View, string Button)[] _popups =
    [
        (GUIMap.ViewNotification, "Take"),
        (GUIMap.ViewShopPreview, "Button ✕"),
        (GUIMap.ViewRateUsDialog, "key_later"),
    ];

    readonly PlayProcess _game;
    readonly ScreenLayouts _layouts;
    readonly Hands _hands;
    double _holdSeconds = ShortestHoldSeconds;

    public WindowPlayer(PlayProcess game, ScreenLayouts layouts)
    {
        _game = game;
        _layouts = layouts;
        // Finds all buttons now, so that a renamed one fails every run, and not only a rare one in which its popup appears.
        foreach (var (view, button) in _popups)
            layouts.FindButton(view, button);
        game.Until("the window", () => game.HasLogged("app_start"));
        _hands = new Hands("Crossfray", seconds: 60);
        _hands.Resize((int)(layouts.Size.X * Scale), (int)(layouts.Size.Y * Scale));
    }

    public bool Sees(ViewDescription view) => _game.OpenScreens.Contains(view.PathToTemplate);

    /// <summary>Repeats an action until its effect shows, and dismisses the popups that get in its way.</summary>
    public void Repeat(string effect, Func<bool> hasEffect, Action action)
    {
        _holdSeconds = ShortestHoldSeconds;
        _game.Until(
            effect,
            hasEffect,
            () =>
            {
                var before = _game.OpenScreens;
                if (FindPopup() is var (popup, button))
                    Click(popup, button);
                else
                    action();
                // The window samples the buttons once per frame, so on a slow machine it misses a short press.
                if (!WaitUpTo(3 * _holdSeconds, () => hasEffect() || !_game.OpenScreens.SequenceEqual(before)))
                    _holdSeconds = Math.Min(_holdSeconds * 1.5, LongestHoldSeconds);
            }
        );
    }

    /// <summary>Waits for a screen and clicks one of its buttons until the screen is gone.</summary>
    public void Pass(ViewDescription view, string button)
    {
        _game.Until(view.PathToTemplate, () => _game.HasLogged($"Screen opened: {view.PathToTemplate}"));
        Repeat($"{button} to close {view.PathToTemplate}", () => !Sees(view), () => Click(view, button));
    }

    /// <summary>Does nothing while the screen is not open.</summary>
    public void Click(ViewDescription view, string button)
    {
        var point = _layouts.FindButton(view, button);
        Drag(view, point, point);
    }

    /// <summary>Selects the text in a screen's field, types over it and clicks beside the field.</summary>
    public void Fill(ViewDescription view, string text)
    {
        Drag(view, _layouts.FindInTextField(view, 0.85f), _layouts.FindInTextField(view, 0.01f));
        foreach (var letter in text)
            Press(letter);
        // Otherwise the window may not see that the button was up.
        WaitUpTo(_holdSeconds, static () => false);
        var beside = _layouts.FindInTextField(view, -0.04f);
        Drag(view, beside, beside);
    }

    /// <summary>Runs a few steps and uses the weapon of a number key, or asks for a respawn. A game server drops a player who idles.</summary>
    public void Fight(char weaponKey)
    {
        Click(GUIMap.ViewDieCharacterBattleScreen, "key_battle_respawn");
        if (!Sees(GUIMap.ViewPlayerInputScreen))
            return;
        Press(weaponKey);
        foreach (var isDown in new[] { true, false })
        {
            _hands.Key('w', isDown);
            _hands.Button(LeftButton, isDown);
            WaitUpTo(StrideSeconds, () => !Sees(GUIMap.ViewPlayerInputScreen));
        }
    }

    public void CloseWindow() => _hands.Close();

    public void Dispose() => _hands.Dispose();

    static bool WaitUpTo(double seconds, Func<bool> isSo)
    {
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < seconds; Thread.Sleep(20))
            if (isSo())
                return true;
        return false;
    }

    void Press(char key)
    {
        _hands.Key(key, true);
        _hands.Key(key, false);
    }

    (ViewDescription View, string Button)? FindPopup()
    {
        foreach (var screen in Enumerable.Reverse(_game.OpenScreens))
        foreach (var popup in _popups)
            if (popup.View.PathToTemplate == screen)
                return popup;
        return null;
    }

    void Drag(ViewDescription view, Vector2 from, Vector2 to)
    {
        if (!Sees(view))
            return;
        PointAt(from);
        _hands.Button(LeftButton, true);
        var isGone = WaitUpTo(_holdSeconds, () => !Sees(view));
        // A release outside the button is no click, so nothing on the next screen is pressed by mistake.
        PointAt(isGone ? Vector2.One : to);
        if (from != to)
            WaitUpTo(_holdSeconds, () => !Sees(view));
        _hands.Button(LeftButton, false);
    }

    void PointAt(Vector2 point) => _hands.PointAt((int)(point.X * Scale), (int)(point.Y * Scale));
}
