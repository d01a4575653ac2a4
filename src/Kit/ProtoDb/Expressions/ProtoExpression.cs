namespace Brisko.ProtoDB.Expressions;

/// <summary>A condition or computation that a record carries: its tokens in reverse Polish order.</summary>
public sealed class ProtoExpression
{
    [ProtoMember(1)]
    public Variant[]? RPNStream { get; set; }

    /// <returns>True when there are no tokens.</returns>
    public Variant RPNEvaluate(IEvalContext? evalContext)
    {
        if (this.IsNullOrEmpty())
            return true;
        ArgumentNullException.ThrowIfNull(evalContext);
        return new ExpressionEvaluator(evalContext).Evaluate(RPNStream);
    }
}
