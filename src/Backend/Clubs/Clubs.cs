using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// The clubs and who is in them. A player is in one at most, and a club with members has exactly one leader. Whatever
/// changes here is told to all members at once.
/// </summary>
internal sealed class Clubs : IBackendFeature
{
    public const int UsualMembers = 30;

    /// <summary>That of clubs which belong to none.</summary>
    public const string NoCountry = "ZZ";
    private const string CloseTask = "clubs.close";
    private const string JoinGift = "lxo3_guild_join_reward";

    public IReadOnlyList<string> Schema =>
        [
            """
                create table clubs (
                    id integer primary key autoincrement,
                    name text not null unique collate nocase,
                    description text not null,
                    shield text not null,
                    country text not null,
                    door integer not null,
                    row text unique
                );
                create table club_members (
                    player integer primary key references players on delete cascade,
                    club integer not null references clubs on delete cascade,
                    joined integer not null,
                    rank integer not null,
                    is_founder integer not null
                );
                create index club_members_by_club on club_members (club);
                create table club_removals (
                    player integer primary key references players on delete cascade,
                    club integer not null
                );
                """,
        ];

    public void Map(Routes routes)
    {
        routes.TalkKinds.Add(new ClubTalk());
        routes.Due(CloseTask, CloseIfEmpty);
        routes.On<PackageAsked>(static (call, asked) => asked.IsAgreed |= asked.Package == JoinGift && EarnsGift(call));
        // Founding a club is another way into a first one, and brings nothing.
        routes.On<ClubFounded>(static (call, _) => CloseGift(call, call.Player, JoinGift));
        routes.Status("Clubs", static call =>
            call.Data.All(
                $"select name, (select count(*) from club_members where club = clubs.id) from clubs",
                static row => new StatusRow(row.GetString(0), row.GetInt64(1))
            )
        );
    }

    /// <summary>An account that is deleted leaves no trace in the talk.</summary>
    public void Forget(Call call, HqxId player)
    {
        if (FindOf(call, player) is not { } club)
            return;
        Part(call, club, player);
        CloseSoonIfEmpty(call, club);
    }

    /// <summary>What others get for their first club goes to no founder, nor when he comes into another.</summary>
    public static void CloseGift(Call call, HqxId founder, string gift) =>
        call.Feature<Wallet>()
            .Give(
                call,
                founder,
                new PackageResponse { PackageIdentifier = gift, PackageProducts = [] },
                $"founded club, no {gift}"
            );

    public static Club? Find(Call call, GuildId id) => All(call, id).SingleOrDefault();

    public static Club? FindOf(Call call, HqxId player) =>
        call.Data.Number($"select club from club_members where player = {player.Value}") is { } id
            ? Find(call, new GuildId(id))
            : null;

    /// <summary>Those of practice partners first in the order of their rows, then the others by their age.</summary>
    public static IReadOnlyList<Club> All(Call call) => All(call, null);

    /// <summary>Whether there is one whose name looks like this one.</summary>
    public static bool IsTaken(Call call, string name) =>
        VisibleText.Fold(name) is var folded && All(call).Any(club => VisibleText.Fold(club.Name) == folded);

    /// <summary>Who has been in the club for longest comes first.</summary>
    public static IReadOnlyList<ClubMember> MembersOf(Call call, GuildId club) =>
        call.Data.All(
            $"select player, joined, rank, is_founder from club_members where club = {club.Value} order by joined, player",
            static row => new ClubMember(
                new HqxId(row.GetInt64(0)),
                row.GetInt64(1),
                (ClubRank)row.GetInt32(2),
                row.GetBoolean(3)
            )
        );

    public static ClubMember? FindMember(Call call, GuildId club, HqxId player) =>
        MembersOf(call, club).FirstOrDefault(member => member.Player == player);

    public static bool AreMates(Call call, HqxId one, HqxId other) =>
        call.Data.Number(
            $"""
            select 1 from club_members mine join club_members theirs on theirs.club = mine.club
            where mine.player = {one.Value} and theirs.player = {other.Value}
            """
        )
            is not null;

