namespace Game.Match;

/// <summary>Knows which characters can be seen from the battle camera.</summary>
public class ManagerCheckVisibleClient : ManagerCheckVisibleBase
{
    const int FRAME_SKIP_COUNT = 1;

    public ManagerCheckVisibleClient(
        CameraController camera,
        ManagerNetworkModelsCharacters managerCharactersModels,
        EngineComponentFixedUpdateTimeProvider timeProvider,
        IErrorHandler errorHandler,
        Container container
    )
        : base(managerCharactersModels, timeProvider, errorHandler, container)
    {
        // Everybody is either a friend or an enemy of the first team.
        AllCharacterVisibleChecker = new()
        {
            FromCheckPosition = camera.Camera.Transform,
            TeamOwner = TeamNumber.First,
            UnionTypes = { UnionType.Enemy, UnionType.Union },
        };
        RegisterVisibilityProcessor(AllCharacterVisibleChecker);
    }

    public ClientVisibilityCheckerProcessor AllCharacterVisibleChecker { get; }

    protected override int CharacterCheckPerFrame => 3;
    protected override int StepsBeforeCheck => FRAME_SKIP_COUNT;
}
