using System.Numerics;

namespace Engine;

/// <summary>
/// The scenes, physics, navigation, clock, tweens and canvas of one role or battle. Worlds share nothing, so one
/// process can step a server's world beside several clients'. Everything in a world belongs to the thread that steps it.
/// </summary>
public sealed partial class World : IDisposable
{
    /// <summary>Seconds of one fixed step: the one constant of physics, the server's tick and the client's prediction.</summary>
    public const double FixedStep = 0.0333;

    /// <summary><see cref="FixedStep"/> as the float that arithmetic on vectors wants.</summary>
    public const float FixedDeltaTime = (float)FixedStep;

    /// <summary>The part of a frame beyond this length is dropped, from game time too.</summary>
    const double LongestFrame = 10 * FixedStep;

    readonly MainThread _mainThread;
    readonly Pass _fixed = new(Component.Hooks.Fixed);
    readonly Pass _frame = new(Component.Hooks.Frame);
    readonly Pass _late = new(Component.Hooks.Late);
    readonly List<Component> _starting = [];
    readonly Scene _shelf;
    SceneLoad? _load;
    double _untilFixedStep;
    int _lastId;

    /// <summary>An empty world on a host; without one, a world without a window.</summary>
    public World(Host? host = null)
    {
        Host = host ?? new Host();
        _mainThread = new MainThread(this);
        _shelf = new Scene(this, "Templates", isLive: false);
        Kept = new Scene(this, "Kept", isLive: true);
        Scene = new Scene(this, "", isLive: true);
        Resources = new Resources(this);
        Open();
    }

    /// <summary>The platform services that the world runs on.</summary>
    public Host Host { get; }

    /// <summary>The clock that was handed in.</summary>
    public Clock Clock => Host.Clock;

    /// <summary>Templates, settings and files by path.</summary>
    public Resources Resources { get; }

    /// <summary>Names and numbers of the layers.</summary>
    public Layers Layers { get; } = new();

    /// <summary>The loaded scene.</summary>
    public Scene Scene { get; private set; }

    /// <summary>The objects that stay when scenes are replaced.</summary>
    public Scene Kept { get; }

    /// <summary>True from <see cref="Load"/> until that scene has replaced the loaded one or has failed.</summary>
    public bool IsLoading => _load is not null;

    /// <summary>Seconds of this loop step, at most 0.333.</summary>
    public float FrameTime { get; private set; }

    /// <summary>The sum of all frame times.</summary>
    public double GameTime { get; private set; }

    /// <summary>Seconds since the start, on the clock that was handed in; runs on through stalls.</summary>
    public double RealTime => Clock.Now;

    /// <summary>Loop steps so far.</summary>
    public long FrameCount { get; private set; }

    /// <summary>
    /// The time since the latest fixed step was due, in fixed steps. It is below 1 except inside a step that others follow in the
    /// same frame.
    /// </summary>
    public float FixedStepProgress => (float)Math.Max(_untilFixedStep / FixedStep, 0);

    /// <summary>True once <see cref="Quit"/> was called.</summary>
    public bool IsQuitting { get; private set; }

    /// <summary>Hears every exception that ended a callback, with the component it came from. Without a listener they go to the console.</summary>
    public event Action<Exception, Component?>? Error;

    /// <summary>Once, when the end has been asked for and before anything is torn down.</summary>
    public event Action? Quitting;

    /// <summary>When the platform suspends (true) and resumes (false) the program. A desktop never does, least of all for a lost focus.</summary>
    public event Action<bool>? Paused;

    /// <summary>Asks for an orderly end.</summary>
    public void Quit()
    {
        if (IsQuitting)
            return;
        IsQuitting = true;
        Quitting?.Invoke();
    }

    /// <summary>Tells everybody that the platform suspends or resumes the program.</summary>
    public void Pause(bool paused) => Paused?.Invoke(paused);

    /// <summary>Runs work at the beginning of the next step. May be called from any thread.</summary>
    public void Post(Action work) => _mainThread.Post(static work => ((Action)work!)(), work);

