using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>What the game had asked for before is answered after it, as it was then.</summary>
internal sealed class OlderAnswerAfterIt : Mishap
{
    private const double Quick = 0.05;
    private const double Late = 4;

    public override void Strike(TestGame game, Deed deed)
    {
        SlowLine.Steady = Quick;
        var root = ModelRoot.Instance!;
        root.EconomyManager.FetchCurrentUserInventory();
        _ = root.GamesManager.FetchGames(GamePollSubType.PullToRefresh, forceRefresh: true);
        _ = root.ChallengesManager.FetchPersonalChallenges(ChallengePollType.ChallengeUpdate, force: true);
        _ = root.ChallengesManager.FetchClassicChallenges(ChallengePollType.ChallengeUpdate, force: true);
        // They are on their way there. Back they need long.
        SlowLine.Steady = Late;
        game.Stage.Run((float)Quick * 2);
        SlowLine.Steady = Quick;
        deed.Tap(game);
        game.Stage.Run((float)Late);
        SlowLine.Steady = null;
    }
}
