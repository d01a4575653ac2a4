using System.Globalization;
using Lexaloo.App;
using Lexaloo.Common.Devices;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>What the program was started to do.</summary>
internal sealed record CommandLine
{
    public const string Usage = """
        Without arguments the game opens. With a link, such as "?lx_action=game&lx_game_id=7", it goes there at once.

        --help                    this text
        --gallery                 every template and scene, live in a window
        --picture ADDRESS FILE    writes a PNG file of a template, or of a sample such as DialogSamples/Error
        --describe ADDRESS        prints what it shows
        --samples FOLDER          draws all samples into the folder, and says which texts have too little room there and
                                  which templates no sample shows
        --against FOLDER          lays what has changed since --samples drew that folder beside what was there before, in
                                  the folder "changes" of the new one
        --script FILE             plays a script without a window
        --first-frame             opens the game, says when it is on the screen, and ends
        --check                   finds the mistakes in all templates, rows and texts
        --pack FOLDER             does so, and writes rows and texts into the folder as the game reads them
        --icon FOLDER             writes the program's icon into the folder, as Windows and macOS want it
        --schema                  prints an XML schema that lets editors complete templates
        --device NAME             the device of scripts, pictures and the gallery: Phone375, ShortPhone375, Tablet768 or
                                  Window1280, with x2 or x3 for denser screens, a window's size as 1920x1080, or one that
                                  players have, as "iPhone 12/13 Portrait"
        --profile NAME            whose game to open; each profile is a player of its own
        --data FOLDER             where profiles, samples and the local back end keep their data
        --backend                 runs the local back end, which the game otherwise starts by itself
        --backend-time TIME       begins the back end's clock there, as 2026-12-24T18:00Z
        --language NAME           the language, as "de" or "pt"; else the game takes the system's, and pictures English
        """;

    /// <summary>What the program can do, and how many words it needs for that.</summary>
    private static readonly Dictionary<string, int> Commands = new()
    {
        ["--help"] = 0,
        ["--gallery"] = 0,
        ["--first-frame"] = 0,
        ["--check"] = 0,
        ["--schema"] = 0,
        ["--backend"] = 0,
        ["--describe"] = 1,
        ["--samples"] = 1,
        ["--script"] = 1,
        ["--pack"] = 1,
        ["--icon"] = 1,
        ["--picture"] = 2,
    };

    /// <summary>How it does so, by the word that follows.</summary>
    private static readonly Dictionary<string, Func<CommandLine, string, CommandLine>> Settings = new()
    {
        ["--device"] = static (line, name) => line with { Device = FindDevice(name) },
        ["--profile"] = static (line, name) => line with { Profile = ParseProfile(name) },
        ["--data"] = static (line, folder) =>
            line with
            {
                DataFolder = Path.GetFullPath(folder),
                SampleFolder = Path.Combine(Path.GetFullPath(folder), "samples"),
            },
        ["--backend-time"] = static (line, time) => line with { BackendTime = ParseTime(time) },
        ["--against"] = static (line, folder) => line with { Against = FindFolder(folder) },
        ["--language"] = static (line, name) => line with { Language = ParseLanguage(name) },
    };

    public string Command { get; private init; } = "";

    /// <summary>Where the player wants to go; none for home.</summary>
    public string? Link { get; private init; }

    public IReadOnlyList<string> Arguments { get; private init; } = [];
    public Device Device { get; private init; } = Device.Phone375;

    /// <summary>By its two letters; none for the system's.</summary>
    public string? Language { get; private init; }

    public string Locale => ChosenLocale ?? DeviceLocale.Find();

    /// <summary>None without <see cref="Language"/>.</summary>
    public string? ChosenLocale => Language is null ? null : Locales.ByLanguage[Language];

    /// <summary>Holds the folders of the profiles, and beside them that of the local back end.</summary>
    public string DataFolder { get; private init; } = Host.DataFolderOf("Lexaloo");

    /// <summary>Where samples keep what they have; without a folder of their own they begin anew each time.</summary>
    public string? SampleFolder { get; private init; }

    /// <summary>Holds the pictures with which new ones are compared.</summary>
    public string? Against { get; private init; }

    public string Profile { get; private init; } = "player";

    public DateTimeOffset? BackendTime { get; private init; }

    /// <exception cref="FormatException">Says what is wrong with the arguments.</exception>
    public static CommandLine Parse(string[] arguments)
    {
        var line = new CommandLine();
        var words = new Queue<string>(arguments);
        while (words.TryDequeue(out var word))
        {
            var name = word is "-h" or "help" ? "--help" : word;
            if (!name.StartsWith('-'))
                line = line with { Link = name };
            else if (Settings.TryGetValue(name, out var set))
                line = set(line, Take(name, 1)[0]);
            else if (!Commands.TryGetValue(name, out var count))
                throw new FormatException($"{name} isn't known.");
            else if (line.Command != "")
                throw new FormatException($"{line.Command} and {name} don't go together.");
            else
                line = line with { Command = name, Arguments = Take(name, count) };
        }
        return line;

        // An empty one comes from a variable that isn't set.
        string[] Take(string name, int count) =>
            words.Count >= count && !words.Take(count).Any(string.IsNullOrWhiteSpace)
                ? [.. Enumerable.Range(0, count).Select(_ => words.Dequeue())]
                : throw new FormatException($"{name} needs {(count == 1 ? "a word" : "two words")} after it.");
    }

    private static string FindFolder(string path) =>
        Directory.Exists(path) ? path : throw new FormatException($"There is no folder {path}.");

    // The profile's name is that of a folder.
    private static string ParseProfile(string name) =>
        name.Length > 0 && name.All(static letter => char.IsLetterOrDigit(letter) || letter is '-' or '_')
            ? name
            : throw new FormatException($"\"{name}\" isn't a name of letters and digits.");

    private static string ParseLanguage(string name) =>
        Locales.ByLanguage.ContainsKey(name)
            ? name
            : throw new FormatException($"There is no language {name}: {string.Join(", ", Locales.ByLanguage.Keys)}.");

    private static DateTimeOffset ParseTime(string text) =>
        DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time)
            ? time
            : throw new FormatException($"{text} isn't a time.");

    private static Device? FindWindow(string size) =>
        size.Split('x') is [var width, var height]
        && int.TryParse(width, out var columns)
        && int.TryParse(height, out var lines)
        && (columns, lines) is (> 0, > 0)
            ? Device.Window1280 with
            {
                Name = size,
                Width = columns,
                Height = lines,
            }
            : null;

    private static Device FindDevice(string name) =>
        Device.Find(name)
        ?? NamedResolutions.Find(name)
        ?? FindWindow(name)
        ?? throw new FormatException(
            $"There is no device {name}: {string.Join(", ", Device.All.Select(device => device.Name))}."
        );
}
