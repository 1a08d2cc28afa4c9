namespace App;

/// <summary>A start-scene component that holds a role's console commands. The application's container injects it.</summary>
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
