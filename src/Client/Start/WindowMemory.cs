using System.Globalization;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>Keeps where the player had the window, for the next start.</summary>
internal sealed class WindowMemory(string folder)
{
    /// <summary>No system opens a larger window.</summary>
    private const int Largest = 16_384;

    private readonly string _file = Path.Combine(folder, "window");

    /// <returns>None when nothing was kept that can be read.</returns>
    public WindowPlace? Find()
    {
        try
        {
            var numbers = File.ReadAllText(_file)
                .Split(' ')
                .Select(static text =>
                    int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : (int?)null
                );
            return
                numbers.ToArray()
                    is [int x, int y, > 0 and <= Largest and int width, > 0 and <= Largest and int height, .. var more]
                ? new(x, y, width, height) { IsMaximized = more is [1] }
                : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <param name="place">None while the window isn't on the screen; the former one counts on then.</param>
    public void Keep(WindowPlace? place)
    {
        if (place is not { } kept)
            return;
        try
        {
            File.WriteAllText(
                _file,
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"{kept.X} {kept.Y} {kept.Width} {kept.Height} {(kept.IsMaximized ? 1 : 0)}"
                )
            );
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next window opens as the first one did.
        }
    }
}
