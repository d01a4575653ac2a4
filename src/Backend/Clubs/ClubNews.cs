using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Tells the members' clients at once what happens in a club, and says it in its talk.</summary>
internal static class ClubNews
{
    private const string Topic = "guilds";

    // Somebody who asks again and again would else bury what the members write.
    private static readonly MessageType[] SaidOnce =
    [
        MessageType.GuildJoin,
        MessageType.GuildLeave,
        MessageType.GuildJoinRequest,
    ];
    private static readonly TimeSpan Memory = TimeSpan.FromHours(6);

    /// <summary>Somebody joins or gets another role. He hears of it too.</summary>
    public static void Tell(Call call, GuildId club, string type, ClubMember member, GuildRole role = default) =>
        Push(
            call,
            MembersOf(call, club),
            club,
            type,
            member.Player,
            new()
            {
                ["role"] = role == default ? null : role.GetEnumStringValue(),
                ["memberData"] = new
                {
                    playerId = $"{Accounts.PidOf(member.Player)}",
                    roles = member.Roles.Select(static one => one.GetEnumStringValue()),
                    joinDate = member.Joined,
                },
            }
        );

    public static void TellOthers(Call call, GuildId club, string type, HqxId about) =>
        Push(call, MembersOf(call, club).Where(member => member != about), club, type, about);

    public static void TellPlayer(Call call, GuildId club, string type, HqxId player, HqxId sender = default) =>
        Push(
            call,
            [player],
            club,
            type,
            player,
            sender.IsEmpty() ? [] : new() { ["sender"] = Accounts.PidOf(sender).Value }
        );

    public static void TellLooks(Call call, Club club)
    {
        var data = club.ToData(call);
        Send("attributes", new { attributes = data.Attributes });
        Send("extendedAttributes", data.ExtendedAttributes!);
        Send("guildMeta", data.Meta!);

        void Send(string type, object settings) =>
            Push(call, MembersOf(call, club.Id), club.Id, type, HqxId.Empty, new() { ["settings"] = settings });
    }

    /// <summary>What a feature knows of a club has changed. The rest of it stays as members know it.</summary>
    public static void TellMeta(Call call, GuildId club, GuildMetaData changed) =>
        call.Push(MembersOf(call, club), "hqx|guilds|updateGuildsMeta", changed);

    /// <summary>In the talk, in the name of nobody. Clients have the texts.</summary>
    /// <param name="seconds">How long what it tells of lasts.</param>
    public static void Say(Call call, GuildId club, MessageType type, HqxId about, long? seconds = null)
    {
        var (talk, message) = (
            GuildTalk.IdOf(club)!,
            new ConversationMessageMeta
            {
                Type = type.WrapStringEnum(),
                GuildId = club.Value,
                Vrid = Accounts.PidOf(about).Value,
                Duration = seconds,
            }
        );
        if (!SaidOnce.Contains(type) || !Conversations.HasJustTold(call, talk, message, call.Now - Memory))
            call.Feature<Conversations>().Tell(call, talk, message);
    }

    private static IEnumerable<HqxId> MembersOf(Call call, GuildId club) =>
        Clubs.MembersOf(call, club).Select(static member => member.Player);

    private static void Push(
        Call call,
        IEnumerable<HqxId> to,
        GuildId club,
        string type,
        HqxId about,
        Dictionary<string, object?>? more = null
    ) =>
        call.Push(
            to,
            Topic,
            new Dictionary<string, object?>(more ?? [])
            {
                ["type"] = type,
                ["timestamp"] = call.Unix,
                ["guildId"] = club.Value,
                ["playerId"] = about.IsEmpty() ? 0 : Accounts.PidOf(about).Value,
            }
        );
}
