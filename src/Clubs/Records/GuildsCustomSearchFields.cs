namespace Lexaloo.Clubs;

/// <summary>What kind of club a player looks for.</summary>
public sealed record GuildsCustomSearchFields
{
    public GuildInviteStatus? InviteStatus { get; init; }

    /// <summary>0 for any.</summary>
    public int MinMemberCount { get; init; }

    /// <inheritdoc cref="MinMemberCount"/>
    public int MaxMemberCount { get; init; }

    /// <summary>A country.</summary>
    public string? Region { get; init; }

    /// <summary>How many of them leave clubs out.</summary>
    public int CountFilters(int mostMembers) =>
        (InviteStatus is null ? 0 : 1)
        + (Region is null ? 0 : 1)
        + (MinMemberCount > 1 ? 1 : 0)
        + (MaxMemberCount > 0 && MaxMemberCount < mostMembers ? 1 : 0);
}
