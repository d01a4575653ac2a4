using System.Text.RegularExpressions;
using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What members do with their clubs. A refusal is a success whose record says no, and why.</summary>
internal sealed partial class ClubRequests : IBackendFeature
{
    private const int ShortestName = 3;
    private const int LongestName = 30;
    private const int LongestDescription = 200;
    private const int MostAtOnce = 100;

    public void Map(Routes routes)
    {
        routes.Hqx.Post("guild", Found);
        routes.Hqx.Put("guild/edit", call => Lead(call, Edit));
        routes.Hqx.Get("guild/full", static call =>
            Clubs.Find(call, GuildOf(call)) is { } club ? Show(FullOf(call, club)) : Refuse("GUILD_NOT_FOUND")
        );
        routes.Hqx.Post("guild/batch_fetch", ShowSeveral);
        routes.Hqx.Post("guild/join", Join);
        routes.Hqx.Post("guild/request_action", Answer, changes: HubletChangedElsewhereResponse.Club);
        routes.Hqx.Post("guild/invite", Invite, changes: HubletChangedElsewhereResponse.Club);
        routes.Hqx.Delete("guild/remove", Remove);
        routes.Hqx.Post("guild/add_role", call => Lead(call, AddRole));
        routes.Hqx.Delete("guild/remove_role", RemoveRole);
    }

    private static GuildId GuildOf(Call call) => new(call.Question.QueryNumber("guild_id") ?? 0);

    private static HqxId PlayerOf(Call call) => Accounts.PlayerOf(new Pid(call.Question.QueryNumber("player_id") ?? 0));

    private static GuildRole RoleOf(Call call) => call.Question.Query("role").StringEnumOrDefault<GuildRole>();

    private static Reply ShowSeveral(Call call)
    {
        // Whoever looks at one of them next finds there what it has won this week.
        call.Feature<LeagueWeeks>().Look(call);
        return Show(
            new GuildFullDataBatch
            {
                GuildList =
                [
                    .. call
                        .Question.Read<List<long>>()
                        .Distinct()
                        .Take(MostAtOnce)
                        .Select(id => Clubs.Find(call, new GuildId(id)))
                        .OfType<Club>()
                        .Select(club => FullOf(call, club)),
                ],
            }
        );
    }

    private static Reply Found(Call call)
    {
        var wish = call.Question.Read<CreateGuildRequest>();
        var name = VisibleText.Clean(wish.Name ?? "");
        var looks = new GuildAttributesData
        {
            Description = VisibleText.CleanLines(wish.Description ?? ""),
            InviteStatus = wish.InviteStatus,
        };
        if (Clubs.FindOf(call, call.Player) is not null)
            return Refuse("PLAYER_IN_ANOTHER_GUILD");
        if (VisibleText.LengthOf(name) < ShortestName || !VisibleText.Fits(name, LongestName))
            return Refuse("INVALID_PARAMETERS", "name is too short or too long");
        if (BadWords.AreInName(call, name))
            return Refuse("INVALID_PARAMETERS", "name contains a profanity word");
        if (FindFault(call, looks, wish.Meta, wish.ExtendedAttributes) is { } fault)
            return Refuse("INVALID_PARAMETERS", fault);
        if (Clubs.IsTaken(call, name))
            return Refuse("GUILD_NAME_IN_USE");
        var club = Clubs.Found(
            call,
            name,
            looks,
            wish.Meta!.GuildProfile!.GuildIcon!,
            wish.ExtendedAttributes!.CountryCode!
        );
        Clubs.Join(call, club, call.Player, isFounder: true);
        call.Tell(new ClubFounded(club.Id));
        return ShowOwn(call, club.Id);
    }

    private static Reply Edit(Call call, Club club, ClubMember leader)
    {
        var wish = call.Question.Read<EditGuildRequest>();
        if (wish.Attributes is { Description: { } motto } looks)
            looks.Description = VisibleText.CleanLines(motto);
        if (FindFault(call, wish.Attributes, wish.Meta, wish.ExtendedAttributes) is { } fault)
            return Refuse("INVALID_PARAMETERS", fault);
        // What partners say stays in the language of who asks.
        if (wish.Attributes!.Description == club.DescriptionFor(call))
            wish.Attributes.Description = club.Description;
        Clubs.Edit(
            call,
            club,
            wish.Attributes,
            wish.Meta!.GuildProfile!.GuildIcon!,
            wish.ExtendedAttributes!.CountryCode!
        );
        return ShowOwn(call, club.Id);
    }

    /// <summary>Those that clients offer.</summary>
    private static string[] ShieldsOf(Call call) =>
        call.Options.Content.Settings.GetValueOrDefault("GuildsIconCoreList", "").Split(',');

