namespace ApplicationSystems.DataModels;

/// <summary>A condition on a player, told by data.</summary>
public interface IChecker;
