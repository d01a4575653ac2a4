/*
 * Describes one parameter by its type and name, compared by value.
 */
namespace Brisko.ProtoDB.Expressions;

public readonly record struct ParameterInfo(VariantType Type, string Name);
