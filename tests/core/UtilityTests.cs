/*
 * Checks small helpers: number packing, rounding, attack timing, geometry, match parameters,
 * tweens, paths, texts, time and sibling order. The tests call static or extension methods
 * directly and share no state, so they can run in any order. Expected values are written out by
 * hand and often sit on a half, a limit or an empty input, where a changed rounding or clamping
 * rule shows first. Some exception messages are compared in full, so rewording them breaks a test.
 */
using EngineCore.CoroutineSystem;
using EngineCore.Utils;
using Game.Utilities;

namespace Tests.Core;

public class UtilityTests
{
    /// <summary>
    /// The range -1..1 maps to 0..254 as (value + 1) * 127, with 127 as zero. Inputs beyond the
    /// range are clamped, even infinity. Halves go to the even number: 0.5 gives 190.5 and is
    /// written as 190, while -0.5 gives 63.5 and is written as 64.
    /// </summary>
    [Theory]
    [InlineData(0, 127)]
    [InlineData(1, 254)]
    [InlineData(-1, 0)]
    [InlineData(2, 254)]
    [InlineData(0.5f, 190)]
    [InlineData(-0.5f, 64)]
    [InlineData(float.NegativeInfinity, 0)]
    public void DirectionsTravelAsBytes(float value, byte written) => Assert.Equal(written, Utils.GetByteFromNormalizedFloat(value));

    /// <summary>
    /// Here zero stays 0 and the scale is 127, so 0.25 gives 31.75, written as 32. Clamping stops
    /// at -127, which keeps both directions equally long.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 64)]
    [InlineData(-0.5f, -64)]
    [InlineData(0.25f, 32)]
    [InlineData(1.7f, 127)]
    [InlineData(-3, -127)]
    public void DirectionsTravelAsSignedBytes(float value, sbyte written) => Assert.Equal(written, Utils.GetSByteByProgress(value));

    [Fact]
    public void WhatWasReadIsWrittenAsTheSameByte()
    {
        // The loop ends at 254 because 255 reads as 1 too and would be written back as 254. For
        // signed bytes, value - 127 covers -127..127; -128 is left out likewise, since it reads as
        // -1 just like -127.
        for (var value = 0; value <= 254; value++)
        {
            Assert.Equal(value, Utils.GetByteFromNormalizedFloat(Utils.GetNormalizedFloatFromByte((byte)value)));
            Assert.Equal(value, Utils.GetByteFromPositiveFloat(Utils.GetByteProgress((byte)value)));
            Assert.Equal(value - 127, Utils.GetSByteByProgress(Utils.GetSByteProgress((sbyte)(value - 127))));
        }
        Assert.Equal(
            (0f, -1f, 1f, 1f),
            (
                Utils.GetNormalizedFloatFromByte(127),
                Utils.GetNormalizedFloatFromByte(0),
                Utils.GetNormalizedFloatFromByte(254),
                Utils.GetNormalizedFloatFromByte(255)
            )
        );
        Assert.Equal(
            (0f, -1f, -1f, 1f),
            (Utils.GetSByteProgress(0), Utils.GetSByteProgress(-127), Utils.GetSByteProgress(-128), Utils.GetSByteProgress(127))
        );
    }

    /// <summary>
    /// The value goes to the nearest multiple of the step, with halves going to the even multiple:
    /// 5 / 2 = 2.5 becomes 2 steps, so 4, while 15 / 10 = 1.5 becomes 2 steps, so 20. A step of 0
    /// leaves the value alone instead of dividing by it.
    /// </summary>
    [Theory]
    [InlineData(7, 5, 5)]
    [InlineData(-7, 5, -5)]
    [InlineData(5, 2, 4)]
    [InlineData(15, 10, 20)]
    [InlineData(3, 0, 3)]
    public void ValuesRoundToSteps(int value, int step, int rounded) => Assert.Equal(rounded, Utils.ClampBySize(value, step));

    /// <summary>
    /// Pairs are (limit, step), in rising order of limit. 57 is past 10 but under 100, so it rounds
    /// by 5 to 55; 130 rounds by 50 to 150. 5020 is past the last limit and still uses the last
    /// step, giving 5000.
    /// </summary>
    [Theory]
    [InlineData(7, 7)]
    [InlineData(57, 55)]
    [InlineData(100, 100)]
    [InlineData(130, 150)]
    [InlineData(5020, 5000)]
    public void StepsGrowWithTheValue(int value, int rounded) =>
        Assert.Equal(rounded, Utils.ClampBySize(value, [(10, 1), (100, 5), (1000, 50)]));

    /// <summary>
    /// A negative timer is time owed. At 10 attacks per second an attack costs 0.1 s, so -0.25 pays
    /// for 2 and leaves -0.05 for the next call. A rate of 0 yields no attacks and keeps the timer.
    /// The count stops at 65535: of the 100 s owed, 65.535 s are paid and 34.465 s stay.
    /// </summary>
    [Theory]
    [InlineData(10, -0.25f, 2, -0.05f)]
    [InlineData(10, 0, 0, 0)]
    [InlineData(10, 0.1f, 0, 0.1f)]
    [InlineData(0, -0.25f, 0, -0.25f)]
    [InlineData(1000, -100, 65535, -34.465f)]
    public void OverdueTimeHoldsWholeAttacks(float attackPerSeconds, float timer, int count, float left)
    {
        Assert.Equal(count, Utils.Weapons.CalcAttackCountPerTime(attackPerSeconds, ref timer));
        Assert.Equal(left, timer, 0.01f);
    }

