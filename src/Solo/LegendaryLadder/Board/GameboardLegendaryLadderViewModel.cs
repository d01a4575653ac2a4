/*
 * Adapts the bot's board to the ladder: it picks the bot's picture by goal, decides when the game
 * has expired, and leaves through the ladder's own UI manager. It also listens for changes of the
 * simulation and reports to tracking what abilities did to a move.
 */
using Lexaloo.Simulation;

namespace Lexaloo.Solo;

/// <summary>The board of a game on the ladder.</summary>
public sealed class GameboardLegendaryLadderViewModel : BotGameboardViewModel, IEventSubscriber<SimulationChangedEvent>
{
    public override string BotPicKey => LegendaryLadderThemeHelper.GetBotPicKeyForGoal(Game?.GameData.GoalIndex ?? 0);

    /// <summary>
    /// A game without a challenge never expires here. One whose challenge can't be found any more
    /// counts as expired, just like one whose challenge says so.
    /// </summary>
    protected override bool IsExpired =>
        Game?.GameData.ChallengeId is { } challenge
        && ModelRoot.ChallengesManager.GetChallengeById(challenge) is not { IsExpired: false };

    public void OnEvent(SimulationChangedEvent eventData)
    {
        // Other reasons for a change carry no new move, and tracking them would count a move
        // twice.
        if (
            eventData.SimulationUpdateReason
            is not (SimulationUpdateReason.PlayerMadeMove or SimulationUpdateReason.OpponentMadeMove)
        )
            return;
        LegendaryLadderTaxonomy.TrackAbilityAppliedToMove(eventData.Simulation);
        // The rack is filled up only then.
        if (eventData.SimulationUpdateReason == SimulationUpdateReason.PlayerMadeMove)
            LegendaryLadderTaxonomy.TrackIfSimmerAffectsTiles(eventData.Simulation);
    }

    protected override void SayGoodbye() => ModelRoot.LegendaryLadderUIManager.Leave();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<SimulationChangedEvent>(this);
    }
}
