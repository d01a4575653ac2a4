namespace Lexaloo.Events;

/// <summary>The card of a puzzle that comes each day. Once it is solved, a tap tells when the next one comes.</summary>
public abstract class PuzzleModeCardViewModel : GameModeCardViewModel
{
    public TooltipData TooltipData { get; private set; } = TooltipData.Hide;

    public IReadOnlyDictionary<string, object?> Replacements =>
        new Dictionary<string, object?> { ["time"] = LocTimeUtils.SecondsAsFormattedString(NextPuzzleSeconds, 2) };

    public override string Status => IsDone ? LocMain.Text("crosswords_next", NextTime) : Progress;

    public abstract long NextPuzzleSeconds { get; }

    /// <summary>While it isn't solved.</summary>
    protected abstract string Progress { get; }

    protected string NextTime => LocTimeUtils.SecondsAsFormattedString(NextPuzzleSeconds, 1) ?? "";

    protected void ShowCompletedTooltip()
    {
        TooltipData = TooltipData.Show();
        NotifyPropertyChanged(nameof(Replacements));
        NotifyPropertyChanged(nameof(TooltipData));
    }
}
