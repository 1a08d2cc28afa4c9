/*
 * Registers the builders of the scenes that 3D previews are made from: the character, three chests
 * and the thrown weapons. Each builder calls AddStage for the camera and the common view
 * components, then adds its model and a turned pivot. Last it binds the components for turning
 * and, for the character, for equipment. The keys come from ViewController3dPreview, whose
 * controllers register their side under the same ones.
 */
using Client.Views;
using Keys = EngineCore.View.ViewController3dPreview.Keys;

namespace EngineCore.View;

/// <summary>The templates of 3D previews. Their cameras look along +Z, as the lobby's sun shines.</summary>
public static class PreviewTemplates
{
    /// <summary>Followed by the name of a chest or grenade in lower case, as in "Lobby/Item3dView/chest1".</summary>
    public const string ItemPrefix = "Lobby/Item3dView/";

    const float FieldOfView = 22;

    // An item shows its front and one side. The soldier turns further, so that his gun is seen from the side.
    const float ItemYaw = 148;
    const float CharacterYaw = 126;

    public static void Register(Library library, IEnumerable<WeaponLook> weapons)
    {
        library.AddTemplate(DefinitionConst.character3dView, BuildCharacter);
        foreach (var chest in new[] { "chest1", "chest2", "chest3" })
            library.AddTemplate(ItemPrefix + chest, root => BuildItem(root, chest, "Chest", height: 0.38f, distance: 4.4f));
        // A weapon is registered under its Name but drawn with the model called after its Art, so
        // the two may differ.
        foreach (var look in weapons.Where(look => look.Action == WeaponAction.Thrown))
            library.AddTemplate(
                ItemPrefix + look.Name.ToLowerInvariant(),
                root => BuildItem(root, look.Art.ToLowerInvariant(), "ViewHands", height: 0, distance: 0.62f)
            );
    }

    static void BuildCharacter(SceneObject root)
    {
        AddStage(root, height: 0.95f, distance: 5.8f, pitch: 4);
        // The figure goes under the root and not under the pivot, because it turns by looking at
        // the aim point and not by being rotated with the pivot.
        var figure = root.World.Copy(root.World.Resources.Require<SceneObject>(CharacterTemplates.Figure), root.Transform);
        var character = figure.Get<ViewCharacter>()!;
        character.SetTeamColor(root.World.Resources.Require<ClientViewConfig>(ClientViewConfig.Path).GetTeamColor(UnionType.Union));

        var pivot = AddPivot(root, CharacterYaw);
        var aim = pivot.AddChild("Aim").Transform;
        // Two units in front of the pivot and 0.3 below it. As the pivot's child it swings around
        // when the pivot turns; a vertical drag moves its Y between -1 and 1.
        aim.LocalPosition = new(0, -0.3f, 2);
        root.Bind<ViewComponentCharacterEquip>(Keys.CharacterEquip, equip => equip.ViewCharacter = character);
        root.Bind<ViewComponentCharacterRotate>(
            Keys.Rotate,
            rotate =>
            {
                rotate.ViewTarget = pivot.Transform;
                rotate.ViewTargetChild = aim;
                rotate.ViewCharacter = character;
            }
        );
    }

    /// <summary>
    /// The height and distance frame the model: a chest is seen from 4.4 units away at a point 0.38
    /// above the origin, a thrown weapon from 0.62 at the origin itself. The node names both the
    /// new child and the part that Furnish is asked for.
    /// </summary>
    static void BuildItem(SceneObject root, string model, string node, float height, float distance)
    {
        AddStage(root, height, distance, pitch: 16);
        var pivot = AddPivot(root, ItemYaw);
        root.World.Resources.Require<Model>("models/" + model).Furnish(pivot.AddChild(node), node);
        root.Bind<ViewComponentRotate>(Keys.Rotate, rotate => rotate.ViewTarget = pivot.Transform);
    }

    static SceneObject AddPivot(SceneObject root, float yaw)
    {
        var pivot = root.AddChild("Pivot");
        pivot.Transform.LocalRotation = Rotations.FromEuler(0, yaw);
        return pivot;
    }

    /// <summary>Adds the view and a camera that looks down at a point above the origin.</summary>
    static void AddStage(SceneObject root, float height, float distance, float pitch)
    {
        var components = root.Add<GuiViewComponentContainer>();
        // The view passes its Initialize and Dispose on to this container, so it needs it before
        // either is called.
        root.Add<ViewControllerComponentContainer>(view => view.ComponentContainer = components);

        var camera = root.AddChild("Camera")
            .Add<Camera>(camera =>
            {
                camera.NeedsTarget = true;
                camera.Background = Color.Clear;
                camera.FieldOfView = FieldOfView;
                // The clip planes follow the distance: 4.4 gives 2.2 to 8.8, and 0.62 gives 0.31
                // to 1.24. A model that reaches beyond them is cut.
                camera.Near = distance / 2;
                camera.Far = distance * 2;
            });
        var rotation = Rotations.FromEuler(pitch, 0);
        camera.Transform.LocalRotation = rotation;
        // Steps back from the point (0, height, 0) against the camera's own forward direction, so
        // that point stays in the middle of the picture. A chest with pitch 16, height 0.38 and
        // distance 4.4 puts the camera at about (0, 1.59, -4.23).
        camera.Transform.LocalPosition = Vector3.UnitY * height - Vector3.Transform(Vector3.UnitZ * distance, rotation);

        root.Bind<ViewComponentRenderTexture>(Keys.RenderTexture, texture => texture.Camera = camera);
        // Moving the root takes the camera and the model along, so the picture stays framed
        // wherever the preview is placed.
        root.Bind<ViewComponentPosition3>(Keys.Position, position => position.Target = root.Transform);
    }
}
