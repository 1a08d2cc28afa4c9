using Core.ErrorHandling;

namespace Game.Match;

/// <summary>Runs the visibility checks of all observers, a few characters per fixed step.</summary>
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

    /// <summary>The number of checks after which the pass continues in the next step.</summary>
    protected abstract int CharacterCheckPerFrame { get; }

    /// <summary>The number of steps to wait before each check.</summary>
    protected virtual int StepsBeforeCheck => 0;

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

    /// <summary>Adds an observer, which joins after the earlier ones have finished their pass.</summary>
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
                    for (var step = 0; step < StepsBeforeCheck; step++)
                        yield return null;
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

    /// <summary>Runs one check; a failure does not stop the other observers.</summary>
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
