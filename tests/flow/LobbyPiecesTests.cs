/*
 * Tests parts of the lobby on a ClientStage without any server: lifting elements out of a row, the
 * common dialogs, and the rules for forced videos. The stage opens with each test and closes in
 * Dispose, and its container supplies the services. Input goes through the stage's keys and
 * clicks, and _stage.Run lets time pass so that layout and dialogs can follow. The videos are
 * counted by a manager that is always ready.
 */
using Core.EventSystem;
using Game.Client;
using Tests.ClientMatch;
using Tests.Gui;

namespace Tests.Flow;

public sealed class LobbyPiecesTests : IDisposable
{
    readonly ClientStage _stage = ClientStage.Open();

    Container Services => _stage.Application.Container;

    /// <summary>
    /// The first text is the order of lifting, the second the order of return. With "2 0 1" and "1
    /// 2 0", element 1 comes back while 0 and 2 are still away, so its old index can't simply be
    /// reused at that moment; the row must read 0, 1, 2, 3 once they are all back.
    /// </summary>
    [Theory]
    [InlineData("0 2", "0 2")]
    [InlineData("2 0 1", "1 2 0")]
    [InlineData("1 3 2", "3 1 2")]
    public void LiftedElementsKeepTheirPlaceOnTheScreenAndReturnToTheirIndex(string lifted, string returned)
    {
        var canvas = _stage.World.Create("Canvas");
        canvas.Add<Canvas>();
        var row = canvas.AddRow().Sized(600, 80).At(Alignment.LowerRight, 40, 40);
        var elements = Enumerable.Range(0, 4).Select(_ => row.AddShape(100, 80, Color.White).Transform).ToList();
        // The row needs a moment to lay out its shapes before their positions mean anything.
        _stage.Run(0.1);
        // ConvertAll reads the positions now. A lazy query would read them after the lifting and
        // compare them with themselves.
        var places = elements.ConvertAll(element => element.Position);
        var selections = Services.Resolve<ManagerContextSelections>();

        foreach (var index in lifted.Split(' ').Select(int.Parse))
            selections.SelectObject(canvas.Transform, elements[index]);
        _stage.Run(0.1);
        Assert.All(
            lifted.Split(' ').Select(int.Parse),
            index => Assert.True(Vector3.Distance(places[index], elements[index].Position) < 0.1f)
        );
        foreach (var index in returned.Split(' ').Select(int.Parse))
            selections.DisposeObject(elements[index]);

        // Both the index and the parent are checked, since an element could have the right index
        // under the wrong parent.
        Assert.Equal([0, 1, 2, 3], elements.Select(element => element.SiblingIndex));
        Assert.All(elements, element => Assert.Same(row.Transform, element.Parent));
    }

