using System.Numerics;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Engine;

/// <summary>A portal: a section of a field's side that leads to another field.</summary>
struct NavPortal
{
    public int To;

    /// <summary>The side of the field, as an index into <see cref="GroundScan.Sides"/>.</summary>
    public int Side;

    /// <summary>The section's ends along that side.</summary>
    public int From,
        Until;
}

/// <summary>An edge of the visibility graph between two corners.</summary>
readonly record struct NavEdge(int To, float Length);

/// <summary>What is baked and kept of a <see cref="NavMesh"/>.</summary>
sealed record NavData(float Cell, Vector2 Origin, NavField[] Fields, NavPortal[] Portals, NavBend[] Corners, NavEdge[] Edges)
{
    const int Version = 1;
    const double Tiny = 1e-6;
    const float StoreyApart = 0.4f;

    /// <summary>True if one can walk straight from a place to another.</summary>
    public bool IsStraight(NavPlace from, NavPlace to)
    {
        var wayX = to.X - from.X;
        var wayZ = to.Z - from.Z;
        var perX = 1 / wayX;
        var perZ = 1 / wayZ;
        var at = from.Field;
        var gone = 0.0;
        for (var steps = 0; steps < Fields.Length; steps++)
        {
            if (at == to.Field)
                return true;
            ref readonly var field = ref Fields[at];
            var partX = Leaves(from.X, perX, field.Left, field.Right);
            var partZ = Leaves(from.Z, perZ, field.Back, field.Front);
            gone = Math.Max(gone, Math.Min(partX, partZ));
            if (gone >= 1 - Tiny && IsBeside(field, Fields[to.Field]))
                return true;
            var next = GroundScan.None;
            if (partX <= partZ + Tiny)
                next = Through(field, wayX > 0 ? 0 : 2, from.Z + wayZ * Math.Min(partX, 1));
            if (next < 0 && partZ <= partX + Tiny)
                next = Through(field, wayZ > 0 ? 1 : 3, from.X + wayX * Math.Min(partZ, 1));
            if (next < 0 || gone > 1 + Tiny)
                return false;
            at = next;
        }
        return false;
    }

    /// <summary>True if two fields that share a place there are on the same storey.</summary>
    static bool IsBeside(in NavField one, in NavField other) => one.Low < other.High + StoreyApart && other.Low < one.High + StoreyApart;

    /// <summary>The fraction of a segment at which it leaves a range of cells.</summary>
    static double Leaves(double from, double perCell, int low, int high) =>
        Math.Abs(perCell) > 1 / Tiny ? double.PositiveInfinity : ((perCell > 0 ? high : low) - from) * perCell;

    int Through(in NavField field, int side, double along)
    {
        for (var i = field.FirstPortal; i < field.FirstPortal + field.Portals; i++)
            if (Portals[i].Side == side && along >= Portals[i].From - Tiny && along <= Portals[i].Until + Tiny)
                return Portals[i].To;
        return GroundScan.None;
    }

    /// <summary>All of it as bytes, behind their checksum.</summary>
    public byte[] Save()
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write(Version);
        writer.Write(Cell);
        writer.Write(Origin.X);
        writer.Write(Origin.Y);
        Write(writer, Fields);
        Write(writer, Portals);
        Write(writer, Corners);
        Write(writer, Edges);
        var content = stream.ToArray();
        return [.. SHA256.HashData(content), .. content];
    }

    /// <summary>What <see cref="Save"/> kept, or null if it is damaged or of another version.</summary>
    public static NavData? Load(byte[] saved)
    {
        const int Sum = SHA256.HashSizeInBytes;
        if (saved.Length <= Sum || !SHA256.HashData(saved.AsSpan(Sum)).AsSpan().SequenceEqual(saved.AsSpan(0, Sum)))
            return null;
        using var reader = new BinaryReader(new MemoryStream(saved, Sum, saved.Length - Sum));
        return reader.ReadInt32() != Version
            ? null
            : new NavData(
                reader.ReadSingle(),
                new Vector2(reader.ReadSingle(), reader.ReadSingle()),
                Read<NavField>(reader),
                Read<NavPortal>(reader),
                Read<NavBend>(reader),
                Read<NavEdge>(reader)
            );
    }

    static void Write<T>(BinaryWriter writer, T[] items)
        where T : unmanaged
    {
        writer.Write(items.Length);
        writer.Write(MemoryMarshal.AsBytes(items.AsSpan()));
    }

    static T[] Read<T>(BinaryReader reader)
        where T : unmanaged
    {
        var items = new T[reader.ReadInt32()];
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan()));
        return items;
    }
}
