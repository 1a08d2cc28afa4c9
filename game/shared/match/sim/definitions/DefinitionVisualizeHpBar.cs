namespace Game.Match;

/// <summary>The colours and the fade of the panels above characters.</summary>
public class DefinitionVisualizeHpBar : DefinitionBase
{
    public const string Id = "definition_visualizeCharacterHpBar";

    /// <summary>Seconds that a fade-out takes.</summary>
    public float TimeFadeHpBar;

    /// <summary>Seconds before a fade-out starts.</summary>
    public float DelayHide;
    public Color UnionColor;
    public Color UnionColorBottom;
    public Color EnemyColor;
    public Color EnemyColorBottom;
    public Color UnionColorNick;
    public Color EnemyColorNick;
}
