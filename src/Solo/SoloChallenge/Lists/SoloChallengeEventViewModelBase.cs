namespace Lexaloo.Solo;

/// <summary>A sequence in lists outside of its own screen: its name and picture, and the way there.</summary>
public sealed class SoloChallengeEventViewModelBase : ViewModelBase
{
    private SoloChallengeSequence _sequence = null!;

    public string SequenceId => _sequence.Id.ToString(CultureInfo.InvariantCulture);
    public string ThemeKey => _sequence.ThemeKey ?? "";
    public string EventName => SoloChallengeThemeHelper.GetEventNameKey();
    public string RibbonText => SoloChallengeTexts.Find(_sequence, SoloChallengeThemeHelper.GetFcCellRibbonText());
    public string BotPicKey => SoloChallengeThemeHelper.GetBotPicKeyForGoal(_sequence.LatestPlayableGoal);

    /// <summary>In seconds.</summary>
    public long TimeLeft => _sequence.SequenceChallengeModel.TimeLeftSeconds;

    public void OnPress() => ModelRoot.SoloChallengeUIManager.NavigateToLadderScreen(_sequence, autostart: false);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Lists add the place.
        if (data is not [SoloChallengeSequence sequence, ..])
            return;
        _sequence = sequence;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