    [Fact]
    public void SetsOfIdsDifferByAnyNumber()
    {
        // 256 differences are one more than a byte can count, so a narrower counter would wrap to
        // 0.
        HashSet<ID> many = [.. Enumerable.Range(0, 256).Select(id => new ID((ushort)id))];
        Assert.False(Utils.EqualIdHashSet(many, [], out var changes));
        Assert.Equal(256, changes);
        // Ids missing from either side count: 1 is absent on the right and 3 on the left, which
        // makes 2.
        Assert.False(Utils.EqualIdHashSet([new(1), new(2)], [new(2), new(3)], out changes));
        Assert.Equal(2, changes);
        Assert.True(Utils.EqualIdHashSet(many, [.. many], out _));
    }

    [Theory]
    [InlineData(0, "0s")]
    [InlineData(59, "59s")]
    [InlineData(60, "1m")]
    [InlineData(61, "1m01s")]
    [InlineData(760, "12m40s")]
    public void TimesAreShort(uint time, string text) => Assert.Equal(text, Utils.TimeToMMSSFormat(time));

    [Fact]
    public void PointsOnALineAndAroundAPlace()
    {
        Vector2 origin = new(1, 1),
            end = new(5, 1);
        // The projection is held within the segment: x = 9 lies past the end and gives the end
        // itself. A segment of zero length has no direction to project on and gives its origin.
        Assert.Equal(new Vector2(3, 1), Utils.FindNearestPointOnLine(origin, end, new(3, 9)));
        Assert.Equal(end, Utils.FindNearestPointOnLine(origin, end, new(9, 9)));
        Assert.Equal(origin, Utils.FindNearestPointOnLine(origin, origin, new(9, 9)));

        // Distances are measured from the default point, the origin. Two hits tie at 2, and the
        // earlier index wins; an empty array gives -1.
        RayHit[] hits = [.. new[] { 5f, 2, 2, 9 }.Select(x => new RayHit(null!, new(x, 0, 0), 0))];
        Assert.Equal((1, -1), (Utils.GetIndexNearHit(default, hits), Utils.GetIndexNearHit(default, [])));

        RandomNumbers random = new(1);
        for (var i = 0; i < 100; i++)
        {
            // The last argument is the inner share of the radius, so points fall between 5 and 10
            // from the centre, on its height. The range below leaves 0.001 for float error.
            var way = Utils.GetCircleRandomPosition(random, new(0, 7, 0), 10, 0.5f);
            Assert.Equal(7, way.Y);
            Assert.InRange(new Vector2(way.X, way.Z).Length(), 4.999f, 10.001f);
        }
    }

    [Fact]
    public void MatchParametersAreReadAsWhatIsAskedFor()
    {
        Dictionary<string, string> match = new()
        {
            ["mapSeed"] = " -12 ",
            ["speed"] = "1.5",
            ["name"] = "abc",
        };
        Assert.Equal(
            (-12, 1.5f, "abc"),
            (match.GetCustomParam<int>("mapSeed"), match.GetCustomParam<float>("speed"), match.GetCustomParam<string>("name"))
        );
        Assert.Equal(
            "GetCustomParam. Can't parce param: abc",
            Assert.Throws<FormatException>(() => match.GetCustomParam<int>("name")).Message
        );
        Assert.Equal(
            "GetCustomParam. Not found param: size",
            Assert.Throws<KeyNotFoundException>(() => match.GetCustomParam<int>("size")).Message
        );
        // The key "name" exists, so the refusal comes from the requested type and not from a
        // missing parameter.
        Assert.Equal(
            "GetCustomParam. Not supported type: Boolean",
            Assert.Throws<NotImplementedException>(() => match.GetCustomParam<bool>("name")).Message
        );
    }

    [Fact]
    public void ATweenReportsFromTheSecondStepToTheEnd()
    {
        List<float> values = [];
        CoroutineManager routines = new();
        // Nothing updates the manager afterwards, so the tween must run to its end within this
        // call. The appended -1 marks the completion callback.
        void Run(float duration, float step) =>
            routines.StartProcessorImmediate(
                routines.CreateProcessor(
                    SimpleTweenExtensions.TweenCoroutine(EaseType.Linear, duration, 0, 10, values.Add, () => values.Add(-1), () => step)
                )
            );

        Run(1, 0.25f);
        Run(1, 0.4f);
        Run(0, 0.1f);
        // The start value 0 is not reported. Steps of 0.4 reach 1.2, which is held at the
        // duration, so the last value is exactly 10. A duration of 0 reports no value and just
        // completes, hence the final lone -1.
        Assert.Equal([2.5f, 5, 7.5f, 10, -1, 4, 8, 10, -1, -1], values);
    }