    /// <returns>In seconds of Unix time; none without a club.</returns>
    public static long? JoinedAt(Call call, HqxId player) =>
        call.Data.Number($"select joined from club_members where player = {player.Value}");

    /// <returns>The club that has removed the player, if he hasn't been in another since.</returns>
    public static GuildId? FindRemoval(Call call, HqxId player) =>
        call.Data.Number($"select club from club_removals where player = {player.Value}") is { } club
            ? new GuildId(club)
            : null;

    /// <param name="row">That of a club which practice partners keep.</param>
    public static Club Found(
        Call call,
        string name,
        GuildAttributesData looks,
        string shield,
        string country,
        string? row = null
    )
    {
        var id = call.Data.Insert(
            $"""
            insert into clubs (name, description, shield, country, door, row)
            values ({name}, {looks.Description ?? ""}, {shield}, {country}, {looks.InviteStatus.Value}, {row})
            """
        );
        return Find(call, new GuildId(id))!;
    }

    public static void Edit(Call call, Club club, GuildAttributesData looks, string shield, string country)
    {
        call.Data.Run(
            $"""
            update clubs set description = {looks.Description ?? ""}, shield = {shield}, country = {country},
                door = {looks.InviteStatus.Value}
            where id = {club.Id.Value}
            """
        );
        ClubNews.TellLooks(call, Find(call, club.Id)!);
    }

    /// <summary>Whoever comes into a club without people leads it, unless partners keep it.</summary>
    /// <param name="since">For who has been there for long, and is no news.</param>
    public static void Join(Call call, Club club, HqxId player, bool isFounder = false, DateTimeOffset? since = null)
    {
        var rank = club.MemberCount == 0 ? ClubRank.Leader : ClubRank.Member;
        // Before he takes part, so that it isn't news to him.
        if (!isFounder && since is null)
            ClubNews.Say(call, club.Id, MessageType.GuildJoin, player);
        var joined = (since ?? call.Now).ToUnixTimeSeconds();
        call.Data.Run(
            $"insert into club_members values ({player.Value}, {club.Id.Value}, {joined}, {rank}, {isFounder})"
        );
        call.Data.Run($"delete from club_removals where player = {player.Value}");
        var joining = FindMember(call, club.Id, player)!;
        ClubNews.Tell(call, club.Id, "joinGuild", joining);
        if (
            club.Row is null
            && IsPerson(joining)
            && MembersOf(call, club.Id).FirstOrDefault(static member => member.Rank == ClubRank.Leader) is { } leader
            && !IsPerson(leader)
        )
            HandOver(call, club.Id, leader, joining);
        call.Tell(new ClubJoined(club.Id, player));
    }

    /// <param name="isRemoved">Whether others wanted it.</param>
    public static void Leave(Call call, Club club, HqxId player, bool isRemoved)
    {
        Part(call, club, player);
        ClubNews.Say(call, club.Id, isRemoved ? MessageType.GuildKick : MessageType.GuildLeave, player);
        if (isRemoved)
            call.Data.Run($"insert or replace into club_removals values ({player.Value}, {club.Id.Value})");
        ClubNews.TellPlayer(call, club.Id, isRemoved ? "ejectFromGuild" : "leaveGuild", player);
        CloseSoonIfEmpty(call, club);
    }

    public static void SetRank(Call call, GuildId club, ClubMember member, ClubRank rank)
    {
        if (member.Rank == rank)
            return;
        call.Data.Run($"update club_members set rank = {rank} where player = {member.Player.Value}");
        var changed = member with { Rank = rank };
        foreach (var role in ClubMember.RoleOf(member.Rank))
            ClubNews.Tell(call, club, "removeGuildRole", changed, role);
        foreach (var role in ClubMember.RoleOf(rank))
            ClubNews.Tell(call, club, "addGuildRole", changed, role);
        if (rank != ClubRank.Member)
            ClubNews.Say(
                call,
                club,
                rank == ClubRank.Leader ? MessageType.GuildPromote : MessageType.GuildPromoteOfficer,
                member.Player
            );
    }

