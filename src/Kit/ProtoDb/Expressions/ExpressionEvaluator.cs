using System.Buffers;
using System.Numerics;

namespace Brisko.ProtoDB.Expressions;

/// <summary>A stack machine over the tokens of one expression.</summary>
internal ref struct ExpressionEvaluator(IEvalContext context)
{
    private Span<Variant> _stack;
    private int _count;

    public Variant Evaluate(ReadOnlySpan<Variant> tokens)
    {
        // Each token adds one value at most.
        var rented = ArrayPool<Variant>.Shared.Rent(tokens.Length);
        try
        {
            _stack = rented;
            foreach (var token in tokens)
            {
                var value = token.Type == VariantType.Operator ? Apply((Operator)token) : token;
                _stack[_count++] = value;
            }
            return PopOperand();
        }
        finally
        {
            ArrayPool<Variant>.Shared.Return(rented, clearArray: true);
        }
    }

    private Variant Apply(Operator operation)
    {
        switch (operation)
        {
            case Operator.Not:
                return Not(PopOperand());
            case Operator.Call:
                return Call();
            case > Operator.Invalid and < Operator.Call:
                var right = PopOperand();
                var left = PopOperand();
                return Binary(operation, left, right);
            default:
                throw new NotImplementedException($"Operator not implemented: {operation}");
        }
    }

    private static Variant Not(Variant operand) =>
        operand.Type == VariantType.Bool
            ? !(bool)operand
            : throw new ProtoExpressionException($"operator ! expects boolean operand, but got {operand.Type}");

    private static Variant Binary(Operator operation, Variant left, Variant right) =>
        operation switch
        {
            Operator.LogicalAnd => Bools("&&", left, right) is (true, true),
            Operator.LogicalOr => Bools("||", left, right) is not (false, false),
            Operator.EQ => AreEqual(left, right),
            Operator.NE => !AreEqual(left, right),
            Operator.GT or Operator.LT or Operator.GE or Operator.LE => Compare(operation, left, right),
            _ => Compute(operation, left, right),
        };

    private static (bool Left, bool Right) Bools(string symbol, Variant left, Variant right) =>
        left.Type == VariantType.Bool && right.Type == VariantType.Bool
            ? ((bool)left, (bool)right)
            : throw new ProtoExpressionException(
                $"operator {symbol} expects boolean operands, but got {left.Type} and {right.Type}"
            );

    private static bool AreEqual(Variant left, Variant right) =>
        (left.Type, right.Type) switch
        {
            (VariantType.String, VariantType.String) => (string?)left == (string?)right,
            (VariantType.Bool, VariantType.Bool) => (bool)left == (bool)right,
            _ => Compare(Operator.EQ, left, right),
        };

    private static bool Compare(Operator operation, Variant left, Variant right) =>
        Variant.BinaryNumericPromotion(ref left, ref right) is VariantType.Int or VariantType.Long
            ? Compare(operation, (long)left, (long)right)
            : Compare(operation, (double)left, (double)right);

    private static bool Compare<T>(Operator operation, T left, T right)
        where T : IComparisonOperators<T, T, bool> =>
        operation switch
        {
            Operator.GT => left > right,
            Operator.LT => left < right,
            Operator.GE => left >= right,
            Operator.LE => left <= right,
            _ => left == right,
        };

    // Int and Float are computed in the wider type and cut back, which gives what their own arithmetic would.
    private static Variant Compute(Operator operation, Variant left, Variant right) =>
        Variant.BinaryNumericPromotion(ref left, ref right) switch
        {
            VariantType.Int => (Variant)(int)Compute(operation, (long)left, (long)right),
            VariantType.Long => Compute(operation, (long)left, (long)right),
            VariantType.Float => (float)Compute(operation, (double)left, (double)right),
            _ => Compute(operation, (double)left, (double)right),
        };

    // Whole numbers wrap, and dividing by zero gives zero: neither is an error.
    private static long Compute(Operator operation, long left, long right) =>
        operation switch
        {
            Operator.Add => left + right,
            Operator.Sub => left - right,
            Operator.Mul => left * right,
            Operator.Div => Divide(left, right),
            _ => left - Divide(left, right) * right,
        };

    private static long Divide(long left, long right) =>
        right switch
        {
            0 => 0,
            -1 => -left,
            _ => left / right,
        };

    private static double Compute(Operator operation, double left, double right) =>
        operation switch
        {
            Operator.Add => left + right,
            Operator.Sub => left - right,
            Operator.Mul => left * right,
            Operator.Div => left / right,
            _ => left % right,
        };

    private Variant Call()
    {
        var name = Pop();
        var argumentCount = Pop();
        if (name.Type != VariantType.Identifier || argumentCount.Type != VariantType.Int)
        {
            throw new ProtoExpressionException(
                "RPN stack is corrupt; expected a function name and argument count to be on the top of the stack."
            );
        }
        var args = PopArguments((int)argumentCount);
        var function = context.GetFunction(name.StringValue ?? "")
            ?? throw new ProtoExpressionException($"Unknown function: {name.StringValue}");
        function.CheckArguments(args);
        var result = function.Function(context, args);
        function.CheckReturnType(result);
        return result;
    }

    // The arguments stay where they are on the stack until the result takes their place.
    private Span<Variant> PopArguments(int argumentCount)
    {
        argumentCount = Math.Max(argumentCount, 0);
        if (argumentCount > _count)
            throw MissingOperand();
        _count -= argumentCount;
        var args = _stack.Slice(_count, argumentCount);
        foreach (ref var argument in args)
            argument = Resolve(argument);
        return args;
    }

    private Variant PopOperand() => Resolve(Pop());

    private Variant Pop() => _count > 0 ? _stack[--_count] : throw MissingOperand();

    // A name stands for its variable only here, so that a call can find the function's name on the stack.
    private readonly Variant Resolve(Variant value) =>
        value.Type != VariantType.Identifier
            ? value
            : context.GetVariable(value.StringValue ?? "")
                ?? throw new ProtoExpressionException($"Could not get the value of the variable: {value.StringValue}");

    private static ProtoExpressionException MissingOperand() => new("An operator has too few operands.");
}
