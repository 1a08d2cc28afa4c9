namespace ApplicationSystems;

/// <summary>Addresses of game servers by region.</summary>
public class RegionsMessage : SMessageBase
{
    public Dictionary<Regions, List<string>> RegionsIPAddressMap { get; } = [];

    public override void Deserialize(SNetworkReader reader)
    {
        for (var regionsLeft = reader.ReadByte(); regionsLeft > 0; regionsLeft--)
        {
            List<string> addresses = [];
            RegionsIPAddressMap.Add((Regions)reader.ReadByte(), addresses);
            for (var left = reader.ReadByte(); left > 0; left--)
                addresses.Add(reader.ReadString());
        }
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write((byte)RegionsIPAddressMap.Count);
        foreach (var (region, addresses) in RegionsIPAddressMap)
        {
            writer.Write((byte)region);
            writer.Write((byte)addresses.Count);
            foreach (var address in addresses)
                writer.Write(address);
        }
    }
}
