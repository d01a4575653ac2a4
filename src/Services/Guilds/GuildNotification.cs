using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Guilds;

/// <summary>Something has changed in a guild.</summary>
/// <param name="PlayerId">Whom it is about; none when it is about the guild.</param>
/// <param name="Time">In seconds of Unix time.</param>
public sealed record GuildNotification(GuildNotificationType Type, GuildId GuildId, Pid PlayerId, long Time)
{
    /// <summary>Who invites.</summary>
    public Pid Sender { get; init; }

    /// <summary>The one that was given or taken, also when only the app knows it.</summary>
    public string? Role { get; init; }

    public GuildMemberView? Member { get; init; }

    public GuildAttributes? Attributes { get; init; }

    /// <summary>What has changed of the rest.</summary>
    public Dictionary<string, object?> Settings { get; init; } = [];
}
