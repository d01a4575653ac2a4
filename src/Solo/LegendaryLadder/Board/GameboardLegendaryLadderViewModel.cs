namespace Lexaloo.Solo;

/// <summary>The board of a game on the ladder.</summary>
public sealed class GameboardLegendaryLadderViewModel : BotGameboardViewModel
{
    public override string BotPicKey => LegendaryLadderThemeHelper.GetBotPicKeyForGoal(Game?.GameData.GoalIndex ?? 0);

    protected override bool IsExpired =>
        Game?.GameData.ChallengeId is { } challenge
        && ModelRoot.ChallengesManager.GetChallengeById(challenge) is not { IsExpired: false };
}
