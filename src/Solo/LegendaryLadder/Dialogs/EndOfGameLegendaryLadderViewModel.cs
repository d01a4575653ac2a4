using Lexaloo.Simulation;

namespace Lexaloo.Solo;

/// <summary>A level is won, and the next one waits.</summary>
public sealed class EndOfGameLegendaryLadderViewModel : LegendaryLadderGameDialogViewModel, IBackButtonHandler
{
    private GameSimulation? _simulation;

    /// <summary>The opponent has fewer points.</summary>
    public bool WonBonus => LocalPlayerScore > OpponentScore;

    public string BodyKey => WonBonus ? "ll_won_beaten" : "ll_won_not_beaten";

    public int LocalPlayerScore => _simulation?.LocalPlayerScore ?? 0;
    public int OpponentScore => _simulation?.OpponentScore ?? 0;
    public int NextLevel => Level + 1;
    public int NextTargetScore => Ladder.GetGameTargetScore(GoalIndex + 1);
    public int NextMoves => Ladder.GetGameMoves(GoalIndex + 1);
    public string NextOpponentName => NameOf(GoalIndex + 1);
    public string NextBotPicKey => LegendaryLadderThemeHelper.GetBotPicKeyForGoal(GoalIndex + 1);

    public void OnNextGameClicked()
    {
        LegendaryLadderTaxonomy.TrackPlayerClicksEndOfGameScreenCta(_simulation!);
        if (Ladder.IsChallengeActive)
            ModelRoot
                .LegendaryLadderUIManager.Play(LegendaryLadderCreateGameSource.EndOfGameScreen)
                .DoNotAwait(Log<EndOfGameLegendaryLadderViewModel>.Instance);
        else
            OnLeaveClicked();
    }

    public void OnLeaveClicked()
    {
        LegendaryLadderTaxonomy.TrackPlayerExitsEndOfGameScreen(_simulation!);
        Close();
        ModelRoot.LegendaryLadderUIManager.GoToLadder();
    }

    public bool OnBackButton()
    {
        OnLeaveClicked();
        return true;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _simulation!) || _simulation.Game is not GameModel game)
            return;
        Take(game);
        base.InitializeInternal(parent, data);
        ModelRoot.Find<ISoundSystem>()?.OnAudioEvent("gameWon");
        LegendaryLadderTaxonomy.TrackPlayerViewsEndOfGameScreen(_simulation);
        if (!WonBonus)
            LegendaryLadderTaxonomy.TrackPlayerSeesEndOfGameScreenTooltip(_simulation);
    }
}
