/*
 * Registers the sound system and its helpers as factories in the manager table. SoundSystem and
 * SoundSystemManager both ask the root for the same SoundAssetLoader type: the manager waits on it
 * for the audio group, and the system then takes its mixer and clips from it. The extension
 * properties are shortcuts to the registered managers.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Ui;

public static class SoundManagers
{
    // Which recording is heard needs no surprise: each run goes the same way.
    private const int Seed = 1;

    extension(ModelRoot root)
    {
        public SoundSystem SoundSystem => root.Get<SoundSystem>();
        public HapticsManager HapticsManager => root.Get<HapticsManager>();
    }

    public static ManagerTable AddSounds(this ManagerTable table) =>
        table
            .Add(static _ => new SoundAssetLoader())
            .Add(static root => new SoundSystem(
                new SoundDatabase(root.Plenk.Get<IProtoDatabase>()),
                root.Get<SoundAssetLoader>(),
                new Random(Seed)
            ))
            .Add(static root => new SoundSystemManager(
                root.SoundSystem,
                root.Get<SoundAssetLoader>(),
                root.SettingsManager
            ))
            .Add(static root => new HapticsManager(root.Get<ExvoManager>()));
}
