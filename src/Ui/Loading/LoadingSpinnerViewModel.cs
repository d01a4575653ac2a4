namespace Lexaloo.Ui;

/// <summary>Turns for as long as there is something to wait for.</summary>
public sealed class LoadingSpinnerViewModel : ViewModelBase
{
    private bool _animate;

    public bool Animate => _animate;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _animate))
            return;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(Animate));
    }
}