    /// <summary>In one step, so that there are never two leaders, nor none.</summary>
    public static void HandOver(Call call, GuildId club, ClubMember from, ClubMember to)
    {
        SetRank(call, club, from, ClubRank.Member);
        SetRank(call, club, to, ClubRank.Leader);
    }

    /// <summary>What a player wins for his club, if he has one; more while it is boosted. Each source counts once for him.</summary>
    /// <param name="earned">When, if that isn't now. His goals go by it, and the league by when they come.</param>
    public static void AddTrophies(Call call, HqxId player, string source, int count, DateTimeOffset? earned = null)
    {
        var time = earned ?? call.Now;
        if (
            FindOf(call, player) is not { } club
            || !Trophies.Add(call, player, source, count * ClubBoosts.FactorOf(call, club.Id), time)
        )
            return;
        if (Leagues.Find(call, club.Id) is { } standing)
            Trophies.Tell(call, standing.Board);
        call.Tell(new TrophiesWon(player, time));
    }

    public static void Close(Call call, Club club)
    {
        var members = MembersOf(call, club.Id);
        call.Data.Run($"delete from club_members where club = {club.Id.Value}");
        foreach (var member in members)
        {
            ClubNews.TellPlayer(call, club.Id, "leaveGuild", member.Player);
            call.Tell(new ClubLeft(club.Id, member.Player));
        }
        call.Data.Run($"delete from clubs where id = {club.Id.Value}");
        call.Data.Run($"delete from talks where id = {GuildTalk.IdOf(club.Id)}");
    }

    /// <summary>When the leader goes, the oldest officer follows, else the oldest member. People come first.</summary>
    private static void Part(Call call, Club club, HqxId player)
    {
        var leaving = FindMember(call, club.Id, player)!;
        call.Data.Run($"delete from club_members where player = {player.Value}");
        ClubNews.TellOthers(call, club.Id, "leaveGuild", player);
        call.Tell(new ClubLeft(club.Id, player));
        var others = MembersOf(call, club.Id);
        if (
            leaving.Rank == ClubRank.Leader
            && others.MaxBy(static member => (IsPerson(member), member.Rank)) is { } next
        )
            SetRank(call, club.Id, next, ClubRank.Leader);
    }

    /// <summary>Practice partners who are left alone wait for the end of the week.</summary>
    private static void CloseSoonIfEmpty(Call call, Club club)
    {
        var members = MembersOf(call, club.Id);
        if (club.Row is not null || members.Any(IsPerson))
            return;
        if (members.Count == 0)
            Close(call, club);
        else
            call.Later(GameDay.WeekOf(call.Now).AddDays(7), CloseTask, new { club = club.Id.Value });
    }

    private static void CloseIfEmpty(Call call)
    {
        var id = new GuildId((long)call.Question.ReadObject()["club"]!);
        if (Find(call, id) is { } club && !MembersOf(call, id).Any(IsPerson))
            Close(call, club);
    }

    /// <summary>The first club brings something, but not to its founder.</summary>
    private static bool EarnsGift(Call call) =>
        FindOf(call, call.Player) is { } club
        && FindMember(call, club.Id, call.Player) is { IsFounder: false }
        && Packages.LastTime(call, JoinGift) is null;

    private static bool IsPerson(ClubMember member) => !Partners.Has(member.Player);

    private static List<Club> All(Call call, GuildId? id) =>
        call.Data.All(
            $"""
            select id, name, description, shield, country, door,
                (select count(*) from club_members where club = clubs.id), row
            from clubs where {id?.Value} is null or id = {id?.Value}
            order by row is null, id
            """,
            static row => new Club(
                new GuildId(row.GetInt64(0)),
                row.GetString(1),
                row.GetString(2),
                row.GetString(3),
                row.GetString(4),
                (GuildInviteStatus)row.GetInt32(5),
                row.GetInt32(6),
                row.IsDBNull(7) ? null : row.GetString(7)
            )
        );
}
