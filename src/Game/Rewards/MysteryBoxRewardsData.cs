using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>All that somebody got at once, a line for each product.</summary>
public sealed class MysteryBoxRewardsData
{
    /// <summary>Shown together.</summary>
    public List<MysteryBoxNormalReward> NormalRewards { get; } = [];

    public List<MysteryBoxSpecialReward> SpecialRewards { get; } = [];

    /// <summary>What was claimed, in the back end's words.</summary>
    public List<ClaimableItemResponse> ClaimableItems { get; } = [];

    public bool IsEmpty => NormalRewards.Count + SpecialRewards.Count == 0;

    /// <summary>Takes out what is shown elsewhere.</summary>
    public List<MysteryBoxNormalReward> Take(Predicate<MysteryBoxNormalReward> isElsewhere)
    {
        List<MysteryBoxNormalReward> taken = [.. NormalRewards.Concat(SpecialRewards).Where(one => isElsewhere(one))];
        NormalRewards.RemoveAll(taken.Contains);
        SpecialRewards.RemoveAll(taken.Contains);
        return taken;
    }
}
