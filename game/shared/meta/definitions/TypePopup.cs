/*
 * Names the popup kinds that DefinitionPopups orders; no kind has value 0.
 */
namespace ApplicationSystems;

public enum TypePopup
{
    RateUs = 2,
    Offer = 3,
    BindingAccount = 4,
    BoxOpen = 5,
    ReceivingItems = 6,
}
