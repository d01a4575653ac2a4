namespace Lexaloo.Ui;

/// <summary>Says for a moment that the time of a game or a puzzle is over.</summary>
public sealed class TimesUpBannerDialogViewModel : DialogViewModelBase
{
    private const float Seconds = 2;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        CloseAfterSeconds(Seconds);
    }
}
