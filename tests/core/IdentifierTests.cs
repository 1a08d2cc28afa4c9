/*
 * Takes UIN, a 64-bit identifier, through its text, number, Guid and JSON forms and back, then
 * checks how new ones are generated and how MD5 digests become identifiers.
 */
using Core.Serialization;
using Game.Utilities;

namespace Tests.Core;

public class IdentifierTests
{
    /// <summary>
    /// The folded number is the upper half XORed with the lower: 0x1_0000_0002 gives 1 ^ 2 = 3, and
    /// two equal halves give 0.
    /// </summary>
    [Theory]
    [InlineData(0, "0", "0", 0)]
    [InlineData(1, "0000000000000001", "1", 1)]
    [InlineData(0x1_0000_0002, "0000000100000002", "4294967298", 3)]
    [InlineData(ulong.MaxValue, "FFFFFFFFFFFFFFFF", "18446744073709551615", 0)]
    public void AnIdentifierCarriesItsForms(ulong value, string hexadecimal, string text, int folded)
    {
        UIN uin = new(value);
        Assert.Equal((hexadecimal, text, folded), (uin.ToString(), uin.ToDecString(), uin.GetHashCode()));
        Assert.True(folded == uin);
        Assert.Equal(uin, new UIN((long)value));
        Assert.Equal(uin, (UIN)(Guid)uin);
        Assert.Equal("id " + hexadecimal, "id " + uin);
        // Adding the same identifier twice must cancel out, as XOR does; an arithmetic sum would
        // fail here.
        Assert.Equal(uin, uin + new UIN(12345) + new UIN(12345));
        Assert.Equal(uin, CustomJsonSerializer.Instance.DeserializeString<UIN>(CustomJsonSerializer.Instance.SerializeString(uin)));
    }

    /// <summary>
    /// Digits alone are read as decimal, even when padded to sixteen places, and a letter makes the
    /// text hexadecimal. Four characters are too few and give 0. Of a Guid, the first sixteen
    /// hexadecimal digits count.
    /// </summary>
    [Theory]
    [InlineData("0", 0)]
    [InlineData("1234", 0)]
    [InlineData("12345", 12345)]
    [InlineData("ABCDE", 0xABCDE)]
    [InlineData("00000000000ABCDE", 0xABCDE)]
    [InlineData("0000000000001234", 1234)]
    [InlineData("{0123ABCD-4567-89ab-0000-000000000000}", 0x0123ABCD456789AB)]
    [InlineData("not a number at all", 0)]
    public void AnIdentifierIsReadFromEachForm(string text, ulong value) => Assert.Equal(value, UIN.LoadFromString(text).ToULong());

    [Fact]
    public void IdentifiersDoNotRepeat()
    {
        // AsParallel draws identifiers on several threads at once, so a clash between threads
        // would lower the distinct count.
        Assert.Equal(10000, Enumerable.Range(0, 10000).AsParallel().Select(_ => UIN.NewUin()).Distinct().Count());
        Assert.True(UIN.RuntimeUin() < UIN.RuntimeUin());
        Assert.Equal(default, UIN.EmptyUin);
    }

    [Theory]
    [InlineData("", "D41D8CD98F00B204E9800998ECF8427E")]
    [InlineData("message digest", "F96B697D7CB7938D525A2F31AAF161D0")]
    public void DigestsAreThePublishedOnes(string text, string digest)
    {
        Assert.Equal(digest, MD5Core.GetHashString(text));
        Assert.Equal("input", Assert.Throws<ArgumentNullException>(() => MD5Core.GetHash((string)null!)).ParamName);
        Assert.Equal(text == "" ? UIN.EmptyUin : new UIN(MD5Core.GetHash(text)), UIN.MD5String(text));
    }
}
