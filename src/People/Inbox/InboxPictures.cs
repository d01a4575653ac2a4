/*
 * Finds the picture for a message by trying its sources in order until one gives a reference. Of
 * and OfAnnouncement end at a thumbnail chosen by message type, while GroundOf has no such
 * fallback and may give null. FromText reads the textual forms: a tileset name, a guild shield or
 * an absolute address.
 */
using System.Text.RegularExpressions;

namespace Lexaloo.People;

/// <summary>What a message names as its picture.</summary>
internal static partial class InboxPictures
{
    private const string TilesetPrefix = "Tileset:";

    /// <summary>Those of the game, by the keys that messages name.</summary>
    private static readonly Dictionary<string, string> Own = new()
    {
        ["qpe_thumbnail"] = "qpe",
        ["streaks_thumbnail"] = "streaks",
        ["word_wheel_thumbnail"] = "word_wheel",
        ["image_inbox_thumbnail_vadev_ideve"] = "vadev_ideve",
        ["image_inbox_thumbnail_legendary_ladder"] = "legendary_ladder",
    };

    /// <summary>
    /// A key found in Own wins over everything else the message carries; a missing or unknown key
    /// goes on to the address, then the URL text, then the thumbnail.
    /// </summary>
    public static IAssetRef? Of(InboxMessageModel message) =>
        message.LocalImageKey is { } key && Own.TryGetValue(key, out var own)
            ? Thumbnail(own)
            : AssetRef.Of(message.Data.ImageAddress)
                ?? FromText(message, message.ImageUrl)
                ?? Thumbnail(
                    message.Type switch
                    {
                        InboxMessageType.Reward => "reward",
                        InboxMessageType.IAP => "coin_iap",
                        _ => "generic",
                    }
                );

    public static IAssetRef? OfAnnouncement(InboxMessageModel message) =>
        FromText(message, message.Data.AnnouncementImageUrl?.GetLocalizedString()) ?? Of(message);

    public static IAssetRef? GroundOf(InboxMessageModel message) =>
        AssetRef.Of(message.Data.BackgroundImageAddress) ?? FromText(message, message.BackgroundImageUrl);

    /// <summary>A picture of the network, or of another feature.</summary>
    public static IAssetRef? FromText(InboxMessageModel message, string? text)
    {
        if (string.IsNullOrEmpty(text))
            return null;
        // What follows the prefix is the name, so "Tileset:autumn" asks for "autumn".
        if (text.StartsWith(TilesetPrefix, StringComparison.Ordinal))
            return new ExternalTextureRef(text[TilesetPrefix.Length..], TextureAssetType.Tileset);
        // The shield's name stands between dollar signs: "guilds/$owl$" gives "owl". Without such
        // a pair the text is still tried as an address.
        if (text.Contains("guilds", StringComparison.Ordinal) && Shield.Match(text) is { Success: true } shield)
            return new ExternalTextureRef(shield.Groups[1].Value, TextureAssetType.GuildShieldIcon);
        // Null lets Of and OfAnnouncement go on to their next source, so an unusable text costs
        // them a warning and not the picture.
        if (
            text.EndsWith("webp", StringComparison.OrdinalIgnoreCase)
            || !Uri.TryCreate(text, UriKind.Absolute, out var uri)
        )
        {
            Log<InboxMessageModel>.Warn("The message {0} names {1}, which is no picture", message.Id, text);
            return null;
        }
        return new DirectUriRef<Sprite>(uri, TextureAssetType.Marketing);
    }

    [GeneratedRegex(@"\$(\w+)\$")]
    private static partial Regex Shield { get; }

    private static AssetRef<object>? Thumbnail(string name) => AssetRef.Of($"pictures/inbox/{name}");
}
