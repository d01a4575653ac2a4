using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Solo;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class NextSoloLadderTest : IDisposable
{
    // On the last day of a ladder that runs for four weeks.
    private readonly TestGame _game = new(time: new DateTimeOffset(2026, 3, 29, 12, 0, 0, TimeSpan.Zero));

    private static ModelRoot Root => ModelRoot.Instance!;

    private static SoloChallengeSequence? Sequence => Root.SoloChallengeManager.EarliestActiveMiniLaddersSequence;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_was_won_on_a_ladder_is_opened_on_the_next_one()
    {
        // The opponents give up behind the game's back.
        using var expected = new RecordedLog();
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => Root.AllManagersInitialized.Value && Sequence is not null);
        // The first game begins by itself, and a second one couldn't begin meanwhile.
        _game.Until(static () => Root.SoloChallengeManager.GetActiveGameForSequence(Sequence!) is not null);
        var last = Sequence!.Id;
        for (var opponent = 0; opponent < Sequence.SoloChallenges[0].Goals.Count; opponent++)
            Beat(opponent);
        _game.Until(() => Root.SoloChallengeUIManager.HasWaitingBoxes);

        _game.Close();
        _game.Clock.Jump(TimeSpan.FromDays(1));
        _game.Open();
        _game.Until(() =>
            ModelRoot.Instance is { AllManagersInitialized.Value: true }
            && _game.Stage.Has("NewGame")
            && Sequence is { } next
            && next.Id != last
            && Root.SoloChallengeUIManager.HasWaitingBoxes
        );
        Assert.Equal(-1, Sequence!.LatestCompletedGoalIndex);
        // The season has ended too, and says good-bye with what was left there.
        _game.TapText("Continue");
        _game.CloseGreetings();
        _game.TapText("New game");
        _game.TapText("Solo ladder");
        _game.ReadAllUntil(() => !Root.SoloChallengeUIManager.HasWaitingBoxes);
    }

    /// <summary>The opponent gives up.</summary>
    private void Beat(int opponent)
    {
        var game = Root.SoloChallengeManager.GetActiveGameForSequence(Sequence!) ?? Begin(opponent);
        _game.Backend.Do(call =>
        {
            var stored = call.Feature<GameStore>().Find(call, game.Id!.Value)!;
            call.Feature<GameBook>().GiveUp(call, stored, game.Opponent!.HqxId);
        });
        _ = Root.GamesManager.FetchGames(GamePollSubType.PullToRefresh, forceRefresh: true);
        _ = Root.ChallengesManager.FetchClassicChallenges(ChallengePollType.ChallengeUpdate, force: true);
        _game.Until(() => game.IsGameOver && Sequence!.LatestCompletedGoalIndex == opponent);
    }

    private GameModel Begin(int opponent)
    {
        var asked = Root.SoloChallengeUIManager.CreateGame(opponent, Sequence!.SoloChallenges[0], showGameboard: false);
        _game.Until(() => asked.IsCompleted);
        return asked.Result!;
    }
}
