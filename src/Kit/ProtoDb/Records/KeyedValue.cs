namespace Brisko.ProtoDB;

/// <summary>An entry of a table inside a record.</summary>
public sealed class KeyedValue<T>
    where T : class
{
    [ProtoMember(1)]
    public string? Key { get; set; }

    [ProtoMember(2)]
    public T? Value { get; set; }
}
