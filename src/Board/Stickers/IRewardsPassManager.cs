namespace Lexaloo.Board;

/// <summary>A season's pass with its prizes. Without one there is nothing to earn.</summary>
public interface IRewardsPassManager
{
    /// <summary>The products, in their order. It tells of others by <see cref="MyProfileInventoryEvents"/>.</summary>
    IEnumerable<string> StickerRewards { get; }

    /// <summary>Those for players' pictures.</summary>
    IEnumerable<string> FrameRewards { get; }

    /// <summary>The player has bought the gold pass of this season.</summary>
    bool HasVipForCurrentSeason { get; }

    /// <summary>Whether a season runs is known only then.</summary>
    Task WhenSeasonKnown { get; }

    /// <summary>Passes are sold only as long as the player can use them; all else isn't the season's matter.</summary>
    bool IsForSale(string package);

    /// <summary>Until the season ends.</summary>
    long TimeLeftInCurrentSeason { get; }

    /// <summary>The player has earned it, and not taken it yet.</summary>
    bool DetermineProductIsClaimable(string productId);
}
