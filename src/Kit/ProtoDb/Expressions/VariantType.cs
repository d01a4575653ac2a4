/*
 * Tells what a Variant holds; promotion compares these values, so Int to Double must stay ordered
 * by width.
 */
namespace Brisko.ProtoDB.Expressions;

public enum VariantType
{
    String,
    Bool,
    Int,
    Long,
    Float,
    Double,
    Identifier,
    Operator,
}
