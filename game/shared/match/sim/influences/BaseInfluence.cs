/*
 * Holds what influences share: the attributes they act on, their container, their age and the
 * length of the step. The container calls Setup before Enter, and SetTime before each Execute, so
 * Time is still zero in Enter.
 */
namespace Game.Match;

public abstract class BaseInfluence : IInfluence
{
    /// <summary>
    /// Once a subclass sets this, the container no longer executes the influence and takes it out
    /// in its next step.
    /// </summary>
    public bool Completed { get; protected set; }

    protected AttributeContainer AttributeContainer { get; private set; } = null!;

    protected InfluenceContainer InfluenceContainer { get; private set; } = null!;

    /// <summary>Seconds since it was added.</summary>
    protected float Time { get; private set; }

    protected float DeltaTime { get; private set; }

    /// <summary>
    /// Usable only after Setup, which supplies the container that is searched here.
    /// </summary>
    protected UshortAttribute Health => AttributeContainer.GetAttribute<UshortAttribute>(Constants.Attributes.ATTRIBUTE_HP_CURRENT);

    public void Setup(AttributeContainer attributeContainer, InfluenceContainer influenceContainer)
    {
        AttributeContainer = attributeContainer;
        InfluenceContainer = influenceContainer;
    }

    public virtual void Enter() { }

    public virtual void Exit() { }

    public virtual void Execute() { }

    public void SetTime(float time, float deltaTime)
    {
        Time = time;
        DeltaTime = deltaTime;
    }

    /// <summary>Passes a value through the container's influences.</summary>
    protected ushort Process(byte influenceName, ushort value) =>
        ((UshortAttributeValue)InfluenceContainer.CalculateProcess(influenceName, new UshortAttributeValue(value))).Value;
}
