using Lexaloo.Simulation;

namespace Lexaloo.Solo;

/// <summary>How a game on the ladder has ended. The player goes on with the next one, or back to the ladder.</summary>
public abstract class LegendaryLadderResultViewModel : LegendaryLadderGameDialogViewModel, IBackButtonHandler
{
    protected GameSimulation? Simulation { get; private set; }

    public bool OnBackButton()
    {
        Leave();
        return true;
    }

    protected void PlayOn(LegendaryLadderCreateGameSource source)
    {
        if (Ladder.IsChallengeActive)
            ModelRoot.LegendaryLadderUIManager.Play(source).DoNotAwait(Log<LegendaryLadderResultViewModel>.Instance);
        else
            Leave();
    }

    protected void Leave()
    {
        CountLeaving(Simulation!);
        Close();
        ModelRoot.LegendaryLadderUIManager.GoToLadder();
    }

    protected abstract void CountLeaving(GameSimulation simulation);

    /// <summary>The game is there.</summary>
    protected abstract void Show(GameSimulation simulation);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out GameSimulation simulation) || simulation.Game is not GameModel game)
            return;
        Simulation = simulation;
        Take(game);
        base.InitializeInternal(parent, data);
        Show(simulation);
    }
}
