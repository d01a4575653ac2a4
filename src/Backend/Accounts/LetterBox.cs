using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using Brisko.Core.QLogger;

namespace Lexaloo.Backend;

/// <summary>Keeps letters in a folder, and opens a new one before the player's eyes.</summary>
internal sealed class LetterBox(string folder, Action<string> open, TimeProvider time)
{
    private const int Most = 1000;

    /// <summary>Between two windows: anybody on this machine can have letters sent.</summary>
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(15);

    /// <summary>After so many that nobody has used, somebody else has them sent.</summary>
    private const int MostUnused = 5;
    private static readonly TimeSpan Rest = TimeSpan.FromHours(1);

    private readonly Lock _turn = new();
    private int _unused;
    private long _lastOpened;
    private ITimer? _pause;
    private string? _next;

    /// <summary>The oldest make room for it.</summary>
    public void Add(Letter letter)
    {
        BackendFolder.Make(folder);
        var known = Directory.GetFiles(folder);
        var last = known.Select(NumberOf).DefaultIfEmpty().Max();
        foreach (var old in known.Where(file => NumberOf(file) is var number && number > 0 && number <= last - Most))
            File.Delete(old);
        var path = Path.Combine(folder, (last + 1).ToString("D4", CultureInfo.InvariantCulture) + ".txt");
        // Some editors of Windows take it for another encoding without the mark.
        BackendFolder.WriteSecretly(path, $"\uFEFF{letter.To}\n{letter.Subject}\n\n{letter.Text}\n");
        Show(path);
    }

    /// <summary>The player has used the code of one.</summary>
    public void NoteUse()
    {
        lock (_turn)
            _unused = 0;
    }

    /// <summary>Deletes the letters to an address.</summary>
    public void Forget(string address)
    {
        if (!Directory.Exists(folder))
            return;
        foreach (var file in Directory.GetFiles(folder).Where(static file => NumberOf(file) > 0))
            try
            {
                if (address.Equals(File.ReadLines(file).FirstOrDefault(), StringComparison.OrdinalIgnoreCase))
                    File.Delete(file);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // On Windows a program that shows it may hold it.
                Log<LetterBox>.Warn(e, "A letter can't be deleted.");
            }
    }

    /// <summary>With the system's program, where there is a screen.</summary>
    public static void Open(string path)
    {
        if (!HasScreen)
            return;
        try
        {
            using var _ = Process.Start(new ProcessStartInfo(path) { UseShellExecute = true });
        }
        catch (Win32Exception e)
        {
            Log<LetterBox>.Warn(e, "No program shows {0}.", path);
        }
    }

    private static bool HasScreen =>
        !OperatingSystem.IsLinux()
        || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 }
        || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 };

    /// <returns>0 for what is no letter.</returns>
    private static int NumberOf(string file) =>
        int.TryParse(Path.GetFileNameWithoutExtension(file), out var number) ? number : 0;

    /// <summary>Of those that come within a pause, the newest is opened after it.</summary>
    private void Show(string path)
    {
        lock (_turn)
        {
            if (_pause != null)
            {
                _next = path;
                return;
            }
            if (_unused >= MostUnused && time.GetElapsedTime(_lastOpened) < Rest)
                return;
            (_unused, _lastOpened) = (_unused + 1, time.GetTimestamp());
            _pause = time.CreateTimer(_ => EndPause(), null, Pause, Timeout.InfiniteTimeSpan);
        }
        open(path);
    }

    private void EndPause()
    {
        string? next;
        lock (_turn)
        {
            _pause?.Dispose();
            (_pause, next, _next) = (null, _next, null);
        }
        if (next != null)
            Show(next);
    }
}
