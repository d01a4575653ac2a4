/*
 * Makes the board's helper managers reachable from a ModelRoot and tells a ManagerTable how to
 * build them. AddHelpers registers one factory per manager, and the extension properties look the
 * same types up again with Get. The factories read their arguments through such properties too, so
 * a UI manager is handed the rules manager found under the same root. A new helper therefore needs
 * a factory here and, if other code is to reach it by name, a property as well.
 */
using Lexaloo.Simulation.Words;

namespace Lexaloo.Board;

/// <summary>What helps players on the board.</summary>
public static class HelperManagers
{
    /// <summary>
    /// Each property is a plain lookup by type, and nothing is cached here. The type asked for has
    /// to be the one that a factory in AddHelpers produces, because the lookup has nothing else to
    /// go by. Reading one of them inside a factory makes that manager depend on the other.
    /// </summary>
    extension(ModelRoot root)
    {
        public TimedPowerUpManager TimedPowerUpManager => root.Get<TimedPowerUpManager>();
        public SwapPlusManager SwapPlusManager => root.Get<SwapPlusManager>();
        public WordClueManager WordClueManager => root.Get<WordClueManager>();
        public WordRadarManager WordRadarManager => root.Get<WordRadarManager>();
        public HindSightManager HindSightManager => root.Get<HindSightManager>();
        public WordStrengthManager WordStrengthManager => root.Get<WordStrengthManager>();
        public WordStrengthUIManager WordStrengthUIManager => root.Get<WordStrengthUIManager>();
        public WordClueUIManager WordClueUIManager => root.Get<WordClueUIManager>();
        public WordRadarUIManager WordRadarUIManager => root.Get<WordRadarUIManager>();
        public TileFreezeManager TileFreezeManager => root.Get<TileFreezeManager>();
        public TileBoostManager TileBoostManager => root.Get<TileBoostManager>();
        public SwapPlusUIManager SwapPlusUIManager => root.Get<SwapPlusUIManager>();
        public HindSightUIManager HindSightUIManager => root.Get<HindSightUIManager>();
    }

    /// <summary>
    /// The static lambdas capture nothing and take all they need from the root they are given. A
    /// manager from this list that another one takes stands above its taker, as WordStrengthManager
    /// does before WordStrengthUIManager; the dependencies must not form a circle. Arguments such
    /// as root.Find&lt;ISceneOffers&gt; are functions, so that lookup waits until the manager calls
    /// them, whereas HindSightManager gets root.WordFinderManager read at once. TileBoostManager
    /// has its own Random, seeded with a single draw from the shared one, so its later draws don't
    /// advance the shared sequence.
    /// </summary>
    public static ManagerTable AddHelpers(this ManagerTable table) =>
        table
            .Add(static root => new TimedPowerUpManager(
                root.PowerupManager,
                root.UserManager,
                root.MysteryBoxManager,
                () => root.Find<IRewardsUIManager>()
            ))
            .Add(static root => new SwapPlusManager(
                root.ExvoManager,
                root.EconomyManager,
                root.PowerupManager,
                root.GameboardManager,
                root.GamesManager,
                root.MovesManager
            ))
            .Add(static root => new WordClueManager(
                root.ExvoManager,
                root.PowerupManager,
                root.GameboardManager,
                root.GamesManager,
                root.PlayerStatsManager,
                root.Get<DictionaryFolder>(),
                () => root.WordFinderManager
            ))
            .Add(static root => new WordRadarManager(
                root.ExvoManager,
                root.PowerupManager,
                root.GameboardManager,
                root.GamesManager,
                root.TimedPowerUpManager
            ))
            .Add(static root => new HindSightManager(
                root.Plenk.Get<IProtoDatabase>(),
                root.PowerupManager,
                root.GameboardManager,
                root.GamesManager,
                root.WordFinderManager,
                root.Get<DictionaryFolder>(),
                root.RemoteStorageManager,
                root.RealtimeScheduler
            ))
            .Add(static root => new WordStrengthManager(
                root.ExvoManager,
                root.GameboardManager,
                root.EconomyManager,
                root.RemoteStorageManager,
                root.RealtimeScheduler,
                root.Find<ISceneOffers>
            ))
            .Add(static root => new WordStrengthUIManager(
                root.WordStrengthManager,
                root.DialogManager,
                root.EconomyManager,
                root.GameboardManager,
                root.Find<ISceneOffers>
            ))
            .Add(static root => new WordClueUIManager(
                root.PowerupManager,
                root.WordClueManager,
                root.ExvoManager,
                root.EconomyManager,
                root.TimedPowerUpManager
            ))
            .Add(static root => new WordRadarUIManager(
                root.PowerupManager,
                root.WordRadarManager,
                root.ExvoManager,
                root.GameboardManager,
                root.RemoteStorageManager
            ))
            .Add(static root => new SwapPlusUIManager(
                root.PowerupManager,
                root.SwapPlusManager,
                root.ExvoManager,
                root.GameboardManager,
                root.DialogManager
            ))
            .Add(static root => new HindSightUIManager(root.PowerupManager, root.HindSightManager))
            .Add(static root => new TileBoostManager(
                root.PowerupManager,
                root.GameboardManager,
                new Random(root.Plenk.Get<Random>().Next())
            ))
            .Add(static root => new TileFreezeManager(
                root.PowerupManager,
                root.GameboardManager,
                root.GamesManager,
                root.FtueFlagManager,
                root.ExvoManager
            ));
}
