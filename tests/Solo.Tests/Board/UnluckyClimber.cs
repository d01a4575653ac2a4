/*
 * Plays the solo challenge with choices drawn from a seed, and reports figures by which the app
 * can be compared with its back end. Climb takes up the open game or creates one and has it
 * played, until enough opponents are beaten. PlayTurn and AnswerOffer decide what happens within a
 * game. The paired properties put what the app shows beside what the back end counts, or what was
 * taken beside what had an effect, and Count reads the latter from the ledger and the stored
 * games.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Simulation.Moves;
using Lexaloo.Solo;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Solo;

/// <summary>Climbs a ladder of the solo challenge, whatever happens.</summary>
internal sealed class UnluckyClimber : UnluckyPlayer
{
    private const int MoveCosts = 40;

    /// <summary>
    /// So much time is skipped when the energy isn't enough for the next game.
    /// </summary>
    private static readonly TimeSpan TicketComes = TimeSpan.FromMinutes(20);

    public UnluckyClimber(int seed)
        : base(seed, static table => table.AddSoloChallenge()) => Start();

    public SoloChallengeSequence Sequence => App.Get<SoloChallengeManager>().EarliestActiveMiniLaddersSequence!;

    /// <summary>What waits to be opened, and what should.</summary>
    public (int Found, int Earned) Boxes =>
        (
            App.Get<MysteryBoxManager>().GetUnclaimedMysteryBoxes().Count(),
            Sequence.IntervalRewards.Count(reward => reward.StarGoal <= Sequence.MasteryProgress)
                + Sequence.LatestCompletedLadderIndex
                + 1
        );

    /// <inheritdoc cref="UnluckyPlayer.Coins"/>
    public (int Shown, int Counted) Boosts =>
        (
            App.Get<PowerupManager>().GetRemainingUses(PowerupType.Tileboost),
            Count(EconomyManager.StoreTileBoostPowerupProductId)
        );

    /// <inheritdoc cref="UnluckyPlayer.Coins"/>
    public (int Shown, int Counted) Ice =>
        (
            App.Get<PowerupManager>().GetRemainingUses(PowerupType.TileFreeze),
            Count(EconomyManager.StoreTileFreezeProductId)
        );

    /// <summary>How many tile boosts the back end has taken, and in how many turns there is one.</summary>
    public (int Taken, int Worked) BoostsUsed =>
        Count(EconomyManager.StoreTileBoostPowerupProductId, static game =>
            game.Moves.SelectMany(static move => move.Data?.PartialMoves ?? [])
                .Concat(
                    // Of a turn that isn't over.
                    game.Data.IntermediateState
                        is { PartialMoves: { } steps } turn
                    && turn.MoveIndex == game.Moves.Count
                        ? steps
                        : []
                )
                .Count(static step => step.Type == PartialMoveType.TileBoostPowerup)
        );

    /// <inheritdoc cref="BoostsUsed"/>
    public (int Taken, int Worked) IceUsed =>
        Count(EconomyManager.StoreTileFreezeProductId, static game =>
            game.Data.ExtraRules?.Sum(static rule => rule.TileFreezeRule?.TileFreezeInfo?.Count ?? 0) ?? 0
        );

    /// <summary>
    /// Sequence reads the same value without a check for null, so it may be used once this is true.
    /// </summary>
    protected override bool IsKnown => App.Get<SoloChallengeManager>().EarliestActiveMiniLaddersSequence is not null;

    /// <summary>Beats so many opponents, as often as it takes.</summary>
    public void Climb(int opponents)
    {
        // The index starts at 0, so three opponents are beaten when it reaches 2. If no game could
        // be had, the loop simply tries again.
        while (Sequence.LatestCompletedGoalIndex < opponents - 1)
            if (FindOrBegin() is { } game)
                Play(game);
        CatchUp();
    }

    protected override void PrepareMode()
    {
        var settings = App.Get<SettingsManager>();
        foreach (
            var needed in (object[])
                [App.Get<ExternalAssetManager>(), App.Get<SoloChallengeUIManager>(), App.Get<TileFreezeManager>()]
        )
            Assert.NotNull(needed);
        // Games would otherwise begin by themselves, while FindOrBegin is meant to choose them.
        settings.SetSettingEnabled(SettingsListItem.SoloChallengeAutostart, false);
    }

    /// <summary>
    /// Does one thing per call. If both helpers are usable, a boost comes in 1 of 2 calls, ice in 1
    /// of 8 (half of the calls, then a quarter of those), and a word in the other 3 of 8. No word
    /// is laid while a payment is under way, and a helper's result isn't awaited.
    /// </summary>
    protected override void PlayTurn()
    {
        var boosts = App.Get<TileBoostManager>();
        var ice = App.Get<TileFreezeManager>();
        if (boosts.IsUsable && Chance.Next(2) == 0)
            _ = boosts.UseOrBuy();
        else if (ice.State == TileFreezeState.Usable && Chance.Next(4) == 0)
            _ = ice.Freeze(new(Chance.Next(11), Chance.Next(11)));
        else if (!App.Get<PowerupManager>().IsPaying.Value)
            PlayWord();
    }

    protected override void AnswerOffer()
    {
        // With fewer coins the offer is left unanswered by this call.
        if (Coins.Shown >= MoveCosts)
            TapOne("Buy");
    }

    private (int Taken, int Worked) Count(string product, Func<StoredGame, int> countIn)
    {
        var (taken, worked) = (0L, 0);
        App.Backend.Do(call =>
        {
            // Uses are entries below zero, so -1 and -2 give 3. Without any entry the sum is null
            // and counts as 0.
            taken = call.Data.Number(
                $"select -sum(count) from ledger where player = {Player.Value} and product = {product} and count < 0"
            ) ?? 0;
            var games = call.Data.All($"select game from seats where player = {Player.Value}", static row =>
                row.GetInt64(0)
            );
            // Goes through all games in which the player has a seat, also finished ones, because
            // the ledger covers them as well.
            worked = games.Sum(game => countIn(call.Feature<GameStore>().Find(call, game)!));
        });
        return ((int)taken, worked);
    }

    private GameModel? FindOrBegin()
    {
        Refresh();
        var solo = App.Get<SoloChallengeManager>();
        // An open game is continued first, so that one whose creation or moves were disturbed
        // isn't left behind for a new one.
        if (solo.GetActiveGameForSequence(Sequence) is { } open)
            return open;
        var (ladder, goal) = (Sequence.LatestUnlockedLadder!, Sequence.LatestPlayableGoal!);
        if (
            !App.Get<EnergyManager>()
                .HasEnoughEnergy(EnergyType.SoloSeriesEnergy, solo.GetEnergyCostForGoal(goal.Index, ladder))
        )
            App.Skip(TicketComes);
        // The result can be null, in which case Climb comes back here after another refresh.
        return Wait(App.Get<SoloChallengeUIManager>().CreateGame(goal.Index, ladder, showGameboard: false));
    }
}
