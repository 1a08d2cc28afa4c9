/*
 * Ties a scene class to the heading it is listed under. The attribute carries the title, Of reads
 * it from the type, and RankOf turns it into a place in the fixed order.
 */
using System.Reflection;

namespace Game.DevTools;

/// <summary>The heading under which the gallery lists a scene. Subclasses of the scene inherit it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SceneGroupAttribute(string title) : Attribute
{
    public string Title { get; } = title;
}

/// <summary>The gallery's headings.</summary>
public static class SceneGroup
{
    public const string Battle = "Battle";
    public const string Lobby = "Lobby and shop";
    public const string Characters = "Characters and weapons";
    public const string Screens = "Screen framework";
    public const string Rendering = "Rendering";
    public const string Simulation = "Simulation";
    public const string InputAndSound = "Input and sound";
    public const string Tools = "Tools";
    public const string Other = "Other";

    static readonly string[] _order = [Battle, Lobby, Characters, Screens, Rendering, Simulation, InputAndSound, Tools, Other];

    /// <summary>
    /// A scene without the attribute falls under Other, so the result is never null.
    /// </summary>
    public static string Of(Type scene) => scene.GetCustomAttribute<SceneGroupAttribute>()?.Title ?? Other;

    /// <summary>
    /// A title missing from _order gives -1 and ranks before Battle, so a new heading must be
    /// entered there too.
    /// </summary>
    public static int RankOf(Type scene) => Array.IndexOf(_order, Of(scene));
}
