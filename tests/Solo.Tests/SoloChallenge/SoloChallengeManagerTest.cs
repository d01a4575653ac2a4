using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Simulation.Words;
using Lexaloo.Solo;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Solo;

public sealed class SoloChallengeManagerTest : IDisposable
{
    private readonly TestApp _app = new(static table => table.AddAllBelowFeatures().AddSoloChallenge());
    private readonly SoloChallengeManager _solo;

    public SoloChallengeManagerTest()
    {
        _solo = _app.Get<SoloChallengeManager>();
        _app.Play();
        _app.Wait(_app.Get<GamesManager>().FetchGames(GamePollSubType.ColdLaunch));
        _app.Until(() => _solo.EarliestActiveMiniLaddersSequence is not null);
    }

    public void Dispose() => _app.Dispose();

    private SoloChallengeSequence Sequence => _solo.EarliestActiveMiniLaddersSequence!;

    [Fact]
    public void A_new_player_finds_three_ladders_and_the_first_game_is_free()
    {
        Assert.Equal(
            (15, 45, 0),
            (Sequence.NumberOfGoals, Sequence.MasteryStarTotal, Sequence.LatestPlayableGoalIndex)
        );
        Assert.Equal(
            [0, 1],
            new[] { 0, 1 }.Select(goal => _solo.GetEnergyCostForGoal(goal, Sequence.SoloChallenges[0]))
        );
        Assert.Equal([7, 15, 22, 30, 37, 45], Sequence.IntervalRewards.Select(reward => reward.StarGoal));
        Assert.True(_solo.IsChallengeEligibleForAutostart(Sequence.SoloChallenges[0]));
        Assert.Equal(SoloChallengeStreakState.Inactive, _solo.GetStreakStateForSequence(Sequence));
    }

    [Fact]
    public void A_game_belongs_to_its_goal_and_counts_when_the_back_end_has_counted_it()
    {
        var ladder = Sequence.SoloChallenges[0];
        var games = _app.Get<GamesManager>();
        var game = _app.Wait(
            games.CreateGame(
                new()
                {
                    CreateType = "FastSoloSeries",
                    OpponentId = new HqxId(1073),
                    SwapCreator = true,
                    Game = new(new() { ChallengeId = ladder.ChallengeModel.Id, GoalIndex = 0 }),
                }
            )
        )!;
        Assert.Equal(
            (Simulation.GameType.SoloSeries, 5),
            (game.GameType, SoloChallengeManager.GetLocalPlayerMovesLeft(game))
        );
        Assert.Same(Sequence, _solo.GetSoloChallengeSequenceForGame(game));
        Assert.Same(ladder.Goals[0], _solo.GetGoalModelForGame(game));
        Assert.Same(game, _solo.GetActiveGameForSequence(Sequence));
        Assert.False(_solo.IsChallengeEligibleForAutostart(ladder));

        var words = new DictionaryFolder(Path.Combine(Repository.Root, "artifacts/content/dictionaries"));
        _app.Wait(LocDictionaryCache.Prefetch(game.Language, LocDictionary.FullWordList, words));
        var simulation = GameSimulationFactory.CreateSimulation(game);
        simulation.StepToLastMoveAndCheckSimulation(games);
        var move = new Simulation.GameSimulation.ResignMove(simulation);
        move.Apply(simulation);
        _app.Get<MovesManager>().Commit(move, simulation);
        _app.Until(() => game.LastMove?.Id > 0);
        _app.Wait(_app.Get<ChallengesManager>().FetchClassicChallenges(ChallengePollType.ChallengeUpdate, force: true));
        Assert.True(_solo.IsGameOverOnHqx(game));
        Assert.Null(_solo.GetActiveGameForSequence(Sequence));
        Assert.Equal(0, Sequence.SoloChallenges[0].Goals[0].GetChallengeGoalAttemptMetadata()!.Stars);
    }

    [Fact]
    public void Tickets_come_back_one_by_one_while_nobody_asks()
    {
        var energy = _app.Get<EnergyManager>();
        const EnergyType tickets = EnergyType.SoloSeriesEnergy;
        _app.Wait(energy.FetchEnergy());
        Assert.Equal((5, null), (energy.GetEnergy(tickets), energy.GetEnergyCountdown(tickets)));
        var last = TimeUtils.ServerUnix() - 60;
        energy.UpdateEnergyWithServerResponse(
            new()
            {
                Energies = new()
                {
                    [tickets] = new() { Amount = 2, EnergyRegenTime = last },
                },
            }
        );
        Assert.Equal(
            (2, 1140, 30),
            (energy.GetEnergy(tickets), energy.GetEnergyCountdown(tickets), energy.GetEnergyRefillCoinCost(tickets))
        );
        Assert.Equal(last + 3600, energy.GetTimeOffFullEnergy(tickets));
        var told = 0;
        var heard = new Heard<EnergyUpdatedEvent>(_ => told++);
        _app.Skip(TimeSpan.FromMinutes(20));
        _app.Run(1);
        Assert.Equal((3, true), (energy.GetEnergy(tickets), told > 0));
        GC.KeepAlive(heard);
    }
}
