namespace Client.Views;

/// <summary>A soldier.</summary>
public class ViewCharacter : ViewCharacterBase;
