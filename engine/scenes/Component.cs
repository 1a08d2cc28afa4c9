using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>
/// A piece of behaviour on a scene object. Override the hooks that are needed; those that are not cost nothing.
/// An exception in a hook ends that one call and goes to <see cref="World.Error"/>.
/// </summary>
public abstract class Component : EngineObject
{
    [Flags]
    internal enum Hooks
    {
        None = 0,
        Fixed = 1,
        Frame = 2,
        Late = 4,
        Started = 8,
    }

    static readonly ConcurrentDictionary<Type, Hooks> _hooksOfTypes = new();

    SceneObject? _object;
    bool _isEnabled = true;
    bool _hasWoken;
    bool _isEnding;
    bool _isDestroyed;
    bool _isRunning;
    internal bool HasStarted;

    /// <summary>The number of times that the component has been enabled.</summary>
    internal int Run;

    internal Hooks Overridden;
    internal Slots Places = new()
    {
        Fixed = -1,
        Frame = -1,
        Late = -1,
    };

    internal struct Slots
    {
        public int Fixed,
            Frame,
            Late;
    }

    /// <summary>The object that this component sits on.</summary>
    public sealed override SceneObject Object =>
        _object ?? throw new InvalidOperationException($"{GetType().Name} is not attached to an object; add it with SceneObject.Add.");

    /// <summary>The transform of the object.</summary>
    public Transform Transform => Object.Transform;

    /// <summary>The world that the object lives in.</summary>
    public World World => Object.World;

    /// <inheritdoc/>
    public sealed override bool IsDestroyed => _isDestroyed;

    /// <summary>The component's own flag. Passes reach it only while this is set and its object and all above it are active.</summary>
    public bool IsEnabled
    {
        get => _isEnabled;
        set
        {
            if (_isEnabled == value || _isEnding)
                return;
            _isEnabled = value;
            if (_object is not null)
                Refresh();
        }
    }

    /// <summary>True while the component is enabled on an active object of a living scene.</summary>
    public bool IsRunning => _isRunning;

    /// <summary>Place in each pass: low before high; among equals, who was enabled first. Must not change.</summary>
    protected internal virtual int Order => 0;

    /// <summary>
    /// Called once when the object enters a live scene, before the call that created the object returns. Parents come first, and inactive
    /// branches are included.
    /// </summary>
    protected internal virtual void Woken() { }

    /// <summary>Each time the component begins to run.</summary>
    protected internal virtual void Enabled() { }

    /// <summary>Once, before the first pass that finds the component running.</summary>
    protected internal virtual void Started() { }

    /// <summary>At every fixed step of the world, before physics.</summary>
    protected internal virtual void FixedStep() { }

    /// <summary>Once a loop step.</summary>
    protected internal virtual void Frame() { }

    /// <summary>Once a loop step, after tweens and animators.</summary>
    protected internal virtual void Late() { }

    /// <summary>Each time the component stops running.</summary>
    protected internal virtual void Disabled() { }

    /// <summary>Once, inside the call that destroys the object. Never for a component that did not wake.</summary>
    protected internal virtual void Destroyed() { }

    /// <summary>Removes this one component from its object at once.</summary>
    public void Destroy()
    {
        if (_isEnding)
            return;
        Object.Remove(this);
        End();
    }

    /// <summary>The object's layer has changed.</summary>
    internal virtual void LayerChanged() { }

    /// <summary>The object has moved to another scene.</summary>
    internal virtual void SceneChanged() { }

    /// <summary>Called when the object's rectangle may have been resized; not again until somebody has read the size.</summary>
    internal virtual void Resized() { }

    internal void Place(SceneObject onto)
    {
        _object = onto;
        Overridden = _hooksOfTypes.GetOrAdd(GetType(), FindHooks);
    }

    internal void Wake()
    {
        if (_hasWoken || _isEnding)
            return;
        _hasWoken = true;
        World.Guard(this, static component => component.Woken());
    }

    /// <summary>Brings the running state in line with the flags of the component and of the objects above it.</summary>
    internal void Refresh()
    {
        var shouldRun = _isEnabled && !_isEnding && Object.IsAwake && Object.IsActiveInScene;
        if (shouldRun == _isRunning)
            return;
        _isRunning = shouldRun;
        if (shouldRun)
        {
            Run++;
            World.Join(this);
            World.Guard(this, static component => component.Enabled());
        }
        else
        {
            World.Leave(this);
            World.Guard(this, static component => component.Disabled());
        }
    }

    internal void End()
    {
        if (_isEnding)
            return;
        _isEnding = true;
        if (_isRunning)
        {
            _isRunning = false;
            World.Leave(this);
            World.Guard(this, static component => component.Disabled());
        }
        if (_hasWoken)
            World.Guard(this, static component => component.Destroyed());
        _isDestroyed = true;
    }

    static Hooks FindHooks(Type type)
    {
        var found = Hooks.None;
        foreach (
            var (name, hook) in new[]
            {
                (nameof(FixedStep), Hooks.Fixed),
                (nameof(Frame), Hooks.Frame),
                (nameof(Late), Hooks.Late),
                (nameof(Started), Hooks.Started),
            }
        )
        {
            var method = type.GetMethod(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes);
            if (
                method is not null
                && method.GetBaseDefinition().DeclaringType == typeof(Component)
                && method.DeclaringType != typeof(Component)
            )
                found |= hook;
        }
        return found;
    }
}
