/*
 * Keeps one inner panel controller per character and passes a match's figures, likes and MVP mark
 * on to them. CreatePanel has to run for a character before the setters that take its ID, because
 * those index the dictionary and throw on an unknown key. RemoveAll takes the panels down again,
 * and clicks on their like buttons leave through one shared event.
 */
namespace EngineCore.GuiSystem;

/// <summary>The panels at the figures on the podium, by character.</summary>
public class GuiControllerComponentCharactersStatistics(IFactoryControllers screen)
    : GuiControllerComponentBase<ModelComponentDictionaryComponentsContainer>
{
    readonly Dictionary<ID, GuiControllerCharacterStatistics> _panels = [];

    public GameEvent<GameEventSimpleArg<ID>> OnClickLike { get; } = new();

    /// <summary>The panel is hidden at first, and so are its columns.</summary>
    public void CreatePanel(ID characterID, string name, Transform worldPivot, Camera camera)
    {
        var panel = screen.CreateInner<GuiControllerCharacterStatistics, ModelsComponentContainer>();
        // The callback captures the character's ID, so that a listener of the shared event learns
        // whose button was clicked.
        panel.SetUp(name, worldPivot, camera, () => OnClickLike.Dispatch(this, new GameEventSimpleArg<ID>(characterID)));
        // Throws if the character already has a panel, so RemoveAll must come before a second
        // round of creation.
        _panels.Add(characterID, panel);
        Model.Model.Add(characterID.ToString(), panel.ViewModel);
    }

    public void RemoveAll()
    {
        Model.Model.Clear();
        foreach (var panel in _panels.Values)
            screen.RemoveInner(panel);
        _panels.Clear();
    }

    public void SetVisualizeContributionTypes(IReadOnlyCollection<MatchContributionType> types)
    {
        foreach (var panel in _panels.Values)
            panel.ShowColumns(types);
    }

    public void SetContributionValue(ID id, MatchContributionType type, string value) => _panels[id].Columns[type].Value.Text = value;

    public void SetCharacterLikes(ID id, byte count) => _panels[id].SetLikes(count);

    public void SetMVP(ID mvp)
    {
        // Writes to all panels, so the former MVP loses the mark; an ID without a panel leaves
        // nobody marked.
        foreach (var (id, panel) in _panels)
            panel.IsMvp.Value = id == mvp;
    }

    public void ChangeActiveLikesWidget(ID id, bool isActive) => _panels[id].HasLikes.Value = isActive;

    public void ChangeStateWidgetLikes(ID id, bool canLike) => _panels[id].CanLike.Value = canLike;

    public void ChangeTeamWidget(ID id, UnionType union, bool isMyCharacter) => _panels[id].SetTeam(union, isMyCharacter);

    /// <summary>Replaces a change of that panel that is still waiting for its delay.</summary>
    public void ChangeActivePanel(ID id, bool isActive, float delay = 0) => _panels[id].SetActive(isActive, delay);
}
