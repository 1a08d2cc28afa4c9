namespace App.Network;

/// <summary>
/// The base of network messages. Fields are read in the order they were written; the body has no type, length or version.
/// </summary>
public abstract class SMessageBase
{
    public virtual void Deserialize(SNetworkReader reader) { }

    public virtual void Serialize(SNetworkWriter writer) { }
}

/// <summary>A message without a body.</summary>
public class EmptyMessage : SMessageBase;

/// <summary>Keeps a quiet connection alive.</summary>
public class MessageNetworkPing : SMessageBase;
