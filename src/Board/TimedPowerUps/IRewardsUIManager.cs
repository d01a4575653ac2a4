namespace Lexaloo.Board;

/// <summary>Opens prizes before the player's eyes.</summary>
public interface IRewardsUIManager
{
    Task ClaimMysteryBoxAndSurfaceRewards(MysteryBoxModel box);
}
