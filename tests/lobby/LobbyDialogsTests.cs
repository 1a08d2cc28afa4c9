/*
 * Checks the dialogs a player meets in the lobby: requests for a rating or an account binding, the
 * sign-in, the settings and the choice of a name. xUnit builds the class anew for each test, so no
 * desk or counter is shared. A test sets up the player and the settings, starts the hub or one
 * logic controller, taps by text key, and then compares the live models, the stored settings and
 * the number of restarts. Binding tests call SignIn first, which leaves a command waiting, and
 * then Answer, which plays the master's reply to it.
 */
using Game.Client;
using Game.DevTools;
using Game.Sound;
using Tests.Gui;

namespace Tests.Lobby;

public sealed class LobbyDialogsTests : IDisposable
{
    readonly LobbyDesk _desk = new();
    /// <summary>
    /// Raised by the subscription in the constructor, so it counts requests to reload, which the
    /// tests read as restarts.
    /// </summary>
    int _restarts;

    public LobbyDialogsTests() => _desk.Get<ManagerSettings>().IntentReloadApplication.AddSubscription((_, _) => _restarts++);

    ModelSettings Settings => _desk.Get<ManagerSettings>().Settings;
    /// <summary>
    /// Parsed from the preferences at each read, so it shows what was saved, while Settings is the
    /// live model. It is null as long as nothing is saved, because Json.NET turns an empty text
    /// into null.
    /// </summary>
    ModelSettings? Stored => Newtonsoft.Json.JsonConvert.DeserializeObject<ModelSettings>(_desk.World.Host.Preferences.Get("settings", ""));
    List<IPopupShowIntent> Intents => _desk.Get<ModelMetaSession>().PopUp.Intents;

    public void Dispose() => _desk.Dispose();

    /// <summary>
    /// Without a refusal, 600 experience and 5 matches are enough, while 4 matches or 500
    /// experience are not. After a refusal the elapsed time decides, even with 0 matches: one
    /// refusal still blocks at 23 hours and no longer at 25, three block until 7 * 24 hours and
    /// seven until 14 * 24. A counter of -1 blocks the request even after 999 hours.
    /// </summary>
    [Theory]
    [InlineData(600, 5, 0, 0, true)]
    [InlineData(600, 4, 0, 0, false)]
    [InlineData(500, 5, 0, 0, false)]
    [InlineData(600, 0, 1, 23, false)]
    [InlineData(600, 0, 1, 25, true)]
    [InlineData(600, 0, 2, 47, false)]
    [InlineData(600, 0, 3, 7 * 24 - 1, false)]
    [InlineData(600, 0, 3, 7 * 24, true)]
    [InlineData(600, 0, 7, 14 * 24 - 1, false)]
    [InlineData(600, 0, 7, 14 * 24, true)]
    [InlineData(600, 9, -1, 999, false)]
    public void ARatingIsAskedForAfterAGoodMatchWithGrowingPauses(int experience, int matches, int refusals, int hoursAgo, bool isAsked)
    {
        _desk.Player.lastBattleReward = new() { RewardExp = experience };
        _desk.Player.statistic.matchCount = matches;
        Settings.RateUs.lateCounter = refusals;
        Settings.RateUs.lastLaterClick = _desk.World.Clock.Local.AddHours(-hoursAgo);
        _desk.Stage.Start<LogicControllerRateUs>();
        Assert.Equal(isAsked, Intents.Count == 1);
    }

    [Theory]
    [InlineData("key_later", 1, false)]
    [InlineData("key_rateUs_rate", 0, true)]
    public void TheAnswerToTheRatingRequestIsRemembered(string answer, int refusals, bool isRated)
    {
        // This queues the request; the popup controller started next is what puts it on the
        // screen.
        StartVeteran();
        _desk.Stage.Start<LogicControllerPopups>();
        _desk.Step();
        ScreenCheck.AssertComplete(_desk.Stage.Gui.GuiManager);
        _desk.Tap(answer);
        // Rating is recorded on the player and need not save any settings, so a missing store
        // counts as 0 refusals.
        Assert.Equal((refusals, isRated), (Stored?.RateUs.lateCounter ?? 0, _desk.Player.rateUs.isRateDone));
        Assert.Empty(Intents);
    }

