using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using Brisko.Core.QLogger;

namespace Lexaloo.Backend;

/// <summary>Keeps letters in a folder, and opens a new one where there is a screen.</summary>
internal sealed class LetterBox(string folder)
{
    private const int Most = 1000;

    /// <summary>The oldest make room for it.</summary>
    public void Add(Letter letter)
    {
        BackendFolder.Make(folder);
        var known = Directory.GetFiles(folder);
        var last = known.Select(NumberOf).DefaultIfEmpty().Max();
        foreach (var old in known.Where(file => NumberOf(file) is var number && number > 0 && number <= last - Most))
            File.Delete(old);
        var path = Path.Combine(folder, (last + 1).ToString("D4", CultureInfo.InvariantCulture) + ".txt");
        BackendFolder.WriteSecretly(path, $"{letter.To}\n{letter.Subject}\n\n{letter.Text}\n");
        if (HasScreen)
            Open(path);
    }

    private static bool HasScreen =>
        !OperatingSystem.IsLinux()
        || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 }
        || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 };

    /// <returns>0 for what is no letter.</returns>
    private static int NumberOf(string file) =>
        int.TryParse(Path.GetFileNameWithoutExtension(file), out var number) ? number : 0;

    private static void Open(string path)
    {
        try
        {
            using var _ = Process.Start(new ProcessStartInfo(path) { UseShellExecute = true });
        }
        catch (Win32Exception e)
        {
            Log<LetterBox>.Warn(e, "No program shows {0}.", path);
        }
    }
}
