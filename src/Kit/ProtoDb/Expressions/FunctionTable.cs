namespace Brisko.ProtoDB.Expressions;

/// <summary>The functions that expressions can call in one context.</summary>
public sealed class FunctionTable
{
    private readonly Dictionary<string, FunctionInfo> _functions = [];

    /// <summary>Makes a function known under a name, in place of an earlier one of that name.</summary>
    public FunctionInfo RegisterFunction(string identifier, ProtoExpressionFunction function)
    {
        for (var i = 0; i < identifier.Length; i++)
        {
            var character = identifier[i];
            if (character != '_' && !char.IsLetter(character) && !(i > 0 && char.IsDigit(character)))
                throw new ArgumentException($"Malformed function name passed to RegisterFunction: {identifier}");
        }
        return _functions[identifier] = new FunctionInfo(function, identifier);
    }

    public FunctionInfo? GetFunction(string identifier) => _functions.GetValueOrDefault(identifier);
}
