using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// Practice partners keep some clubs of their own, let in who asks, and come into those of people: some by themselves, and
/// whoever is invited.
/// </summary>
internal sealed class PartnerClubs : IBackendFeature
{
    private const string AnswerTask = "clubs.answer";
    private const string ComeTask = "clubs.come";
    private const string ComeInvitedTask = "clubs.come_invited";

    /// <summary>The partners' clubs are older than the player's game. One partner after the other has come.</summary>
    private const int DaysSinceFounding = 400;

    /// <summary>In minutes after the founding, one partner each.</summary>
    private static readonly int[] Arrivals = [1, 8, 22, 50];

    public void Map(Routes routes)
    {
        routes.On<ClubAsked>(
            static (call, news) =>
            {
                if (IsLedByPartner(call, news.Club))
                    Soon(call, AnswerTask, news.Club, news.Player);
            }
        );
        routes.On<ClubInvited>(
            static (call, news) =>
            {
                if (Partners.Has(news.Player))
                    Soon(call, ComeInvitedTask, news.Club, news.Player);
            }
        );
        routes.On<ClubFounded>(
            static (call, news) =>
            {
                foreach (var minutes in Arrivals)
                    call.Later(call.Now.AddMinutes(minutes), ComeTask, new { club = news.Club.Value });
            }
        );
        routes.Due(AnswerTask, Answer);
        routes.Due(ComeTask, Come);
        routes.Due(ComeInvitedTask, ComeInvited);
    }

    public void Begin(Call call)
    {
        var known = Clubs.All(call).Select(static club => club.Row).ToHashSet();
        foreach (var row in call.Options.Content.Rows<PartnerClub>())
            if (!known.Contains(row.Id) && !Clubs.IsTaken(call, row.Name))
                Found(call, row);
    }

    private static void Found(Call call, PartnerClub row)
    {
        var door = row.IsClosed ? GuildInviteStatus.Closed : GuildInviteStatus.Open;
        var looks = new GuildAttributesData { InviteStatus = door.WrapStringEnum() };
        var club = Clubs.Found(call, row.Name, looks, row.Shield, row.Country ?? Clubs.NoCountry, row.Id);
        foreach (var (place, member) in row.Members.Index())
            Clubs.Join(
                call,
                Clubs.Find(call, club.Id)!,
                new HqxId(member),
                isFounder: place == 0,
                since: call.Now.AddDays(-DaysSinceFounding / (place + 1.0)).AddMinutes(-member)
            );
        // The second member has helped for long, too.
        call.Data.Run($"update club_members set rank = {ClubRank.Officer} where player = {row.Members[1]}");
    }

    private static bool IsLedByPartner(Call call, GuildId club) =>
        Clubs.MembersOf(call, club).Any(static member => member.Rank == ClubRank.Leader && Partners.Has(member.Player));

    /// <summary>Within a minute.</summary>
    private static void Soon(Call call, string task, GuildId club, HqxId player) =>
        call.Later(
            call.Now.AddSeconds(call.Chance.Next(5, 50)),
            task,
            new { club = club.Value, player = player.Value }
        );

    private static Club? ClubOf(Call call) => Clubs.Find(call, new GuildId((long)call.Question.ReadObject()["club"]!));

    private static HqxId PlayerOf(Call call) => new((long)call.Question.ReadObject()["player"]!);

    private static void Answer(Call call)
    {
        var player = PlayerOf(call);
        if (ClubOf(call) is { } club && ClubWaiting.HasAsked(call, club.Id, player) && !club.IsFull(call))
            Clubs.Join(call, club, player);
    }

    /// <summary>A partner whom people know from their games, and who has no club yet.</summary>
    private static void Come(Call call)
    {
        var free = call
            .Options.Content.Rows<Partner>()
            .Where(static partner => partner.IsOffered)
            .Select(static partner => new HqxId(partner.Id))
            .Where(partner => Clubs.FindOf(call, partner) is null)
            .ToArray();
        if (ClubOf(call) is not { Door: not GuildInviteStatus.Secret } club || club.IsFull(call) || free.Length == 0)
            return;
        // People who have found together want to be among themselves.
        if (PeopleIn(call, club) > 1)
            return;
        var partner = free[call.Chance.Next(free.Length)];
        if (club.Door == GuildInviteStatus.Open)
            Clubs.Join(call, club, partner);
        else if (!ClubWaiting.HasAsked(call, club.Id, partner))
            ClubWaiting.Ask(call, club.Id, partner);
    }

    private static int PeopleIn(Call call, Club club) =>
        Clubs.MembersOf(call, club.Id).Count(static member => !Partners.Has(member.Player));

    /// <summary>For it he leaves a club that partners keep, but not that of other people.</summary>
    private static void ComeInvited(Call call)
    {
        var (partner, own) = (PlayerOf(call), Clubs.FindOf(call, PlayerOf(call)));
        if (
            ClubOf(call) is not { } club
            || !ClubWaiting.IsInvited(call, club.Id, partner)
            || club.IsFull(call)
            || own is { Row: null }
        )
            return;
        if (own is not null)
            Clubs.Leave(call, own, partner, isRemoved: false);
        Clubs.Join(call, club, partner);
    }
}
