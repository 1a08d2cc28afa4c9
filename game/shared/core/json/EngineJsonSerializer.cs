using System.Reflection;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Core.Serialization;

/// <summary>A serializer for plain data: it writes and reads public fields only, without type names or indentation.</summary>
public sealed class EngineJsonSerializer(EngineJsonSerializer.Settings? settings = null)
    : JsonSerializer(new JsonSerializerSettings { ContractResolver = new FieldsContractResolver() }, settings?.Encoding)
{
    protected override string SerializeFailure => "Failed to Serialize {0}";

    public class Settings(Encoding? encoding = null)
    {
        public Encoding Encoding { get; } = encoding ?? Encoding.UTF8;
    }

    sealed class FieldsContractResolver : DefaultContractResolver
    {
        protected override List<MemberInfo> GetSerializableMembers(Type objectType) =>
            [.. objectType.GetFields(BindingFlags.Instance | BindingFlags.Public)];
    }
}
