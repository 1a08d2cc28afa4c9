/*
 * Reads a color from its hex string; the base class handles null.
 */
using Newtonsoft.Json.Linq;

namespace App;

sealed class ColorConverter : DataConverter<Color>
{
    protected override Color Read(JToken value) => Color.Hex(value.Value<string>() ?? "");
}
