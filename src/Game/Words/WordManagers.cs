/*
 * Hooks the word managers into the model root: AddWords puts a factory for each into the manager
 * table, and the extension properties fetch them from the root by type.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Grpc;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class WordManagers
{
    extension(ModelRoot root)
    {
        public DictionaryManager DictionaryManager => root.Get<DictionaryManager>();
        public WotdManager WotdManager => root.Get<WotdManager>();
    }

    /// <summary>
    /// The speaker and the takeover are passed as lookups, not as results, so each is searched for
    /// when a manager asks and not when it is built.
    /// </summary>
    public static ManagerTable AddWords(this ManagerTable table) =>
        table
            .Add(static root => new DictionaryManager(
                root.ConfigManager,
                root.ExvoManager,
                new DictionaryService(root.Plenk.Get<IQSRService>()),
                root.Plenk.Get<IGrpcClientFactory>(),
                root.Plenk.Get<PreferencesBase>(),
                root.Find<IWordSpeaker>
            ))
            .Add(static root => new WotdManager(
                root.ConfigManager,
                root.DictionaryManager,
                root.SettingsManager,
                root.ExvoManager,
                root.LocalNotificationManager,
                root.DeepLinkManager,
                root.Find<IWotdTakeover>,
                root.RealtimeScheduler
            ));
}
