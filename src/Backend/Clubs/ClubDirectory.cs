using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Answers which clubs there are, whose a player is, and who waits for an answer. Ids are texts here.</summary>
internal sealed class ClubDirectory : IBackendFeature
{
    private const string Start = "guilds/v3/app/{app}";
    private const int MostClubs = 100;
    private const int MostPlayers = 1000;

    public void Map(Routes routes)
    {
        routes.Plain.Get($"{Start}/player/{{player}}/guildid", ShowGuildOf);
        routes.Plain.Post($"{Start}/batch/player/guildIds", ShowGuildsOf);
        routes.Plain.Get($"{Start}/guild/search", call => ShowAll("resultSet", ClubSearch.Find(call), call));
        routes.Plain.Post($"{Start}/player/{{player}}/recommendation/guild", call =>
            ShowAll("guilds", ClubSearch.Recommend(call), call)
        );
        routes.Plain.Get($"{Start}/player/{{player}}/request/full", call =>
            ForSelf(call, player => Reply.With(Success(new { requests = ClubWaiting.RequestsOf(call, player) })))
        );
        routes.Plain.Get($"{Start}/player/{{player}}/invite/full", call =>
            ForSelf(call, player => Reply.With(Success(new { invites = ClubWaiting.InvitationsOf(call, player) })))
        );
        routes.Plain.Delete($"{Start}/guild/{{guild}}/request/player/{{player}}", call => ForSelf(call, player =>
            {
                ClubWaiting.DeleteRequest(call, GuildOf(call), player);
                return Reply.With(Success(new { }));
            }));
        routes.Plain.Get($"{Start}/guild/{{guild}}/request/full", call =>
            ForMembers(call, guild => Success(new { requests = ClubWaiting.RequestsTo(call, guild) }))
        );
        routes.Plain.Get($"{Start}/guild/{{guild}}/invite/full", call =>
            ForMembers(call, guild => Success(new { invites = ClubWaiting.InvitationsInto(call, guild) }))
        );
        routes.Plain.Delete($"{Start}/player/{{player}}/invite/guild/{{guild}}", call => ForMembers(call, guild =>
            {
                ClubWaiting.DeleteInvitation(call, guild, PlayerOf(call));
                return Success(new { });
            }));
    }

    private static GuildId GuildOf(Call call) => new(call.Question.PathNumber("guild"));

    private static HqxId PlayerOf(Call call) => Accounts.PlayerOf(new Pid(call.Question.PathNumber("player")));

    /// <summary>Who was removed learns which club did it: else a client that was off couldn't tell it from leaving.</summary>
    private static Reply ShowGuildOf(Call call)
    {
        var player = PlayerOf(call);
        return FindShown(call, player) is { } club
            ? Reply.With(Success(new { guildId = $"{club.Id}" }))
            : Refuse(
                "PLAYER_NOT_IN_GUILD",
                player == call.Player ? GuildRemoval.Describe(Clubs.FindRemoval(call, player)) : ""
            );
    }

    private static Club? FindShown(Call call, HqxId player) =>
        !Blocks.AreApart(call, call.Player, player) && Clubs.FindOf(call, player) is { } club && club.ShowsMembers(call)
            ? club
            : null;

    private static Reply ShowGuildsOf(Call call) =>
        Reply.With(
            Success(
                new
                {
                    playerGuildIds = call
                        .Question.Read<List<string>>()
                        .Distinct()
                        .Take(MostPlayers)
                        .Select(id => new
                        {
                            playerId = id,
                            guildIds = FindShown(call, Accounts.PlayerOf(new Pid(id))) is { } club
                                ? [$"{club.Id}"]
                                : Array.Empty<string>(),
                        }),
                }
            )
        );

    private static Reply ShowAll(string key, IEnumerable<Club> clubs, Call call)
    {
        var limit = (int)Math.Clamp(call.Question.QueryNumber("limit") ?? MostClubs, 0, MostClubs);
        var offset = (int)Math.Clamp(call.Question.QueryNumber("offset") ?? 0, 0, int.MaxValue);
        return Reply.With(
            Success(
                new Dictionary<string, object>
                {
                    [key] = clubs.Skip(offset).Take(limit).Select(club => ToBlob(club.ToData(call))).ToList(),
                }
            )
        );
    }

    private static JObject ToBlob(GuildData data)
    {
        var blob = BackendJson.Read<JObject>(BackendJson.Write(data))!;
        blob["guildId"] = $"{data.GuildId}";
        return blob;
    }

    private static Reply ForSelf(Call call, Func<HqxId, Reply> answer) =>
        PlayerOf(call) == call.Player ? answer(call.Player) : Refuse("PERMISSION_DENIED", "");

    private static Reply ForMembers(Call call, Func<GuildId, object> answer) =>
        Clubs.FindMember(call, GuildOf(call), call.Player) is not null
            ? Reply.With(answer(GuildOf(call)))
            : Refuse("PERMISSION_DENIED", "");

    private static object Success(object data) =>
        new { status = GuildResponseStatusCode.Success.GetEnumStringValue(), data };

    private static Reply Refuse(string category, string message) =>
        Reply.Refuse(404) with
        {
            Headers = new Dictionary<string, string> { ["ERROR-CATEGORY"] = category, ["ERROR-MESSAGE"] = message },
        };
}
