using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Json;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>What a badge looks like. Who has it, the profiles say.</summary>
public sealed class BadgeModel : IIdentifiable<int>
{
    public int BadgeID { get; set; }
    public string? ImageName { get; set; }
    public string? Title { get; set; }
    public StringEnum<BadgeType> Type { get; set; }
    public string? ClientConfigs { get; set; }
    public bool IsSeen { get; set; }

    /// <summary>The last cell of a row, which leads to all badges.</summary>
    public bool IsNavigationButton { get; set; }

    public int AssetBundleVersion { get; set; } = 1;

    int IIdentifiable<int>.Identifier => BadgeID;

    public void UpdateBadge(Badge? badge)
    {
        if (badge is null)
            return;
        (BadgeID, ImageName, Title, Type) = (badge.BadgeId, badge.ImageName, badge.Title, badge.Type);
        (ClientConfigs, AssetBundleVersion) = (badge.ClientConfigs, badge.AssetBundleVersion ?? 1);
    }
}
