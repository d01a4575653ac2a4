namespace Lexaloo.Solo;

/// <summary>Says that the ladder's box may hold some minutes of free radar, and leads to a game for it.</summary>
public sealed class TimedWordRadarFtueViewModel : SoloChallengeDialogViewModel
{
    public void OnPlayNowPressed() => Play().DoNotAwait(Log<TimedWordRadarFtueViewModel>.Instance);

    private async Task Play()
    {
        await ModelRoot.SoloChallengeUIManager.PlayNext(SoloChallengeSequence, "play_button");
        Close();
    }
}
