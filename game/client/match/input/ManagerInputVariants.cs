/*
 * Owns at most one input variant and replaces it when the weapon's variant id changes. The screen
 * and the character must both be set before ChangeInputVariant, which makes the logic through the
 * container and starts it with them. DropData forgets the two references, and Dispose also ends
 * the running variant.
 */
using Client.Views;

namespace Game.Match;

/// <summary>Keeps the input variant of the weapon in hand: the logic that says what fire, aim and reload mean for it.</summary>
public class ManagerInputVariants(Container container) : IDisposable
{
    GUIControllerPlayerInputScreen? _screen;
    ClientMyCharacter? _clientMyCharacter;
    LogicInputVariantBase? _currentInputVariant;

    public void SetPlayerInputScreen(GUIControllerPlayerInputScreen screen) => _screen = screen;

    public void SetMyCharacter(ClientMyCharacter character) => _clientMyCharacter = character;

    public void ChangeInputVariant(string id)
    {
        // The old variant goes first, so that two never drive the hands together. If a check below
        // throws, no variant is left active.
        RemoveCurrentInputVariant();
        var type = id switch
        {
            GUIControllerPlayerInputScreen.VariantAssault => typeof(LogicInputVariantAssaultCommon),
            GUIControllerPlayerInputScreen.VariantSniper or GUIControllerPlayerInputScreen.VariantThrowable =>
                typeof(LogicInputVariantSingleshotSniper),
            _ => throw new NotImplementedException($"{this}. Not supported input variant: {id}"),
        };
        // Both are checked before the variant is made, so a missing one leaves no half-started
        // logic behind.
        var screen = _screen ?? throw new InvalidOperationException($"{this}. player input screen is null");
        var character = _clientMyCharacter ?? throw new InvalidOperationException($"{this}. my character is null");

        _currentInputVariant = (LogicInputVariantBase)container.Make(type);
        _currentInputVariant.Init(screen, character);
        screen.SetInputVariant(id);
    }

    public void RemoveCurrentInputVariant()
    {
        _currentInputVariant?.Dispose();
        _currentInputVariant = null;
    }

    /// <summary>
    /// Leaves a running variant alone, as it holds its own references; RemoveCurrentInputVariant
    /// ends that one. A later ChangeInputVariant throws until both are set again.
    /// </summary>
    public void DropData()
    {
        _screen = null;
        _clientMyCharacter = null;
    }

    public void Dispose()
    {
        RemoveCurrentInputVariant();
        DropData();
    }
}
