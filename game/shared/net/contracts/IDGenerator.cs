/*
 * Counts up from 1 and continues at int.MinValue + 1 after int.MaxValue.
 */
namespace App.Network;

public class IDGenerator
{
    int _id;

    public int GetID()
    {
        if (_id == int.MaxValue)
            _id = int.MinValue;
        return ++_id;
    }
}
