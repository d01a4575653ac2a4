/*
 * Handles expressions that may be null or hold no tokens.
 */
using System.Diagnostics.CodeAnalysis;

namespace Brisko.ProtoDB.Expressions;

public static class ProtoExpressionExtensions
{
    public static bool IsNullOrEmpty([NotNullWhen(false)] this ProtoExpression? expression) =>
        expression?.RPNStream is null or [];

    /// <summary>
    /// An empty expression gives the caller's default, where RPNEvaluate would give true; a result
    /// that isn't a Bool throws.
    /// </summary>
    public static bool EvaluateOrDefault(
        this ProtoExpression? expression,
        bool defaultIfEmpty,
        IEvalContext? evalContext
    ) => expression.IsNullOrEmpty() ? defaultIfEmpty : (bool)expression.RPNEvaluate(evalContext);
}
