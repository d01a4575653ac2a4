namespace Brisko.DLC;

/// <summary>JSON as maps from text to value, lists, texts, numbers, flags and nulls.</summary>
public interface IWeaklyTypedJsonSerializer
{
    object? Deserialize(string json);

    string Serialize(object? value);
}
