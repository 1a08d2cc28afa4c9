namespace Game.Match;

/// <summary>A timed effect on a set of attributes.</summary>
public interface IInfluence
{
    /// <summary>True when the influence has finished.</summary>
    bool Completed { get; }

    void Setup(AttributeContainer attributeContainer, InfluenceContainer influenceContainer);
    void Enter();
    void Exit();

    /// <summary>Once in each step of its container.</summary>
    void Execute();

    /// <param name="time">Seconds since it was added.</param>
    void SetTime(float time, float deltaTime);
}

/// <summary>An influence that modifies the effects of others, like a shield that absorbs damage.</summary>
public interface IInfluenceProcessed
{
    /// <summary>Returns the modified value.</summary>
    IAttributeValue CalculateProcess(byte influenceName, IAttributeValue value);
}

/// <summary>The kinds of effect that influences can modify.</summary>
public static class InfluenceNames
{
    public const byte DAMAGE = 0;
    public const byte HEAL = 2;
}
