using Client.Views;

namespace Game.Match;

/// <summary>What the views and the logic common to both share during one period of control.</summary>
sealed record ControlledCharacterContext(
    ClientLogicControllerCharacterBattle Character,
    GUIControllerPlayerInputScreen Screen,
    bool IsZombie
)
{
    /// <summary>Null in third person, where no hands need to follow weapon changes and movement.</summary>
    public RoleControlledFPSCharacterState? FirstPerson { get; set; }
}
