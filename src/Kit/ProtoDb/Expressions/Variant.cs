/*
 * Holds one token or result of an expression as a type tag with three storage fields, of which the
 * tag selects the one in use. Native values come in through implicit conversions and go out
 * through explicit ones, which check the tag and throw InvalidCastException on a mismatch. The two
 * promotion methods bring numbers to a common or a required type through ConvertedTo, and rely on
 * the order of VariantType.
 */
using System.Globalization;

namespace Brisko.ProtoDB.Expressions;

/// <summary>A value of an expression: a native value, the name of a variable or function, or an operator.</summary>
public readonly record struct Variant
{
    /// <summary>
    /// A default Variant has the tag String, the zero of the enumeration, and a null text.
    /// </summary>
    [ProtoMember(1)]
    public VariantType Type { get; init; }

    /// <summary>The text of a string or an identifier.</summary>
    [ProtoMember(2)]
    public string? StringValue { get; init; }

    /// <summary>The value of a whole number, the code of an operator, and 1 for true.</summary>
    [ProtoMember(3)]
    public long LongValue { get; init; }

    [ProtoMember(4)]
    public double DoubleValue { get; init; }

    public static implicit operator Variant(bool value) => new() { Type = VariantType.Bool, LongValue = value ? 1 : 0 };

    public static implicit operator Variant(int value) => new() { Type = VariantType.Int, LongValue = value };

    public static implicit operator Variant(long value) => new() { Type = VariantType.Long, LongValue = value };

    public static implicit operator Variant(float value) => new() { Type = VariantType.Float, DoubleValue = value };

    public static implicit operator Variant(double value) => new() { Type = VariantType.Double, DoubleValue = value };

    /// <summary>
    /// An Identifier is refused here although it has a text; ToString gives the text of both.
    /// </summary>
    public static explicit operator string?(Variant value) =>
        value.Type == VariantType.String ? value.StringValue : throw new InvalidCastException();

    public static explicit operator bool(Variant value) =>
        value.Type == VariantType.Bool ? value.LongValue == 1 : throw new InvalidCastException();

    /// <summary>
    /// A real number loses its fraction: 2.9 becomes 2 and -2.9 becomes -2.
    /// </summary>
    public static explicit operator int(Variant value) =>
        value.IsWhole ? (int)value.LongValue
        : value.IsReal ? (int)value.DoubleValue
        : throw new InvalidCastException();

    public static explicit operator long(Variant value) =>
        value.IsWhole ? value.LongValue
        : value.IsReal ? (long)value.DoubleValue
        : throw new InvalidCastException();

    /// <summary>
    /// Large whole numbers are rounded: 16777217 becomes 16777216.
    /// </summary>
    public static explicit operator float(Variant value) =>
        value.IsWhole ? value.LongValue
        : value.IsReal ? (float)value.DoubleValue
        : throw new InvalidCastException();

    public static explicit operator double(Variant value) =>
        value.IsWhole ? value.LongValue
        : value.IsReal ? value.DoubleValue
        : throw new InvalidCastException();

    public static explicit operator Operator(Variant value) =>
        value.Type == VariantType.Operator ? (Operator)value.LongValue : throw new InvalidCastException();

    private bool IsWhole => Type is VariantType.Int or VariantType.Long;

    private bool IsReal => Type is VariantType.Float or VariantType.Double;

    /// <summary>Brings two numbers to the wider of their types.</summary>
    /// <returns>That type.</returns>
    public static VariantType BinaryNumericPromotion(ref Variant left, ref Variant right)
    {
        // The higher enumeration value is the wider type: Int (2) with Double (5) gives Double.
        // Long with Float gives Float, though digits may be lost. With a Bool or a String among
        // the two, a conversion below throws.
        var common = (VariantType)Math.Max((int)left.Type, (int)right.Type);
        left = left.ConvertedTo(common);
        right = right.ConvertedTo(common);
        return common;
    }

    /// <summary>This value as a parameter of that type takes it: a number may become wider, never narrower.</summary>
    public Variant UnaryNumericPromotion(VariantType parameterType) =>
        Type == parameterType ? this
        : Type < parameterType ? ConvertedTo(parameterType)
        : throw new InvalidCastException();

    /// <summary>
    /// A Float is narrowed before it is printed, so that 0.1f gives 0.1 and not
    /// 0.10000000149011612.
    /// </summary>
    public override string? ToString() =>
        Type switch
        {
            VariantType.String or VariantType.Identifier => StringValue,
            VariantType.Bool => LongValue == 1 ? "true" : "false",
            VariantType.Int or VariantType.Long => LongValue.ToString(CultureInfo.InvariantCulture),
            VariantType.Float => ((float)DoubleValue).ToString(CultureInfo.InvariantCulture),
            VariantType.Double => DoubleValue.ToString(CultureInfo.InvariantCulture),
            VariantType.Operator => $"{(Operator)LongValue} Operator",
            _ => null,
        };

    /// <summary>
    /// The cast in the first arm makes Variant the common type of the arms. Without it they would
    /// all become double, and an Int or Long would come back tagged Double.
    /// </summary>
    private Variant ConvertedTo(VariantType type) =>
        type switch
        {
            VariantType.Int => (Variant)(int)this,
            VariantType.Long => (long)this,
            VariantType.Float => (float)this,
            VariantType.Double => (double)this,
            _ => throw new InvalidCastException(),
        };
}
