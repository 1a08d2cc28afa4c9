namespace Game.Definitions;

/// <summary>Whether a style is defined here or taken from another definition.</summary>
public enum TypeStyle
{
    Link = 0,
    Self = 1,
}

public class GradientStyle : IDefinitionComponent
{
    public Color startColor;
    public Color endColor;

    public string ComponentName => nameof(GradientStyle);
}

/// <summary>The colors of a tile, or the definition whose colors it takes.</summary>
public class SimpleStyle : IDefinitionComponent
{
    public TypeStyle type;
    public Color titleText;
    public Color backColor;
    public Color backGlowColor;

    [DefinitionLink(typeof(IDefinitionComponented), typeof(SimpleStyle))]
    public string shopItemStyle = "";

    public string ComponentName => nameof(SimpleStyle);
}
