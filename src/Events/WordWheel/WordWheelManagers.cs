/*
 * Makes the two word wheel managers reachable as properties of ModelRoot and registers how each is
 * built. WordWheelManager holds the wheels' state, and WordWheelUIManager takes it as its first
 * dependency. The box icon is chosen by asking the UI manager whether the box has been opened.
 */
using Lexaloo.Board;
using Lexaloo.Simulation.Words;
using Lexaloo.Store;

namespace Lexaloo.Events;

public static class WordWheelManagers
{
    extension(ModelRoot root)
    {
        public WordWheelManager WordWheelManager => root.Get<WordWheelManager>();
        public WordWheelUIManager WordWheelUIManager => root.Get<WordWheelUIManager>();

        /// <summary>Open once the player has got what was in it.</summary>
        public IAssetRef<object>? WordWheelBoxIcon =>
            root.WordWheelUIManager.IsBoxOpen
                ? root.GetOpenIconOfBox(WordWheelUIManager.Box)
                : root.GetIconOfBox(WordWheelUIManager.Box);
    }

    /// <summary>
    /// Both factories take what they need from the root. The ads manager is the exception: the
    /// method Find itself is passed, not its result, so the lookup happens when an unpaid wheel
    /// ends and may then give null.
    /// </summary>
    public static ManagerTable AddWordWheel(this ManagerTable table) =>
        table
            .Add(static root => new WordWheelManager(
                new CasualGameService(root.Get<Outbox>()),
                root.ChallengesManager,
                root.EconomyManager,
                root.Get<DictionaryFolder>(),
                root.ExvoManager,
                root.RemoteStorageManager,
                root.Plenk.Get<Random>(),
                root.RealtimeScheduler,
                root.IsOnline,
                root.Get<Outbox>()
            ))
            .Add(static root => new WordWheelUIManager(
                root.WordWheelManager,
                root.DialogManager,
                root.NavigationManager,
                root.DeepLinkManager,
                root.MysteryBoxManager,
                root.RewardsUIManager,
                root.EconomyManager,
                root.WatchToEarnUIManager,
                root.LocalNotificationManager,
                root.Find<IAdsManager>
            ));
}
