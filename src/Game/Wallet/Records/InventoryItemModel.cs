using Lexaloo.Common.Time;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>How many the player has of a product, and until when.</summary>
public sealed class InventoryItemModel(string productIdentifier)
{
    public string ProductIdentifier { get; } = productIdentifier;

    public int Uses { get; set; }

    /// <summary>A date, or seconds of Unix time.</summary>
    public string? Expires { get; set; }

    public string? CreatedAt { get; set; }

    public string? ExpiresIn { get; set; }

    /// <summary>What can't be read never ends.</summary>
    [JsonIgnore]
    public bool IsExpired => TimeUtils.TryParseTimestamp(Expires, out var end) && TimeUtils.ServerUnix() >= end;

    /// <param name="unsentUses">Those without an answer, which the back end may know all the same.</param>
    /// <returns>Whether anything is different now.</returns>
    public bool Update(InventoryItemResponse told, int unsentUses)
    {
        var most = Math.Max(0, told.Uses);
        var uses = Math.Clamp(Uses, Math.Max(0, most - unsentUses), most);
        if ((uses, told.Expires, told.CreatedAt, told.ExpiresIn) == (Uses, Expires, CreatedAt, ExpiresIn))
            return false;
        (Uses, Expires, CreatedAt, ExpiresIn) = (uses, told.Expires, told.CreatedAt, told.ExpiresIn);
        return true;
    }
}
