namespace Lexaloo.Store;

/// <summary>Where the player was offered coins for banners.</summary>
public enum EnableBannerAdsOfferSource
{
    /// <summary>A link.</summary>
    IAD,
    Inbox,
    Store,
}
