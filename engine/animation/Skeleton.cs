using System.Numerics;

namespace Engine;

/// <summary>The objects below an animator that its clips move, and the pose they are given.</summary>
sealed class Skeleton
{
    readonly Transform[] _bones;
    readonly Pose[] _rest;
    readonly Pose[] _pose;
    readonly Dictionary<AnimationClip, ClipTrack?[]> _tracks = [];

    public Skeleton(Transform root, IEnumerable<AnimationClip> clips)
    {
        var byName = new Dictionary<string, Transform>();
        Collect(root, byName);
        var places = new Dictionary<string, int>();
        var bones = new List<Transform>();
        foreach (var clip in clips)
        foreach (var track in clip.Tracks)
            if (!places.ContainsKey(track.Target) && byName.TryGetValue(track.Target, out var bone))
            {
                places.Add(track.Target, bones.Count);
                bones.Add(bone);
            }
        _bones = [.. bones];
        _rest = new Pose[bones.Count];
        _pose = new Pose[bones.Count];
        for (var i = 0; i < _rest.Length; i++)
            _rest[i] = new Pose
            {
                Position = _bones[i].LocalPosition,
                Rotation = _bones[i].LocalRotation,
                Scale = _bones[i].LocalScale,
            };
        foreach (var clip in clips)
        {
            var tracks = new ClipTrack?[bones.Count];
            foreach (var track in clip.Tracks)
                if (places.TryGetValue(track.Target, out var place))
                    tracks[place] = track;
            _tracks[clip] = tracks;
        }
    }

    /// <summary>The first object of each name at and below the root, parents first.</summary>
    public static void Collect(Transform root, Dictionary<string, Transform> into)
    {
        into.TryAdd(root.Object.Name, root);
        foreach (var child in root.Children)
            Collect(child, into);
    }

    public ClipTrack?[] TracksOf(AnimationClip clip) => _tracks[clip];

    /// <summary>Which bones stand at or below an object of this name.</summary>
    public bool[] Below(string name)
    {
        var below = new bool[_bones.Length];
        for (var i = 0; i < below.Length; i++)
        for (var at = _bones[i]; at is not null && !below[i]; at = at.Parent)
            below[i] = at.Object.Name == name;
        return below;
    }

    /// <summary>Resets the pose to the rest pose.</summary>
    public void ResetToRestPose() => _rest.CopyTo(_pose, 0);

    /// <summary>
    /// Blends clips over the pose. The existing pose remains where the weights sum to less than 1 or a clip has no track.
    /// </summary>
    public void Mix(ReadOnlySpan<Share> shares, bool[]? mask)
    {
        var rest = 1f;
        foreach (ref readonly var share in shares)
            rest -= share.Weight;
        for (var bone = 0; bone < _pose.Length; bone++)
        {
            if (mask is not null && !mask[bone])
                continue;
            ref var below = ref _pose[bone];
            var mixed = new Pose();
            if (rest > 0.0001f)
                Add(ref mixed, below, rest);
            foreach (ref readonly var share in shares)
            {
                var pose = below;
                share.Tracks[bone]?.Sample(share.Part, ref pose);
                Add(ref mixed, pose, share.Weight);
            }
            mixed.Rotation = Quaternion.Normalize(mixed.Rotation);
            below = mixed;
        }
    }

    static void Add(ref Pose to, in Pose pose, float weight)
    {
        to.Position += pose.Position * weight;
        to.Scale += pose.Scale * weight;
        // A quaternion and its negative are the same rotation. Adding the nearer one of them blends the shorter way round.
        to.Rotation += pose.Rotation * (Quaternion.Dot(to.Rotation, pose.Rotation) < 0 ? -weight : weight);
    }

    /// <summary>Applies the pose to the transforms.</summary>
    public void Write()
    {
        for (var i = 0; i < _bones.Length; i++)
            _bones[i].SetLocal(_pose[i].Position, _pose[i].Rotation, _pose[i].Scale);
    }
}

/// <summary>A clip at a normalised time, with its blend weight.</summary>
readonly record struct Share(ClipTrack?[] Tracks, float Part, float Weight);
