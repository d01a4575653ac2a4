namespace Lexaloo.Common.Text;

public static class NumericUtils
{
    public static bool IsNumeric(object? value) =>
        value is sbyte or byte or short or ushort or int or uint or long or ulong or float or double or decimal;

    /// <summary>Whether the numbers differ by more than the smallest number there is.</summary>
    public static bool IsDifferent(float a, float b) => Math.Abs(a - b) > float.Epsilon;

    public static bool IsDifferent(double a, double b) => Math.Abs(a - b) > float.Epsilon;
}
