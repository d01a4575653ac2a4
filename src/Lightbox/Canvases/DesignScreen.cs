namespace Lightbox;

/// <summary>Shows templates by themselves, on a canvas over the whole screen that counts in units of the design.</summary>
public static class DesignScreen
{
    public static SceneObject Make()
    {
        var screen = new SceneObject("Screen");
        screen.Add<Canvas>();
        screen.Add<CanvasScaler>().Factor = Display.Dpi / 160;
        screen.Add<CanvasRaycaster>();
        return screen;
    }

    public static SceneObject Show(SceneObject template) => template.Clone(IsNeededFor(template) ? Make() : null);

    /// <summary>A template with canvases of its own stands by itself; those that are only sorted apart need one above.</summary>
    internal static bool IsNeededFor(SceneObject template) =>
        template.Below<Canvas>(inactive: true).All(static canvas => canvas.OwnSorting);
}
