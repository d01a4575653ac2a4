/*
 * Marks a day as today if its index, the second argument, is 0, and then notifies of everything.
 */
namespace Lexaloo.Store;

public sealed class AdsFreeDayViewModel : ViewModelBase
{
    public bool IsToday { get; private set; }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out int _, out int index))
            return;
        IsToday = index == 0;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
