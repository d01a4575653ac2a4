namespace Lexaloo.Solo;

/// <summary>The name of a sequence, and how long it still runs.</summary>
public sealed class SoloChallengeEventHeaderViewModel : SoloChallengeSequenceViewModel
{
    public long TimeLeftInSeconds => Sequence.SequenceChallengeModel.TimeLeftSeconds;
    public string EventName => SoloChallengeThemeHelper.GetEventNameKey();
    public string BackgroundImageKey => SoloChallengeThemeHelper.LadderHeaderBannerKey;
    public string ThemeKey => Sequence.ThemeKey ?? "";
    public string SequenceId => Sequence.Id.ToString(CultureInfo.InvariantCulture);
}
