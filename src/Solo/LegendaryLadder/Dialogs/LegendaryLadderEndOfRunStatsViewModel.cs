using Lexaloo.Simulation;

namespace Lexaloo.Solo;

/// <summary>The run in numbers, and the way to the next one.</summary>
public sealed class LegendaryLadderEndOfRunStatsViewModel
    : LegendaryLadderResultViewModel,
        IEventSubscriber<ChallengesUpdatedEvent>
{
    /// <summary>All the way to the top.</summary>
    public bool PlayerWon => Simulation is { } game && game.WinningPlayerIndex == game.LocalPlayerIndex;

    public string TitleKey => PlayerWon ? "ll_run_top_title" : "ll_run_title";
    public int Score => Simulation?.LocalPlayerScore ?? 0;

    /// <summary>Says why the run is over.</summary>
    public bool HasMissedTarget => !PlayerWon && Score < TargetScore;

    public IReadOnlyList<LegendaryLadderAbility> AccumulatedAbilities => Ladder.AccumulatedAbilities;
    public bool HasAbilities => AccumulatedAbilities.Count > 0;
    public int LevelReached => Ladder.TargetScoresReached;
    public int NumberOfBots => Ladder.NumberOfBots;
    public int BotsDefeated => Ladder.BotsDefeated;
    public bool HasTopScoringWord => Ladder.TopScoringWord is not null;
    public string TopWord => Ladder.TopScoringWord?.Word ?? "";
    public int TopWordScore => Ladder.TopScoringWord?.Score ?? 0;
    public bool IsNextRunFree => Ladder.CanPlayForNothing || Ladder.IsRunOnItsWay;
    public int EntryCost => IsNextRunFree ? 0 : Ladder.EntryCost;

    public void OnPlayAgainClicked() => PlayOn(LegendaryLadderCreateGameSource.EndOfRunStatsScreen);

    public void OnExitClicked() => Leave();

    /// <summary>The next run may have been paid for already.</summary>
    public void OnEvent(ChallengesUpdatedEvent eventData)
    {
        NotifyPropertyChanged(nameof(IsNextRunFree));
        NotifyPropertyChanged(nameof(EntryCost));
    }

    protected override void CountLeaving(GameSimulation simulation) =>
        LegendaryLadderTaxonomy.TrackPlayerDismissesEndOfRunScreen(simulation);

    protected override void Show(GameSimulation simulation)
    {
        Events.Add<ChallengesUpdatedEvent>(this);
        ModelRoot.Find<ISoundSystem>()?.OnAudioEvent(PlayerWon ? "gameWon" : "gameLost");
        LegendaryLadderTaxonomy.TrackPlayerViewsEndOfRunScreen(simulation);
    }
}
