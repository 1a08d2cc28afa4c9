/*
 * Controls the panel that follows one podium figure on the screen: name, likes, team mark and
 * contribution columns. CustomInit creates the flags and texts, SetUp then adds what depends on
 * the figure, and the other methods only change values. Visibility can be changed at once or after
 * a delay, with one pending change at most.
 */
namespace EngineCore.GuiSystem;

/// <summary>The panel of one figure on the podium.</summary>
public class GuiControllerCharacterStatistics : GuiControllerElem
{
    GuiControllerComponentBool _isActive = null!;
    GuiControllerComponentBool _hasColumns = null!;
    GuiControllerComponentText _likeCount = null!;
    GuiControllerComponentCustomEvent _punchLikeCount = null!;
    GuiControllerComponentBool _isAlly = null!;
    GuiControllerComponentBool _isEnemy = null!;
    GuiControllerComponentBool _isMine = null!;
    /// <summary>
    /// The latest delayed change of visibility, kept so that a newer call can stop it; null until a
    /// delay is first used.
    /// </summary>
    ICoroutineProcessor? _delayedChange;

    public static class Keys
    {
        public const string Name = "name";
        public const string LikeButton = "likeButton";
        public const string ViewportMover = "viewportMover";
        public const string IsActive = "isActive";
        public const string HasColumns = "hasColumns";
        public const string Mvp = "mvp";
        public const string LikeCount = "likeCount";
        public const string HasLikes = "likesWidgetIsActive";
        public const string CanLike = "likesWidgetState";
        public const string PunchLikeCount = "punchLikeCount";
        public const string MyTeam = "myTeamWidget";
        public const string EnemyTeam = "enemyTeamWidget";
        public const string MyCharacter = "myCharacterWidget";

        /// <summary>
        /// The key contains the enum member's name, so renaming a member also changes the keys that
        /// the view must use.
        /// </summary>
        public static string GetContributionActiveComponentID(MatchContributionType type) => $"{type}_root";

        public static string GetContributionValueComponentID(MatchContributionType type) => $"{type}_value";
    }

    public GuiControllerComponentBool IsMvp { get; private set; } = null!;
    public GuiControllerComponentBool HasLikes { get; private set; } = null!;
    public GuiControllerComponentBool CanLike { get; private set; } = null!;
    public Dictionary<MatchContributionType, (GuiControllerComponentBool IsShown, GuiControllerComponentText Value)> Columns { get; } = [];

    /// <summary>
    /// Registers components under fixed keys, so it belongs once to each panel. The mover receives
    /// the camera and the figure's pivot, from which it can place the panel over the figure.
    /// </summary>
    public void SetUp(string name, Transform worldPivot, Camera camera, Action like)
    {
        ComponentContainer.AddText(Keys.Name, name);
        ComponentContainer.AddClick(Keys.LikeButton, like);
        ViewModel.RegisterComponent(Keys.ViewportMover, new ModelComponentViewportMover { Camera = camera }).Target.Value = worldPivot;
    }

    /// <summary>
    /// Columns missing from types are switched off, so each call replaces the previous choice. An
    /// empty collection also clears the flag for the columns as a whole.
    /// </summary>
    public void ShowColumns(IReadOnlyCollection<MatchContributionType> types)
    {
        _hasColumns.Value = types.Count > 0;
        foreach (var (type, column) in Columns)
            column.IsShown.Value = types.Contains(type);
    }

    public void SetLikes(byte count)
    {
        _likeCount.Text = $"{count}";
        // Zero only resets the text. Any other count plays the punch, even when it equals the
        // count before.
        if (count != 0)
            _punchLikeCount.DoEvent();
    }

    /// <summary>
    /// At most one of the three marks is on. The player's own figure gets only its own mark, though
    /// its union may be Union as well, and a union that is neither Union nor Enemy gets none.
    /// </summary>
    public void SetTeam(UnionType union, bool isMine)
    {
        _isMine.Value = isMine;
        _isAlly.Value = !isMine && union == UnionType.Union;
        _isEnemy.Value = !isMine && union == UnionType.Enemy;
    }

    public void SetActive(bool isActive, float delay)
    {
        // Stops an older change from overriding this one. After SetActive(true, 2) and, one second
        // later, SetActive(false, 0), the panel would otherwise appear at the two-second mark.
        _delayedChange?.Stop();
        if (delay > 0)
            _delayedChange = ProcessAggregator.RegisterIEnumerateProcessor(SetActiveLater(isActive, delay));
        else
            _isActive.Value = isActive;
    }

    protected override void CustomInit()
    {
        _isActive = ComponentContainer.AddFlag(Keys.IsActive);
        _hasColumns = ComponentContainer.AddFlag(Keys.HasColumns);
        IsMvp = ComponentContainer.AddFlag(Keys.Mvp);
        _likeCount = ComponentContainer.AddText(Keys.LikeCount);
        HasLikes = ComponentContainer.AddFlag(Keys.HasLikes);
        CanLike = ComponentContainer.AddFlag(Keys.CanLike);
        _punchLikeCount = ComponentContainer.AddEvent(Keys.PunchLikeCount);
        _isAlly = ComponentContainer.AddFlag(Keys.MyTeam);
        _isEnemy = ComponentContainer.AddFlag(Keys.EnemyTeam);
        _isMine = ComponentContainer.AddFlag(Keys.MyCharacter);
        // Each contribution type gets its pair here, shown or not, so ShowColumns has only flags
        // to switch and a new enum member needs no change in this class, only matching keys in the
        // view. Two members with the same number would make Add throw.
        foreach (var type in Enum.GetValues<MatchContributionType>())
            Columns.Add(
                type,
                (
                    ComponentContainer.AddFlag(Keys.GetContributionActiveComponentID(type)),
                    ComponentContainer.AddText(Keys.GetContributionValueComponentID(type))
                )
            );
    }

    IEnumerator SetActiveLater(bool isActive, float delay)
    {
        yield return new CoroutineSystemWaitForSeconds(delay);
        _isActive.Value = isActive;
    }
}