    /// <summary>
    /// LogicControllerPopups is not started here, so both requests stay queued until the hub is
    /// disposed. A request that outlived its hub could still pop up after the player has left the
    /// lobby.
    /// </summary>
    [Fact]
    public void QueuedRequestsEndWithTheHub()
    {
        var hub = StartVeteran();
        Assert.Equal([TypePopup.BindingAccount, TypePopup.RateUs], Intents.Select(intent => intent.Type));
        hub.Dispose();
        Assert.Empty(Intents);
    }

    /// <summary>
    /// The first offer depends on matches: 3 are enough, 2 are not. Once the offer was shown, the
    /// pause counts instead, so after one refusal 47 hours are too few and 48 suffice even with 0
    /// matches. A stored login rules the offer out.
    /// </summary>
    [Theory]
    [InlineData("", false, 3, 0, 0, true)]
    [InlineData("", false, 2, 0, 0, false)]
    [InlineData("", true, 9, 1, 47, false)]
    [InlineData("", true, 0, 1, 48, true)]
    [InlineData("Pc=1", false, 9, 0, 999, false)]
    public void AGuestIsOfferedTheBindingOnItsSchedule(string login, bool wasShown, int matches, int refusals, int hoursAgo, bool isOffered)
    {
        _desk.Player.statistic.matchCount = matches;
        Settings.Account.LoggedInUserId.Value = login;
        Settings.Account.WasShownAtLeastOnce = wasShown;
        Settings.Account.lateCounter = refusals;
        Settings.Account.lastShow = _desk.World.Clock.Local.AddHours(-hoursAgo);
        _desk.Stage.Start<LogicControllerAccountBinding>();
        Assert.Equal(isOffered, Intents.Count == 1);
    }

    /// <summary>
    /// The counter grows by one with a refusal, from 0 to 1, but stays at 6 once it is there, which
    /// keeps the pause from growing further.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(6, 6)]
    public void DecliningTheBindingLengthensThePauseUpToAWeek(int before, int after)
    {
        // Three matches bring up the binding offer but are too few for a rating request, so
        // key_later can belong to the binding dialog alone.
        _desk.Player.statistic.matchCount = 3;
        Settings.Account.lateCounter = before;
        _desk.StartHub();
        _desk.Stage.Start<LogicControllerPopups>();
        _desk.Step();
        _desk.Tap("key_later");
        Assert.Equal((after, true), (Stored!.Account.lateCounter, Stored.Account.WasShownAtLeastOnce));
    }

    /// <summary>
    /// Each row is one path through the binding. The master first answers with a status, or with an
    /// empty text for no result. LoginFree leads to a second answer, where "Success" binds and "2"
    /// fails. LoginNotFree opens the conflict: later leaves the binding in progress, load restarts
    /// without a stored login, and keep asks the master again. AccountLoginTypeExist restarts at
    /// once.
    /// </summary>
    [Theory]
    [InlineData(null, null, null, "key_account_EnterFail", false, false, 0)]
    [InlineData(TypeBindingStatus.LoginFree, null, "Success", "key_complete", true, false, 0)]
    [InlineData(TypeBindingStatus.LoginFree, null, "2", "key_account_EnterFail", false, false, 0)]
    [InlineData(TypeBindingStatus.LoginAlreadyBinding, null, null, null, true, false, 0)]
    [InlineData(TypeBindingStatus.LoginBadPassword, null, null, null, false, false, 0)]
    [InlineData(TypeBindingStatus.AccountLoginTypeExist, null, null, null, false, false, 1)]
    [InlineData(TypeBindingStatus.LoginNotFree, "key_conflict_later", null, null, false, true, 0)]
    [InlineData(TypeBindingStatus.LoginNotFree, "key_conflict_load", null, null, false, false, 1)]
    [InlineData(TypeBindingStatus.LoginNotFree, "key_conflict_keep", "Success", "key_complete", true, false, 0)]
    public void ABindingEndsAsTheMasterAndThePlayerDecideAndIsStored(
        TypeBindingStatus? status,
        string? choice,
        string? bindAnswer,
        string? notice,
        bool isBound,
        bool isInProgress,
        int restarts
    )
    {
        SignIn();
        Assert.True(Settings.Account.BindingInProgress.Value);
        Assert.Equal(StagedSignIn.UserName, _desk.Player.nickName.Value);
        Answer(status is { } known ? SharedJson.Write(new CheckResult { status = known }) : "");
        if (choice is not null)
            _desk.Tap(choice);
        // Only the paths that send a second command have an answer here; on the others nothing is
        // waiting to be confirmed.
        if (bindAnswer is not null)
            Answer(bindAnswer);
        _desk.Step(1.5f);

        // Array.Find gives the first notice on the screen or null, so a null row also proves that
        // neither notice appeared.
        Assert.Equal(notice, Array.Find(["key_complete", "key_account_EnterFail"], _desk.IsSeen));
        Assert.Equal(isBound ? StagedSignIn.Login : "", Stored!.Account.LoggedInUserId.Value);
        Assert.Equal((isInProgress, restarts), (Stored.Account.BindingInProgress.Value, _restarts));
    }

