namespace Engine;

public sealed partial class Scene
{
    internal PhysicsSpace? OwnPhysics { get; set; }

    /// <summary>The physics that its colliders and bodies take part in.</summary>
    public PhysicsSpace Physics => OwnPhysics ?? World.Physics;

    /// <summary>Moves an object and all below it here. It keeps its place in the world and loses its parent.</summary>
    public void Take(SceneObject made)
    {
        made.Transform.SetParent(null);
        World.MoveToScene(made, this);
    }

    /// <summary>Ends a scene made with <see cref="World.AddScene"/>, with all objects in it.</summary>
    public void Close()
    {
        if (OwnPhysics is null)
            throw new InvalidOperationException($"The scene \"{Name}\" can't be closed; load another one instead.");
        Clear();
        World.Forget(this);
        OwnPhysics.Close();
    }
}
