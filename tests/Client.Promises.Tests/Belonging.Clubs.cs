using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Wire;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

internal sealed partial record Belonging
{
    public static readonly Belonging ClubCoins = OfProduct("clubs_coin");

    public static readonly Belonging Foresights = OfProduct("lxo3_foresight_powerup");

    public static readonly Belonging Membership = OfClub("club", static (_, _) => 1, static (_, _, _) => 1);

    /// <summary>Partners come and go by themselves.</summary>
    public static readonly Belonging People = OfClub(
        "people in the club",
        static (_, club) => club.Members.Count(static member => IsPerson(member.PlayerId)),
        static (call, club, _) =>
            BackendClubs.MembersOf(call, club.Id).Count(static member => !Partners.Has(member.Player))
    );

    public static readonly Belonging Officers = OfClub(
        "officers",
        static (_, club) => club.Members.Count(static member => member.Roles.Contains(GuildRole.Officer)),
        static (call, club, _) =>
            BackendClubs.MembersOf(call, club.Id).Count(static member => member.Rank == ClubRank.Officer)
    );

    public static readonly Belonging Lead = OfClub(
        "lead",
        static (root, _) => root.GuildsManager.IsCurrentGuildLeader ? 1 : 0,
        static (call, club, player) =>
            BackendClubs.FindMember(call, club.Id, player) is { Rank: ClubRank.Leader } ? 1 : 0
    );

    public static readonly Belonging Motto = OfClub(
        "letters in the motto",
        static (_, club) => club.Description.Length,
        static (_, club, _) => club.Description.Length
    );

    public static readonly Belonging PeopleAtTheDoor = OfClub(
        "people at the door",
        static (root, _) => root.GuildsManager.CurrentGuildRequests.Count(static request => IsPerson(request.Id)),
        static (call, club, _) =>
            call
                .Data.All($"select player from club_requests where club = {club.Id.Value}", static row =>
                    row.GetInt64(0)
                )
                .Count(static player => !Partners.Has(new HqxId(player)))
    );

    public static readonly Belonging Invitees = OfClub(
        "invited people",
        static (root, _) => root.GuildsManager.InvitedPlayers.Count,
        static (call, club, _) => ClubWaiting.InvitationsInto(call, club.Id).Count
    );

    /// <summary>Written by himself.</summary>
    public static readonly Belonging ClubMessages = OfClub(
        "messages to the club",
        static (root, club) =>
            root.ConversationManager.GetConversationFromId(GuildTalk.IdOf(club.GuildId)!)
                ?.GetConversationMessages()
                .Count(static message => message.Meta?.Uid is not null)
            ?? 0,
        static (call, club, player) =>
            call.Data.Number(
                $"select count(*) from talk_messages where talk = {GuildTalk.IdOf(club.Id)} and sender = {player.Value} and mark is not null"
            ) ?? 0
    );

    public static readonly Belonging DoubleTrophies = OfClub(
        "hours of double trophies",
        static (root, _) => root.GuildsTrophyManager.IsTrophyBoostActive ? 1 : 0,
        static (call, club, _) => ClubBoosts.FactorOf(call, club.Id) - 1
    );

    /// <summary>Of this week.</summary>
    public static readonly Belonging Trophies = new(
        "trophies",
        static root => root.GuildsLeaderboardManager.CurrentMemberGuildLeaderboardScore,
        static (call, player) => call.Data.Number($"select sum(count) from trophies where player = {player.Value}") ?? 0
    );

    public static readonly Belonging OpenWishesToJoin = new(
        "asked clubs",
        static root => root.GuildsManager.HasJoinRequests ? 1 : 0,
        static (call, player) =>
            call.Data.Number($"select count(*) from club_requests where player = {player.Value}") ?? 0
    );

    public static readonly Belonging PuzzleRows = new(
        "rows of the puzzle",
        static root => root.GuildsDailyPuzzleManager.CurrentGame.Guesses.Count,
        static (call, player) =>
            PuzzleBook.Read(call, player, DateTimeOffset.MaxValue, 9).Sum(static puzzle => puzzle.Guesses.Count())
    );

    public static readonly Belonging BoughtRows = new(
        "bought rows",
        static root => root.GuildsDailyPuzzleManager.CurrentGame.HasUsedDesperateBuy ? 1 : 0,
        static (call, player) =>
            PuzzleBook.Read(call, player, DateTimeOffset.MaxValue, 9).Count(static puzzle => puzzle.HasBoughtRow)
    );

    public static readonly Belonging WordsOfTheHour = new(
        "words of the hour",
        static root =>
            root.OneWordManager.Words.Concat(root.OneWordManager.WordsBefore)
                .Count(word => word.Id == root.UserManager.CurrentUserId.Value),
        static (call, player) =>
            call.Data.Number($"select count(*) from one_words where player = {player.Value} and time > 0") ?? 0
    );

    private static bool IsPerson(Pid player) => !Partners.Has(Accounts.PlayerOf(player));

    /// <summary>Nothing without a club.</summary>
    private static Belonging OfClub(
        string name,
        Func<ModelRoot, GuildModel, long> shown,
        Func<Call, Club, HqxId, long> had
    ) =>
        new(
            name,
            root => root.GuildsManager.CurrentGuild is { } club ? shown(root, club) : 0,
            (call, player) => BackendClubs.FindOf(call, player) is { } club ? had(call, club, player) : 0
        );
}