    [Fact]
    public void TheNamesInTheConflictCannotChangeTheSizeOfLetters()
    {
        SignIn();
        Answer(SharedJson.Write(new CheckResult { status = TypeBindingStatus.LoginNotFree, accountName = "<size=900%>A" }));
        // The tag stays in the text as plain characters, and the label's markup is exactly
        // Markup.Color, so a foreign account name cannot blow up the dialog.
        Assert.Equal(Markup.Color, _desk.FindAll<Label>().Single(label => label.Text.Contains("900%")).Markup);
        ScreenCheck.AssertComplete(_desk.Stage.Gui.GuiManager);
    }

    [Fact]
    public void ASecondPressIsIgnoredAndAFailedSignInRestartsAsAGuest()
    {
        // With None the sign-in stays pending, which gives the second press something to collide
        // with. It must be set before SignIn, which already taps the button.
        _desk.Stage.SignIn.Answer = LoginResult.None;
        SignIn();
        _desk.Tap("key_account_signIn");
        _desk.Stage.SignIn.Answer = LoginResult.Canceled;
        _desk.Step(1);
        // Two presses led to one restart, so the second did not start a sign-in of its own.
        Assert.Equal((1, "Guest", false), (_restarts, Settings.Account.DisplayInfo.Value, _desk.Stage.Session.HasSession));

        // The button has to work again after a failure; a pending mark left behind would keep the
        // count at 1.
        _desk.Tap("key_account_signIn");
        _desk.Step(1);
        Assert.Equal(2, _restarts);
    }

    [Fact]
    public void AVolumeAppliesAtOnceAndIsStoredOnLeaving()
    {
        OpenSettings();
        _desk.FindAll<ScrollBar>()[0].Value = 0.9f;
        _desk.FindAll<ScrollBar>()[1].Value = 0.4f;
        var sounds = _desk.Get<SoundManager>();
        Assert.Equal((0.9f, 0.4f), (sounds.MusicVolume, sounds.SoundFXVolume));
        // The sound manager already plays at the new volumes while the store still holds 0.5 for
        // both; closing the dialog is what saves them.
        Assert.Equal((0.5f, 0.5f), (Stored!.Sound.MusicVolume.Value, Stored.Sound.EffectsVolume.Value));
        _desk.Tap("✕");
        Assert.Equal((0.9f, 0.4f), (Stored!.Sound.MusicVolume.Value, Stored.Sound.EffectsVolume.Value));
    }

    [Fact]
    public void ADoubleClickOnTheGearLeavesTheSettingsOpenForALaterClickOutside()
    {
        _desk.StartHub();
        // The gear lies behind the area that closes the settings.
        _desk.DoubleTapPicture("lobby/settings");
        // The first click opens the dialog and the second lands on its closing area. One open
        // dialog shows that the second click was swallowed, and the later single tap shows that
        // the area still closes it.
        Assert.Equal(1, _desk.CountOpen(GUIMap.ViewSettingsDialog));
        _desk.TapPicture("lobby/settings");
        Assert.Equal(0, _desk.CountOpen(GUIMap.ViewSettingsDialog));
    }

    [Fact]
    public void OnlyAConfirmedOtherLanguageRestartsTheGame()
    {
        OpenSettings();
        _desk.Tap("key_settings_lang");
        _desk.Tap("English");
        // English is the current language, so choosing it has nothing to confirm.
        Assert.Equal(0, _desk.CountOpen(GUIMap.ViewCommonConfirmDialog));
        _desk.Tap("Русский");
        _desk.Tap("key_no");
        Assert.Equal(0, _restarts);
        _desk.Tap("Русский");
        _desk.Tap("key_yes");
        Assert.Equal((1, Language.Russian), (_restarts, _desk.Get<ManagerLocalization>().CurrentLang.Value));
    }

