namespace Lexaloo.Ui;

/// <summary>Lets the player choose one text of many: the one in the middle.</summary>
public sealed class ScrollSelectViewModel : PickerViewModelBase
{
    private Action<string?, int>? _resultHandler;

    public override void OnDonePress()
    {
        HandleSelection();
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (
            !ValidateArguments(
                data,
                out IReadOnlyList<string> options,
                out int initialSelectedIndex,
                out _resultHandler,
                out bool enableHapticFeedback
            )
        )
            return;
        (Options, InitialSelectedIndex, EnableHapticFeedback) = (options, initialSelectedIndex, enableHapticFeedback);
        base.InitializeInternal(parent, data);
    }

    protected override void HandleSelection() =>
        _resultHandler?.Invoke(Options.ElementAtOrDefault(CurrentSelectedIndex), CurrentSelectedIndex);
}
