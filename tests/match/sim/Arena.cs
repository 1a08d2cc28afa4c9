/*
 * Gives tests an isolated copy of the first level on a server world, with movable soldier bodies.
 * The constructor loads the level model, arranges the physics layers and puts everything below the
 * first root on the server's level layer, so bodies collide with it as on a server. Nothing
 * advances by itself: a test calls AddBody and then Step on the body for each movement.
 */
using System.Numerics;
using ApplicationSystems;
using Engine;
using Game.Match;

namespace Tests.Simulation;

/// <summary>The first arena as a server sees it, with soldiers that are moved by hand.</summary>
sealed class Arena : IDisposable
{
    static readonly Library _library = MakeLibrary();

    public Arena()
    {
        World = new World(new Host { Library = _library });
        _library.Load<Model>("levels/SceneGame_level_1")!.AddTo(World.Create("Arena"));
        PhysicsLayers.Arrange(World.Physics);
        World.Scene.Roots[0].Object.SetLayerBelow(PhysicsLayers.ServerLevel);
    }

    public World World { get; }

    /// <summary>
    /// Builds only the movement part of a soldier: a copy of the server template's settings and a
    /// live model placed before Init runs, at speed 5.
    /// </summary>
    public Body AddBody(Vector3 feet)
    {
        var settings = World.Copy(World.Resources.Load<CharacterSettings>(SoldierBody.ServerTemplate)!);
        var model = new ModelCharacter();
        model.State.Value = StateCharacter.Live;
        model.Position.Value = feet;
        var body = new Body();
        body.Init(settings, model, new DefinitionCharacter { speed = 5 }, server: true);
        return body;
    }

    public void Dispose() => World.Dispose();

    static Library MakeLibrary()
    {
        var library = new Library(Environment.GetEnvironmentVariable("LAB_CONTENT") ?? Library.FindContentFolder());
        SoldierBody.Register(library);
        return library;
    }

    public sealed class Body : MovableCharacterComponent
    {
        public void Step(Vector2 direction, bool isJump = false) => MoveByDirection(new ExactNormalizedVector2(direction), isJump);
    }
}
