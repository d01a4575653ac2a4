/*
 * Puts Json behind the IWeaklyTypedJsonSerializer interface by passing each call straight on.
 */
using Brisko.Core.JsonUtil;
using Brisko.DLC;

namespace Quondle.DLC;

public sealed class JsonUtilSerializerAdapter : IWeaklyTypedJsonSerializer
{
    public object? Deserialize(string json) => Json.Deserialize(json);

    public string Serialize(object? value) => Json.Serialize(value);
}
