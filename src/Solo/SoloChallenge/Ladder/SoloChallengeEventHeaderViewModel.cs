namespace Lexaloo.Solo;

/// <summary>The name of a sequence, and how long it still runs.</summary>
public sealed class SoloChallengeEventHeaderViewModel : ViewModelBase
{
    private SoloChallengeSequence _sequence = null!;

    public long TimeLeftInSeconds => _sequence.SequenceChallengeModel.TimeLeftSeconds;
    public string EventName => SoloChallengeThemeHelper.GetEventNameKey();
    public string BackgroundImageKey => SoloChallengeThemeHelper.LadderHeaderBannerKey;
    public string ThemeKey => _sequence.ThemeKey ?? "";
    public string SequenceId => _sequence.Id.ToString(CultureInfo.InvariantCulture);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out SoloChallengeSequence sequence))
            return;
        _sequence = sequence;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
