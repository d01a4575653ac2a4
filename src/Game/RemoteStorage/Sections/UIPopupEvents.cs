/*
 * Popup history under "Screen.PopupEvents": trigger times and shown records, both by string key,
 * with an order number and a migration flag beside them.
 */
using Brisko.ObservableFramework;
using Lexaloo.Common.Observables;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class UIPopupEvents : SubModel
    {
        public ObservableDictionary<string, long> LastTriggerTime { get; } = [];
        public Observable<bool> MigratedNonNewUser { get; } = new(false);
        public Observable<long> PopupOrder { get; } = new(0);
        public NestedObservableDictionary<string, PopupShownData> ShownPopup { get; } = [];
    }
}
