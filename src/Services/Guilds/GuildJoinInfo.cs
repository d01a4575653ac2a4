using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Guilds;

/// <summary>Somebody wants to join a guild, or is invited into one, and nobody has answered yet.</summary>
/// <typeparam name="T">The id of the guild in a player's list, and that of the player in a guild's.</typeparam>
/// <param name="CreatedTimestamp">In seconds of Unix time.</param>
public sealed record GuildJoinInfo<T>(T Id, long CreatedTimestamp, Pid? InviterPlayerId = null)
    where T : struct;
