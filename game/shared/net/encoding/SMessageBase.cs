namespace App.Network;

/// <summary>
/// A message that travels: reads its fields in the order in which it wrote them.
/// The body carries no type, length or version.
/// </summary>
public abstract class SMessageBase
{
    public virtual void Deserialize(SNetworkReader reader) { }

    public virtual void Serialize(SNetworkWriter writer) { }
}

/// <summary>Every request or notice that says enough by its id.</summary>
public class EmptyMessage : SMessageBase;

/// <summary>Keeps a quiet connection alive.</summary>
public class MessageNetworkPing : SMessageBase;
