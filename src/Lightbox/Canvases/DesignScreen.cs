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

    /// <summary>One with a canvas of its own needs no other.</summary>
    public static SceneObject Show(SceneObject template) =>
        template.Clone(template.Get<Canvas>() is null ? Make() : null);
}
