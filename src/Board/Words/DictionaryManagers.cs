using Brisko.Core.Net;

namespace Lexaloo.Board;

public static class DictionaryManagers
{
    extension(ModelRoot root)
    {
        public DictionaryUIManager DictionaryUIManager => root.Get<DictionaryUIManager>();
    }

    public static ManagerTable AddDictionary(this ManagerTable table) =>
        table
            .Add(static root => new WordRecordings(root.Plenk.Get<WebClientBase>(), root.Find<SoundSystem>))
            .Add(static root => new DictionaryUIManager(
                root.DialogManager,
                root.GameboardManager,
                root.DictionaryManager
            ));
}
