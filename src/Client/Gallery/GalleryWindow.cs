/*
 * Opens a window with a menu at the left and, beside it, a second stage on which the chosen sample
 * or template runs. Run shows the first choice and then enters the window's loop. A change of the
 * menu, or of a door by way of a post to the menu's stage, leads to Show, which takes down the
 * previous stage, watch and app before it makes new ones. The doors and the menu stay the same
 * through these changes.
 */
using System.Numerics;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client.Gallery;

/// <summary>Lists every template beside one that is live, on a device, in a language and a theme of one's choice.</summary>
internal sealed class GalleryWindow : IDisposable
{
    private const int MenuUnits = 220;

    private readonly AppWindow _window;
    private readonly Stage _menu;
    private readonly GalleryMenu _choice;
    private readonly string? _folder;
    private readonly Outside _outside = new();
    private Stage? _shown;
    private TemplateWatch? _watch;
    private SampleApp? _app;

    private GalleryWindow(Device device, string? folder)
    {
        _folder = folder;
        _window = new("Gallery", 1000, 860);
        _menu = new Stage(new StopwatchSource(), new Host(_window.Device));
        _window.Show(_menu, MenuArea);
        _choice = new GalleryMenu(device, [.. SampleIndex.All.Keys.Order(), .. Content.List<SceneObject>()]);
        _choice.Changed += Show;
        // What is shown can't end while it hears of a tap.
        foreach (var door in Enum.GetValues<Door>())
            _outside[door].Changed += (_, _) => _menu.Post(Show);
    }

    /// <param name="folder">Where samples keep what they have.</param>
    public static void Run(Device device, string? folder)
    {
        using var gallery = new GalleryWindow(device, folder);
        gallery.Show();
        gallery._window.Run();
    }

    public void Dispose()
    {
        Hide();
        _window.Hide(_menu);
        _menu.Dispose();
        _window.Dispose();
    }

    private void Show()
    {
        Hide();
        _shown = new Stage(new StopwatchSource(), new Host(_choice.Device, _folder));
        _window.Show(_shown, ShownArea, keepSize: true);
        _watch = new TemplateWatch(_shown, ContentFolders.All);
        _app = new SampleApp(_choice.Language, _folder, _choice.Theme, outside: _outside);
        // An address is tried as a sample first, and only when that gives null is it loaded as a
        // template.
        if (
            SampleIndex.Show(_choice.Address, _app.Root) is null
            && Content.Load<SceneObject>(_choice.Address).WaitInPlace() is { } template
        )
            DesignScreen.Show(template);
        _window.Title = $"{_choice.Address} on {_choice.Device.Name}";
    }

    private void Hide()
    {
        // Nothing is shown yet at the first Show, so there is nothing to take down.
        if (_shown is null)
            return;
        // The watch and the app go before the stage they were made with.
        _watch?.Dispose();
        _app?.Dispose();
        _window.Hide(_shown);
        _shown.Dispose();
        _shown = null;
    }

    private Area MenuArea(Vector2 window) => new(0, 0, MathF.Min(MenuPixels, window.X), window.Y);

    // As large as fits beside the menu, but never larger than it is.
    private Area ShownArea(Vector2 window)
    {
        var device = new Vector2(_choice.Device.Width, _choice.Device.Height);
        // At least one pixel each way, so that a window narrower than the menu doesn't give a
        // negative size.
        var room = Vector2.Max(window - new Vector2(MenuPixels, 0), Vector2.One);
        // With a menu of 220 pixels in a window of 1000 by 860, a device of 1000 by 2000 has room
        // for 780 by 860; the smaller ratio is 0.43, so it is drawn at 430 by 860.
        var size = device * MathF.Min(1, MathF.Min(room.X / device.X, room.Y / device.Y));
        return new(new Vector2(MenuPixels, 0) + (room - size) / 2, size);
    }

    private float MenuPixels => MenuUnits * _window.Device.Dpi / 160;
}
