namespace Lexaloo.Game;

/// <summary>A surprise that waits for the player.</summary>
/// <param name="IsAcknowledged">Whether he has seen that it waits.</param>
public sealed record MysteryBoxModel(ClaimableItemModel Claimable, bool IsAcknowledged)
{
    public long Id => Claimable.Id;
}
