namespace Brisko.ProtoDB.Expressions;

/// <summary>A function that expressions can call.</summary>
public delegate Variant ProtoExpressionFunction(IEvalContext evalContext, ReadOnlySpan<Variant> args);
