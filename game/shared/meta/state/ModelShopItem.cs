namespace ApplicationSystems.DataModels;

/// <summary>The part of the master's shop calculator that put an item on sale.</summary>
public enum Processor
{
    None = 0,
    Daily = 1,
    OffersInstant = 2,
    OfferCrazy = 3,
    OfferSimple = 77,
}

/// <summary>A timed shop item or offer of one player. Compared by value.</summary>
public sealed class ModelShopItem : SharedArgsMessage, IEquatable<ModelShopItem>
{
    public string id = "";
    public Processor processor;

    /// <summary>In Unix seconds on the master's clock.</summary>
    public long createdTime;

    /// <inheritdoc cref="createdTime"/>
    public long endTime;
    public readonly NotifierProperty<bool> isPurchased = new();

    /// <summary>Equal in everything but <see cref="isPurchased"/>.</summary>
    public bool IsSameOffer(ModelShopItem other) =>
        id == other.id && processor == other.processor && createdTime == other.createdTime && endTime == other.endTime;

    public ModelShopItem Copy() =>
        new()
        {
            id = id,
            processor = processor,
            createdTime = createdTime,
            endTime = endTime,
            isPurchased = { Value = isPurchased.Value },
        };

    public bool Equals(ModelShopItem? other) => other is not null && IsSameOffer(other) && isPurchased.Value == other.isPurchased.Value;

    public override bool Equals(object? obj) => Equals(obj as ModelShopItem);

    public override int GetHashCode() => HashCode.Combine(id, processor, createdTime, endTime);

    public override void Deserialize(SNetworkReader reader)
    {
        id = reader.ReadString();
        processor = (Processor)reader.ReadInt32();
        createdTime = reader.ReadInt64();
        endTime = reader.ReadInt64();
        isPurchased.Value = reader.ReadBoolean();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(id);
        writer.Write((int)processor);
        writer.Write(createdTime);
        writer.Write(endTime);
        writer.Write(isPurchased.Value);
    }
}
