namespace Brisko.ProtoDB.Expressions;

/// <summary>Variables and functions of its own, before those of its parent.</summary>
/// <remarks>Filled when it is created, and only read while expressions are evaluated.</remarks>
public class ProtoExpressionEvalContext(IEvalContext? parentContext) : IEvalContext
{
    public Dictionary<string, Variant> Variables { get; } = [];

    public FunctionTable FunctionTable { get; } = new();

    public IEvalContext? ParentContext { get; } = parentContext;

    public Variant? GetVariable(string identifier) =>
        Variables.TryGetValue(identifier, out var value) ? value : ParentContext?.GetVariable(identifier);

    public FunctionInfo? GetFunction(string identifier) =>
        FunctionTable.GetFunction(identifier) ?? ParentContext?.GetFunction(identifier);
}
