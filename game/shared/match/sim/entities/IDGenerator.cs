namespace Game.Match;

/// <summary>Gives out ids from 0 on. After 65536 of them they repeat.</summary>
public class IDGenerator
{
    ushort _counter;

    public ID GetID() => new(_counter++);

    public void Reset() => _counter = 0;
}