    /// <returns>None when everything may be so.</returns>
    private static string? FindFault(
        Call call,
        GuildAttributesData? looks,
        GuildMetaData? meta,
        GuildExtendedAttributesData? more
    ) =>
        !VisibleText.Fits(looks?.Description ?? "", LongestDescription) ? "description is too long"
        : looks?.Description is { } text && BadWords.AreIn(call, text) ? "description contains a profanity word"
        : looks is not { InviteStatus.IsValid: true } ? "inviteStatus"
        : !ShieldsOf(call).Contains(meta?.GuildProfile?.GuildIcon) ? "guildIcon"
        : !CountryCode.IsMatch(more?.CountryCode ?? "") ? "countryCode"
        : null;

    private static Reply Join(Call call)
    {
        if (PlayerOf(call) != call.Player)
            return Refuse("PERMISSION_DENIED");
        if (Clubs.Find(call, GuildOf(call)) is not { } club)
            return Refuse("GUILD_NOT_FOUND");
        if (Clubs.FindOf(call, call.Player) is { } own)
            return Refuse(own.Id == club.Id ? "PLAYER_ALREADY_IN_GUILD" : "PLAYER_IN_ANOTHER_GUILD");
        if (club.IsFull(call))
            return Refuse("GUILD_IS_FULL");
        if (ClubWaiting.IsInvited(call, club.Id, call.Player))
        {
            Clubs.Join(call, club, call.Player);
            return Done(call, club.Id, GuildJoinCode.InvitationAccepted);
        }
        // Who has blocked somebody may come to him, but he doesn't come to her.
        var blockers = Blocks.BlockersOf(call);
        if (Clubs.MembersOf(call, club.Id).Any(member => blockers.Contains(member.Player)))
            return Refuse("GUILD_NOT_FOUND");
        switch (club.Door)
        {
            case GuildInviteStatus.Open:
                Clubs.Join(call, club, call.Player);
                return Done(call, club.Id, GuildJoinCode.OpenGuildJoined);
            case GuildInviteStatus.Closed when ClubWaiting.HasAsked(call, club.Id, call.Player):
                return Refuse("PLAYER_ALREADY_REQUESTED");
            case GuildInviteStatus.Closed:
                ClubWaiting.Ask(call, club.Id, call.Player);
                return Done(call, club.Id, GuildJoinCode.ClosedGuildAsked);
            default:
                return Refuse("GUILD_DOES_NOT_ACCEPT_REQUEST_TO_JOIN");
        }
    }

    /// <summary>Every member lets others in. Who asks for himself declines an invitation.</summary>
    private static Reply Answer(Call call)
    {
        var (guild, player) = (GuildOf(call), PlayerOf(call));
        var accepts = call.Question.ReadObject().TextAt("is_accept") is "True" or "true";
        if (player == call.Player && !accepts)
        {
            ClubWaiting.DeleteInvitation(call, guild, player);
            return Done(call, guild);
        }
        if (Clubs.FindMember(call, guild, call.Player) is not { } self || !accepts && self.Rank == ClubRank.Member)
            return Refuse("PERMISSION_DENIED");
        var club = Clubs.Find(call, guild)!;
        if (accepts && Clubs.FindOf(call, player) is { } other)
        {
            ClubWaiting.DeleteRequest(call, guild, player);
            return other.Id == guild ? Done(call, guild) : Refuse("PLAYER_IN_ANOTHER_GUILD");
        }
        if (!ClubWaiting.HasAsked(call, guild, player))
            return accepts ? Refuse("PLAYER_WAS_NOT_REQUESTED") : Done(call, guild);
        if (accepts && club.IsFull(call))
            return Refuse("GUILD_IS_FULL");
        if (accepts)
            Clubs.Join(call, club, player);
        else
            ClubWaiting.Refuse(call, guild, player);
        return Done(call, guild);
    }

    private static Reply Invite(Call call)
    {
        var (guild, player) = (GuildOf(call), PlayerOf(call));
        if (Clubs.FindMember(call, guild, call.Player) is null)
            return Refuse("PERMISSION_DENIED");
        if (call.Feature<Players>().Find(call, player) is null || Blocks.AreApart(call, call.Player, player))
            return Refuse("PLAYER_NOT_FOUND");
        if (Clubs.FindMember(call, guild, player) is not null)
            return Refuse("PLAYER_ALREADY_IN_GUILD");
        var club = Clubs.Find(call, guild)!;
        if (club.IsFull(call))
            return Refuse("GUILD_IS_FULL");
        // He has said that he wants to come.
        if (ClubWaiting.HasAsked(call, guild, player))
        {
            Clubs.Join(call, club, player);
            return Done(call, guild);
        }
        if (ClubWaiting.IsInvited(call, guild, player) || ClubWaiting.HasEnoughInvitations(call, player))
            return Refuse("PLAYER_ALREADY_INVITED");
        ClubWaiting.Invite(call, guild, call.Player, player);
        return Done(call, guild);
    }

