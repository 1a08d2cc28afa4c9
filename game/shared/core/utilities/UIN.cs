/*
 * Holds a 64-bit number as little-endian bytes, with its hash and text forms worked out once in
 * the byte array constructor, which the other constructors, the parsers and the operators that
 * build an identifier all go through. A default value skips that constructor, so the accessors
 * supply zero bytes or "0" for its null fields. The array is shared with callers, not copied:
 * changing it later would leave the cached hash and text behind.
 */
using System.Buffers.Binary;
using System.Globalization;
using System.Runtime.Serialization;

namespace Game.Utilities;

/// <summary>A 64-bit identifier that caches its text forms for cheap logging and hashing.</summary>
[Serializable]
public struct UIN : IEquatable<UIN>, ISerializable
{
    /// <summary>
    /// Guards _counter and _random, since a Random instance is not thread-safe. RuntimeUin has its
    /// own atomic counter and needs no lock.
    /// </summary>
    static readonly Lock _newLocker = new();
    static readonly Random _random = new();
    static ushort _counter;
    static long _longCounter = 1;

    readonly int _intUin;
    readonly string? _hexStrUin;
    readonly string? _decStrUin;
    byte[]? _uin;

    public UIN(ulong value)
        : this(BitConverter.GetBytes(value)) { }

    public UIN(long value)
        : this((ulong)value) { }

    /// <summary>Keeps the array, but only its first 8 bytes count; a shorter one gives the empty identifier.</summary>
    public UIN(byte[]? value)
    {
        _uin = value is { Length: >= 8 } ? value : new byte[8];
        var number = ToULong();
        // The shift binds tighter than XOR, so this folds the upper half onto the lower:
        // 0x0000000100000002 gives 3.
        _intUin = (int)(number ^ number >> 32);
        _hexStrUin = number == 0 ? "0" : number.ToString("X16", CultureInfo.InvariantCulture);
        _decStrUin = number.ToString(CultureInfo.InvariantCulture);
    }

    UIN(SerializationInfo info, StreamingContext context)
        : this((byte[]?)info.GetValue("uin", typeof(byte[]))) { }

    public static UIN EmptyUin => new(0UL);

    /// <summary>Creates a practically unique identifier from the time, a counter and a random byte order.</summary>
    public static UIN NewUin()
    {
        lock (_newLocker)
        {
            var now = DateTime.Now;
            // A rough count with 365-day years and 30-day months, not a timestamp to convert back.
            // It passes the int range in 2078 and then wraps.
            var seconds = unchecked(
                (now.Year - 2010) * 31536000 + now.Month * 2592000 + now.Day * 86400 + now.Hour * 3600 + now.Minute * 60 + now.Second
            );
            // Runs from 0 to 65534 and then starts again at 0.
            _counter = _counter >= 65534 ? (ushort)0 : (ushort)(_counter + 1);
            var bytes = new byte[8];
            BinaryPrimitives.WriteInt32LittleEndian(bytes, seconds);
            // The cast keeps the low 16 bits of the ticks, which repeat about every 6.5 ms.
            BinaryPrimitives.WriteUInt16LittleEndian(bytes.AsSpan(4), (ushort)now.Ticks);
            BinaryPrimitives.WriteUInt16LittleEndian(bytes.AsSpan(6), _counter);
            // After the shuffle no byte has a fixed meaning, so identifiers do not sort by
            // creation time.
            _random.Shuffle(bytes);
            return new UIN(bytes);
        }
    }

    /// <summary>The next number of this process; the first is 2.</summary>
    public static long RuntimeUin() => Interlocked.Increment(ref _longCounter);

    /// <summary>
    /// Stricter than the constructor: a longer array gives the empty identifier too.
    /// </summary>
    public static UIN LoadFromBytes(byte[]? bytes) => bytes?.Length == 8 ? new UIN(bytes) : EmptyUin;

