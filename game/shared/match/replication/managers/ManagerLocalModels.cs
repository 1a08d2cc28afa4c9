/*
 * Creates models by runtime type and keeps them by id; a network model gets its id before the add,
 * so observers of Models find it set.
 */
namespace Game.Match;

/// <summary>Holds the models that are not replicated.</summary>
public class ManagerLocalModels
{
    public NotifierDictionary<ID, IModel> Models { get; } = [];

    public IModel CreateModel(Type modelType, ID id)
    {
        var model = (IModel)Activator.CreateInstance(modelType)!;
        if (model is ModelNetworkBase known)
            known.ID = id;
        Models.Add(id, model);
        return model;
    }

    public void RemoveModel(ID id) => Models.Remove(id);
}
