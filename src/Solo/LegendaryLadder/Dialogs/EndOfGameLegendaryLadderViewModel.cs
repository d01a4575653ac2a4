using Lexaloo.Simulation;

namespace Lexaloo.Solo;

/// <summary>A level is won, and the next one waits.</summary>
public sealed class EndOfGameLegendaryLadderViewModel : LegendaryLadderResultViewModel
{
    /// <summary>The opponent has fewer points.</summary>
    public bool WonBonus => LocalPlayerScore > OpponentScore;

    public string BodyKey => WonBonus ? "ll_won_beaten" : "ll_won_not_beaten";

    public int LocalPlayerScore => Simulation?.LocalPlayerScore ?? 0;
    public int OpponentScore => Simulation?.OpponentScore ?? 0;
    public int LevelsRemaining => Ladder.NumberOfBots - Level;
    public int NextLevel => Level + 1;
    public int NextTargetScore => Ladder.GetGameTargetScore(GoalIndex + 1);
    public int NextMoves => Ladder.GetGameMoves(GoalIndex + 1);
    public string NextOpponentName => NameOf(GoalIndex + 1);
    public string NextBotPicKey => LegendaryLadderThemeHelper.GetBotPicKeyForGoal(GoalIndex + 1);

    public void OnNextGameClicked()
    {
        LegendaryLadderTaxonomy.TrackPlayerClicksEndOfGameScreenCta(Simulation!);
        PlayOn(LegendaryLadderCreateGameSource.EndOfGameScreen);
    }

    public void OnLeaveClicked() => Leave();

    protected override void CountLeaving(GameSimulation simulation) =>
        LegendaryLadderTaxonomy.TrackPlayerExitsEndOfGameScreen(simulation);

    protected override void Show(GameSimulation simulation)
    {
        ModelRoot.Find<ISoundSystem>()?.OnAudioEvent("gameWon");
        LegendaryLadderTaxonomy.TrackPlayerViewsEndOfGameScreen(simulation);
        if (!WonBonus)
            LegendaryLadderTaxonomy.TrackPlayerSeesEndOfGameScreenTooltip(simulation);
    }
}