    /// <summary>Parses the decimal form, the hexadecimal form or the first half of a GUID. Ambiguous input is read as decimal.</summary>
    public static UIN LoadFromString(string? text)
    {
        // Short text is refused even if it is a number: "1234" gives the empty identifier, "12345"
        // gives 12345.
        if (text is null || text.Length < 5)
            return EmptyUin;
        if (ulong.TryParse(text, CultureInfo.InvariantCulture, out var number) && number != 0)
            return new UIN(number);
        // Pads short hexadecimal text on the left, so "ABCDE" is read as 703710.
        if (text.Length < 16)
            text = text.PadLeft(16, '0');
        var digits = text.Replace("{", "").Replace("}", "").Replace("-", "")[..16];
        return ulong.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out number) ? new UIN(number) : EmptyUin;
    }

    /// <summary>
    /// The digest has 16 bytes, of which the first 8 form the number.
    /// </summary>
    public static UIN MD5String(string? value) => string.IsNullOrEmpty(value) ? EmptyUin : new UIN(MD5Core.GetHash(value));

    public static UIN MD5Array(byte[]? value) => value is null ? EmptyUin : new UIN(MD5Core.GetHash(value));

    public static UIN MD5File(string fileName) => File.Exists(fileName) ? MD5Array(File.ReadAllBytes(fileName)) : EmptyUin;

    public byte[] ToBytes() => _uin ??= new byte[8];

    public ulong ToULong() => BinaryPrimitives.ReadUInt64LittleEndian(ToBytes());

    public long ToLong() => (long)ToULong();

    public string ToDecString() => _decStrUin ?? "0";

    /// <summary>16 hexadecimal digits, or "0" for the empty identifier.</summary>
    public override string ToString() => _hexStrUin ?? "0";

    public override int GetHashCode() => _intUin;

    /// <summary>
    /// Compares numbers, not arrays, so a default value equals EmptyUin.
    /// </summary>
    public bool Equals(UIN other) => ToULong() == other.ToULong();

    public override bool Equals(object? other) => other is UIN uin && Equals(uin);

    /// <summary>
    /// The key must match the one read by the serialization constructor.
    /// </summary>
    public void GetObjectData(SerializationInfo info, StreamingContext context) => info.AddValue("uin", ToBytes());

    public void Serialize(BinaryWriter writer) => writer.Write(ToULong());

    /// <summary>
    /// Replaces the whole struct, so that the cached hash and text follow the new number.
    /// </summary>
    public void Deserialize(BinaryReader reader) => this = new UIN(reader.ReadUInt64());

    public static bool operator ==(UIN a, UIN b) => a.Equals(b);

    public static bool operator !=(UIN a, UIN b) => !a.Equals(b);

    /// <summary>Compares with the identifier's hash code.</summary>
    public static bool operator ==(int a, UIN b) => a == b._intUin;

    /// <summary>
    /// Different identifiers can share a hash, so equality with an int does not prove identity.
    /// </summary>
    public static bool operator !=(int a, UIN b) => a != b._intUin;

    public static bool operator ==(UIN a, int b) => b == a;

    public static bool operator !=(UIN a, int b) => b != a;

    /// <summary>Combines two identifiers by XOR.</summary>
    public static UIN operator +(UIN a, UIN b) => new(a.ToULong() ^ b.ToULong());

    public static string operator +(string text, UIN uin) => text + uin.ToString();

    public static explicit operator byte[](UIN uin) => uin.ToBytes();

    public static explicit operator string(UIN uin) => uin.ToString();

    public static explicit operator int(UIN uin) => uin._intUin;

    public static explicit operator Guid(UIN uin)
    {
        var b = uin.ToBytes();
        // The first eight bytes keep their order and the rest repeat some of them, so casting the
        // Guid back restores the identifier.
        return new Guid([b[0], b[1], b[2], b[3], b[4], b[5], b[6], b[7], b[3], b[2], b[5], b[6], b[1], b[0], b[7], b[6]]);
    }

    public static explicit operator UIN(string text) => LoadFromString(text);

    public static explicit operator UIN(long value) => new(value);

    /// <summary>
    /// ToByteArray stores the leading fields little-endian, so 01020304-0506-0708-... gives
    /// 0708050601020304.
    /// </summary>
    public static explicit operator UIN(Guid guid) => new(guid.ToByteArray()[..8]);
}
