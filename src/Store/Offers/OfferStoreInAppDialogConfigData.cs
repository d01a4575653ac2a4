using Newtonsoft.Json;

namespace Lexaloo.Store;

/// <summary>A dialog that tells of an offer.</summary>
public sealed class OfferStoreInAppDialogConfigData : InAppDialogDataBase
{
    /// <summary>It may come once in each such stretch of the offer's time; 0 for once in all.</summary>
    [JsonProperty("surface_every_x_window_minutes")]
    public int SurfaceEveryXWindowMinutes { get; set; }
}
