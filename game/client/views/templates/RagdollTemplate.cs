/*
 * Builds a second, physical skeleton over the animated one and returns the controller that holds
 * both. Add makes a builder for a single use, whose fields keep the model's hips and the new
 * ragdoll root. Build makes pelvis, chest and head, joins them, and then adds and joins the limbs
 * of each side. Sizes, places and limb directions are measured from the bones as they stand, so
 * Add must run while the model is in its rest pose.
 */
namespace Client.Views;

/// <summary>Builds the physical skeleton of a character from the bones of its model, which stand in their rest pose.</summary>
sealed class RagdollTemplate
{
    /// <summary>
    /// Bones are looked up from here, so each must be the hips or lie below them, or GetPart
    /// throws.
    /// </summary>
    readonly Transform _bones;
    readonly SceneObject _ragdoll;

    RagdollTemplate(SceneObject root)
    {
        _bones = root.Transform.GetPart("Hips");
        _ragdoll = root.AddChild("Ragdoll");
        // Switched off from the start, so that the bodies do not fall while the character is still
        // animated.
        _ragdoll.Active = false;
    }

    public static RagdollController Add(SceneObject root, Animator animator) => new RagdollTemplate(root).Build(root, animator);

    RagdollController Build(SceneObject root, Animator animator)
    {
        var pelvis = AddBody("Pelvis", 16, radius: 0.15f, from: new(-0.06f, 0, 0), to: new(0.06f, 0, 0));
        var chest = AddBody("Chest", 24, radius: 0.17f, from: new(-0.09f, 0.08f, 0), to: new(0.09f, 0.08f, 0));
        // Both ends are the same point, so the capsule is a ball with a height of 0 + 2 * 0.14 =
        // 0.28.
        var head = AddBody("Head", 6, radius: 0.14f, from: new(0, 0.11f, 0), to: new(0, 0.11f, 0));
        // These bones have no rigid body of their own, but the skin is bound to them.
        AddBone("Hips", pelvis.Object);
        AddBone("Spine", chest.Object);
        // The limits are wide, since running sideways turns the pelvis far against the chest.
        Join(chest, pelvis, Vector3.UnitY, swing: 30, turn: 50).Anchor = chest.Transform.ToLocal(_bones.GetPart("Spine").Position);
        Join(head, chest, Vector3.UnitY, swing: 35, turn: 45);
        var controller = root.Add<RagdollController>();
        foreach (var side in (string[])["_L", "_R"])
        {
            var (thigh, down) = AddLimb("UpperLeg" + side, 9, 0.1f, "LowerLeg" + side, overhang: -0.05f);
            var (shin, _) = AddLimb("LowerLeg" + side, 5, 0.085f, "Foot" + side, overhang: 0.02f);
            var (upperArm, outward) = AddLimb("UpperArm" + side, 3.5f, 0.075f, "LowerArm" + side, overhang: -0.03f);
            // Hands and feet get no bodies. The overhang of 0.08 stretches the forearm past the
            // wrist to cover the hand.
            var (forearm, along) = AddLimb("LowerArm" + side, 2.5f, 0.06f, "Hand" + side, overhang: 0.08f);
            Join(thigh, pelvis, down, swing: 55, turn: 25);
            Hinge(shin, thigh, Vector3.UnitX, 125);
            Join(upperArm, chest, outward, swing: 95, turn: 70);
            // The cross product mirrors the axis with the arm: a forearm along +X gives -Y, one
            // along -X gives +Y. So the one range from 0 to 130 bends both elbows forward or both
            // back alike.
            Hinge(forearm, upperArm, Vector3.Cross(along, Vector3.UnitZ), 130);
            // Of the limbs only the thighs get an entry; shins and arms follow through their
            // joints.
            controller.HitTypeSettings.Add(new(CharacterHitType.Nothing, thigh, MinForce: 0, MaxForce: 14));
        }
        controller.HitTypeSettings.Add(new(CharacterHitType.Nothing, pelvis, MinForce: 0, MaxForce: 60));
        controller.HitTypeSettings.Add(new(CharacterHitType.Body, chest, MinForce: 5, MaxForce: 80));
        controller.HitTypeSettings.Add(new(CharacterHitType.Head, head, MinForce: 10, MaxForce: 35));
        controller.Animator = animator;
        controller.RigidbodiesRagdollRoot = _ragdoll.Transform;
        controller.SkinnedMeshRoot = _bones;
        controller.InterpolationSpeed = 28;
        return controller;
    }

    SceneObject AddBone(string name, SceneObject parent)
    {
        var animated = _bones.GetPart(name);
        var bone = parent.AddChild(name);
        bone.Transform.Set(animated.Position, animated.Rotation);
        return bone;
    }

    (RigidBody Body, Vector3 Direction) AddLimb(string name, float mass, float radius, string next, float overhang)
    {
        // The next bone's place in this bone's space gives length and direction, so the two must
        // not coincide. With an end of (0, -0.4, 0), radius 0.1 and overhang -0.05, the capsule's
        // points are at -0.1 and -0.35, and its round ends reach from 0 to -0.45.
        var end = _bones.GetPart(name).ToLocal(_bones.GetPart(next).Position);
        var direction = Vector3.Normalize(end);
        return (AddBody(name, mass, radius, direction * radius, end + direction * overhang), direction);
    }

    /// <summary>A capsule between two points of the bone's space.</summary>
    RigidBody AddBody(string name, float mass, float radius, Vector3 from, Vector3 to)
    {
        var bone = AddBone(name, _ragdoll);
        // The capsule sits on a child, so it can be shifted and turned while the bone keeps the
        // pose of the animated one.
        var shape = bone.AddChild("Shape");
        shape.Transform.LocalPosition = (from + to) / 2;
        shape.Transform.LocalRotation = Rotations.Look(to - from);
        shape.Add<CapsuleCollider>(capsule =>
        {
            capsule.Axis = Axis.Z;
            capsule.Radius = radius;
            capsule.Height = Vector3.Distance(from, to) + 2 * radius;
            capsule.Friction = 0.9f;
        });
        return bone.Add<RigidBody>(body =>
        {
            body.Mass = mass;
            body.MaxTwist = 3;
            body.SpinDamping = 0.03f;
        });
    }

    static Joint Join(RigidBody body, RigidBody to, Vector3 direction, float swing, float turn) =>
        body.Object.Add<Joint>(joint =>
        {
            joint.Connected = to;
            joint.Direction = direction;
            joint.Swing = swing;
            joint.Turn = turn;
        });

    /// <summary>
    /// The range starts at 0, so a knee or elbow bends one way only from its rest pose.
    /// </summary>
    static void Hinge(RigidBody body, RigidBody to, Vector3 axis, float bend) =>
        body.Object.Add<Joint>(joint =>
        {
            joint.Connected = to;
            joint.Hinge = new(axis, 0, bend);
        });
}
