namespace Client.Views;

/// <summary>Spreads each fixed step of a body over the frames until the next. A view that followed the body itself would stutter.</summary>
struct SpreadSteps
{
    Vector3 _place;
    Vector3 _way;

    /// <summary>The body stands here now, however it came here.</summary>
    public void Begin(Vector3 place) => (_place, _way) = (place, Vector3.Zero);

    /// <summary>The body has made a step.</summary>
    public void Add(Vector3 place) => (_place, _way) = (place, place - _place);

    /// <summary>Where a view shows a body that is here.</summary>
    public readonly Vector3 Spread(Vector3 place, World world) => place - _way * (1 - world.FixedStepProgress);
}
