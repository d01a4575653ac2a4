using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows a panel by itself, in the place that it has on the home screen.</summary>
public static class PanelScreen
{
    public static SceneObject Show(SceneObject panel) => panel.Clone(MakeArea());

    /// <summary>Shows cards below each other, as a list does.</summary>
    /// <param name="cards">What a list would give to each of them stands beside its template.</param>
    public static void ShowCards(params (string Template, object?[] Data)[] cards)
    {
        var list = new SceneObject("Cards", MakeArea());
        var column = list.Add<Column>();
        (column.Spacing, column.Align) = (12, Align.Center);
        list.Add<SizeFitter>().Vertical = Fit.Preferred;
        foreach (var (template, data) in cards)
            Content.Load<SceneObject>(template).WaitInPlace()!.Clone(list).Get<ViewModelBase>()!.Initialize(data);
    }

    private static SceneObject MakeArea()
    {
        var screen = new SceneObject("Screen");
        screen.Add<Canvas>();
        screen.Add<ScreenCanvasScaler>();
        screen.Add<CanvasRaycaster>();
        var area = new SceneObject("Area", screen);
        area.Add<ScreenArea>();
        area.Add<Picture>().Color = Color.Parse("#EEF3FA");
        return area;
    }
}
