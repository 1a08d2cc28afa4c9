namespace Client;

/// <summary>Marks an object as a character for developer tools. It has no behaviour.</summary>
public class GizmosCharacter : Component;
