/*
 * Reads a vector from an array of exactly three numbers: [1, 2, 3] becomes (1, 2, 3), and any
 * other shape throws.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace App;

sealed class Vector3Converter : DataConverter<Vector3>
{
    protected override Vector3 Read(JToken value) =>
        value is JArray { Count: 3 } numbers
            ? new Vector3(numbers[0].Value<float>(), numbers[1].Value<float>(), numbers[2].Value<float>())
            : throw new JsonSerializationException();
}
