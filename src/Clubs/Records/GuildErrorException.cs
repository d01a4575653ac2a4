using Brisko.Plenk.Services.Guilds;

namespace Lexaloo.Clubs;

/// <summary>The back end didn't do what a player wanted with a club.</summary>
public sealed class GuildErrorException(GuildError error, string message) : Exception(message)
{
    internal GuildErrorException(GuildsBaseDataResponse answer)
        : this(
            GuildsUtil.GuildErrors.GetValueOrDefault(answer.Code ?? ""),
            $"status = {answer.Status}, code = {answer.Code}, message = {answer.Message}"
        ) { }

    public GuildError GuildError { get; } = error;
}
