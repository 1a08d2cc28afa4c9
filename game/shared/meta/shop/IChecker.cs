namespace ApplicationSystems.DataModels;

/// <summary>A condition on a player that is authored in the definitions. Its text form summarises it.</summary>
public interface IChecker
{
    bool CheckTrigger(CheckerContext context);
}
