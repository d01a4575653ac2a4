namespace Brisko.ProtoDB.Expressions;

/// <summary>What the names in an expression stand for.</summary>
public interface IEvalContext
{
    Variant? GetVariable(string identifier);

    FunctionInfo? GetFunction(string identifier);
}
