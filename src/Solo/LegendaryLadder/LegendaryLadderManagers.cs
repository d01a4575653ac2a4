/*
 * Registers what the ladder needs in the manager table and gives the model root short ways to two
 * of its managers. AddLegendaryLadder hands over a factory for each part, and each factory takes
 * its collaborators from the root it is given. The last one makes the opponent, the board mode and
 * the UI manager together, as they share one opponent.
 */
using Brisko.Content.QLocalization;
using Lexaloo.Simulation;

namespace Lexaloo.Solo;

public static class LegendaryLadderManagers
{
    extension(ModelRoot root)
    {
        // Both properties ask the root at each access and keep nothing themselves.
        public LegendaryLadderManager LegendaryLadderManager => root.Get<LegendaryLadderManager>();
        public LegendaryLadderUIManager LegendaryLadderUIManager => root.Get<LegendaryLadderUIManager>();
    }

    public static ManagerTable AddLegendaryLadder(this ManagerTable table)
    {
        // LegendaryLadderManager casts the active challenge to this model. A challenge made as
        // another type would read there as null, so ChallengeId would be 0 and the ladder
        // inactive.
        ChallengeModels.Add(ChallengeType.LegendaryLadderChallenge, static () => new LegendaryLadderChallengeModel());
        // The service and the manager both take the root's Outbox, as IsRunOnItsWay and the
        // handlers for late answers work on it. The content system gets root.Find as a method, so
        // it looks the manager up when it needs it and not while it is made.
        return table
            .Add(static root => new LegendaryLadderManager(
                new LegendaryLadderService(root.Get<Outbox>()),
                root.ChallengesManager,
                root.FeatureProgressionManager,
                root.PlayerStatsManager,
                root.EconomyManager,
                root.GamesManager,
                root.UserManager,
                root.MysteryBoxManager,
                root.RealtimeScheduler,
                root.Get<Outbox>()
            ))
            .Add(static root =>
                root.RegisterThemedSystem(
                    new LegendaryLadderDLCSystem(root.ThemedAssetService, root.Find<LegendaryLadderManager>)
                )
            )
            .Add(static root => new LegendaryLadderPlaces(
                root.LegendaryLadderManager,
                root.Get<LegendaryLadderDLCSystem>(),
                root.DialogManager,
                root.Plenk.Get<TranslatorBase>()
            ))
            .Add(static root => new LegendaryLadderNews(
                root.LegendaryLadderManager,
                root.LegendaryLadderUIManager,
                root.Get<LegendaryLadderDLCSystem>(),
                root.InboxManager
            ))
            .Add(static root =>
            {
                // One opponent goes to both the board mode and BotTurns, so what it keeps is
                // common to both. Its Random is its own, seeded with a draw from the shared one.
                var opponent = new LegendaryLadderOpponent(
                    root.GameboardManager,
                    root.MovesManager,
                    root.PlayerStatsManager,
                    root.LegendaryLadderManager,
                    root.ExvoManager,
                    new Random(root.Plenk.Get<Random>().Next())
                );
                // The board mode is added while the UI manager is being made, so GameUIManager has
                // it from this factory only once that has run.
                root.GameUIManager.AddMode(GameType.LegendaryLadder, MakeBoardMode(root, opponent));
                return new LegendaryLadderUIManager(
                    root.LegendaryLadderManager,
                    root.DialogManager,
                    root.NavigationManager,
                    root.GameUIManager,
                    root.RewardsUIManager,
                    root.FTUEUIManager,
                    new BotTurns(opponent, root.GamesManager, root.GameboardManager, root.IsOnline)
                );
            });
    }

    /// <summary>
    /// The UI manager is passed as a function because this runs inside the factory that makes it.
    /// Asking the root for it directly would ask for something that doesn't exist yet.
    /// </summary>
    private static LegendaryLadderBoardMode MakeBoardMode(ModelRoot root, LegendaryLadderOpponent opponent) =>
        new(
            root.DialogManager,
            BotBoardTools.Of(root),
            root.LegendaryLadderManager,
            () => root.LegendaryLadderUIManager,
            opponent,
            root.EconomyManager,
            root.Plenk.Get<TranslatorBase>()
        );
}
