/*
 * Shows the opened reward box of a finished ladder, with a text that depends on whether stars are
 * left. TakeData has to succeed before the image is read, as _ladder is null until then.
 */
namespace Lexaloo.Solo;

/// <summary>All opponents of a sequence are beaten.</summary>
public sealed class SoloChallengeLadderCompletionDialogViewModel : SoloChallengeDialogViewModel
{
    private SoloChallenge _ladder = null!;

    public IAssetRef<object>? MysteryBoxImage => ModelRoot.GetOpenIconOfBox(_ladder.RewardId);

    /// <summary>Some may still have stars for the player.</summary>
    public string BodyKey =>
        SoloChallengeSequence.IsMasteryCompleted ? "solo_all_beaten_stars" : "solo_all_beaten_body";

    public void OnContinuePress() => Close();

    protected override bool TakeData(object?[] data)
    {
        // Unless both arguments fit, nothing is stored.
        if (!ValidateArguments(data, out SoloChallengeSequence sequence, out SoloChallenge ladder))
            return false;
        Take(sequence);
        _ladder = ladder;
        return true;
    }
}
