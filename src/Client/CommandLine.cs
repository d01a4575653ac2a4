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
        --script FILE             plays a script without a window
        --first-frame             opens the game, says when it is on the screen, and ends
        --check                   finds the mistakes in all templates, rows and texts
        --pack FOLDER             does so, and writes rows and texts into the folder as the game reads them
        --schema                  prints an XML schema that lets editors complete templates
        --device NAME             the device to play: Phone375, ShortPhone375, Tablet768 or Window1280, with x2 or x3 for
                                  denser screens, a window's size as 1920x1080, or one that players have, as
                                  "iPhone 12/13 Portrait"
        --profile NAME            whose game to open; each profile is a player of its own
        --data FOLDER             where profiles, samples and the local back end keep their data
        --backend                 runs the local back end, which the game otherwise starts by itself
        --backend-time TIME       begins the back end's clock there, as 2026-12-24T18:00Z
        --language NAME           the language, as "de" or "pt"; else the game takes the system's, and pictures English
        --gl                      draws the window with the graphics card
        """;

    public string Command { get; private init; } = "";

    /// <summary>Where the player wants to go; none for home.</summary>
    public string? Link { get; private init; }

    public IReadOnlyList<string> Arguments { get; private init; } = [];
    public Device Device { get; private init; } = Device.Phone375;

    /// <summary>By its two letters; none for the system's.</summary>
    public string? Language { get; private init; }

    public string Locale => Language is null ? DeviceLocale.Find() : Locales.ByLanguage[Language];

    public bool UseGl { get; private init; }

    /// <summary>Holds the folders of the profiles, and beside them that of the local back end.</summary>
    public string DataFolder { get; private init; } = Host.DataFolderOf("Lexaloo");

    /// <summary>Where samples keep what they have; without a folder of their own they begin anew each time.</summary>
    public string? SampleFolder { get; private init; }

    public string Profile { get; private init; } = "player";

    public DateTimeOffset? BackendTime { get; private init; }

    /// <exception cref="FormatException">Says what is wrong with the arguments.</exception>
    public static CommandLine Parse(string[] arguments)
    {
        var line = new CommandLine();
        for (var i = 0; i < arguments.Length; )
        {
            var name = arguments[i++] switch
            {
                "-h" or "help" => "--help",
                var written => written,
            };
            var count = name switch
            {
                "--help" or "--gallery" or "--first-frame" or "--check" or "--schema" or "--gl" or "--backend" => 0,
                "--describe"
                or "--samples"
                or "--script"
                or "--device"
                or "--pack"
                or "--language"
                or "--data"
                or "--profile"
                or "--backend-time" => 1,
                "--picture" => 2,
                _ when !name.StartsWith('-') => 0,
                _ => throw new FormatException($"{name} isn't known."),
            };
            if (i + count > arguments.Length)
                throw new FormatException($"{name} needs {(count == 1 ? "a word" : "two words")} after it.");
            var values = arguments[i..(i += count)];
            if (name == "--device")
                line = line with { Device = FindDevice(values[0]) };
            else if (name == "--data")
                line = line with
                {
                    DataFolder = Path.GetFullPath(values[0]),
                    SampleFolder = Path.Combine(Path.GetFullPath(values[0]), "samples"),
                };
            else if (name == "--profile")
                line = line with { Profile = ParseProfile(values[0]) };
            else if (name == "--backend-time")
                line = line with { BackendTime = ParseTime(values[0]) };
            else if (name == "--language")
                line = line with { Language = ParseLanguage(values[0]) };
            else if (!name.StartsWith('-'))
                line = line with { Link = name };
            else if (name == "--gl")
                line = line with { UseGl = true };
            else if (line.Command == "")
                line = line with { Command = name, Arguments = values };
            else
                throw new FormatException($"{line.Command} and {name} don't go together.");
        }
        return line;
    }

    // It names a folder.
    private static string ParseProfile(string name) =>
        name.All(static letter => char.IsLetterOrDigit(letter) || letter is '-' or '_')
            ? name
            : throw new FormatException($"{name} isn't a name of letters and digits.");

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
