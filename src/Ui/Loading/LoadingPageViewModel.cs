namespace Lexaloo.Ui;

/// <summary>Keeps the player from touching anything until something has ended.</summary>
public sealed class LoadingPageViewModel : DialogViewModelBase, IBackButtonHandler
{
    private bool _animateSpinner;
    private bool _showText;

    public bool AnimateSpinner => _animateSpinner;

    public bool ShowText => _showText;

    public bool OnBackButton() => true;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _animateSpinner, out _showText))
            base.InitializeInternal(parent, data);
    }
}
