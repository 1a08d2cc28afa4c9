using Client.Views;
using EngineCore.Pool;
using Game.Components;
using Game.Sound;

namespace Game.Views;

/// <summary>
/// Does work while the battle loads that would otherwise stall a frame at the first shot, explosion or death: reading models and sounds,
/// uploading pictures, and compiling shaders and the code of ragdolls.
/// </summary>
public class ManagerViewPreloader(
    World world,
    PoolManager poolManager,
    SoundManager soundManager,
    CameraController camera,
    IProcessAggregator processAggregator
) : IInitializable, IDisposable
{
    static readonly string[] _hudPictures = ["pictures/hud/", "pictures/overlays/", "pictures/weapons/", "pictures/items/Def_Weapon_"];

    SceneObject? _showcase;

    public void Initialize()
    {
        foreach (var folder in BattleSounds.Weapons.Append(BattleSounds.Character).Append(BattleSounds.Steps))
            soundManager.AddSoundGroup(SoundGroupContainer.GameContext, world.GetSounds(folder));
        foreach (var look in WeaponLook.All)
        {
            poolManager.GetTemplatePool(world.Resources.Require<ViewWeapon>(look.HeldPath)).Extend();
            world.Resources.Require<SceneObject>(look.MyPath);
            world.Resources.Require<SceneObject>(look.HandsPath);
        }
        world.Resources.Require<SceneObject>(GUIMap.ViewDieCharacterBattleScreen.PathToTemplate);
        RehearseDeath();
        processAggregator.RegisterIEnumerateProcessor(DrawEverythingOnce());
    }

    public void Dispose()
    {
        processAggregator.Uninit();
        _showcase?.Destroy();
    }

    /// <summary>A figure falls onto a floor far below the level.</summary>
    void RehearseDeath()
    {
        var floor = world.Create("Rehearsal");
        floor.Transform.Position = new(0, -1000, 0);
        floor.Layer = PhysicsLayers.Level;
        floor.Add<BoxCollider>().Size = new(10, 0.1f, 10);
        var figure = world.Copy(world.Resources.Require<ViewCharacter>(CharacterTemplates.Figure), floor.Transform);
        figure.Kill();
        figure.RagdollShoot(Vector3.UnitZ, 1, CharacterHitType.Body);
        for (var step = 0; step < 3; step++)
            world.Physics.Step(World.FixedDeltaTime);
        floor.Destroy();
    }

    /// <summary>Shows each effect and each picture of the HUD right before the camera, far smaller than a pixel.</summary>
    IEnumerator DrawEverythingOnce()
    {
        _showcase = camera.Camera.Object.AddChild("Showcase");
        _showcase.Transform.LocalPosition = Vector3.UnitZ;
        _showcase.Transform.LocalScale = new(0.0001f);
        world.Copy(world.Resources.Require<SceneObject>(CharacterTemplates.Figure), _showcase.Transform);
        world.Copy(world.Resources.Require<SceneObject>(WeaponLook.All[0].HeldPath), _showcase.Transform);
        // This camera does not draw the layer of the hands.
        world
            .Copy(world.Resources.Require<SceneObject>(WeaponLook.All[0].HandsPath), _showcase.Transform)
            .SetLayerBelow(PhysicsLayers.Loose);
        world
            .Copy(world.Resources.Require<ClientComponentCircleMarker>(ObjectTemplates.Grenade), _showcase.Transform)
            .ChangeActiveMarker(true);
        foreach (var picture in EffectTemplates.Pictures)
            _showcase.AddQuad(picture, world.GetEffect(picture), Vector2.One, default, default);
        foreach (var path in world.Host.Library.Paths.Where(path => _hudPictures.Any(path.StartsWith)))
            _showcase.Add<SpriteRenderer>().Sprite = world.Resources.Load<Sprite>(path);
        _showcase
            .AddBurst(
                "smoke",
                1,
                emitter =>
                {
                    emitter.Size = default;
                    emitter.Speed = default;
                }
            )
            .Play();
        yield return null;
        // Any light, such as that of a muzzle, makes every surface use another shader.
        _showcase.Add<Light>().Intensity = 0.001f;
        yield return null;
        _showcase.Destroy();
    }
}
