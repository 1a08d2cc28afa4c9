/*
 * Drives the client's loading screen, error dialog and match setup screen through a ClientStage,
 * which xUnit sets up anew for each test case and disposes after it. The tests act on controllers
 * or click by localization key, then read the result from the GUI history, the world or the
 * collected errors. Simulated time passes only where a test runs the stage, so checks that depend
 * on layout or the network come after a Run or RunUntil.
 */
using Tests.ClientMatch;
using Tests.Gui;

namespace Tests.ClientApp;

/// <summary>The loading screen, the error dialog and the developer's screens.</summary>
public sealed class ClientScreensTests : IDisposable
{
    readonly ClientStage _stage = ClientStage.Open();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void TheLoadingScreenStaysUntilItsLastHolderLetsGo()
    {
        var loading = _stage.Application.Container.Resolve<ManagerLoadingScreen>();
        loading.Open(LockSource.None);
        loading.Open(LockSource.TryToGame);
        loading.Open(LockSource.SceneReload);
        // LockSource.None is never closed below, yet the screen goes with the last Close, so None
        // must not count as a holder.
        loading.Close(LockSource.TryToGame);
        var screen = (GUIControllerLoadingScreen)_stage.Gui.History.Last().Controller;
        // Halves go to the even number: 0.125 is 12.5 percent and shows 12, 0.375 is 37.5 and
        // shows 38. Values beyond 0 to 1 are clamped.
        foreach (var (progress, percent) in new[] { (0.125f, 12), (0.375f, 38), (1.7f, 100), (-0.2f, 0) })
        {
            loading.SetProgress(progress);
            Assert.Equal(percent, screen.ViewModel.LoadingProgress.Value);
        }
        ScreenCheck.AssertComplete(_stage.Gui);

        loading.Close(LockSource.SceneReload);
        Assert.False(_stage.IsOpen(GUIMap.ViewLoadingScreen));
    }

    [Theory]
    [InlineData(2560, 1080)]
    [InlineData(640, 900)]
    public void TheLoadingPictureFillsAWindowOfAnyShape(int width, int height)
    {
        ((NoScreen)_stage.World.Host.Screen).Size = new(width, height);
        _stage.Application.Container.Resolve<ManagerLoadingScreen>().Open(LockSource.None);
        _stage.Run(0.1);
        List<Image> images = [];
        _stage.World.FindAll(images);
        var picture = images.Single(image => image.Sprite == _stage.World.Resources.Load<Sprite>("pictures/loading")).Rectangle.Area.Size;
        var window = _stage.World.Find<GUIViewLoadingScreen>()!.Object.Rectangle.Area.Size;
        // The picture may overhang the window but not fall short of it; 0.1 allows for float
        // error.
        Assert.True(picture.X >= window.X - 0.1f && picture.Y >= window.Y - 0.1f, $"{picture} in {window}");
    }

    [Fact]
    public void ANewErrorDialogReplacesTheOldOneAndAClickLeavesItOpen()
    {
        var errors = _stage.Application.Container.Make<LogicControllerErrorDialog>();
        var actions = 0;
        errors.IntentAction.AddSubscription((_, _) => actions++);
        errors.Open(0);
        // Zero has no set of texts, so the title names the missing number instead of failing.
        Assert.Equal("Not find set: 0", ((GuiControllerErrorDialog)_stage.Gui.History.Last().Controller).ViewModel.TitleText.Value);
        foreach (var kind in Enum.GetValues<TypeErrorMessage>())
        {
            errors.Open(kind);
            ScreenCheck.AssertComplete(_stage.Gui);
        }
        _stage.Run(0.5);
        _stage.Click("key_retry");
        // The second click counts only if the first one left the dialog open.
        _stage.Click("key_retry");
        Assert.Equal(2, actions);

        // A single Close must lift the block after many Open calls, so a replaced dialog may leave
        // none behind.
        errors.Close();
        Assert.False(_stage.Gui.IsBlocked);
    }

    [Fact]
    public void TheMatchSetupStartsNothingWithAFieldThatIsNoNumber()
    {
        var screen = (GuiControllerDevelopMatchConfig)_stage.Gui.History.Last().Controller;
        var players = screen.ComponentContainer.GetComponent<GuiControllerComponentInputField>(
            GuiControllerDevelopMatchConfig.Keys.Players
        )!;
        _stage.Run(0.5);
        players.Text.Value = "many";
        _stage.Click("key_develop_zombieEscape");
        Assert.Single(_stage.Errors);
        Assert.True(_stage.IsOpen(GUIMap.DevelopMatchConfig));
        _stage.Errors.Clear();

        players.Text.Value = "4";
        _stage.Click("key_develop_zombieEscape");
        _stage.RunUntil(() => _stage.Scene is not null && _stage.Get<ManagerNetworkModelsCharacters>().Models.Count == 4);
        Assert.Equal(GuiControllerDevelopMatchConfig.ZombieEscapeMap, _stage.World.Scene.Name);
        // Ports up to 1023 are the well-known ones, so the match must have been given a higher
        // one.
        Assert.True(_stage.Get<GameInfo>().port > 1023);
        Assert.All(
            _stage.Get<ManagerNetworkModelsCharacters>().Models,
            character => Assert.Equal(TeamNumber.First, character.Value.Team.Value)
        );
    }
}
