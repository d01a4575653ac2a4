namespace Lexaloo.App;

/// <summary>The kinds of pictures that come from elsewhere.</summary>
public enum TextureAssetType
{
    Invalid = 0,
    SocialPicture = 1,
    ProfileFrame = 2,
    Tileset = 3,
    TilesetPaint = 4,
    TilesetMeldPattern = 5,
    Tileset3D = 6,
    Badge = 7,
    Sticker = 8,
    Marketing = 9,
    Seasonal = 10,
    SoloChallenge = 11,
    GuildShieldIcon = 12,
    AchievementsIcon = 13,
    OffersIcon = 14,
    OffersFeatureCarouselBackground = 15,
}
