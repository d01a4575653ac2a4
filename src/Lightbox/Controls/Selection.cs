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

internal sealed class SelectionState
{
    public event Action? Changed;

    public SceneObject? Object
    {
        get => field.OrNull();
        set
        {
            if (field == value)
                return;
            field = value;
            Listeners.Call(Changed);
        }
    }

    public void TakePress(SceneObject? pressed)
    {
        if (Object is { } selected && !selected.Holds(pressed))
            Object = null;
    }
}
