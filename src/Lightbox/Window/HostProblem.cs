using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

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

    /// <summary>Tells the player, who may have no console.</summary>
    public void Show()
    {
        Console.Error.WriteLine(Message);
        if (OperatingSystem.IsWindows() && GetStdHandle(ErrorOutput) is 0 or -1)
            MessageBox(0, Message, AppDomain.CurrentDomain.FriendlyName, type: 0);
    }

    private const int ErrorOutput = -12;

    [DllImport("kernel32")]
    private static extern nint GetStdHandle(int which);

    [DllImport("user32", EntryPoint = "MessageBoxW", CharSet = CharSet.Unicode)]
    private static extern int MessageBox(nint owner, string text, string title, uint type);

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
