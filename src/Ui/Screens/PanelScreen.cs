using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows a panel by itself, in the place that it has on the home screen.</summary>
public static class PanelScreen
{
    public static SceneObject Show(SceneObject panel)
    {
        var screen = new SceneObject("Screen");
        screen.Add<Canvas>();
        screen.Add<ScreenCanvasScaler>();
        screen.Add<CanvasRaycaster>();
        var area = new SceneObject("Area", screen);
        area.Add<ScreenArea>();
        area.Add<Picture>().Color = Color.Parse("#EEF3FA");
        return panel.Clone(area);
    }
}
