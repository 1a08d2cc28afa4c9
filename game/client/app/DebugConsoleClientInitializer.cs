namespace Client;

/// <summary>The client's developer console. It has no commands so far.</summary>
public class DebugConsoleClientInitializer : AbstractDebugConsoleInitializer;
