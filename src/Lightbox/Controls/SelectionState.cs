namespace Lightbox;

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
