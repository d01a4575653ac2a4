using System.Text.RegularExpressions;

namespace Lexaloo.ContentTool;

/// <summary>A tone in hertz that may slide to another one.</summary>
internal sealed partial record Pitch(double From, double To, double Seconds)
{
    private const string Steps = "C D EF G A B";
    private const double A4 = 440;

    public double At(double time) => From * Math.Pow(To / From, Math.Min(time / Seconds, 1));

    /// <summary>The frequency of a note such as C5, F#4 or Bb3.</summary>
    public static double? Find(string note)
    {
        if (Note().Match(note) is not { Success: true, Groups: var parts })
            return null;
        var step = Steps.IndexOf(parts[1].Value, StringComparison.Ordinal) - Steps.IndexOf('A');
        var sign = parts[2].Value switch
        {
            "#" => 1,
            "b" => -1,
            _ => 0,
        };
        return A4 * Math.Pow(2, (step + sign) / 12.0 + int.Parse(parts[3].Value) - 4);
    }

    [GeneratedRegex("^([A-G])([#b]?)([0-9])$")]
    private static partial Regex Note();
}
