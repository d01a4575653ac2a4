namespace Brisko.ProtoDB.Expressions;

/// <summary>An expression that cannot be evaluated in its context.</summary>
public sealed class ProtoExpressionException(string message) : Exception(message);
