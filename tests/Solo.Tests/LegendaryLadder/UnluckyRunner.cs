/*
 * Plays the ladder event by event on top of the unlucky player: it finds or begins a game, picks
 * powers by chance and plays until enough runs are over. The caller alternates PlayEvent and
 * WaitForNextEvent, and compares both sides after PlayEvent, which ends by catching up. The counts
 * for the back end are read by queries, those for the game from the current app's managers. Since
 * a kill or a lost answer can strike between any two steps, each round begins by fetching what is
 * really there.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Solo;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Solo;

/// <summary>Begins run after run on the ladder of each event, whatever happens.</summary>
internal sealed class UnluckyRunner : UnluckyPlayer
{
    private const int MoveCosts = 20;

    private static readonly TimeSpan UntilFirstEvent = TimeSpan.FromDays(5);
    private static readonly TimeSpan BetweenEvents = TimeSpan.FromDays(14);

    /// <summary>When the event was met.</summary>
    private DateTimeOffset _begin;

    /// <summary>
    /// The clock moves before Start, whose refresh goes on until the event is active. The coins
    /// come after it, because Start sets the player.
    /// </summary>
    public UnluckyRunner(int seed)
        : base(seed, static table => table.AddLegendaryLadder())
    {
        App.Clock.Advance(UntilFirstEvent);
        _begin = App.Clock.GetUtcNow();
        Start();
        GiveCoins();
    }

    /// <summary>What waits to be opened, and what the back end has for the player.</summary>
    public (int Shown, int Counted) Boxes =>
        (
            Ladder.GetUnclaimedMysteryBoxes().Count(),
            Read($"select count(*) from claimables where source like 'ladder %' and not is_claimed")
        );

    /// <summary>In the order in which they came.</summary>
    public (string Shown, string Counted) Abilities
    {
        // Takes the levels of the latest run. Each row is its chosen power and its bonus with a
        // blank between, trimmed; rows with neither are dropped, so that "12 7", "" and "5" become
        // "12 7 5" without a double blank.
        get
        {
            List<string> counted = [];
            App.Backend.Do(call =>
                counted = call.Data.All(
                    $"select trim(chosen || ' ' || bonus) from ladder_levels where run = (select max(id) from ladder_runs) order by level",
                    static row => row.GetString(0)
                )
            );
            return (
                string.Join(' ', Ladder.AccumulatedAbilities.Select(static ability => ability.Id)),
                string.Join(' ', counted.Where(static ids => ids.Length > 0))
            );
        }
    }

    /// <summary>Paid runs of this event, and those that had to be paid.</summary>
    public (int Paid, int Due) Payments =>
        (
            Read($"select count(*) from ledger where source like 'ladder run %'"),
            Read($"select sum(max(runs - 3, 0)) from (select count(*) as runs from ladder_runs group by event)")
        );

    /// <summary>A game takes a minute.</summary>
    protected override int StepsToKill => 2000;

    protected override bool IsKnown => Ladder.IsChallengeActive;

    private LegendaryLadderManager Ladder => App.Get<LegendaryLadderManager>();

    /// <summary>
    /// Counted at the back end, so a run whose answer got lost counts as well.
    /// </summary>
    private int Runs => Read($"select count(*) from ladder_runs where event = {Ladder.ChallengeId}");

    public void PlayEvent(int runs)
    {
        // Enough runs are not the end while one is open or a game goes on. If no game could begin,
        // the loop simply tries again.
        while (Runs < runs || Ladder.IsRunOpen || Ladder.GetActiveGame() is not null)
            if (FindOrBegin() is { } game)
                Play(game);
        CatchUp();
    }

    public void WaitForNextEvent()
    {
        // Given before the restart, so that the next app finds the coins when it starts.
        GiveCoins();
        // Counted from the last begin and not from now, so that the time spent playing doesn't add
        // up: after two days of play the pause is twelve days.
        _begin += BetweenEvents;
        Restart(_begin - App.Clock.GetUtcNow());
    }

    protected override void PrepareMode()
    {
        foreach (var needed in (object[])[App.Get<ExternalAssetManager>(), App.Get<LegendaryLadderUIManager>()])
            Assert.NotNull(needed);
    }

    /// <summary>What follows the result is closed with the board.</summary>
    protected override bool HasEnded(GameboardUIState? state) =>
        state
            is GameboardUIState.EndOfGame
                or GameboardUIState.BonusAbility
                or GameboardUIState.Rewards
                or GameboardUIState.EndOfRunStats;

    /// <summary>Not every target is reached.</summary>
    protected override void PlayTurn()
    {
        // Half of the turns are passed, which keeps the scores low enough to miss some targets.
        if (Chance.Next(2) == 0)
            App.Get<GameboardManager>().GameboardState!.PlayPassMove();
        else
            PlayWord();
    }

    protected override void AnswerOffer()
    {
        // With enough coins it pays two times out of three. What costs nothing is tapped first if
        // it can be.
        var canPay = Coins.Shown >= MoveCosts && Chance.Next(3) > 0;
        TapOne("Primary", "TakeFree", canPay ? "Buy" : "GiveUp");
    }

    /// <summary>Enough for all runs of an event.</summary>
    private void GiveCoins() =>
        App.Backend.Do(call =>
            call.Feature<Wallet>().Give(call, Player, "com.brisko.lexa3.coin.2600", $"at {call.Unix}")
        );

    private int Read(FormattableString query)
    {
        var number = 0L;
        // A sum over no rows is null, which counts as 0 here.
        App.Backend.Do(call => number = call.Data.Number(query) ?? 0);
        return (int)number;
    }

    private GameModel? FindOrBegin()
    {
        // Without this, a run or game whose answer got lost would be unknown here and begun a
        // second time.
        Refresh();
        if (Ladder.GetActiveGame() is not { } game)
        {
            // Null stands for a failed attempt, not for the end of the event; PlayEvent comes back
            // here.
            if (!Ladder.IsRunOpen && Wait(Ladder.StartRunAsync()) != Verdict.Taken)
                return null;
            if (Wait(Ladder.CreateGame(Ladder.GetGoalIndex())) is not { } begun)
                return null;
            game = begun;
        }
        // Asked again after each choice, because one answer may not settle it.
        while (Ladder.ShouldSelectAbility(game))
            Wait(Ladder.SelectAbilityAsync(Chance.GetItems([.. Ladder.NormalAbilityChoices!.Abilities], 1)[0], game));
        return game;
    }
}
