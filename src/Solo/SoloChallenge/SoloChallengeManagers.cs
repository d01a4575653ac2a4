/*
 * Puts the solo challenges into the game's table of managers and gives the root short names for
 * two of them. AddSoloChallenge registers the models for both challenge types at once, but the
 * managers only as factories that run later with a root. A factory takes what it needs from that
 * root, so the order of the entries doesn't matter, as long as what it reads is in the table when
 * it runs. The factory of the UI manager also adds the board mode for solo games, which shares its
 * opponent with the bot's turns.
 */
using Brisko.Content.QLocalization;
using Lexaloo.Clubs;
using Lexaloo.Simulation;

namespace Lexaloo.Solo;

public static class SoloChallengeManagers
{
    /// <summary>
    /// A read goes through root.Get, so it needs a root whose table went through AddSoloChallenge.
    /// </summary>
    extension(ModelRoot root)
    {
        public SoloChallengeManager SoloChallengeManager => root.Get<SoloChallengeManager>();
        public SoloChallengeUIManager SoloChallengeUIManager => root.Get<SoloChallengeUIManager>();
    }

    public static ManagerTable AddSoloChallenge(this ManagerTable table)
    {
        // A single ladder and a whole sequence use the same model class. The factory makes a new
        // model per call, so that no two challenges share what they remember.
        ChallengeModels.Add(ChallengeType.SoloSeries, static () => new SoloChallengeModel());
        ChallengeModels.Add(ChallengeType.SoloSeriesSequence, static () => new SoloChallengeModel());
        return table
            .Add(static root =>
            {
                // One opponent serves both the board mode and BotTurns below. It gets a Random of
                // its own, seeded by one draw from the shared one, so that its later draws don't
                // touch the shared generator.
                var opponent = new SoloChallengeOpponent(
                    root.GameboardManager,
                    root.MovesManager,
                    root.PlayerStatsManager,
                    root.SoloChallengeManager,
                    root.ExvoManager,
                    new Random(root.Plenk.Get<Random>().Next())
                );
                // This happens while the UI manager is made, so this code adds no board mode for
                // solo games until something has asked for that manager.
                root.GameUIManager.AddMode(GameType.SoloSeries, MakeBoardMode(root, opponent));
                // ForceUpdateManager is handed over as a function, unlike the others: it is looked
                // up when the function is called, not while this constructor's arguments are
                // gathered.
                return new SoloChallengeUIManager(
                    root.SoloChallengeManager,
                    root.GamesManager,
                    root.UserManager,
                    root.ChallengesManager,
                    root.GameUIManager,
                    root.GameboardManager,
                    root.DialogManager,
                    root.NavigationManager,
                    root.EnergyManager,
                    root.EconomyManager,
                    root.MysteryBoxManager,
                    root.RewardsUIManager,
                    root.ExvoManager,
                    root.SettingsManager,
                    () => root.Find<ForceUpdateManager>(),
                    new BotTurns(opponent, root.GamesManager, root.GameboardManager, root.IsOnline),
                    root.IsOnline
                );
            })
            .Add(static root => new TileBoostHints(
                root.TileBoostManager,
                root.SoloChallengeManager,
                root.GameboardManager,
                root.PowerupManager,
                root.ExvoManager
            ))
            .Add(static root => new SoloChallengeLinks(
                root.DeepLinkManager,
                root.SoloChallengeManager,
                root.SoloChallengeUIManager,
                root.GameUIManager
            ))
            .Add(static root => new SoloChallengeNews(
                root.SoloChallengeManager,
                root.SoloChallengeUIManager,
                root.ChallengesManager,
                root.EnergyManager,
                root.SettingsManager,
                root.InboxManager,
                root.LocalNotificationManager,
                root.DeepLinkManager,
                root.ThemedAssetService
            ))
            .Add(static root => new MainSoloChallengePlaces(root.SoloChallengeManager, root.SoloChallengeUIManager))
            .Add(static root => new FlashSoloChallengePlaces(root.SoloChallengeManager, root.SoloChallengeUIManager))
            .Add(static root => new SoloChallengeTrophies(
                root.GuildsLeaderboardManager,
                root.SoloChallengeManager,
                root.SoloChallengeUIManager,
                root.GamesManager,
                root.GameUIManager
            ))
            .Add(static root =>
                root.RegisterThemedSystem(
                    new SoloChallengeDLCSystem(root.ThemedAssetService, root.Find<SoloChallengeManager>)
                )
            )
            .Add(static root => new SoloChallengeManager(
                root.ExvoManager,
                root.UserManager,
                root.GamesManager,
                root.SettingsManager,
                root.PlayerStatsManager,
                root.ChallengesManager,
                root.FeatureProgressionManager,
                root.EnergyManager,
                root.ConfigManager,
                root.RemoteStorageManager
            ));
    }

    /// <summary>
    /// The opponent comes from the caller, so that the board and BotTurns work with the same one,
    /// while StreakBoost is made here for this mode alone.
    /// </summary>
    private static SoloChallengeBoardMode MakeBoardMode(ModelRoot root, SoloChallengeOpponent opponent) =>
        new(
            root.DialogManager,
            BotBoardTools.Of(root),
            root.SoloChallengeManager,
            opponent,
            root.ChallengesManager,
            root.EconomyManager,
            new StreakBoost(root.SoloChallengeManager, root.TileBoostManager),
            root.Plenk.Get<TranslatorBase>()
        );
}
