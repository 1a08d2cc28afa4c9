using Engine;

namespace App;

/// <summary>Stands in the start scene of a role and holds the commands that its developers can type. Marked members are filled by the application's container.</summary>
public abstract class AbstractDebugConsoleInitializer : Component
{
    public CommandConsole Commands { get; } = new();

    public void Init()
    {
        Commands.Register(this);
        CustomInit();
    }

    protected virtual void CustomInit() { }
}
