/*
 * Runs timed influences and works out attribute values from those that modify them. AddInfluence
 * stores, sets up and enters an influence; Execute gives each unfinished one its age and a turn;
 * Take unsubscribes it and calls its Exit. UpdateAttributes starts from the base values and
 * applies the modifiers in the order they were added, so repeated updates don't pile up.
 */
namespace Game.Match;

/// <summary>The influences on one set of attributes, in the order they were added.</summary>
public class InfluenceContainer(AttributeContainer attributeContainer)
{
    readonly List<ID> _completed = [];
    readonly IDGenerator _idGenerator = new();
    readonly OrderedDictionary<ID, (IInfluence Influence, float TimeCreated)> _influences = [];
    float _time;

    public ID AddInfluence(IInfluence influence)
    {
        var id = _idGenerator.GetID();
        // Stored before Enter, so an influence that processes a value there already finds itself
        // in the container.
        _influences.Add(id, (influence, _time));
        if (influence is IAttributeModified modifying)
            modifying.OnUpdateRequest += HandleUpdateRequest;
        influence.Setup(attributeContainer, this);
        influence.Enter();
        if (influence is IAttributeModified)
            UpdateAttributes();
        return id;
    }

    /// <summary>Does nothing if it is gone already.</summary>
    public void RemoveInfluence(ID id)
    {
        if (Take(id))
            UpdateAttributes();
    }

    /// <summary>Executes all influences and removes those that had completed.</summary>
    public void Execute(float deltaTime)
    {
        _completed.Clear();
        // Goes by index because an influence may add another while it executes, which would
        // invalidate an enumerator. The new one still gets its turn in this step.
        for (var i = 0; i < _influences.Count; i++)
        {
            var (id, (influence, timeCreated)) = _influences.GetAt(i);
            if (influence.Completed)
            {
                // Only noted here, because removal inside the loop would shift the indexes and
                // skip the next influence.
                _completed.Add(id);
                continue;
            }
            influence.SetTime(_time - timeCreated, deltaTime);
            influence.Execute();
        }
        foreach (var id in _completed)
            Take(id);
        // Advanced last, so an influence added before a step has age 0 in its first Execute.
        _time += deltaTime;
    }

    /// <summary>Passes a value through every influence that modifies it.</summary>
    public IAttributeValue CalculateProcess(byte influenceName, IAttributeValue value)
    {
        // Each result feeds the next influence. With two shields of 30, damage of 50 leaves the
        // first as 20 and the second as 0.
        foreach (var (_, (influence, _)) in _influences)
            if (influence is IInfluenceProcessed processing)
                value = processing.CalculateProcess(influenceName, value);
        return value;
    }

    bool Take(ID id)
    {
        if (!_influences.Remove(id, out var taken))
            return false;
        if (taken.Influence is IAttributeModified modifying)
            modifying.OnUpdateRequest -= HandleUpdateRequest;
        taken.Influence.Exit();
        return true;
    }

    void HandleUpdateRequest(IInfluence influence) => UpdateAttributes();

    void UpdateAttributes()
    {
        foreach (var (id, attribute) in attributeContainer.BasedAttributes)
        {
            var value = attribute.AttributeBaseValue;
            foreach (var (_, (influence, _)) in _influences)
                if (influence is IAttributeModified modifying && modifying.AttributeModified == id)
                    value = modifying.ModifyAttribute(id, value);
            attributeContainer.SetAttributeValue(id, value);
        }
        // Updated after the loop above, so that they are worked out from the new values.
        foreach (var (_, attribute) in attributeContainer.DependencyAttributes)
            attribute.Update(attributeContainer);
    }
}
