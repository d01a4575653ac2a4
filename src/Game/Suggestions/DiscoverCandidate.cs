using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>A card among the suggestions.</summary>
/// <param name="UserModel">None for one that leaves the choice to the game.</param>
public sealed record DiscoverCandidate(SourceType SourceSet, UserModel? UserModel = null)
{
    public static DiscoverCandidate PickMyMatch { get; } = new(SourceType.PickMyMatch);

    /// <summary>Leads to friends who may play too.</summary>
    public static DiscoverCandidate FacebookConnect { get; } = new(SourceType.FacebookConnect);

    /// <summary>Leads to friends who don't play yet.</summary>
    public static DiscoverCandidate Invite { get; } = new(SourceType.Invite);
}
