using Brisko.ProtoDB.Expressions;

namespace Brisko.ProtoDB;

/// <summary>Where the condition of an override is evaluated, with the value that it is about.</summary>
public sealed class ProtoExpressionOverrideValidationContext(IEvalContext? parentContext)
    : ProtoExpressionEvalContext(parentContext)
{
    public IProtoDatabase? ProtoDB { get; set; }

    public string? OverriddenProtoDataId { get; set; }

    public string? OverrideValue { get; set; }
}
