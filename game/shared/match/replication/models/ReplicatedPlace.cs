namespace Game.Match;

/// <summary>
/// A replicated position that is resent only when it has moved far enough from the last sent value. Comparing with the baseline alone would
/// lose slow movement.
/// </summary>
public sealed class ReplicatedPlace(NotifierProperty<Vector3> value, float distanceSquared) : ReplicatedField
{
    readonly NotifierProperty<Vector3> _value = value;
    Vector3? _lastSent;

    public override void Write(SNetworkWriter writer) => writer.Write(GetPositionToSend(_value.Value));

    public override void Read(SNetworkReader reader) => Take(reader.ReadVector3());

    public override void Copy(ReplicatedField source) => Take(((ReplicatedPlace)source)._value.Value);

    public override bool DiffersFrom(ReplicatedField older)
    {
        var past = ((ReplicatedPlace)older)._value.Value;
        return GetPositionToSend(past) != past;
    }

    Vector3 GetPositionToSend(Vector3 first)
    {
        var told = _lastSent ?? first;
        if (Vector3.DistanceSquared(told, _value.Value) > distanceSquared)
            told = _value.Value;
        _lastSent = told;
        return told;
    }

    void Take(Vector3 place)
    {
        _lastSent = place;
        _value.Value = place;
    }
}
