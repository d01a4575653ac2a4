using System.Globalization;

namespace Lexaloo.People;

/// <param name="High">The largest number for an open range.</param>
public sealed record AgeRange(int Low, int High)
{
    /// <param name="entries">The lower bound, and maybe the upper one.</param>
    /// <returns>None when they make no range.</returns>
    public static AgeRange? ValidateAndCreate(string?[]? entries)
    {
        if (entries is not { Length: 1 or 2 } || !TryRead(entries[0], out var low))
            return null;
        var high = int.MaxValue;
        if (entries.ElementAtOrDefault(1) is { } upper && !TryRead(upper, out high))
            return null;
        return low < high ? new AgeRange(low, high) : null;
    }

    public override string ToString() =>
        High == int.MaxValue
            ? string.Create(CultureInfo.InvariantCulture, $"{Low}+")
            : string.Create(CultureInfo.InvariantCulture, $"{Low}-{High}");

    private static bool TryRead(string? text, out int number) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
}
