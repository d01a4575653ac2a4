/*
 * Exercises expressions stored as a flat array of Variant tokens in reverse Polish order, where
 * operands come before the operator that consumes them. The small factories at the end build those
 * tokens, and most tests pass them to Evaluate, which wraps them in a ProtoExpression and runs it
 * against a context holding variables and registered functions. Tables of rows cover the
 * arithmetic and the failures, while single tests cover nested contexts, empty expressions,
 * functions that evaluate further expressions, and function names.
 */
using Brisko.ProtoDB.Expressions;

namespace Lexaloo.Tests.ProtoDb;

public class ExpressionTest
{
    private static readonly Variant NoText = new();

    [Fact]
    public void A_condition_asks_functions_and_variables()
    {
        // The player context is handed to the constructor of the game context. Only player knows
        // "level" and only game knows "IsClubOpen", so evaluating against game must also find
        // names in the context it was built on.
        var player = new ProtoExpressionEvalContext(null) { Variables = { ["level"] = 7 } };
        var game = new ProtoExpressionEvalContext(player);
        game.FunctionTable.RegisterFunction("IsClubOpen", (_, _) => true).ReturnsBool();
        // The call pushes true, then 7 > 5 pushes true, and && joins the two. With level 5 the
        // comparison 5 > 5 is false. Each assertion passes the opposite of the expected answer as
        // the default, so falling back to the default cannot satisfy it.
        var condition = new ProtoExpression
        {
            RPNStream = [.. Call("IsClubOpen"), Name("level"), 5, Op(Operator.GT), Op(Operator.LogicalAnd)],
        };

        Assert.True(condition.EvaluateOrDefault(false, game));
        player.Variables["level"] = 5;
        Assert.False(condition.EvaluateOrDefault(true, game));
    }

    [Fact]
    public void Without_tokens_there_is_nothing_to_ask()
    {
        var empty = new ProtoExpression();
        // Without tokens the two entry points differ: RPNEvaluate gives true, while
        // EvaluateOrDefault hands back its default, even when called on a null expression. Neither
        // needs a context then, but a single token is enough to make a null context an error.
        Assert.Equal(true, empty.RPNEvaluate(null));
        Assert.False(empty.EvaluateOrDefault(false, null));
        Assert.True(((ProtoExpression?)null).EvaluateOrDefault(true, null));
        Assert.Throws<ArgumentNullException>(() => Evaluate(null, 1));
    }

    /// <summary>
    /// Each row holds left operand, operator, right operand and expected result. Integer division
    /// truncates (7 / 2 is 3), and a zero divisor does not throw: 7 / 0 gives 0 and 7 % 0 gives 7.
    /// Overflow wraps around, including int.MinValue / -1, which plain C# division would answer
    /// with an exception. Floating-point rows follow IEEE rules, so 1.0 / 0 is infinity and NaN
    /// differs from itself.
    /// </summary>
    public static TheoryData<Variant, Operator, Variant, Variant> Operations =>
        new()
        {
            { 7, Operator.Div, 2, 3 },
            { 7, Operator.Div, 0, 0 },
            { 7, Operator.Mod, 0, 7 },
            { -7, Operator.Mod, 2, -1 },
            { int.MinValue, Operator.Div, -1, int.MinValue },
            { int.MinValue, Operator.Mod, -1, 0 },
            { int.MaxValue, Operator.Add, 1, int.MinValue },
            { long.MinValue, Operator.Div, -1, long.MinValue },
            { long.MaxValue, Operator.Add, 1, long.MinValue },
            { 3L, Operator.Mul, 4, 12L },
            { 1, Operator.Add, 0.5f, 1.5f },
            { 0.1f, Operator.Add, 0.2f, 0.1f + 0.2f },
            { 7.5, Operator.Mod, -2, 1.5 },
            { 1.0, Operator.Div, 0, double.PositiveInfinity },
            { 2, Operator.Sub, 3L, -1L },
            { 2, Operator.LE, 2.0, true },
            { 2, Operator.LT, 2.0, false },
            { double.NaN, Operator.GE, 1, false },
            { double.NaN, Operator.NE, double.NaN, true },
            { Text("a"), Operator.EQ, Text("a"), true },
            { Text("a"), Operator.EQ, Text("A"), false },
            { Text(""), Operator.NE, NoText, true },
            { true, Operator.NE, false, true },
            { false, Operator.LogicalOr, true, true },
        };

    /// <summary>
    /// Mixed operands are widened before the operation: 3L * 4 is the long 12, and 1 + 0.5f is the
    /// float 1.5.
    /// </summary>
    [Theory]
    [MemberData(nameof(Operations))]
    public void Operators_compute_in_the_wider_type(
        Variant left,
        Operator operation,
        Variant right,
        Variant expected
    ) => Assert.Equal(expected, Evaluate(new ProtoExpressionEvalContext(null), left, right, Op(operation)));

