namespace Lightbox;

internal sealed class SelectionState
{
    public event Action? Changed;

    /// <summary>Counts how often somebody said what is selected, be it the same as before.</summary>
    public int Choices { get; private set; }

    public SceneObject? Object
    {
        get => field.OrNull();
        set
        {
            Choices++;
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
