/*
 * Turns each animated node's keys into evenly spaced samples, so that playback needs no search for
 * keys. Read finds the earliest key of the clip, groups the channels into one track per node name,
 * and has Sample evaluate each curve from that start. Event times are shifted by the same start,
 * so tracks and events both count from 0.
 */
using System.Text.Json.Nodes;
using Gltf = SharpGLTF.Schema2;

namespace Engine;

/// <summary>Resamples an animation of a model file into a clip with even intervals, which is fast to play.</summary>
static class ClipReader
{
    const float FramesPerSecond = 60;

    public static AnimationClip Read(Gltf.Animation from)
    {
        // Some tools export a clip's position on their time line, so it need not begin at 0.
        var start = from.Channels.Min(FindStart);
        // Keys from 2 s to 3.5 s give 1.5 seconds; a single key gives one frame, so the length is
        // never zero.
        var seconds = MathF.Max(from.Duration - start, 1 / FramesPerSecond);
        // Nodes that share a name fall into one track, where the first sampler of each kind wins.
        var tracks = from
            .Channels.Where(channel => channel.TargetNode is not null)
            .GroupBy(channel => channel.TargetNode.Name)
            .Select(target => new ClipTrack(target.Key)
            {
                Positions = Sample(target, channel => channel.GetTranslationSampler(), ModelFile.Mirror, start, seconds),
                Rotations = Sample(target, channel => channel.GetRotationSampler(), ModelFile.Mirror, start, seconds),
                Scales = Sample(target, channel => channel.GetScaleSampler(), scale => scale, start, seconds),
            });
        var events = (from.Extras as JsonObject)?["events"]?.AsArray() ?? [];
        return new AnimationClip(
            from.Name ?? "",
            seconds,
            [.. tracks],
            [.. events.Select(call => new ClipEvent(call!["time"]!.GetValue<float>() - start, call["text"]!.GetValue<string>()))]
        );
    }

    /// <summary>
    /// Returns no values without a sampler, one for a constant curve, otherwise steps + 1.
    /// </summary>
    static T[] Sample<T>(
        IEnumerable<Gltf.AnimationChannel> channels,
        Func<Gltf.AnimationChannel, Gltf.IAnimationSampler<T>?> choose,
        Func<T, T> mirror,
        float start,
        float seconds
    )
        where T : struct
    {
        if (channels.Select(choose).FirstOrDefault(sampler => sampler is not null) is not { } sampler)
            return [];
        var curve = sampler.CreateCurveSampler(true);
        // Rounding to whole steps stretches the interval a little: 0.51 s gives 31 steps of about
        // 16.5 ms, and the last sample still falls on the end.
        var steps = Math.Max((int)MathF.Round(seconds * FramesPerSecond), 1);
        var values = new T[steps + 1];
        for (var i = 0; i <= steps; i++)
            values[i] = mirror(curve.GetPoint(start + seconds * i / steps));
        return Array.TrueForAll(values, value => value.Equals(values[0])) ? [values[0]] : values;
    }

    /// <summary>
    /// Infinity keeps channels of other kinds from lowering the minimum.
    /// </summary>
    static float FindStart(Gltf.AnimationChannel channel) =>
        channel.TargetNodePath switch
        {
            Gltf.PropertyPath.translation => FindStart(channel.GetTranslationSampler()),
            Gltf.PropertyPath.rotation => FindStart(channel.GetRotationSampler()),
            Gltf.PropertyPath.scale => FindStart(channel.GetScaleSampler()),
            _ => float.PositiveInfinity,
        };

    static float FindStart<T>(Gltf.IAnimationSampler<T> sampler) =>
        sampler.InterpolationMode == Gltf.AnimationInterpolationMode.CUBICSPLINE
            ? sampler.GetCubicKeys().First().Item1
            : sampler.GetLinearKeys().First().Item1;
}
