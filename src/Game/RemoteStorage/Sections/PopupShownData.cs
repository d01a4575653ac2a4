using Brisko.ObservableFramework;
using Newtonsoft.Json;

namespace Lexaloo.Game;

public sealed class PopupShownData : StoredRecord
{
    [JsonProperty("firstShownTime")]
    public Observable<long> FirstShownTimeMS { get; } = new(0);

    [JsonProperty("lastShownTime")]
    public Observable<long> LastShownTimeMS { get; } = new(0);
    public Observable<long> ShownCount { get; } = new(0);
}
