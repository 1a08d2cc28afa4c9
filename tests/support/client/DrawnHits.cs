namespace Tests.ClientMatch;

/// <summary>How well some pictures of an enemy agree with his hit boxes.</summary>
public sealed class DrawnHits
{
    readonly int[] _drawn = new int[5];
    readonly int[] _hit = new int[5];
    float _headAir,
        _bodyAir;
    int _pictures;

    /// <summary>The greatest distance in metres at which a shot past the enemy counts as a hit on his head, as a mean of the pictures.</summary>
    public float HeadAir => _headAir / _pictures;

    /// <inheritdoc cref="HeadAir"/>
    public float BodyAir => _bodyAir / _pictures;

    /// <summary>The share of a body part that can be hit, from 0 to 1.</summary>
    public float GetShare(DrawnPart part) => (float)_hit[(int)part] / _drawn[(int)part];

    /// <param name="shoot">Shoots at a cell and says what it hits.</param>
    internal void Add(DrawnPicture picture, Func<int, CharacterHitType> shoot)
    {
        var headAir = 0f;
        var bodyAir = 0f;
        for (var cell = 0; cell < DrawnPicture.Cells; cell++)
        {
            var part = picture[cell];
            var hit = shoot(cell);
            _drawn[(int)part]++;
            if (hit == CharacterHitType.Nothing)
                continue;
            _hit[(int)part]++;
            if (part != DrawnPart.Nothing)
                continue;
            ref var air = ref hit == CharacterHitType.Head ? ref headAir : ref bodyAir;
            air = MathF.Max(air, picture.DistanceToDrawn(cell));
        }
        _headAir += headAir;
        _bodyAir += bodyAir;
        _pictures++;
    }
}
