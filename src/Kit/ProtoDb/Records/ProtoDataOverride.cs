using Brisko.ProtoDB.Expressions;

namespace Brisko.ProtoDB;

/// <summary>An experiment's rewrite of one field of one record.</summary>
[ProtoClass(318)]
public sealed class ProtoDataOverride : ProtoData
{
    [ProtoMember(2)]
    public string? ExperimentName { get; set; }

    /// <summary>The experiment's variable that gives the new value.</summary>
    [ProtoMember(3)]
    public string? VariableName { get; set; }

    [ProtoMember(4)]
    public string? ProtoObjectId { get; set; }

    /// <summary>The path to the field inside that record.</summary>
    [ProtoMember(5)]
    public string? OverrideFieldIndex { get; set; }

    [ProtoMember(6)]
    public KeyedValue<string>[]? OverrideKeyValuePairs { get; set; }

    [ProtoMember(7)]
    public OverrideType OverrideType { get; set; }

    /// <summary>The condition that the new value must meet.</summary>
    [ProtoMember(9)]
    public ProtoExpression? ValidateExpression { get; set; }

    [ProtoMember(10)]
    public KeyedValue<byte[]>[]? OverrideBinaries { get; set; }

    public string? GetValueForString(string key) => First(OverrideKeyValuePairs, key);

    public byte[]? GetBinaryForString(string key) => First(OverrideBinaries, key);

    private static T? First<T>(KeyedValue<T>[]? pairs, string key)
        where T : class => pairs?.FirstOrDefault(pair => pair.Key == key)?.Value;
}
