/*
 * Builds the object trees of the soldier and the zombie under a root that the library hands over.
 * Register ties each path to its builder. AddView does the work common to both: model, pivots,
 * animator, ragdoll and shade. The battle builders then pass the finished view to AddController
 * and to the components for weapon or hands, so the view has to come first.
 */
using Game.Components;

namespace Client.Views;

/// <summary>The soldier and the zombie.</summary>
public static class CharacterTemplates
{
    /// <summary>A soldier without a controller, for the podium and the lobby.</summary>
    public const string Figure = "Prefabs/Views/ViewCharacter";

    /// <summary>The colliders of a character on a client.</summary>
    public const string Body = "Characters/ClientSoldier";

    public const string Soldier = "Characters/ViewSoldier";
    public const string Zombie = "Characters/ViewZombie";

    /// <summary>
    /// Both kinds of character share this one instance, so a bone renamed in only one of the two
    /// models can't be followed by changing a name here.
    /// </summary>
    static readonly IkBones _ikBones = new("Spine", "Head", "Hand_L", "Hand_R");

    public static void Register(Library library)
    {
        library.AddTemplate(Body, SoldierBody.Furnish);
        // Uses the same AddSoldierView as the battle soldier, so a change there also shows in the
        // podium and lobby figure.
        library.AddTemplate(Figure, root => AddSoldierView(root));
        library.AddTemplate(Soldier, BuildSoldier);
        library.AddTemplate(Zombie, BuildZombie);
    }

    static void BuildSoldier(SceneObject root)
    {
        var view = AddSoldierView(root);
        AddController<ClientLogicControllerCharacterBattle>(root, view);
        root.Add<HiddenNearCamera>(hidden =>
        {
            hidden.Center = view.PivotHead;
            hidden.Radius = 0.65f;
        });
        root.Add<ClientComponentLogicControlWeaponCharacter>();
    }

    static void BuildZombie(SceneObject root)
    {
        var view = AddView<ViewZombie>(root, "models/zombie", "ZombieView", CharacterGraphs.Zombie);
        AddController<ClientControllerZombie>(root, view);
        root.Add<ClientComponentLogicControlZombieWeapon>(hands =>
        {
            hands.ViewCharacter = view;
            // The IK controller works on the animator that AddView has already made; a second
            // animator would leave the two driving different poses.
            hands.ControllerIK = root.Add<IKController>(ik => ik.Animator = view.Animator);
            hands.RootHandPivot = root.Transform.GetPart("RootHandPivot");
            hands.LeftHandPivot = root.Transform.GetPart("LeftHandPivot");
            hands.RightHandPivot = root.Transform.GetPart("RightHandPivot");
            // The two pairs run in opposite directions: -0.7 stands with 40 and 0.7 with -40.
            // Changing the sign or order of one pair alone turns the relation round.
            hands.HandXBorderProgress = new(-0.7f, 0.7f);
            hands.HandXBorderAngle = new(40, -40);
            // The entries mirror each other: a negative x goes with a negative number, as (1, 0)
            // with 25 and (-1, 0) with -25. The diagonals use 0.7 for each part to keep a length
            // of about 1.
            hands.OffsetConfigs =
            [
                new(new(1, 0), 25),
                new(new(-1, 0), -25),
                new(new(0.7f, 0.7f), 15),
                new(new(-0.7f, 0.7f), -15),
                new(new(0, -1), 0),
            ];
        });
    }

    static ViewCharacter AddSoldierView(SceneObject root)
    {
        var view = AddView<ViewCharacter>(root, "models/soldier", "SoldierView", CharacterGraphs.Soldier);
        view.PivotWeapon = root.Transform.GetPart("PivotWeapon");
        view.PivotMagazine = root.Transform.GetPart("PivotMagazine");
        view.PivotLeftHand = root.Transform.GetPart("PivotLeftHand");
        // The reload time is the length of the clip itself, so a longer clip changes it with no
        // edit here. First throws if the soldier has no clip named "Reload".
        view.ViewSettings = new() { ReloadTime = view.Animator.Clips.First(clip => clip.Name == "Reload").Seconds };
        // The goal moves with the weapon, so the left hand never trails behind it.
        view.TargetLeftHandRotationInner.Attach(view.PivotWeapon);
        return view;
    }

