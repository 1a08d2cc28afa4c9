/*
 * Remembers which elements are marked and leaves the elements themselves untouched. Marking twice,
 * or unmarking what is not marked, changes nothing and logs nothing.
 */
using Client;

namespace Game.Client;

/// <summary>The register of marked screen elements.</summary>
public class ManagerContextMarker
{
    readonly HashSet<Transform> _selectedObjects = [];

    public bool IsMarked(Transform target) => _selectedObjects.Contains(target);

    public void Mark(Transform target)
    {
        if (_selectedObjects.Add(target))
            LoggerLobby.LogInfo($"Mark object:{target.Object.Name}");
    }

    public void UnMark(Transform? target)
    {
        if (target is not null && _selectedObjects.Remove(target))
            LoggerLobby.LogInfo($"Unmark:{target.Object.Name}");
    }

    /// <summary>
    /// Works on a copy, because UnMark removes from the set during the loop.
    /// </summary>
    public void UnMarkAll() => _selectedObjects.ToList().ForEach(UnMark);
}
