using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Whom a player may like to play with: friends, other people of this machine, practice partners.</summary>
internal sealed class Suggestions : IBackendFeature
{
    private const int MostPeople = 15;
    private const int MostOldFriends = 3;
    private const long LatelySeconds = 14 * TimeUtils.DayInSeconds;
    private const long PauseSeconds = 3 * TimeUtils.DayInSeconds;
    private const float PointsOfIntermediate = 14;
    private const float PointsOfAdvanced = 22;
    private const int FewestPartners = 2;
    private const float MostTimesAsStrong = 1.5f;

    // Everybody starts as if he had made some moves like most people's.
    private const int UsualPoints = 10;
    private const int AssumedMoves = 5;

    /// <summary>Of each kind. Each is looked up while others wait.</summary>
    private const int MostFriends = 300;

    /// <summary>Of the latest. Guests can be made without end.</summary>
    private const int MostStrangers = 1000;

    private const string OldFriends = "AutostartFriends";

    public void Map(Routes routes) => routes.Hqx.Post("users/discover_candidates", Suggest);

    /// <summary>Whether two games came to be by the same suggestion, which both players may get of each other.</summary>
    public static bool AreSame(string? createType, string other) =>
        createType == OldFriends && other == OldFriends || MatchOfTheDay.Is(createType) && MatchOfTheDay.Is(other);

    private static Reply Suggest(Call call)
    {
        var request = call.Question.Read<DiscoverRequest>();
        var sources = new Dictionary<HqxId, SourceType>();
        var languages = Players.LanguagesOf(call, call.Player);
        Add(request.ActiveFriends, SourceType.ActiveFriends);
        Add(request.NewFriends, SourceType.NewFriends);
        Add(request.ReactFriends, SourceType.ReactFriends);
        foreach (var person in PeopleOf(call, languages))
            sources.TryAdd(person, SkillOf(call, person));
        foreach (var partner in PartnersFor(call))
            sources.TryAdd(new HqxId(partner.Id), partner.Reason);
        // He stays for the day, also if the player has got weaker since, or another device doesn't know him yet.
        if (
            MatchOfTheDay.FindOfToday(call) is { } today
            && (Partners.Has(today) || !HasOptedOut(call, call.Player))
            && MayMeet(call, today)
        )
            sources.TryAdd(today, SkillOf(call, today));

        var answer = new DiscoverResponse { Candidates = [] };
        foreach (var (id, source) in sources)
        {
            if (call.Feature<Players>().Find(call, id) is not { Image: not null } user)
                continue;
            user.SourceSet = new StringEnum<SourceType>(source);
            answer.Candidates.Add(user);
        }
        // A friend may share no language with the player, who then begins a game with him only by his own choice.
        if (request.MotdSort is not null)
            answer.MatchOfTheDay = MatchOfTheDay.Choose(
                call,
                answer.Candidates.FindAll(user =>
                    Partners.Has(user.Id) || Plays(call, user.Id, languages) && !HaveParted(call, user.Id)
                ),
                request.MotdExclusions ?? []
            );
        if (request.AutoStartFriends == true)
            answer.AutoStartFriends =
            [
                .. OldFriendsOf(call, languages)
                    .Select(friend => call.Feature<Players>().Find(call, friend))
                    .OfType<UserResponse>(),
            ];
        return Reply.With(answer);

        void Add(IEnumerable<DiscoverFriend?>? friends, SourceType source)
        {
            foreach (var friend in friends?.OfType<DiscoverFriend>().Take(MostFriends) ?? [])
                if (MayMeet(call, friend.Id))
                    sources.TryAdd(friend.Id, source);
        }
    }

    /// <returns>
    /// Who was there last comes first. Strangers only for who wants to meet any, and of those only who can play with him, and
    /// are there or have played before: many a guest never comes back.
    /// </returns>
    private static IEnumerable<HqxId> PeopleOf(Call call, IReadOnlyList<LocaleCode> languages)
    {
        var strangers = HasOptedOut(call, call.Player) ? 0 : MostStrangers;
        return call
            .Data.All(
                $"""
                select id, id in (select opponent from records where player = {call.Player.Value}) as have_met,
                    exists (select 1 from plays where player = id) as has_played from players
                where have_met or id in (select id from players order by active desc limit {strangers})
                order by active desc
                """,
                static row => (Id: new HqxId(row.GetInt64(0)), HaveMet: row.GetBoolean(1), HasPlayed: row.GetBoolean(2))
            )
            .Where(one =>
                !Partners.Has(one.Id)
                && (one.HaveMet || (one.HasPlayed || call.IsOnline(one.Id)) && Plays(call, one.Id, languages))
            )
            .Select(static one => one.Id)
            .Where(id => MayMeet(call, id))
            .Take(MostPeople);
    }