    /// <summary>
    /// Backslashes count as separators and doubled ones collapse. A path that is already relative
    /// is tidied but not measured against the root.
    /// </summary>
    [Theory]
    [InlineData("/a/b", "/a/b/c/d.txt", "c/d.txt")]
    [InlineData("/a/b/", "/a/b/c/d.txt", "c/d.txt")]
    [InlineData("/a/b", @"\a\x y", "../x y")]
    [InlineData("/a//b", "c//d", "c/d")]
    public void PathsAreToldFromAFolder(string root, string path, string way) => Assert.Equal(way, PathUtils.MakeRelative(root, path));

    /// <summary>
    /// Just the last extension is replaced, and extra leading dots in the new one are dropped. A
    /// blank extension removes the old one. The dot in the folder "v1.2" is not taken for an
    /// extension.
    /// </summary>
    [Theory]
    [InlineData("report.old.txt", "..csv", "report.old.csv")]
    [InlineData("report.old.txt", " ", "report.old")]
    [InlineData("v1.2/report", "txt", "v1.2/report.txt")]
    public void ExtensionsAreReplaced(string file, string extension, string result) =>
        Assert.Equal(result, PathUtils.ReplaceExtension(file, extension));

    [Fact]
    public void PathsAreJoined()
    {
        Assert.Equal("", PathUtils.Combine());
        // A rooted part discards what came before it, and empty parts are skipped.
        Assert.Equal("/a/b/c", PathUtils.Combine("x", "/a", "", @"b\\c"));
        Assert.Equal("/root/a", PathUtils.MakeFull("/root", "a"));
        Assert.Throws<ArgumentException>(() => PathUtils.MakeRelative("a", "/b"));
        // The search climbs from the missing path to the nearest folder that exists, so this
        // relies on there being no "none" in the temporary folder.
        Assert.Equal(Path.GetTempPath().TrimEnd('/'), PathUtils.GetExistingDirectoryName(Path.GetTempPath() + "none/such"));
    }

    [Fact]
    public void TextsReadWell()
    {
        Assert.Equal("1 234 567", 1234567.ToPrettyString());
        Assert.Equal("-1 234", (-1234L).ToPrettyString());
        Assert.Equal("[('a', '1'), ('b', '2')]", new Dictionary<string, int> { ["a"] = 1, ["b"] = 2 }.ToPrettyString());
        Assert.Equal("[1,2,3]", new[] { 1, 2, 3 }.ShowAsString());
        Assert.Equal("Player Name", "playerName".SplitCamelCase());
        Assert.Equal("Name", "PlayerName".TrimStart("Player"));
        // The argument is a whole suffix, not a set of letters: as a set, "player" would have cut
        // the final "e".
        Assert.Equal("PlayerName", "PlayerName".TrimEnd("player"));
        Assert.Equal("0-3", Utils.TimeToTTFormat(-3));
    }

    [Fact]
    public void UnixTimeIgnoresTheTimeZone()
    {
        // A local time is read as if it were UTC, with no offset applied, so the result is 30 on a
        // machine in any time zone.
        Assert.Equal(30, new DateTime(1970, 1, 1, 0, 0, 30, DateTimeKind.Local).ToUnixTimestamp());
        Assert.Equal(new DateTime(1969, 12, 31, 23, 59, 59), DateTimeExtensions.FromUnixTimestamp(-1));
    }

    [Fact]
    public void SiblingsChangePlaces()
    {
        World world = new();
        var parent = world.Create("Root");
        var children = "abcd".Select(name => parent.AddChild(name.ToString()).Transform).ToArray();
        string Order() => string.Concat(parent.Transform.Children);

        // Moving "a" out shifts "c" from index 2 to 1, so the target index must allow for the
        // removal when a sibling moves forward.
        TransformExtensions.SetTransformAfterOrBefore(children[0], children[2], isBefore: false);
        Assert.Equal("bcad", Order());
        TransformExtensions.SetTransformAfterOrBefore(children[0], children[1], isBefore: true);
        Assert.Equal("abcd", Order());
        TransformExtensions.SetTransformAfterOrBefore(children[3], children[0], isBefore: false);
        Assert.Equal("adbc", Order());
        TransformExtensions.SetTransformAfterOrBefore(children[0], children[2], isBefore: true);
        Assert.Equal("dbac", Order());
        // "e" starts outside the parent, so placing it next to "d" must also make it a child
        // there.
        TransformExtensions.SetTransformAfterOrBefore(world.Create("e").Transform, children[3], isBefore: true);
        Assert.Equal("edbac", Order());

        children[0].LocalPosition = new(2.5f, 3.5f, -2.5f);
        // The call on the parent rounds the positions of its children, with halves going to even:
        // 2.5 becomes 2 and 3.5 becomes 4.
        parent.Transform.RoundPosition();
        Assert.Equal(new Vector3(2, 4, -2), children[0].LocalPosition);
        Assert.Equal("Root/a (Transform)", children[0].EngineName());
        Assert.Equal("List<int>", new List<int>().EngineName());
    }
}
