namespace Lightbox;

/// <summary>The one object that gets what is typed. A press outside it ends that.</summary>
public static class Selection
{
    public static SceneObject? Object
    {
        get => Stage.Current.Selection.Object;
        set => Stage.Current.Selection.Object = value;
    }
}
