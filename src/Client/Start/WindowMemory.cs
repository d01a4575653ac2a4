using System.Globalization;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>Keeps where the player had the window, for the next start.</summary>
internal sealed class WindowMemory(string folder)
{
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
            return numbers.ToArray() is [{ } x, { } y, { } width, { } height] ? new(x, y, width, height) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <param name="place">None while the window isn't on the screen; the former one counts on then.</param>
    public void Keep(WindowPlace? place)
    {
        if (place is not var (x, y, width, height))
            return;
        try
        {
            File.WriteAllText(_file, string.Create(CultureInfo.InvariantCulture, $"{x} {y} {width} {height}"));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next window opens as the first one did.
        }
    }
}
