namespace Lexaloo.Solo;

/// <summary>The board of a solo game.</summary>
public sealed class GameboardSoloChallengeViewModel : BotGameboardViewModel
{
    /// <summary>By which its theme is found.</summary>
    public string SequenceId => $"{Sequence?.Id}";

    public override string BotPicKey =>
        Game is { } game
            ? SoloChallengeThemeHelper.GetBotPicKeyForGoal(ModelRoot.SoloChallengeManager.GetGoalModelForGame(game))
            : "";

    protected override bool IsExpired =>
        Game?.GameData.SoloChallengeExtraData?.ChallengeSequenceId is not null
        && Sequence is not { SequenceChallengeModel.IsExpired: false };

    private static SoloChallengeSequence? Sequence =>
        ModelRoot.SoloChallengeManager.GetSoloChallengeSequenceForGame(Game);
}
