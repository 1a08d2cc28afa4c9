using System.Collections;
using Core.ErrorHandling;
using Engine;
using EngineCore.CoroutineSystem;

namespace Game.Match;

/// <summary>Lets all observers look at all characters, a few at each fixed step.</summary>
public abstract class ManagerCheckVisibleBase(
    ManagerNetworkModelsCharacters managerCharactersModels,
    EngineComponentFixedUpdateTimeProvider timeProvider,
    IErrorHandler errorHandler,
    Container container
) : IInitializable, IDisposable
{
    readonly CoroutineManager _coroutineManager = new();
    readonly List<ModelCharacter> _processedCharacterModels = [];
    readonly List<BaseVisibilityCheckerProcessor> _currentProcessors = [];
    readonly List<BaseVisibilityCheckerProcessor> _registeredProcessors = [];

    /// <summary>So many characters are looked at in a step.</summary>
    protected abstract int CharacterCheckPerFrame { get; }

    public void Initialize()
    {
        _coroutineManager.TimeProvider = timeProvider;
        _coroutineManager.StartCoroutine(Check());
    }

    public void Dispose()
    {
        _coroutineManager.StopAllCoroutines();
        _coroutineManager.TimeProvider = null;
        _registeredProcessors.ForEach(processor => processor.Uninit());
        _registeredProcessors.Clear();
    }

    /// <summary>The observer takes part as soon as those before him have looked at everybody.</summary>
    public void RegisterVisibilityProcessor(BaseVisibilityCheckerProcessor processor)
    {
        container.Inject(processor);
        _registeredProcessors.Add(processor);
    }

    public void UnregisterVisibilityProcessor(BaseVisibilityCheckerProcessor processor)
    {
        if (_registeredProcessors.Remove(processor))
            processor.Uninit();
    }

    IEnumerator Check()
    {
        var count = 0;
        while (true)
        {
            _currentProcessors.Clear();
            _currentProcessors.AddRange(_registeredProcessors);
            _processedCharacterModels.Clear();
            foreach (var (_, model) in managerCharactersModels.Models)
                _processedCharacterModels.Add(model);
            foreach (var processor in _currentProcessors)
            {
                processor.Enter();
                foreach (var model in _processedCharacterModels)
                {
                    // Either may have gone since the last step.
                    if (!_registeredProcessors.Contains(processor) || !managerCharactersModels.Models.ContainsKey(model.ID))
                        continue;
                    Check(processor, model);
                    if (++count % CharacterCheckPerFrame == 0)
                        yield return null;
                }
                processor.Exit();
            }
            yield return null;
        }
    }

    /// <summary>An observer who fails blinds nobody else.</summary>
    void Check(BaseVisibilityCheckerProcessor processor, ModelCharacter model)
    {
        try
        {
            processor.CheckVisibleCharacter(model);
        }
        catch (Exception exception)
        {
            errorHandler.Process(exception);
        }
    }
}
