using System.Reflection;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Core.Serialization;

/// <summary>A serializer for plain data: it writes and reads public fields only, without type names or indentation.</summary>
public sealed class EngineJsonSerializer(Encoding? encoding = null)
    : JsonSerializer(new JsonSerializerSettings { ContractResolver = new FieldsContractResolver() }, encoding)
{
    sealed class FieldsContractResolver : DefaultContractResolver
    {
        protected override List<MemberInfo> GetSerializableMembers(Type objectType) =>
            [.. objectType.GetFields(BindingFlags.Instance | BindingFlags.Public)];
    }
}
