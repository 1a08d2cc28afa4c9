/*
 * Presents up to four figures on a podium and handles the likes given to them. CustomEnter hides
 * the battle's widgets, then creates the camera, the screen and the figures with their panels, in
 * that order, because each needs the ones before it. CustomExecute reveals the panels one after
 * another, starts the combo effects and flies the camera. CustomExit undoes all this except the
 * hiding of the battle. The step can be entered again from the next one, so the chosen podium and
 * the liking time are kept between visits.
 */
using Client;
using Game.Utilities;
using Game.Views;
using MiniFsm;

namespace Game.Match;

/// <summary>Puts the best players on the level's podium, flies the camera towards them and lets the player like one of them.</summary>
public class EndBattleStepShowBestPlayers(
    EndBattleClientContextSimple context,
    World world,
    Container container,
    ManagerNetworkModelsCharacters characters,
    ManagerViewCharacters viewCharacters,
    ManagerNickAndHpBars nickAndHpBars,
    CameraController cameraController,
    GUIManager guiManager,
    IProcessAggregator processAggregator,
    IAnalyticsManager analytics,
    IErrorHandler errorHandler
) : FsmBaseState
{
    const int TopPlaces = 3;

    readonly PodiumFigures _figures = container.Make<PodiumFigures>();
    readonly ComboLikeLogic _comboLikes = container.Make<ComboLikeLogic>();
    /// <summary>
    /// Kept apart from the inherited subscriptions, so that the end of the liking time can stop
    /// this one alone while like counts go on updating until the exit.
    /// </summary>
    readonly SubscribeAggregator _likeTakenSubscriber = new();
    /// <summary>
    /// Chosen once and kept, so a player who comes back finds the same podium and not another
    /// random one.
    /// </summary>
    DemonstrationVariantContainer? _variant;
    GuiControllerBestCharactersStep? _screen;
    Camera? _camera;
    (float Start, float End)? _likingTime;

    public GameEvent<GameEventArgs> OnClickRightButton { get; } = new();
    public GameEvent<GameEventArgs> OnClickLeftButton { get; } = new();

    ManagerNetworkModelMatchResult Result => context.ManagerMatchResult;

    GuiControllerComponentCharactersStatistics Panels => _screen!.CharacterStatisticsComponent;

    protected override void CustomEnter()
    {
        HideBattle();
        var now = (float)world.RealTime;
        // Fixed on the first entry, so coming back doesn't grant more time. Entered at 100 with 20
        // seconds on the timer, it is (100, 120). On a return at 130 canLike is false, and
        // EndLikingAfter gets -10.
        var (start, end) = _likingTime ??= (now, now + Result.Timer.Value);
        try
        {
            var variant = _variant ??= DemonstrationPlayersPositionsContainer.ChooseVariant(world);
            _camera = DemonstrationVariantContainer.CreateCamera(world);
            OpenScreen(start, end);
            // Needs both the camera and the screen, since each panel is created on the screen and
            // receives the camera.
            CreateBestCharacters(variant, canLike: now < end);
            processAggregator.RegisterIEnumerateProcessor(EndLikingAfter(end - now));
        }
        catch (Exception exception)
        {
            // Without its screen the step has no button that leads on, so its routine does that.
            errorHandler.Process(exception);
            // Clears away whatever was built before the failure. It also sets _screen to null,
            // which tells CustomExecute to move on at once.
            CustomExit();
        }
    }

    protected override IEnumerator CustomExecute()
    {
        if (_screen is null)
        {
            OnClickRightButton.Dispatch(this, GameEventArgs.Empty);
            yield break;
        }
        var delay = _variant!.DelayShowCharacterStatistic;
        // With the default delays the panels appear after 1.5, 1.8, 2.1 and 2.4 seconds, in the
        // order of the stands.
        foreach (var id in _figures.Views.Keys)
        {
            Panels.ChangeActivePanel(id, true, delay);
            delay += _variant.DelayNextShowCharacterStatistic;
        }
        cameraController.DisableCamera();
        // Comes after CustomEnter has added the figures, so a like that arrives from now on finds
        // its figure.
        _comboLikes.Init(Result, _figures);
        // The number of figures, not of players in the match, selects the close camera. MoveCamera
        // raises 0 to 1, so an empty podium still gets a picture.
        yield return _variant.MoveCamera(_figures.Views.Count, processAggregator);
    }

    protected override void CustomExit()
    {
        // Subscriptions and routines end before the screen goes, because their handlers use
        // _screen through Panels. Parts that were never created are skipped or empty, so this also
        // works after a failed entry and when called twice.
        SubscribeAggregator.Unsubscribe();
        _likeTakenSubscriber.Unsubscribe();
        processAggregator.Uninit();
        _comboLikes.Uninit();
        _figures.Clear();
        _screen?.Close();
        _screen = null;
        if (_camera.Exists())
            _camera.Object.Destroy();
        _camera = null;
    }

    void HideBattle()
    {
        nickAndHpBars.ChangeVisualizeArrow(false);
        nickAndHpBars.ChangeVisualizeNicksAndHpBars(false);
        viewCharacters.ChangeActiveViewCharacters(false);
        // The capture point visualizer is resolved only in the match type that uses it.
        if (context.MatchType == Constants.Matches.CAPTURE_POINT)
            container.Resolve<ManagerCapturePointsVisualizer>().ChangeVisualizeCapturePointWidget(false);
    }

    void OpenScreen(float start, float end)
    {
        _screen = guiManager.CreateDialog<GuiControllerBestCharactersStep>(
            GUIMap.ViewBestCharactersStep,
            ShowDialogOptions.DefaultScreenOption
        );
        _screen.SetMatchResult(context.MyResult);
        _screen.SetStateTime(start, end);
        SubscribeAggregator.ListenEvent(Panels.OnClickLike, (_, args) => context.ManagerPlayerInput.SendLikeCharacter(args.value));
        SubscribeAggregator.Redispatch(_screen.OnClickLeft, OnClickLeftButton);
        SubscribeAggregator.Redispatch(_screen.OnClickRight, OnClickRightButton);
    }

    void CreateBestCharacters(DemonstrationVariantContainer variant, bool canLike)
    {
        // Places 1 to 3 go to stands 0 to 2. A place that nobody holds leaves its stand empty, and
        // the others don't move up.
        for (byte place = 1; place <= TopPlaces; place++)
            if (Result.TryGetPlayerModelForPlace(place, out var playerID))
                AddCharacter(Result.Players[playerID], variant, stand: place - 1);
        var mine = Result.Players.Values.FirstOrDefault(row => row.CharacterID == context.MyCharacterID);
        // The last stand, index 3, is for the player's own character when it isn't among the best.
        // Someone in second place already has a figure and gets no other; someone in fifth goes
        // here.
        if (mine is not null && !_figures.Views.ContainsKey(mine.CharacterID))
            AddCharacter(mine, variant, stand: TopPlaces);

        // Covers both a missing row in the result and a row whose character has no model. In
        // either case the player isn't given the right to like.
        if (mine is null || !characters.Models.ContainsKey(mine.CharacterID))
            ReportMissingCharacter();
        else if (canLike)
            _likeTakenSubscriber.Follow(mine.LikeTaken, isTaken => AllowLikes(!isTaken));

        // AddCharacter fills in all four values for every panel; this only selects which of them
        // are seen. Other match types show none.
        Panels.SetVisualizeContributionTypes(
            context.MatchType switch
            {
                Constants.Matches.CAPTURE_POINT =>
                [
                    MatchContributionType.Damage,
                    MatchContributionType.Kills,
                    MatchContributionType.TaskTime,
                ],
                Constants.Matches.TEAM_FIGHT => [MatchContributionType.Damage, MatchContributionType.Kills, MatchContributionType.Deaths],
                _ => [],
            }
        );
        if (Result.TryGetPlayerModelForPlace(1, out var winner))
            Panels.SetMVP(Result.Players[winner].CharacterID);
        // Comes last, because the number of heads sets the radius around each: 2.6 for one figure,
        // 1.1 for three. Without figures the list of targets is simply empty.
        variant.Frame([.. _figures.Views.Values.Select(view => view.PivotHead)]);
    }

    void AddCharacter(ModelPlayerEndBattle row, DemonstrationVariantContainer variant, int stand)
    {
        var id = row.CharacterID;
        // A character that has no model any more, or a podium with too few stands, means no figure
        // and no panel, and the rest of the podium is still built.
        if (!characters.Models.TryGetValue(id, out var character) || stand >= variant.PlacesSettings.Count)
            return;
        var union = Utils.Match.GetUnionType(context.MyTeam, character.Team.Value);
        var view = _figures.Add(character, union, variant.PlacesSettings[stand]);
        Panels.CreatePanel(id, row.PlayerName, view.Transform, _camera!);
        Panels.SetContributionValue(id, MatchContributionType.Kills, $"{row.FragCount}");
        Panels.SetContributionValue(id, MatchContributionType.Deaths, $"{row.DeadCount}");
        Panels.SetContributionValue(id, MatchContributionType.TaskTime, $"{row.TaskTime}");
        Panels.SetContributionValue(id, MatchContributionType.Damage, $"{row.DealDamages}");
        Panels.SetCharacterLikes(id, row.Likes.Value);
        Panels.ChangeActiveLikesWidget(id, row.CanBeLiked.Value);
        Panels.ChangeTeamWidget(id, union, id == context.MyCharacterID);
        // The current count was set above without a sound. Only likes that arrive while the step
        // is open play one.
        SubscribeAggregator.ListenEvent(
            row.Likes,
            (_, args) =>
            {
                Panels.SetCharacterLikes(id, args.Value);
                _screen!.PlayCharacterLikeSound();
            }
        );
    }

    void ReportMissingCharacter()
    {
        var places = string.Concat(Result.Players.Select(row => $"id: {row.Key}. place: {row.Value.Place}, "));
        analytics.SendCrashReport(
            "notFoundMyCharacterEnBattle",
            $"{GetType().FullName}.{GetType().Name}.MyCharacter ID: {context.MyCharacterID}, places: {places}"
        );
    }

    void AllowLikes(bool canLike)
    {
        foreach (var id in _figures.Views.Keys)
            Panels.ChangeStateWidgetLikes(id, canLike);
    }

    IEnumerator EndLikingAfter(float seconds)
    {
        // On a late return the remaining time is negative and is raised to 0, so the buttons are
        // switched off at the first chance.
        yield return new CoroutineSystemWaitForSeconds(MathF.Max(0, seconds));
        // Must come before the buttons are switched off. Otherwise a later change of LikeTaken to
        // false would switch them on again.
        _likeTakenSubscriber.Unsubscribe();
        AllowLikes(false);
    }
}
