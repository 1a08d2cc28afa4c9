/*
 * Implements a field by joining a property with the delegates that encode, decode and compare it,
 * so a new type needs delegates but no class.
 */
namespace Game.Match;

/// <param name="read">Is given the present value, so that an equal text need not be made anew.</param>
public sealed class ReplicatedValue<T>(
    NotifierProperty<T> value,
    Action<SNetworkWriter, T> write,
    Func<SNetworkReader, T, T> read,
    Func<T, T, bool>? differs = null
) : ReplicatedField
{
    readonly NotifierProperty<T> _value = value;

    public override void Write(SNetworkWriter writer) => write(writer, _value.Value);

    /// <summary>
    /// The present value is fetched before the assignment, so the decoder sees what the property
    /// held before this read.
    /// </summary>
    public override void Read(SNetworkReader reader) => _value.Value = read(reader, _value.Value);

    public override void Copy(ReplicatedField source) => _value.Value = ((ReplicatedValue<T>)source)._value.Value;

    public override bool DiffersFrom(ReplicatedField older)
    {
        var past = ((ReplicatedValue<T>)older)._value.Value;
        // Without a test of its own, a count of 30 against an older 30 is left out of the delta,
        // and against 29 it is sent.
        return differs is null ? !EqualityComparer<T>.Default.Equals(_value.Value, past) : differs(_value.Value, past);
    }
}
