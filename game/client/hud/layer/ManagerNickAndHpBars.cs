/*
 * Keeps the characters' HUD panels in step with the match. ShowHpBars starts it: the first call
 * subscribes to characters and nicknames, and a call with another team or other exclusions
 * rebuilds the panels. Each panel has its own subscriber for team and health, so it can be dropped
 * alone. Apart from these events, a routine decides each frame which parts of a panel show, from
 * the crosshair's targets and the visibility check.
 */
using Client.Views;
using Game.Utilities;
using Game.Views;

namespace Game.Match;

/// <summary>Keeps a panel above every other character: an arrow while he is seen, and his nickname and health while he is aimed at.</summary>
public class ManagerNickAndHpBars(
    GuiControllerGameHud2D hud,
    ManagerViewCharacters viewCharacters,
    CameraController camera,
    ManagerNetworkModelGlobalGameData globalGameData,
    IProcessAggregator processAggregator,
    ManagerCheckVisibleClient visibility,
    ManagerDetectorCrosshairTargets crosshairTargets
) : IInitializable, IDisposable
{
    readonly SubscribeAggregator _subscriber = new();
    /// <summary>
    /// Its keys are the characters who have a panel; RemovePanel relies on that.
    /// </summary>
    readonly Dictionary<ID, SubscribeAggregator> _panelSubscribers = [];
    readonly HashSet<ID> _excluded = [];
    TeamNumber? _myTeam;
    bool _showsArrows = true;
    bool _showsNicks = true;

    public void Initialize() => processAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(UpdateVisibility));

    public void Dispose()
    {
        foreach (var subscriber in _panelSubscribers.Values)
            subscriber.Unsubscribe();
        _panelSubscribers.Clear();
        _subscriber.Unsubscribe();
        processAggregator.Uninit();
    }

    /// <summary>A later call follows the player into another character or team: friend and foe are decided anew.</summary>
    public void ShowHpBars(TeamNumber myTeam, params IReadOnlyList<ID> excluded)
    {
        // SetEquals ignores order and repeats, so the same characters in another order don't cause
        // a rebuild.
        if (myTeam == _myTeam && _excluded.SetEquals(excluded))
        {
            // In this frame, the panels would still show whom the player saw from elsewhere.
            UpdateVisibility();
            return;
        }
        // No team yet means that this is the first call; subscribing again would add each new
        // character twice.
        if (_myTeam is null)
        {
            _subscriber.ListenEvent(viewCharacters.OnCreateView, (_, args) => AddPanel(args.Value));
            _subscriber.ListenEvent(viewCharacters.OnRemoveView, (_, args) => RemovePanel(args.Value));
            _subscriber.ListenEvent(globalGameData.CharacterNicks.OnAddItem, HandleNick);
            _subscriber.ListenEvent(globalGameData.CharacterNicks.OnElementChange, HandleNick);
        }
        // AddPanel reads the team and the excluded set, so both must be up to date before the
        // loop.
        _myTeam = myTeam;
        _excluded.Clear();
        _excluded.UnionWith(excluded);
        foreach (var character in viewCharacters.ViewControllers)
        {
            RemovePanel(character.ID);
            AddPanel(character);
        }
    }

    public void ChangeVisualizeArrow(bool isShown) => _showsArrows = isShown;

    public void ChangeVisualizeNicksAndHpBars(bool isShown) => _showsNicks = isShown;

    void AddPanel(TransientClientControllerCharacter character)
    {
        var model = character.Model;
        if (_excluded.Contains(model.ID))
            return;
        var panel = hud.CreateCharacterHpBar(model.ID);
        panel.SetPivot(character.ViewCharacter.PivotHpBar);
        panel.SetGameCamera(camera.Camera);
        panel.SetNick(globalGameData.CharacterNicks.GetSafe(model.ID));
        var subscriber = _panelSubscribers[model.ID] = new SubscribeAggregator();
        // The team has a value by now, since panels are made only after ShowHpBars has set it.
        subscriber.Follow(model.Team, team => panel.SetUnion(Utils.Match.GetUnionType(_myTeam!.Value, team)));
        subscriber.Follow(model.Attributes.HealthCurrentAttribute.Value, ShowHealth);
        subscriber.Follow(model.Attributes.HealthBasedAttribute.Value, ShowHealth);

        // A change of health or of its maximum recalculates the share, so the argument is ignored.
        // A maximum of 0 gives 0, where the division would give NaN or infinity.
        void ShowHealth(ushort _) => panel.SetProgress(model.MaxHealth == 0 ? 0 : model.Health / (float)model.MaxHealth);
    }

    void RemovePanel(ID id)
    {
        // An excluded character has no panel, and the HUD would throw if asked to remove it.
        if (!_panelSubscribers.Remove(id, out var subscriber))
            return;
        subscriber.Unsubscribe();
        hud.RemoveCharacterHpBar(id);
    }

    void HandleNick(object sender, GenericPairEventArgs<ID, string> args)
    {
        if (hud.TryGetCharacterHpBar(args.Key, out var panel))
            panel.SetNick(args.Value);
    }

    void UpdateVisibility()
    {
        foreach (var (id, panel) in hud.CharacterHpBarControllers)
        {
            var isAimedAt = _showsNicks && crosshairTargets.CharacterTargetsInCrosshair.ContainsKey(id);
            panel.SetVisibleHpBar(isAimedAt);
            panel.SetVisibleNick(isAimedAt);
            panel.SetVisibleArrow(_showsArrows && IsSeen(id));
        }
    }

    /// <summary>
    /// The head must be in front of the camera and inside the viewport, where both axes run from 0
    /// to 1: a head at X 1.2 is past the edge and gets no arrow.
    /// </summary>
    bool IsSeen(ID id) =>
        visibility.AllCharacterVisibleChecker.VisibleCharacters.ContainsKey(id)
        && viewCharacters.TryGetViewController(id, out var character)
        && character.Model.IsAlive
        && camera.Camera.ToViewport(character.AutoAimHeadPivot.Position) is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 };
}