    [Fact]
    public void TheCommonDialogsRaiseTheirIntentsAndStayOpen()
    {
        List<string> raised = [];
        var options = ShowDialogOptions.DefaultDialogOption;
        var confirm = _stage.Gui.CreateDialog<GuiControllerConfirmDialog>(GUIMap.ViewConfirmDialog, options);
        confirm.IntentSelectNo.AddSubscription((_, _) => raised.Add("no"));
        confirm.IntentSelectYes.AddSubscription((_, _) => raised.Add("yes"));
        // Escape answers the question with "no", and the click after it still finds "key_yes", so
        // an answer does not close the dialog.
        _stage.Press(Key.Escape);
        Click("key_yes");
        // The consent can't be dismissed, and hides the question from the keyboard too.
        var consent = _stage.Gui.CreateDialog<GuiControllerConfirmDialog>(GUIMap.ViewGDPRDialog, options);
        // "details" must be missing from the list at the end. Neither the consent nor the question
        // below it may react to the next Escape, which would otherwise add "details" or a second
        // "no".
        consent.IntentSelectNo.AddSubscription((_, _) => raised.Add("details"));
        _stage.Press(Key.Escape);
        var option = _stage.Gui.CreateDialog<GuiControllerOption, GuiViewOption, GuiModelOption>(
            GUIMap.ViewOption,
            new GuiModelOption { InputFieldText = { Value = "10.0.0.1" } },
            options
        );
        option.IntentConnectCustom.AddSubscription((_, args) => raised.Add(args.value));
        Click("key_option_connect");
        var common = _stage.Gui.CreateDialog<GuiControllerCommonConfirmDialog>(GUIMap.ViewCommonConfirmDialog, options);
        common.OnClickSuccess.AddSubscription((_, _) => raised.Add("success"));
        // The request names the element and its new text. The click that follows looks for "Go on"
        // and so proves that the text has changed.
        Assert.True(common.Handle(new ComponentRequestSetText("nameSuccess", "Go on")));
        Click("Go on");
        var accept = _stage.Gui.CreateDialog<GuiControllerAcceptDialog>(GUIMap.ViewAcceptDialog, options);
        accept.IntentOkClick.AddSubscription((_, _) => raised.Add("ok"));
        Click("key_ok");

        // The order is checked too: each dialog raises its intent once, although the earlier ones
        // are still open beneath it.
        Assert.Equal(["no", "yes", "10.0.0.1", "success", "ok"], raised);
        Assert.True(_stage.IsOpen(GUIMap.ViewConfirmDialog));
        ScreenCheck.AssertComplete(_stage.Gui);
        Assert.Throws<InvalidCastException>(() => common.Handle(new ComponentRequestDispatchEvent("title")));
    }

    /// <summary>
    /// The lobby is entered at minutes 0, 4, 13 and 15. A player with 4 matches or with a payment
    /// sees no video; one with 5 matches and no payment sees two in four entries.
    /// </summary>
    [Theory]
    [InlineData(4, false, 0)]
    [InlineData(5, true, 0)]
    [InlineData(5, false, 2)]
    public void ForcedVideosSpareNewAndPayingPlayersAndKeepTheirDistance(int matches, bool hasPaid, int expected)
    {
        var player = new ModelPlayerStateHolder { PlayerState = { statistic = { matchCount = matches, isAnyDonate = hasPaid } } };
        var videos = new ReadyVideos();
        // The container builds on the stage's services but is given its own player, videos and
        // Global, so the logic meets exactly the state that the case describes.
        var services = new Container(Services);
        services.Given<IModelPlayerState>(player);
        services.Given<IAdvertisementManager>(videos);
        services.Given(new Global());
        using var logic = services.Make<AdvertisementApplicationLogic>();
        logic.Initialize();

        EnterLobbyAfter(0);
        EnterLobbyAfter(4);
        // Called at minute 4, between the second entry and the third, which follows nine minutes
        // later.
        logic.GetPlacementController<VoluntaryVideoController>()!.RestartForcedVideoKarma();
        EnterLobbyAfter(9);
        EnterLobbyAfter(2);

        Assert.Equal(expected, videos.Shown);

        void EnterLobbyAfter(int minutes)
        {
            ((ManualClock)_stage.World.Clock).Advance(minutes * 60);
            // The event is raised directly, so no scene has to change for an entry to the lobby.
            services.Resolve<Global>().EnterLobbyNotFirst.Dispatch(this, GameEventArgs.Empty);
        }
    }

    public void Dispose() => _stage.Dispose();

    void Click(string text)
    {
        // Gives a dialog that was created just before time to appear before its text is looked
        // for.
        _stage.Run(0.3);
        _stage.Click(text);
    }

    /// <summary>
    /// Both kinds of video are always ready, so the rules alone decide whether one is shown. Shown
    /// counts interstitials and leaves out rewarded videos.
    /// </summary>
    sealed class ReadyVideos : IAdvertisementManager
    {
        public int Shown { get; private set; }
        public bool ReadyRewardedVideo => true;
        public bool ReadyInterstitial => true;

        public IAdWatchProcess ShowRewardedVideo(string placement) => new WatchAdProcess(false, true, placement);

        public IAdWatchProcess ShowInterstitial(string placement)
        {
            Shown++;
            return new WatchAdProcess(true, false, placement);
        }
    }
}
