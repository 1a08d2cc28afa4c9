namespace Engine;

/// <summary>
/// A component that hears who is inside the trigger colliders of its own object: movers and colliders of rigid bodies, on layers that meet
/// the trigger's. It is called after each physics step, only while it runs. When it is enabled again, it is told anew of everything inside.
/// </summary>
public interface ITriggerListener
{
    /// <summary>A collider came in. Once, before the first <see cref="TriggerStay"/>.</summary>
    void TriggerEnter(Collider other) { }

    /// <summary>A collider is inside. At every physics step, from the first one on.</summary>
    void TriggerStay(Collider other) { }
}
