namespace Brisko.Plenk.Services.Common;

/// <summary>The line of a file that holds a job.</summary>
internal static class JobLine
{
    private const int ShortestLine = 3;
    private const int CheckedLength = 32;

    /// <returns>Null when the line is fit to be written and read.</returns>
    public static string? FindFault(string? line)
    {
        if (string.IsNullOrEmpty(line))
            return "Serialized string is null or empty";
        if (line.Length < ShortestLine)
            return "Serialized string is too short";
        for (var i = Math.Min(line.Length, CheckedLength) - 1; i >= 0; i--)
            if (char.IsControl(line[i]) && !char.IsWhiteSpace(line[i]))
                return $"Serialized string contains wrong char with code {(int)line[i]} at position {i}";
        if (line.Contains('\n'))
            return "Serialized string contains a line feed";
        return line.LastIndexOf(',') switch
        {
            < 0 => "Serialized string does not contain 'comma' as separator",
            var comma when comma == line.Length - 1 => "Serialized string ends with 'comma'",
            _ => null,
        };
    }

    public static (string Data, string Additional) Split(string line)
    {
        var comma = line.LastIndexOf(',');
        return (line[..comma], line[(comma + 1)..]);
    }
}
