using Lexaloo.Common.Time;

namespace Lexaloo.Store;

/// <summary>Tells for how long there are no ads now.</summary>
public sealed class AdsFreeBundlePurchasedDialogViewModel : DialogViewModelBase
{
    private int _seconds;

    public int Days => _seconds / TimeUtils.DayInSeconds;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _seconds))
            base.InitializeInternal(parent, data);
    }
}
