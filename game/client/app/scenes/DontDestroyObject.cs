namespace Client;

/// <summary>Lets its object survive scene loads.</summary>
public class DontDestroyObject : Component
{
    protected override void Woken() => Object.Keep();
}