    /// <summary>
    /// Each row holds the tokens, the exception type and the message. The malformed calls differ in
    /// detail: a lone count leaves too few tokens, a name placed below the count has the wrong
    /// order, and a count of int.MaxValue asks for more arguments than the stack holds.
    /// </summary>
    public static TheoryData<Variant[], Type, string> Failures =>
        new()
        {
            { [Text("1"), 1, Op(Operator.EQ)], typeof(InvalidCastException), "" },
            { [true, 1, Op(Operator.EQ)], typeof(InvalidCastException), "" },
            { [true, true, Op(Operator.Add)], typeof(InvalidCastException), "" },
            {
                [false, 1, Op(Operator.LogicalAnd)],
                typeof(ProtoExpressionException),
                "operator && expects boolean operands, but got Bool and Int"
            },
            {
                [1, Op(Operator.Not)],
                typeof(ProtoExpressionException),
                "operator ! expects boolean operand, but got Int"
            },
            { [Name("luck")], typeof(ProtoExpressionException), "Could not get the value of the variable: luck" },
            { Call("Win"), typeof(ProtoExpressionException), "Unknown function: Win" },
            { [0, Op(Operator.Call)], typeof(ProtoExpressionException), "An operator has too few operands." },
            {
                [Name("Win"), 0, Op(Operator.Call)],
                typeof(ProtoExpressionException),
                "RPN stack is corrupt; expected a function name and argument count to be on the top of the stack."
            },
            {
                [int.MaxValue, Name("Max"), Op(Operator.Call)],
                typeof(ProtoExpressionException),
                "An operator has too few operands."
            },
            { [Op(Operator.Invalid)], typeof(NotImplementedException), "Operator not implemented: Invalid" },
            { [Op((Operator)16)], typeof(NotImplementedException), "Operator not implemented: 16" },
            { [1, .. Call("Max", 1)], typeof(ArgumentException), "Max takes 2 arguments: Double a, Double b." },
            {
                Call("Yes"),
                typeof(InvalidCastException),
                "Yes is expected to return (Bool or String) but returned Int instead."
            },
        };

    [Theory]
    [MemberData(nameof(Failures))]
    public void What_cannot_be_evaluated_says_why(Variant[] tokens, Type type, string message)
    {
        var context = new ProtoExpressionEvalContext(null);
        // The two return declarations add up to "Bool or String", so the int 1 that the function
        // really returns is refused.
        context.FunctionTable.RegisterFunction("Yes", (_, _) => 1).ReturnsBool().Returns(VariantType.String);
        context
            .FunctionTable.RegisterFunction("Max", (_, args) => Math.Max((double)args[0], (double)args[1]))
            .Parameters = [new(VariantType.Double, "a"), new(VariantType.Double, "b")];

        var error = Assert.Throws(type, () => Evaluate(context, tokens));
        // A row with a message of zero length checks the exception type alone.
        if (message.Length > 0)
            Assert.Equal(message, error.Message);
        // The same context must still work after the failure. The int 3 is also accepted where the
        // parameter is declared as Double.
        Assert.Equal(9.5, Evaluate(context, [9.5, 3, .. Call("Max", 2)]));
    }

    [Fact]
    public void A_function_may_evaluate_another_expression()
    {
        var context = new ProtoExpressionEvalContext(null) { Variables = { ["n"] = 4 } };
        // The function receives the context and its arguments, and runs a second evaluation while
        // the first is under way. The outer 3 must survive on its own stack: 4 * 2 is 8, and 3 + 8
        // is 11.
        context.FunctionTable.RegisterFunction("Twice", (names, args) => Evaluate(names, args[0], 2, Op(Operator.Mul)));
        Assert.Equal(11, Evaluate(context, [3, Name("n"), .. Call("Twice", 1), Op(Operator.Add)]));
    }

    [Theory]
    [InlineData("_a1", true)]
    [InlineData("é", true)]
    [InlineData("1a", false)]
    [InlineData("a-b", false)]
    [InlineData("a b", false)]
    public void A_function_has_a_well_formed_name(string name, bool isWellFormed)
    {
        var table = new FunctionTable();
        // Record.Exception returns null when nothing is thrown, so a well-formed name is expected
        // to give a null message.
        var error = Record.Exception(() => table.RegisterFunction(name, (_, _) => 1));
        Assert.Equal(
            isWellFormed ? null : $"Malformed function name passed to RegisterFunction: {name}",
            error?.Message
        );
    }

    private static Variant Evaluate(IEvalContext? context, params Variant[] tokens) =>
        new ProtoExpression { RPNStream = tokens }.RPNEvaluate(context);

    private static Variant Text(string text) => new() { StringValue = text };

    /// <summary>
    /// Differs from Text only in its Type, which makes the evaluator look the string up instead of
    /// using it as a value.
    /// </summary>
    private static Variant Name(string name) => new() { Type = VariantType.Identifier, StringValue = name };

    /// <summary>
    /// The operator travels as a number in LongValue, so a value outside the enum, such as 16, can
    /// be put into a token too.
    /// </summary>
    private static Variant Op(Operator operation) => new() { Type = VariantType.Operator, LongValue = (long)operation };

    /// <summary>
    /// The order is fixed: argument count, function name, call operator. The argument values
    /// themselves must come before these tokens, as in 9.5, 3, then Call("Max", 2).
    /// </summary>
    private static Variant[] Call(string function, int arguments = 0) => [arguments, Name(function), Op(Operator.Call)];
}