    [Fact]
    public void TheNameIsAskedForOnceAndASecondOpeningReplacesTheFirst()
    {
        // Starting the controller already asks for the name, so OpenDialog is a second opening,
        // and the count must still be 1.
        _desk.Stage.Start<LogicControllerNickNameChange>().OpenDialog();
        _desk.Step();
        Assert.Equal(1, _desk.CountOpen(GUIMap.ViewChangeNickName));
        _desk.Tap("✕");
        _desk.Stage.Start<LogicControllerNickNameChange>();
        Assert.Equal(0, _desk.CountOpen(GUIMap.ViewChangeNickName));
    }

    /// <summary>
    /// The old name is replaced and not extended: the result is "Z" alone, though nothing clicked
    /// or cleared the field.
    /// </summary>
    [Fact]
    public void TypingReplacesTheOldNameWithoutAClick()
    {
        _desk.Stage.Start<LogicControllerNickNameChange>();
        _desk.Step();
        _desk.Get<World>().Input.Feed.Type('Z');
        _desk.Step();
        _desk.Tap("key_ok");
        Assert.Equal("Z", _desk.Player.nickName.Value);
    }

    /// <summary>
    /// A name of 26 letters is cut to its first 20, "a" to "t", and accepted. A size tag or a
    /// single space is refused: the dialog stays open with its reason and the default name remains.
    /// </summary>
    [Theory]
    [InlineData("Anka", "Anka", null)]
    [InlineData("abcdefghijklmnopqrstuvwxyz", "abcdefghijklmnopqrst", null)]
    [InlineData("<size=40>A", ModelPlayerState.DefaultNickName, "key_error_nickNameSizeTag")]
    [InlineData(" ", ModelPlayerState.DefaultNickName, "key_nickName_hint")]
    public void ANameHasOneToTwentyLettersAndNoSizeTag(string typed, string stored, string? refusal)
    {
        _desk.Stage.Start<LogicControllerNickNameChange>();
        _desk.Stage.Gui.Type(typed);
        _desk.Step();
        _desk.Tap("key_ok");
        Assert.Equal(stored, _desk.Player.nickName.Value);
        Assert.Equal(refusal is null ? 0 : 1, _desk.CountOpen(GUIMap.ViewChangeNickName));
        Assert.True(refusal is null || _desk.IsSeen(refusal));
    }

    [Fact]
    public void EnterAppliesANameAndAfterARefusalTheNextOneCanBeTypedAtOnce()
    {
        _desk.Stage.Start<LogicControllerNickNameChange>();
        _desk.Stage.Gui.Type(" ");
        _desk.Press(Key.Enter);
        Assert.True(_desk.IsSeen("key_nickName_hint"));
        Assert.Equal(1, _desk.CountOpen(GUIMap.ViewChangeNickName));

        _desk.World.Input.Feed.Type('Z');
        _desk.Press(Key.Enter);
        // The refused space is still in the field and "Z" is added behind it, so the name becomes
        // " Z". This shows that the field kept the focus and that names are not trimmed.
        Assert.Equal(" Z", _desk.Player.nickName.Value);
        Assert.Equal(0, _desk.CountOpen(GUIMap.ViewChangeNickName));
    }

    /// <summary>
    /// Five matches and 600 experience meet the conditions of both the rating and the binding
    /// request. They are set before the hub starts because its start queues the requests.
    /// </summary>
    LogicControllerLobby StartVeteran()
    {
        _desk.Player.statistic.matchCount = 5;
        _desk.Player.lastBattleReward = new() { RewardExp = 600 };
        return _desk.StartHub();
    }

    void OpenSettings()
    {
        _desk.StartHub();
        _desk.TapPicture("lobby/settings");
    }

    /// <summary>
    /// Commands are made to wait before the tap, so the binding stays in progress until Answer
    /// confirms it.
    /// </summary>
    void SignIn()
    {
        OpenSettings();
        _desk.Stage.Commands.WaitsForMaster = true;
        _desk.Tap("key_account_signIn");
        _desk.Step();
    }

    /// <summary>
    /// Confirms the waiting command with the data and lets 0.6 seconds pass, so that the outcome is
    /// on the screen before the next tap or answer.
    /// </summary>
    void Answer(string data)
    {
        _desk.Stage.Commands.Confirm(data);
        _desk.Step(0.6f);
    }
}
