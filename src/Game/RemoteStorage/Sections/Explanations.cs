using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class Explanations : SubModel
    {
        /// <summary>By the manager that remembers them, and its member for that.</summary>
        public ObservableDictionary<string, bool> Seen { get; } = [];
    }
}