    /// <summary>Everybody may go. The leader removes anybody, officers plain members, and who has left is gone already.</summary>
    private static Reply Remove(Call call)
    {
        var (guild, player) = (GuildOf(call), PlayerOf(call));
        var isOwnWish = player == call.Player;
        if (Clubs.FindMember(call, guild, player) is not { } member)
            return isOwnWish ? Refuse("GUILD_MEMBER_NOT_FOUND") : Done(call, guild);
        if (!isOwnWish && !(Clubs.FindMember(call, guild, call.Player)?.Rank > member.Rank))
            return Refuse("PERMISSION_DENIED");
        Clubs.Leave(call, Clubs.Find(call, guild)!, player, isRemoved: !isOwnWish);
        return Done(call, guild);
    }

    private static Reply AddRole(Call call, Club club, ClubMember leader)
    {
        if (Clubs.FindMember(call, club.Id, PlayerOf(call)) is not { } member)
            return Refuse("GUILD_MEMBER_NOT_FOUND");
        switch (RoleOf(call))
        {
            case GuildRole.Leader when member.Player != leader.Player:
                Clubs.HandOver(call, club.Id, leader, member);
                return Done(call, club.Id);
            case GuildRole.Officer when member.Rank == ClubRank.Member:
                Clubs.SetRank(call, club.Id, member, ClubRank.Officer);
                return Done(call, club.Id);
            case GuildRole.Leader or GuildRole.Officer:
                return Done(call, club.Id);
            default:
                return Refuse("GUILD_INVALID_ROLE");
        }
    }

    /// <summary>Who has handed over the lead takes it from himself once more: that is done already.</summary>
    private static Reply RemoveRole(Call call)
    {
        var guild = GuildOf(call);
        if (Clubs.FindMember(call, guild, PlayerOf(call)) is not { } member)
            return Refuse("GUILD_MEMBER_NOT_FOUND");
        if (!ClubMember.RoleOf(member.Rank).Contains(RoleOf(call)))
            return Done(call, guild);
        if (member.Rank == ClubRank.Leader || Clubs.FindMember(call, guild, call.Player)?.Rank != ClubRank.Leader)
            return Refuse("PERMISSION_DENIED");
        Clubs.SetRank(call, guild, member, ClubRank.Member);
        return Done(call, guild);
    }

    private static Reply Lead(Call call, Func<Call, Club, ClubMember, Reply> answer) =>
        Clubs.FindMember(call, GuildOf(call), call.Player) is { Rank: ClubRank.Leader } leader
            ? answer(call, Clubs.Find(call, GuildOf(call))!, leader)
            : Refuse("PERMISSION_DENIED");

    private static GuildFullData FullOf(Call call, Club club)
    {
        if (!club.ShowsMembers(call))
            return new()
            {
                Guild = club.ToStrangers(),
                Members = new() { GuildId = club.Id, Members = [] },
            };
        return new()
        {
            Guild = club.ToData(call),
            Members = new()
            {
                GuildId = club.Id,
                MemberCount = club.MemberCount,
                Members = [.. Clubs.MembersOf(call, club.Id).Select(static member => member.ToData())],
            },
        };
    }

    private static Reply Show<T>(T data)
        where T : class =>
        Reply.With(
            new GuildsDataResponse<T> { Status = GuildResponseStatusCode.Success.WrapStringEnum(), Data = data }
        );

    /// <summary>The player's own club needn't be asked for after that.</summary>
    private static GuildFullData? OwnOf(Call call, GuildId club) =>
        Clubs.FindOf(call, call.Player) is { } own && own.Id == club ? FullOf(call, own) : null;

    private static Reply ShowOwn(Call call, GuildId club) =>
        Reply.With(
            new GuildsDataResponse<GuildData>
            {
                Status = GuildResponseStatusCode.Success.WrapStringEnum(),
                Data = Clubs.Find(call, club)!.ToData(call),
                Club = OwnOf(call, club),
            }
        );

    private static Reply Done(Call call, GuildId club, GuildJoinCode code = default) =>
        Reply.With(
            new GuildsBaseDataResponse
            {
                Status = GuildResponseStatusCode.Success.WrapStringEnum(),
                Code = code == default ? null : code.GetEnumStringValue(),
                Club = OwnOf(call, club),
            }
        );

    private static Reply Refuse(string code, string? message = null) =>
        Reply.With(
            new GuildsBaseDataResponse
            {
                Status = GuildResponseStatusCode.Fail.WrapStringEnum(),
                Code = code,
                Message = message,
            }
        );

    [GeneratedRegex("^[A-Z]{2}$")]
    private static partial Regex CountryCode { get; }
}
