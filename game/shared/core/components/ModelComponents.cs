/*
 * Gives the kinds of value that a view model can hold their own component types, with one base so
 * that they fit in the same keyed dictionary. Most wrap a notifying property or an event: one side
 * assigns or dispatches, the other listens. These wrappers have no setter, so a subscription stays
 * valid while the value inside changes. Some components hold whole containers, which lets models
 * nest.
 */
namespace Game.Core;

/// <summary>The base of the keyed values of a componented model.</summary>
public abstract class ModelComponentBase;

public class ModelComponentText : ModelComponentBase
{
    public NotifierProperty<string?> Text { get; } = new();
}

public class ModelComponentBool : ModelComponentBase
{
    public NotifierProperty<bool> Value { get; } = new();
}

public class ModelComponentInt : ModelComponentBase
{
    public NotifierProperty<int> Value { get; } = new();
}

public class ModelComponentFloat : ModelComponentBase
{
    public NotifierProperty<float> Value { get; } = new();
}

/// <summary>
/// Each value notifies by itself, so a listener to the first can run before the second has been
/// assigned.
/// </summary>
public class ModelComponentDoubleFloat : ModelComponentBase
{
    public NotifierProperty<float> Value1 { get; } = new();
    public NotifierProperty<float> Value2 { get; } = new();
}

public class ModelComponentVector3 : ModelComponentBase
{
    public NotifierProperty<Vector3> Value { get; } = new();

    /// <summary>Raised to ask the owner for the current value.</summary>
    public GameEvent<GameEventArgs> OnRequestUpdate { get; } = new();
}

public class ModelComponentColor : ModelComponentBase
{
    public NotifierProperty<Color> Value { get; } = new();
}

public class ModelComponentGradient : ModelComponentBase
{
    public NotifierProperty<Color> StartColor { get; } = new();
    public NotifierProperty<Color> EndColor { get; } = new();
}

public class ModelComponentDate : ModelComponentBase
{
    public NotifierProperty<DateTime> Value { get; } = new();
}

public class ModelComponentImage : ModelComponentBase
{
    public NotifierProperty<Sprite?> Img { get; } = new();
}

public class ModelComponentTexture : ModelComponentBase
{
    public NotifierProperty<Texture?> Img { get; } = new();
}

public class ModelComponentTransform : ModelComponentBase
{
    public NotifierProperty<Transform?> Target { get; } = new();
}

/// <summary>
/// Only the inherited Target notifies. Camera is a plain field, so assign it before Target if a
/// listener reads both.
/// </summary>
public class ModelComponentViewportMover : ModelComponentTransform
{
    public Camera? Camera;
}

public class ModelComponentEvent<TEvent> : ModelComponentBase
{
    public GameEvent<TEvent> OnEvent { get; } = new();
}

public class ModelComponentClicked : ModelComponentEvent<GameEventArgs>;

public class ModelComponentGeneric<TValue> : ModelComponentBase
{
    /// <summary>
    /// The property receives this component as an argument, which a property initializer could not
    /// pass because it has no access to the instance.
    /// </summary>
    public ModelComponentGeneric() => Value = new(this);

    public NotifierProperty<TValue> Value { get; }
}

public class ModelComponentDictionaryComponentsContainer : ModelComponentBase
{
    public NotifierDictionary<string, ModelsComponentContainer> Model { get; } = [];
}

public class ModelComponentScrollTarget : ModelComponentBase
{
    /// <summary>The user dragged the list to this index.</summary>
    public GameEvent<GameEventSimpleArg<int>> OnDragToTarget { get; } = new();

    /// <summary>
    /// Dispatches even when the same pair is assigned again, so a list that the user has dragged
    /// away can be sent back to the same index.
    /// </summary>
    public NotifierProperty<(int Index, bool Instantly)> SetTarget { get; } = new(TypeDispatchEventMode.Always);
}

/// <summary>
/// Replacing the container notifies nobody, so it has to be set before a reader looks at it.
/// </summary>
public class GuiModelComponentContainerHolder : ModelComponentBase
{
    public ModelsComponentContainer? TargetModel;
}
