/*
 * Supplies the data and the wanted prefab to a spawn binder and records what it calls back with.
 * Want stores the value before notifying, so a listener that reads Wanted at once gets the new
 * one.
 */
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class SpawningViewModel : ViewModelBase
{
    public string Text => "data";
    public object? Wanted { get; private set; }
    public object? Other { get; set; }
    public SceneObject? Taken { get; private set; }
    public int Clicks { get; private set; }
    public IReadOnlyDictionary<string, object?> Names { get; } =
        new Dictionary<string, object?> { ["opponent"] = "<size=0>Max" };

    public void Take(SceneObject spawned) => Taken = spawned;

    public void Click() => Clicks++;

    public void Tell(string propertyName) => NotifyPropertyChanged(propertyName);

    public void Ask() => Want(TooltipData.Show());

    public void Want(object wanted)
    {
        Wanted = wanted;
        NotifyPropertyChanged(nameof(Wanted));
    }

    /// <summary>
    /// Needs at least one entry in data, since an empty array would throw here. The entry itself
    /// may be null, which leaves nothing wanted.
    /// </summary>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Wanted = data[0];
    }
}
