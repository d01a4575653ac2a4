namespace Lightbox;

/// <summary>The one object that gets what is typed. A press outside it ends that.</summary>
public static class Selection
{
    public static SceneObject? Object
    {
        get => Stage.Current.Selection.Object;
        set => Stage.Current.Selection.Object = value;
    }

    /// <summary>Another object is selected, or none.</summary>
    public static event Action? Changed
    {
        add => Stage.Current.Selection.Changed += value;
        remove => Stage.Current.Selection.Changed -= value;
    }
}
