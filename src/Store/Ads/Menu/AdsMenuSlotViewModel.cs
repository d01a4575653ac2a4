/*
 * Puts one AdsMenuSlot, handed over as the first piece of data, behind a name and three buttons
 * that do nothing until it is there.
 */
namespace Lexaloo.Store;

public sealed class AdsMenuSlotViewModel : ViewModelBase
{
    private AdsMenuSlot? _slot;

    public string SlotName => _slot?.Name ?? "";

    public void Load() => _slot?.Load();

    public void Show() => _slot?.Show();

    public void Drop() => _slot?.Drop();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _slot = (AdsMenuSlot)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(SlotName));
    }
}
