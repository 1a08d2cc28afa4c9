namespace ApplicationSystems.DataModels;

public enum TypeItem
{
    None = 0,
    Money = 1,
    Skin = 2,
    Main = 3,
    Support = 4,
    Melee = 5,
    ConsumableWeapon = 6,
    ConsumableSupport = 7,
    PresetSlot = 8,
    BankItem = 9,
    SniperRifles = 10,
    Shard = 11,
    Box = 12,
}

/// <summary>A loadout.</summary>
public class ModelPreset
{
    public const string DefaultSkin = "defSkin1";

    public string id = "";

    public List<ModelSlot> slots = [];

    /// <summary>The main or melee weapon that was put into a slot last.</summary>
    public readonly NotifierProperty<string?> lastWeapon = new();

    /// <summary>A preset with the seven standard slots.</summary>
    public static ModelPreset GetEmpty(string presetId) =>
        Create(
            presetId,
            [
                TypeItem.Main,
                TypeItem.Main,
                TypeItem.Skin,
                TypeItem.Melee,
                TypeItem.Support,
                TypeItem.ConsumableSupport,
                TypeItem.ConsumableWeapon,
            ]
        );

    /// <summary>A preset with an empty slot of each of these types, numbered from 0.</summary>
    public static ModelPreset Create(string presetId, IEnumerable<TypeItem> slotTypes) =>
        new() { id = presetId, slots = [.. slotTypes.Select((type, index) => new ModelSlot { id = (ushort)index, type = type })] };

    public ModelSlot? FindSlot(ushort slotId) => slots.Find(slot => slot.id == slotId);

    /// <summary>Melee weapons are not among them.</summary>
    public List<string> GetWeapons() =>
        [
            .. from slot in slots
            where slot.type is TypeItem.Main or TypeItem.ConsumableWeapon && !string.IsNullOrEmpty(slot.content.Value)
            select slot.content.Value,
        ];

    public string GetSkin() => slots.Find(slot => slot.type == TypeItem.Skin)?.content.Value is { Length: > 0 } skin ? skin : DefaultSkin;
}

public class ModelSlot
{
    public ushort id;

    public TypeItem type;

    /// <summary>The item's definition id; nothing in an empty slot.</summary>
    public readonly NotifierProperty<string?> content = new();
}
