using System.Text.RegularExpressions;
using SDL;

namespace Lightbox;

/// <summary>The machine lacks something that the app can't do without; the message says what, in one line.</summary>
/// <param name="lack">What is missing, for whoever says it in the player's language.</param>
/// <param name="name">Its name, if it has one.</param>
public sealed partial class HostProblem(string message, HostLack lack = HostLack.Other, string name = "")
    : Exception(message)
{
    /// <summary>The libraries that lie beside the program, as .NET calls them.</summary>
    private static readonly string[] Own = ["SDL3", "libSkiaSharp", "libHarfBuzzSharp", "e_sqlite3"];

    public HostLack Lack => lack;
    public string Name => name;

    /// <summary>The missing library behind an error, if it is that.</summary>
    public static HostProblem? From(Exception? error)
    {
        for (; error is not null; error = error.InnerException)
        {
            if (error is HostProblem problem)
                return problem;
            if (error is DllNotFoundException missing)
                return OfLibrary(NameOf(missing.Message));
        }
        return null;
    }

    internal static HostProblem OfLibrary(string name) =>
        Own.Contains(name)
            ? new($"{name} is missing beside the program.", HostLack.Content, name)
            : new($"This system lacks {name}.", HostLack.Library, name);

    /// <summary>Shows a box of the system, which waits for the player, before there is any window.</summary>
    public static unsafe void ShowBox(string title, string text)
    {
        try
        {
            SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);
        }
        catch (DllNotFoundException)
        {
            // The missing library may be the problem to tell of.
        }
    }

    // The loader tells first which library was wanted, and then each file that it couldn't open: one that is called
    // otherwise is what the wanted one needs itself.
    private static string NameOf(string message)
    {
        var wanted = Wanted().Match(message).Groups[1].Value;
        return Unopened()
            .Matches(message)
            .Select(match => match.Groups[1].Value)
            .FirstOrDefault(file => !file.Contains(wanted, StringComparison.Ordinal))
            ?? wanted;
    }

    [GeneratedRegex("'([^']+)'")]
    private static partial Regex Wanted();

    [GeneratedRegex("^([^:]+): cannot open shared object file", RegexOptions.Multiline)]
    private static partial Regex Unopened();
}
