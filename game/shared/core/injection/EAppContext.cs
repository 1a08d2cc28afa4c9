namespace App.DependencyInjection;

/// <summary>Ids for a <see cref="DIContainer"/>.</summary>
public enum EAppContext
{
    ManagerLocalization = 0,
}
