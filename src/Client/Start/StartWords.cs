using Lexaloo.Common.Localisation;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>
/// Texts for where there is no window yet to say them in. They lie in the program itself, since the game's content may be
/// what is missing.
/// </summary>
internal static class StartWords
{
    private static readonly LocKey NoLibrary = LocStartup.Key("NoLibrary");
    private static readonly LocKey NoDisplay = LocStartup.Key("NoDisplay");
    private static readonly LocKey NoContent = LocStartup.Key("NoContent");
    private static readonly LocKey WrongOptions = LocStartup.Key("WrongOptions");
    private static readonly LocKey Unknown = LocStartup.Key("TechnicalDifficulties");

    /// <summary>Why the game doesn't open.</summary>
    public static string Explain(string locale, Exception error) =>
        HostProblem.From(error) switch
        {
            { Lack: HostLack.Library, Name: var name } => Find(locale, NoLibrary).Replace("{0}", name),
            { Lack: HostLack.Display } => Find(locale, NoDisplay),
            { Lack: HostLack.Content } => Find(locale, NoContent),
            // The message is in the player's language.
            { Message: var said } => said,
            null => Find(locale, Unknown),
        };

    /// <summary>Why it doesn't open with what stands behind its name.</summary>
    public static string ExplainOptions(string locale, string[] arguments) =>
        Find(locale, WrongOptions).Replace("{0}", string.Join(' ', arguments));

    /// <param name="locale">As in "de_AT". Where the game doesn't speak it, the text is English.</param>
    public static string Find(string locale, LocKey key)
    {
        var program = typeof(StartWords).Assembly;
        using var file = program.GetManifestResourceStream($"texts.{locale.Split('_', '-')[0]}")
            ?? program.GetManifestResourceStream("texts.en")!;
        var begin = $"{key.Key}: ";
        using var reader = new StreamReader(file);
        while (reader.ReadLine() is { } line)
        {
            if (line.StartsWith(begin, StringComparison.Ordinal))
                return line[begin.Length..];
        }
        throw new KeyNotFoundException(begin);
    }
}
