using System.Text.RegularExpressions;
using SDL;

namespace Lightbox;

/// <summary>The machine lacks something that the app can't do without; the message says what, in one line.</summary>
public sealed partial class HostProblem(string message) : Exception(message)
{
    /// <summary>The missing library behind an error, if it is that.</summary>
    public static HostProblem? From(Exception? error)
    {
        for (; error is not null; error = error.InnerException)
        {
            if (error is HostProblem problem)
                return problem;
            if (error is DllNotFoundException missing)
                return new($"The library {NameOf(missing.Message)} is missing.");
        }
        return null;
    }

    /// <param name="app">Names a box in which the player reads it, who may have no console. None for whoever has one.</param>
    public unsafe void Show(string? app = null)
    {
        Console.Error.WriteLine(Message);
        if (app is null)
            return;
        try
        {
            SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, app, Message, null);
        }
        catch (DllNotFoundException)
        {
            // That may be the problem.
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
