/*
 * Reads a curve from an array of number pairs, and throws on any other shape so that DataReader
 * reports the value.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace App;

sealed class CurveConverter : DataConverter<Curve>
{
    protected override Curve Read(JToken value) =>
        value is JArray points && points.All(point => point is JArray { Count: 2 })
            ? Curve.Straight([.. points.Select(point => (point[0]!.Value<float>(), point[1]!.Value<float>()))])
            : throw new JsonSerializationException();
}