    /// <returns>
    /// Whom the player can beat now and then, by the points of his moves. The easiest one in any case, and another one so
    /// that there is a choice, unless he is too strong for beginners.
    /// </returns>
    private static IEnumerable<Partner> PartnersFor(Call call)
    {
        var free = call
            .Options.Content.Rows<Partner>()
            .Where(partner => partner.IsOffered && IsFree(call, new HqxId(partner.Id)))
            .ToList();
        var played = new PlayDays(call, call.Player).Total;
        var average = (float)(played.Points + AssumedMoves * UsualPoints) / (played.Moves + AssumedMoves);
        var easiest = free.OrderBy(PartnerRecord.PointsOf)
            .Take(FewestPartners)
            .Where(static (partner, place) => place == 0 || partner.IsEasy)
            .ToHashSet();
        return free.Where(partner =>
            easiest.Contains(partner) || PartnerRecord.PointsOf(partner) <= MostTimesAsStrong * average
        );
    }

    private static bool Plays(Call call, HqxId other, IReadOnlyList<LocaleCode> languages) =>
        Players.LanguagesOf(call, other).Intersect(languages).Any();

    private static bool HasOptedOut(Call call, HqxId player) =>
        call.Data.Number(
            $"select 1 from players where id = {player.Value} and json_extract(cast(settings as text), '$.playing_now_opt_out')"
        )
            is not null;

    /// <returns>People with whom the player has played a game to its end some days ago, and has none now.</returns>
    private static IEnumerable<HqxId> OldFriendsOf(Call call, IReadOnlyList<LocaleCode> languages) =>
        call
            .Data.All(
                $"""
                select opponent from (
                    select opponent, (
                        select max(time) from results where player = records.player and opponent = records.opponent
                    ) as last
                    from records where player = {call.Player.Value} and opponent > 0
                ) join players on players.id = opponent
                where active > {call.Unix - LatelySeconds} and abs({call.Unix} - last) > {PauseSeconds}
                    and json_extract(cast(settings as text), '$.autostart_friend_opt_out') is not true
                order by last desc
                """,
                static row => new HqxId(row.GetInt64(0))
            )
            .Where(friend =>
                !Partners.Has(friend)
                && IsFree(call, friend)
                && Plays(call, friend, languages)
                && !HaveParted(call, friend)
            )
            .Take(MostOldFriends);

    /// <summary>
    /// One of the two has refused a game of theirs or resigned it in the last days. They may ask each other for another one,
    /// but nobody else suggests it.
    /// </summary>
    private static bool HaveParted(Call call, HqxId other) =>
        call
            .Data.All(
                $"""
                select own.game from seats as own join seats as theirs using (game)
                    where own.player = {call.Player.Value} and theirs.player = {other.Value}
                        and own.ended > {call.Unix - PauseSeconds} and own.ended < {GameStore.Never}
                """,
                static row => row.GetInt64(0)
            )
            .Exists(game =>
                call.Feature<GameStore>().Find(call, game)!.Moves
                    is [.., { IsResign: true, IsAutoResign: false } or { IsDecline: true, IsAutoDecline: false }]
            );

    private static SourceType SkillOf(Call call, HqxId player) =>
        new PlayDays(call, player).AveragePoints switch
        {
            < PointsOfIntermediate => SourceType.Beginner,
            < PointsOfAdvanced => SourceType.Intermediate,
            _ => SourceType.Advanced,
        };

    /// <summary>Somebody new, if he wants to meet anybody.</summary>
    private static bool MayMeet(Call call, HqxId other) =>
        IsFree(call, other, onlyKnownGames: true) && !HasOptedOut(call, other);

    /// <summary>Not oneself, nor who has a game with the player, may not play or is muted.</summary>
    /// <param name="onlyKnownGames">Of an invitation the player hears with its first move. Until then nobody vanishes.</param>
    private static bool IsFree(Call call, HqxId other, bool onlyKnownGames = false) =>
        other != call.Player
        && !Restrictions.IsLocked(call, other)
        && !Blocks.AreApart(call, call.Player, other)
        && !Conversations.Ignores(call, call.Player, other)
        && call.Data.Number(
            $"""
            select 1 from seats as own join seats as theirs using (game) join games on games.id = game
                where own.player = {call.Player.Value} and own.ended = {GameStore.Never} and theirs.player = {other.Value}
                    and (own.seat = 0 or moves >= {(onlyKnownGames ? 1 : 0)})
            """
        )
            is null;
}
