using System.Globalization;

namespace Lexaloo.ContentTool;

/// <summary>
/// Two words, such as an instrument and its note, and settings of a name and a value each. What follows a # is for the
/// reader.
/// </summary>
internal sealed class RecipeLine
{
    private readonly string _file;
    private readonly int _number;
    private readonly Dictionary<string, string> _settings = [];

    private RecipeLine(string file, int number, string[] words)
    {
        (_file, _number, Subject) = (file, number, words[0]);
        if (words.Length % 2 != 0)
            throw Mistake($"{words[^1]} needs a value");
        Value = words[1];
        for (var i = 2; i < words.Length; i += 2)
        {
            if (!_settings.TryAdd(words[i], words[i + 1]))
                throw Mistake($"{words[i]} is said twice");
        }
    }

    public string Subject { get; }
    public string Value { get; }

    /// <summary>All lines of a file that say something.</summary>
    public static IEnumerable<RecipeLine> ReadAll(string file)
    {
        var number = 0;
        foreach (var text in File.ReadLines(file))
        {
            number++;
            var words = text.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0)
                yield return new RecipeLine(file, number, words);
        }
    }

    public string? Take(string setting) => _settings.Remove(setting, out var value) ? value : null;

    public double Take(string setting, double usual, double least, double most) =>
        Take(setting) is { } value ? Read(setting, value, least, most) : usual;

    public double ReadValue(double least, double most) => Read(Subject, Value, least, most);

    /// <summary>Everything that this line may say has been taken.</summary>
    public void End()
    {
        if (_settings.Count > 0)
            throw Mistake($"{Subject} has no {_settings.Keys.First()}");
    }

    public ContentException Mistake(string problem) => new(_file, _number, problem);

    private double Read(string name, string value, double least, double most) =>
        double.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
        && number >= least
        && number <= most
            ? number
            : throw Mistake($"{name} is {value}, and should be a number from {least} to {most}");
}