    /// <summary>
    /// One loop step: posted work, fixed steps, input, frame callbacks, tweens, animators, late callbacks, picture.
    /// Never reads the machine's time.
    /// </summary>
    public void Step(double seconds)
    {
        var before = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(_mainThread);
        try
        {
            _mainThread.Run();
            GoOnLoading();
            FrameTime = (float)Math.Clamp(seconds, 0, LongestFrame);
            GameTime += Math.Clamp(seconds, 0, LongestFrame);
            FrameCount++;

            _untilFixedStep += Math.Clamp(seconds, 0, LongestFrame);
            // The tolerance absorbs rounding in a sum that should equal the step exactly.
            while (_untilFixedStep >= FixedStep - 1e-9)
            {
                _untilFixedStep -= FixedStep;
                Run(_fixed);
                StepPhysics();
            }

            ReadInput();
            Run(_frame);
            StepTweens();
            StepAnimators();
            Run(_late);
            LayOut();
            StepSounds();
            Host.Screen.Draw(this);
        }
        finally
        {
            SynchronizationContext.SetSynchronizationContext(before);
        }
    }

    /// <summary>Reports an exception as if a callback had thrown it.</summary>
    public void Report(Exception error, Component? source = null)
    {
        if (Error is { } listeners)
        {
            try
            {
                listeners(error, source);
                return;
            }
            catch (Exception another)
            {
                // A failing error listener must not abort the step.
                Host.Console.Exception(another);
            }
        }
        Host.Console.Exception(error, source.Exists() ? $"{source.GetType().Name} on {source.Object.Name}" : null);
    }

    /// <summary>Adds an object to the loaded scene, or under a parent. One that has been destroyed counts as none.</summary>
    public SceneObject Create(string name, Transform? parent = null) =>
        BuildAndWake(CreateUnbuilt(name, parent, parent?.NewChild() ?? new Transform()), null);

    /// <summary>
    /// A copy of a template, or of anything else that a build function made: same children, components, inactive parts and inner
    /// references. If the prototype is a component, returns that component of the copy. Keeps the local placement.
    /// </summary>
    public T Copy<T>(T prototype, Transform? parent = null)
        where T : EngineObject => Copy(prototype, parent, null);

    /// <summary>A copy without a parent, at a place in the world.</summary>
    public T Copy<T>(T prototype, Vector3 position, Quaternion rotation)
        where T : EngineObject => Copy(prototype, null, (position, rotation));

    T Copy<T>(T prototype, Transform? parent, (Vector3 Position, Quaternion Rotation)? pose)
        where T : EngineObject
    {
        if (!prototype.Exists())
            throw new ArgumentException("There is nothing to copy: the template is missing or has been destroyed.", nameof(prototype));
        var original = prototype.Object;
        if (original.Build is not { } build)
            throw new InvalidOperationException($"{original.Name} can't be copied: it was not created by a build function.");
        var copy = CreateUnbuilt(original.Name, parent, original.Transform.NewEmpty());
        BuildAndWake(
            copy,
            build,
            () =>
            {
                copy.Tag = original.Tag;
                copy.Layer = original.Layer;
                copy.Active = original.Active;
                copy.Transform.CopyPlacement(original.Transform);
                if (pose is { } at)
                    copy.Transform.Set(at.Position, at.Rotation);
            }
        );
        return prototype switch
        {
            SceneObject => (T)(EngineObject)copy,
            Transform => (T)(EngineObject)copy.Transform,
            _ => (T)(EngineObject)copy.Components[IndexOf(original.Components, prototype)],
        };
    }

    static int IndexOf(IReadOnlyList<Component> components, EngineObject wanted)
    {
        for (var i = 0; i < components.Count; i++)
            if (components[i] == wanted)
                return i;
        throw new InvalidOperationException($"{wanted.Object.Name} no longer has its {wanted.GetType().Name}.");
    }

    /// <summary>Creates an object that stays asleep until it has been built.</summary>
    internal SceneObject CreateUnbuilt(string name, Transform? parent, Transform transform)
    {
        if (parent is { Object.IsEnding: true })
            parent = null;
        var made = new SceneObject(this, parent?.Object.Scene ?? Scene, name, transform);
        transform.Enter(parent);
        if (parent is not null)
            made.SetActiveInScene(parent.Object.IsActiveInScene);
        return made;
    }

    /// <summary>Runs the build function, then wakes the object if its parent is awake or, without a parent, if its scene is live.</summary>
    internal static SceneObject BuildAndWake(SceneObject made, Action<SceneObject>? build, Action? place = null)
    {
        made.Build = build;
        try
        {
            build?.Invoke(made);
            place?.Invoke();
        }
        catch
        {
            made.Destroy();
            throw;
        }
        if (made.Transform.Parent?.Object.IsAwake ?? made.Scene.IsLive)
            made.Wake();
        return made;
    }

