namespace Lexaloo.Ui;

/// <summary>Lets the player choose any number of texts from a list.</summary>
public sealed class ScrollMultiSelectViewModel : DialogViewModelBase
{
    private Action<IReadOnlyList<string>>? _resultHandler;
    private bool _enableHapticFeedback;

    public IReadOnlyList<OptionsData> OptionsPackage { get; private set; } = [];

    public void OnDonePress()
    {
        _resultHandler?.Invoke([
            .. OptionsPackage.Where(static data => data.Selected).Select(static data => data.Option),
        ]);
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (
            !ValidateArguments(
                data,
                out IReadOnlyList<string> options,
                out IReadOnlyList<string> selected,
                out _resultHandler,
                out _enableHapticFeedback
            )
        )
            return;
        OptionsPackage =
        [
            .. options.Select(option => new OptionsData(option, _enableHapticFeedback)
            {
                Selected = selected.Contains(option),
            }),
        ];
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(OptionsPackage));
    }

    /// <summary>The picker and its cell share it.</summary>
    public sealed record OptionsData(string Option, bool EnableHapticFeedback)
    {
        public bool Selected { get; set; }
    }
}