    /// <summary>
    /// The model goes in first, because the parts are then looked up by name below the root. The
    /// ragdoll comes after the animator, which it takes as an argument.
    /// </summary>
    static T AddView<T>(SceneObject root, string modelPath, string name, AnimatorGraph graph)
        where T : ViewCharacterBase, new()
    {
        var model = root.World.Resources.Require<Model>(modelPath);
        model.Furnish(root, name);
        var view = root.Add<T>();
        // The name is also a key: HeldWeaponTemplate files its offset for thrown weapons under
        // "SoldierView", so rename both together.
        view.ViewID = name;
        view.PivotHead = root.Transform.GetPart("PivotHead");
        view.PivotHpBar = root.Transform.GetPart("PivotHpBar");
        view.PivotHpChange = root.Transform.GetPart("PivotHpChange");
        // A model must bring a skinned mesh. The exclamation mark only quiets the compiler and
        // checks nothing at run time.
        view.SkinnedMesh = root.GetBelow<SkinnedMeshRenderer>(alsoInactive: true)!;
        view.TargetLeftHandRotationInner = root.AddChild("LeftHandGoal").Transform;
        view.TargetRightHandRotationInner = root.AddChild("RightHandGoal").Transform;
        view.Animator = root.Add<Animator>(animator =>
        {
            animator.Graph = graph;
            animator.Clips = model.Clips;
            animator.IkBones = _ikBones;
        });
        view.RagdollController = RagdollTemplate.Add(root, view.Animator);
        root.Add<GroundShade>(shade =>
        {
            shade.Hips = root.Transform.GetPart("Hips");
            shade.Head = view.PivotHead;
            shade.Disc = root.AddQuad("Shade", root.World.GetEffect(EffectTemplates.Shade), Vector2.One, default, default);
        });
        return view;
    }

    /// <summary>
    /// The constraint on T lets one method fill the fields that the soldier's and the zombie's
    /// controllers share.
    /// </summary>
    static void AddController<T>(SceneObject root, ViewCharacterBase view)
        where T : ClientLogicControllerCharacterBattle, new() =>
        root.Add<T>(controller =>
        {
            controller.ViewCharacter = view;
            controller.ComponentContainer = root.Add<UniversalComponentContainer>();
            controller.AutoAimBodyPivot = AddPoint(root, "AimBody", 0.95f).Transform;
            // Both zones are centred at 0.92. Taking Height as the full length, this one reaches
            // from -0.03 to 1.87, and the wider aim zone below from -0.23 to 2.07.
            controller.AutoShootingZones.Add(AddZone(root, PhysicsLayers.AutoShootingZones, radius: 0.36f, height: 1.9f));
            controller.AimZones.Add(AddZone(root, PhysicsLayers.AimZones, radius: 0.7f, height: 2.3f));
        });

    static SceneObject AddPoint(SceneObject root, string name, float height)
    {
        var point = root.AddChild(name);
        point.Transform.LocalPosition = new(0, height, 0);
        return point;
    }

    /// <summary>
    /// Each zone gets a child object of its own because the layer belongs to the object, and the
    /// two zones lie on different layers.
    /// </summary>
    static CapsuleCollider AddZone(SceneObject root, int layer, float radius, float height)
    {
        var zone = AddPoint(root, "Zone", 0.92f);
        zone.Layer = layer;
        return zone.Add<CapsuleCollider>(capsule =>
        {
            capsule.Radius = radius;
            capsule.Height = height;
        });
    }
}
