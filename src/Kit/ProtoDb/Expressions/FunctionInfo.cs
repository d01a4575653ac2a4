namespace Brisko.ProtoDB.Expressions;

/// <summary>A function under the name by which expressions call it, with what it takes and returns.</summary>
public sealed class FunctionInfo(ProtoExpressionFunction function, string identifier)
{
    private readonly HashSet<VariantType> _allowedReturnTypes = [];

    public string Identifier { get; } = identifier;

    public ProtoExpressionFunction Function { get; } = function;

    /// <summary>What the function takes; without a list, any arguments.</summary>
    public IReadOnlyList<ParameterInfo>? Parameters { get; set; }

    /// <summary>Allows a type of result; without any, every type is allowed.</summary>
    public FunctionInfo Returns(VariantType type)
    {
        _allowedReturnTypes.Add(type);
        return this;
    }

    public FunctionInfo ReturnsBool() => Returns(VariantType.Bool);

    /// <summary>Brings the arguments to the types of the parameters.</summary>
    public void CheckArguments(Span<Variant> args)
    {
        if (Parameters is null)
            return;
        if (args.Length != Parameters.Count)
            throw new ArgumentException(WrongNumberOfArguments(Parameters));
        for (var i = 0; i < args.Length; i++)
            args[i] = args[i].UnaryNumericPromotion(Parameters[i].Type);
    }

    public void CheckReturnType(Variant returnValue)
    {
        if (_allowedReturnTypes.Count == 0 || _allowedReturnTypes.Contains(returnValue.Type))
            return;
        throw new InvalidCastException(
            $"{Identifier} is expected to return ({string.Join(" or ", _allowedReturnTypes)}) but returned {returnValue.Type} instead."
        );
    }

    private string WrongNumberOfArguments(IReadOnlyList<ParameterInfo> parameters) =>
        parameters.Count switch
        {
            0 => $"{Identifier} takes 0 arguments.",
            1 => $"{Identifier} takes 1 argument: ",
            _ => $"{Identifier} takes {parameters.Count} arguments: ",
        }
        + string.Join(", ", parameters.Select(parameter => $"{parameter.Type} {parameter.Name}"))
        + (parameters.Count > 0 ? "." : "");
}
