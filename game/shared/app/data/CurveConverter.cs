using Newtonsoft.Json.Linq;

namespace App;

sealed class CurveConverter : DataConverter<Curve>
{
    protected override Curve Read(JToken value) =>
        Curve.Straight([.. value.Children().Select(point => (point[0]!.Value<float>(), point[1]!.Value<float>()))]);
}
