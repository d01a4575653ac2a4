/*
 * Holds a multiple choice as OptionsData objects, whose Selected flags can be switched while the
 * dialog is open. Opening fills them from the caller's arguments; Done collects the flagged texts,
 * hands them to the result handler and closes. The handler hears nothing before that.
 */
namespace Lexaloo.Ui;

/// <summary>Lets the player choose any number of texts from a list.</summary>
public sealed class ScrollMultiSelectViewModel : PickerViewModelBase
{
    /// <summary>
    /// Nine options take 9 * 46 + 104 = 518; ten would take 564 and are held to 520.
    /// </summary>
    private const float MostHeight = 520;
    private const float OptionHeight = 46;
    private const float Edges = 104;

    private Action<IReadOnlyList<string>>? _resultHandler;

    /// <summary>A short list needs no more room than it has texts.</summary>
    public float Height => Math.Min(Options.Count * OptionHeight + Edges, MostHeight);

    public IReadOnlyList<OptionsData> OptionsPackage { get; private set; } = [];

    public override void OnDonePress()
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
                out bool enableHapticFeedback
            )
        )
            return;
        (Options, EnableHapticFeedback) = (options, enableHapticFeedback);
        // Built before the base initialises, since that notifies the view of everything. Options
        // with equal texts start out alike.
        OptionsPackage =
        [
            .. options.Select(option => new OptionsData(option) { Selected = selected.Contains(option) }),
        ];
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(OptionsPackage));
    }

    /// <summary>The picker and its cell share it.</summary>
    public sealed record OptionsData(string Option)
    {
        public bool Selected { get; set; }
    }
}