    /// <summary>The prototype of a template: it can be read and copied, but never wakes and is in no search, physics or picture.</summary>
    internal SceneObject MakePrototype(string name, Action<SceneObject> build)
    {
        var prototype = new SceneObject(this, _shelf, name, new Transform());
        prototype.Transform.Enter(null);
        return BuildAndWake(prototype, build);
    }

    /// <summary>The first active component of a class or interface in the loaded scene and among the kept objects, or null.</summary>
    public T? Find<T>()
        where T : class
    {
        foreach (var scene in (ReadOnlySpan<Scene>)[Scene, Kept])
        foreach (var root in scene.RootList)
            if (root.Object.GetBelow<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>Adds all active components of a class or interface to the list, in hierarchy order.</summary>
    public void FindAll<T>(List<T> into)
        where T : class
    {
        foreach (var scene in (ReadOnlySpan<Scene>)[Scene, Kept])
        foreach (var root in scene.RootList)
            root.Object.GetAllBelow(into);
    }

    /// <summary>The first active object of a name, or null.</summary>
    public SceneObject? Find(string name)
    {
        foreach (var scene in (ReadOnlySpan<Scene>)[Scene, Kept])
            if (Find(name, scene.RootList) is { } found)
                return found;
        return null;
    }

    static SceneObject? Find(string name, IReadOnlyList<Transform> among)
    {
        foreach (var transform in among)
        {
            if (!transform.Object.IsActiveInScene)
                continue;
            if (transform.Object.Name == name)
                return transform.Object;
            if (Find(name, transform.Children) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>
    /// Begins to replace the loaded scene; the loop goes on meanwhile. An unknown name fails at once. A load that is still
    /// going on is given up for the new one.
    /// </summary>
    public SceneLoad Load(string sceneName)
    {
        var recipe = Host.Library.GetScene(sceneName);
        var scene = new Scene(this, sceneName, isLive: false);
        _load?.Scene.Clear();
        _load?.Finish();
        return _load = new SceneLoad(scene, recipe(scene));
    }

    void GoOnLoading()
    {
        if (_load is not { } load || !load.Build(seconds: 0.008))
            return;
        _load = null;
        if (load.Error is { } error)
        {
            load.Scene.Clear();
            Report(error);
        }
        else
        {
            Scene.Clear();
            Scene = load.Scene;
            Scene.Wake();
            Resources.FreeUnused();
        }
        load.Finish();
    }

    internal void MoveToScene(SceneObject root, Scene scene)
    {
        if (root.Scene == scene || root.IsEnding)
            return;
        root.Scene.RootList.Remove(root.Transform);
        scene.RootList.Add(root.Transform);
        root.SetScene(scene);
        if (scene.IsLive && !root.IsAwake)
            root.Wake();
    }

    internal int NextId() => ++_lastId;

    internal void Join(Component component)
    {
        if (!component.HasStarted && (component.Overridden & Component.Hooks.Started) != 0)
            _starting.Add(component);
        _fixed.Join(component);
        _frame.Join(component);
        _late.Join(component);
    }

    internal void Leave(Component component)
    {
        if (!component.HasStarted && (component.Overridden & Component.Hooks.Started) != 0)
            _starting.Remove(component);
        _fixed.Leave(component);
        _frame.Leave(component);
        _late.Leave(component);
    }

    internal void Guard(Component component, Action<Component> hook)
    {
        try
        {
            hook(component);
        }
        catch (Exception error)
        {
            Report(error, component);
        }
    }

    void Run(Pass pass)
    {
        while (_starting.Count > 0)
        {
            var next = 0;
            for (var i = 1; i < _starting.Count; i++)
                if (_starting[i].Order < _starting[next].Order)
                    next = i;
            var component = _starting[next];
            _starting.RemoveAt(next);
            component.HasStarted = true;
            Guard(component, static component => component.Started());
        }
        pass.Run();
    }

    /// <summary>Destroys everything in the world. It can't be stepped afterwards.</summary>
    public void Dispose()
    {
        Quit();
        _load?.Scene.Clear();
        _load?.Finish();
        _load = null;
        // A persistent object may create scene objects while it is destroyed.
        do
        {
            Scene.Clear();
            Kept.Clear();
        } while (Scene.Roots.Count > 0);
        _shelf.Clear();
        Close();
    }

    // Each engine subsystem attaches to the world in its own partial file.
    partial void Open();

    partial void Close();

    partial void StepPhysics();

    partial void ReadInput();

    partial void StepTweens();

    partial void StepAnimators();

    partial void LayOut();

    partial void StepSounds();
}
