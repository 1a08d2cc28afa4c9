using System.Text.RegularExpressions;

namespace Game.DevTools;

/// <summary>
/// A scene that demonstrates one part of the game. Its steps are clicked through in the gallery and played automatically by the tests.
/// Every subclass appears in the gallery's list, under the heading that its <see cref="SceneGroupAttribute"/> names.
/// </summary>
public abstract partial class DeveloperScene : Component
{
    readonly List<SceneStep> _steps = [];

    /// <summary>All scene types: by group, then by name.</summary>
    public static IReadOnlyList<Type> All { get; } =
    [
        .. typeof(DeveloperScene)
            .Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(DeveloperScene)) && !type.IsAbstract)
            .OrderBy(SceneGroup.RankOf)
            .ThenBy(type => type.Name),
    ];

    /// <summary>The class's name in words, without its "Scene".</summary>
    public static string TitleOf(Type scene) =>
        Capital().Replace(scene.Name.EndsWith("Scene") ? scene.Name[..^5] : scene.Name, " $0").Trim();

    [GeneratedRegex("(?<=[a-z0-9])[A-Z]")]
    private static partial Regex Capital();

    public IReadOnlyList<SceneStep> Steps => _steps;

    /// <summary>The gallery's panels are hidden at first.</summary>
    public virtual bool NeedsWholeWindow => false;

    /// <summary>Receives the words that follow the scene's name on the command line, after it has been built.</summary>
    public virtual void Open(IReadOnlyList<string> arguments) { }

    /// <summary>
    /// Creates the scene's objects and declares its steps. Children of this object and objects of the loaded scene are destroyed with it.
    /// </summary>
    protected abstract void Build();

    protected sealed override void Woken() => Build();

    /// <summary>Declares an action and the seconds to wait after it.</summary>
    protected void Step(string title, Action act, float seconds = 0.2f) => _steps.Add(new SceneStep(title, act, null, seconds));

    /// <summary>Declares a condition that must hold now or within some seconds.</summary>
    protected void Check(string title, Func<bool> holds, float seconds = 0) => _steps.Add(new SceneStep(title, null, holds, seconds));

    /// <summary>Declares a step that presses and releases a key.</summary>
    protected void KeyStep(string title, Key key, float seconds = 0.2f) =>
        Step(
            title,
            () =>
            {
                World.Input.Feed.Set(key, true);
                World.Input.Feed.Set(key, false);
            },
            seconds
        );

    /// <summary>Declares a step that taps the middle of an element.</summary>
    protected void TapStep(string title, Component element) => Step(title, () => TapOn(element));

    protected void TapOn(Component element)
    {
        World.Input.Feed.Touch(0, TouchPhase.Began, Widgets.MiddleOf(element));
        World.Input.Feed.Touch(0, TouchPhase.Ended, Widgets.MiddleOf(element));
    }

    /// <summary>A warm sun with shadows and a sky.</summary>
    protected Light AddDaylight()
    {
        Object.AddChild("Sky").Add<Sky>();
        var sun = Object
            .AddChild("Sun")
            .Add<Light>(light =>
            {
                light.Kind = LightKind.Sun;
                light.CastsShadows = true;
                light.Color = Color.Hex("#FFEBCB");
                light.Intensity = 1.35f;
            });
        sun.Transform.Rotation = Rotations.FromEuler(48, 40);
        return sun;
    }

    /// <summary>The first arena, as it stands in a battle.</summary>
    protected void AddArena() => World.Resources.Load<Model>("levels/SceneGame_level_1")!.AddTo(Object.AddChild("Arena"));

    /// <summary>A camera that looks at a point and can be turned about it with the right mouse button and the wheel.</summary>
    protected Camera AddCamera(Vector3 from, Vector3 at)
    {
        var camera = Object.AddChild("Camera").Add<Camera>();
        camera.Transform.Position = from;
        camera.Object.Add<OrbitCamera>(orbit => orbit.Middle = at);
        return camera;
    }
}

/// <summary>A step of a <see cref="DeveloperScene"/>: it does something or checks something.</summary>
public sealed record SceneStep(string Title, Action? Act, Func<bool>? Holds, float Seconds);
