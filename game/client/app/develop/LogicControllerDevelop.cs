namespace Client;

/// <summary>The place in the lobby where a developer's build can wire up the developer screens. It does nothing by itself.</summary>
public class LogicControllerDevelop : LogicControllerBase;
