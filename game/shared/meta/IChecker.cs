namespace ApplicationSystems.DataModels;

/// <summary>A data-driven condition on a player.</summary>
public interface IChecker;
