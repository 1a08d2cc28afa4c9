/*
 * Edits the raw JSON of a stored state before it is deserialized, so it depends on the stored key
 * names and not on the model. ManagerPlayerStateMigration runs it for states below version 1 and
 * writes the new version afterwards.
 */
using Newtonsoft.Json.Linq;

namespace MasterServer;

/// <summary>Gives old presets a grenade slot and a heal slot, and the player something to put into them.</summary>
public sealed class Step1AddSlotsForConsumables : IMigrationStep
{
    const string Grenade = "Def_Weapon_Grenade_Common";
    const string Heal = "Def_Weapon_Heal_1";
    const int MaxSlotsOfOldPreset = 4;

    public int Version => 1;

    public void Migrate(JObject state)
    {
        foreach (var preset in GetArray(state, "pressets"))
        {
            var slots = GetArray(preset, "slots");
            // A preset with four slots ends up with six; one with five or more is left alone.
            if (slots.Count > MaxSlotsOfOldPreset)
                continue;
            slots.Add(
                JObject.FromObject(
                    new
                    {
                        id = "3",
                        type = "6",
                        content = Grenade,
                    }
                )
            );
            slots.Add(
                JObject.FromObject(
                    new
                    {
                        id = "4",
                        type = "7",
                        content = Heal,
                    }
                )
            );
        }
        // Both items are added without looking for existing entries, even if no preset was
        // changed, so a second run would add them twice. Only the version check prevents that.
        var inventory = GetArray(state, "inventory");
        foreach (var item in (string[])[Grenade, Heal])
            inventory.Add(
                JObject.FromObject(
                    new
                    {
                        definitionId = item,
                        level = "1",
                        count = "15",
                    }
                )
            );
    }

    /// <summary>
    /// A missing key fails like a wrong type, which ends the migration.
    /// </summary>
    static JArray GetArray(JToken parent, string key) =>
        parent[key] as JArray ?? throw new InvalidDataException($"\"{key}\" is not an array.");
}
