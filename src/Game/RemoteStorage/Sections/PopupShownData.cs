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

    /// <summary>The player went back before he could read it. Then it doesn't count as shown, once.</summary>
    public Observable<bool> WasMissed { get; } = new(false);
}
