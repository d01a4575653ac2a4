using Lexaloo.Common.Devices;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>What the program was started to do.</summary>
internal sealed record CommandLine
{
    public const string Usage = """
        Without arguments the game opens.

        --help                    this text
        --gallery                 every template and scene, live in a window
        --picture ADDRESS FILE    writes a PNG file of a template
        --describe ADDRESS        prints what a template shows
        --script FILE             plays a script without a window
        --first-frame             opens the game, says when it is on the screen, and ends
        --check                   finds the mistakes in all templates, rows and texts
        --pack FOLDER             does so, and writes rows and texts into the folder as the game reads them
        --schema                  prints an XML schema that lets editors complete templates
        --device NAME             the device to play: Phone375 or Tablet768, with x2 or x3 for denser screens,
                                  or one that players have, as "iPhone 12/13 Portrait"
        --gl                      draws the window with the graphics card
        """;

    public string Command { get; private init; } = "";
    public IReadOnlyList<string> Arguments { get; private init; } = [];
    public Device Device { get; private init; } = Device.Phone375;
    public bool UseGl { get; private init; }

    /// <exception cref="FormatException">Says what is wrong with the arguments.</exception>
    public static CommandLine Parse(string[] arguments)
    {
        var line = new CommandLine();
        for (var i = 0; i < arguments.Length; )
        {
            var name = arguments[i++];
            var count = name switch
            {
                "--help" or "--gallery" or "--first-frame" or "--check" or "--schema" or "--gl" => 0,
                "--describe" or "--script" or "--device" or "--pack" => 1,
                "--picture" => 2,
                _ => throw new FormatException($"{name} isn't known."),
            };
            if (i + count > arguments.Length)
                throw new FormatException($"{name} needs {(count == 1 ? "a word" : "two words")} after it.");
            var values = arguments[i..(i += count)];
            if (name == "--device")
                line = line with { Device = FindDevice(values[0]) };
            else if (name == "--gl")
                line = line with { UseGl = true };
            else if (line.Command == "")
                line = line with { Command = name, Arguments = values };
            else
                throw new FormatException($"{line.Command} and {name} don't go together.");
        }
        return line;
    }

    private static Device FindDevice(string name) =>
        Device.Find(name)
        ?? NamedResolutions.Find(name)
        ?? throw new FormatException(
            $"There is no device {name}: {string.Join(", ", Device.All.Select(device => device.Name))}."
        );
}
