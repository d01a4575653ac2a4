/*
 * Runs the race event: a start request joins or opens a race, and a good enough move adds its time
 * to the player's row in racers. Run works out the partners' steps ahead, and Keep stores them as
 * times that may still lie in the future, so whoever reads steps must compare them with a moment
 * before counting. Settle decides from these times whether somebody has won, asked either by a
 * move or by a due task, and End then stores the winner, gives a person his prize and tells the
 * people in the race. A race without a winner is open, and Settle leaves one with a winner as it
 * is.
 */
using System.Globalization;
using Lexaloo.Simulation;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>
/// Five players race: each good move is a step, and who is first to make enough of them wins. The places that people leave
/// free are taken by practice partners, whose steps come from games that they play against each other.
/// </summary>
internal sealed class Races : ChallengeKind, IBackendFeature
{
    /// <summary>
    /// Ties the task that Keep schedules to the handler registered in Map, so both have to use the
    /// same name.
    /// </summary>
    private const string WonTask = "races.won";
    /// <summary>
    /// Whoever opens a race counts too, so Open adds four partners.
    /// </summary>
    private const int Racers = 5;

    /// <summary>Of two partners, for one race.</summary>
    private const int MostGames = 4;

    /// <summary>Who comes later has no chance.</summary>
    private static readonly long LatestEntry = (long)TimeSpan.FromHours(6).TotalSeconds;

    public override ChallengeType Type => ChallengeType.DoziRodoChallenge;

    /// <summary>
    /// The steps are Unix seconds in ascending order with a space between them, and an empty text
    /// means none yet. The winner stays null while the race is open. Deleting a race takes its
    /// racers along.
    /// </summary>
    public IReadOnlyList<string> Schema =>
        [
            """
                create table races (
                    id integer primary key autoincrement,
                    event integer not null,
                    tier integer not null,
                    began integer not null,
                    winner integer
                );
                create table racers (
                    race integer not null references races on delete cascade,
                    player integer not null,
                    steps text not null,
                    primary key (race, player)
                ) without rowid;
                create index racers_by_player on racers (player, race);
                """,
        ];

    /// <summary>
    /// A race moves on in two ways: by a stored move, which leads to Step, and by the due task,
    /// which ends it at the moment when a partner makes his last step, even if no person moves
    /// then.
    /// </summary>
    public void Map(Routes routes)
    {
        routes.ChallengeKinds.Add(this);
        routes.Hqx.Post("dozi_rodo/start", Start);
        routes.On<MoveStored>(Step);
        routes.Due(WonTask, EndWonByPartner);
    }

    /// <summary>The others' race goes on.</summary>
    public void Forget(Call call, HqxId player) => call.Data.Run($"delete from racers where player = {player.Value}");

    public override IEnumerable<ChallengeResponse> Find(
        Call call,
        HqxId player,
        DateTimeOffset since,
        DateTimeOffset until
    ) => EventCalendar.Find(call, Type, since, until).Select(running => Describe(call, player, running));

    /// <summary>
    /// A row's index is the tier number stored with a race, so the order of the rows matters. The
    /// last one is raced again by whoever has won as many races as there are tiers.
    /// </summary>
    private static IReadOnlyList<RaceTier> Tiers(Call call) => call.Options.Content.Rows<RaceTier>();

    private static string? Rule(Call call, string variable) =>
        call.Options.Content.VariableOf("lxo3_dozi_rodo", variable);

    /// <summary>How often the last race can be won. Below 1 there is no limit.</summary>
    private static int MostLastWins(Call call) =>
        int.TryParse(Rule(call, "final_tier_repeat_max_win_count"), CultureInfo.InvariantCulture, out var most)
            ? most
            : 1;

    /// <returns>None when it brings its own prize each time.</returns>
    private static DoziRodoFinalTierRepeatWinRewardsData? FurtherPrize(Call call) =>
        Rule(call, "final_tier_repeat_win_rewards") is { Length: > 0 } prize
            ? JsonConvert.DeserializeObject<DoziRodoFinalTierRepeatWinRewardsData>(prize)
            : null;

    /// <summary>
    /// Wins needed to reach the last tier are taken off. With 3 tiers, two wins give 0, the third
    /// gives 1 and the fourth 2.
    /// </summary>
    private static int CountLastWins(Call call, HqxId player, long running) =>
        Math.Max(0, CountWins(call, player, running) - (Tiers(call).Count - 1));

    /// <summary>Asked again, it answers with the race that runs.</summary>
    private Reply Start(Call call)
    {
        if (EventCalendar.FindNow(call, Type) is not { } running)
            return Reply.Refuse(409);
        // A new race is needed when the player has none in this event or his last has a winner.
        // Otherwise this block is passed over and the open race is described again.
        if (FindRace(call, call.Player, running) is not { Winner: null })
        {
            // The pattern fails for a limit below 1, so then nothing is counted and nobody is
            // refused.
            if (MostLastWins(call) is >= 1 and var most && CountLastWins(call, call.Player, running.Id) >= most)
                return Reply.Refuse(409);
            // Each win leads one tier up until the last: with 3 tiers, no win gives tier 0, one
            // gives 1, and two or more give 2.
            var tier = Math.Min(CountWins(call, call.Player, running.Id), Tiers(call).Count - 1);
            // Joining is tried first so that people meet each other. A race of one's own is opened
            // when no place is free.
            if (!Join(call, running, tier))
                Open(call, running, tier);
        }
        // This has to come after joining or opening, because the answer below needs the goal's
        // leaderboard, which is null for a player without a race.
        var challenge = Describe(call, call.Player, running);
        call.Feature<Challenges>().TellProgress(call, call.Player, challenge, []);
        return Reply.With(RaceStarted.Describe(challenge.DoziRodoData!, Welcome(call, running)));
    }

    /// <summary>Something for the first race of the event, if the experiment names a package.</summary>
    private static List<PackageProductResponse> Welcome(Call call, RunningEvent running)
    {
        // The player's row for the race just joined is already stored, so his first race in the
        // event gives 1 and not 0.
        var races = call.Data.Number(
            $"select count(*) from racers join races on race = id where player = {call.Player.Value} and event = {running.Id}"
        );
        return Rule(call, "opt_in_reward") is { Length: > 0 } package && races == 1
            ? [.. call.Feature<Wallet>().Give(call, call.Player, package, $"race event {running.Id}").Products]
            : [];
    }

    /// <summary>Takes the place of a partner in a race that has just begun.</summary>
    private static bool Join(Call call, RunningEvent running, int tier)
    {
        // The newest races come first, and old ones are left out: six hours are 21600 seconds, so
        // at time 100000 a race must have begun after 78400.
        var open = call.Data.All(
            $"""
            select id from races where event = {running.Id} and tier = {tier} and winner is null
                and began > {call.Unix - LatestEntry} order by id desc
            """,
            static row => row.GetInt64(0)
        );
        foreach (var race in open)
        {
            // A race is passed over if it has no partner left to replace, if no person is in it
            // any more, if some person in it has made two steps or more, or if a block stands
            // between that person and the newcomer. One step made already is no hindrance.
            var racers = RacersOf(call, race);
            var people = racers.Where(static racer => !Partners.Has(racer.Player)).ToList();
            if (
                racers.FirstOrDefault(static racer => Partners.Has(racer.Player)) is not { } partner
                || people.Count == 0
                || people.Exists(person => person.Steps.Length > 1 || Blocks.AreApart(call, call.Player, person.Player))
            )
                continue;
            // One row goes and one comes, so the number of racers stays the same. The partner's
            // steps vanish with his row, and the newcomer begins with none. A task scheduled for
            // that partner's win still comes, but Settle judges by the rows and doesn't find him
            // there.
            call.Data.Run($"delete from racers where race = {race} and player = {partner.Player.Value}");
            call.Data.Run($"insert into racers values ({race}, {call.Player.Value}, '')");
            return true;
        }
        return false;
    }

    private static void Open(Call call, RunningEvent running, int tier)
    {
        // Taken once, so that the stored beginning and the partners' step times count from the
        // same second.
        var began = call.Unix;
        var race = call.Data.Insert($"insert into races (event, tier, began) values ({running.Id}, {tier}, {began})");
        call.Data.Run($"insert into racers values ({race}, {call.Player.Value}, '')");
        Partner[] partners = [.. call.Options.Content.Rows<Partner>().Where(static partner => partner.IsOffered)];
        // Shuffled before the first four are taken, so that races have different partners.
        call.Chance.Shuffle(partners);
        foreach (var partner in partners.Take(Racers - 1))
            call.Data.Run($"insert into racers values ({race}, {partner.Id}, '')");

        // What is left of the event, as a fraction of days: 36 hours give 1.5. The divisor must
        // stay a double, or whole-number division would cut this to 1.
        var (content, rules, days) = (call.Options.Content, Tiers(call)[tier], (running.EndUnix - began) / 86400.0);
        // Both need the call, so they are fetched here, before the work that does without it.
        var (pace, seed) = (PaceOf(call, call.Player), call.Chance.Next());
        // Run gets plain values and no call, and Keep writes the outcome with the call handed to
        // it. Until Keep is done, the partners stand in the race without any steps.
        call.Aside(
            () => Run(content, [.. partners.Take(Racers - 1)], rules, began, days, pace, seed),
            (later, steps) => Keep(later, race, rules.Goal, steps)
        );
    }

    /// <summary>So many moves a day as the player made lately. Whoever is new has time.</summary>
    private static double PaceOf(Call call, HqxId player)
    {
        const int Days = 7;
        // Plays of the last seven days count, from whatever kind of game they come.
        var moves = call.Data.Number(
            $"select count(*) from plays where player = {player.Value} and time > {call.Unix - Days * 86400}"
        );
        // 35 moves in the week give 5 a day. The bounds lift 7 moves from 1 to 2 a day, and lower
        // 210 from 30 to 20. The lower bound also keeps the pace above zero, by which Run divides.
        return Math.Clamp((moves ?? 0) / (double)Days, 2, 20);
    }

    /// <summary>No partner moves more often than the player, and each has his own pace.</summary>
    /// <returns>The times of their steps.</returns>
    private static Dictionary<long, List<long>> Run(
        BackendContent content,
        Partner[] partners,
        RaceTier rules,
        long began,
        double days,
        double pace,
        int seed
    )
    {
        // What is drawn in here comes from the seed, so Run needs no chance from the call.
        var (random, steps) = (new Random(seed), new Dictionary<long, List<long>>());
        // As many moves as fit into the rest of the event at this pace, rounded up: 1.5 days at 5
        // a day give 8.
        var moves = (int)Math.Ceiling(days * pace);
        // Partners play in twos, so four of them make two pairs. With an odd number the last chunk
        // holds one, for whom pair[0] and pair[^1] are the same: he plays against himself, and Zip
        // then drops the second list.
        foreach (var pair in partners.Chunk(2))
        {
            // One list for each of the two seats. The same lists go into every game of the pair,
            // so that the moves of several games add up.
            List<int>[] points =
            [
                [],
                [],
            ];
            // Another game is played while either of the two has too few moves, but no more than
            // MostGames, so a partner may end with fewer moves than asked for.
            for (var game = 0; game < MostGames && points.Any(made => made.Count < moves); game++)
                PartnerGame.Play(content, [pair[0], pair[^1]], random.Next(), points);
            foreach (var (partner, made) in pair.Zip(points))
            {
                // Entered even if it stays empty, so that a partner without any good move has an
                // entry too.
                var own = steps[partner.Id] = [];
                // Drawn once for each partner, from 1 up to 2, so that he stays slower than the
                // pace by the same factor throughout.
                var (time, slowness) = (0.0, 1 + random.NextDouble());
                foreach (var one in made.Take(moves))
                {
                    // At 5 moves a day the plain gap is 17280 seconds. With a slowness of 1.5 and
                    // a draw of 0.5 it becomes 17280 * 1.5 * 1.0 = 25920. A gap lies between half
                    // and three times the plain one.
                    time += 86400 / pace * slowness * (0.5 + random.NextDouble());
                    // Time has passed for a weak move as well, but only a good one makes a step.
                    // Since the time only grows, the steps come out in ascending order, on which
                    // Settle relies.
                    if (one >= rules.Threshold && own.Count < rules.Goal)
                        own.Add(began + (long)time);
                }
            }
        }
        return steps;
    }

    /// <summary>
    /// Somebody may have taken a partner's place while the games were played. The update then meets
    /// no row and changes nothing.
    /// </summary>
    private static Reply Keep(Call call, long race, int goal, Dictionary<long, List<long>> steps)
    {
        foreach (var (partner, times) in steps)
            call.Data.Run(
                $"update racers set steps = {string.Join(' ', times)} where race = {race} and player = {partner}"
            );
        // Every partner who reaches the goal gets his own task, at the time of his deciding step:
        // with a goal of 10 that is times[9]. One task for the fastest wouldn't do, since he may
        // still give up his place to a person.
        foreach (var times in steps.Values.Where(times => times.Count >= goal))
            call.Later(DateTimeOffset.FromUnixTimeSeconds(times[goal - 1]), WonTask, new { race });
        return Reply.Done;
    }

    /// <summary>
    /// By the time the task comes, the race may be gone, which ends it here, or already won, which
    /// Settle finds out.
    /// </summary>
    private static void EndWonByPartner(Call call)
    {
        var id = (long)call.Question.ReadObject()["race"]!;
        if (FindRace(call, id) is { } race)
            Settle(call, race);
    }

    /// <summary>A partner may have won meanwhile, or have left his place to somebody.</summary>
    private static bool Settle(Call call, Race race)
    {
        // True means that the race is over, not that this call has ended it, so Step stops in both
        // cases.
        if (race.Winner is not null)
            return true;
        // After the event nobody wins any more.
        if (
            EventCalendar.FindForWord(call, ChallengeType.DoziRodoChallenge) is not { } running
            || running.Id != race.Event
        )
            return false;
        // Partners' later steps are stored already, so everything below is judged as of this
        // moment.
        var (goal, moment) = (Tiers(call)[race.Tier].Goal, MomentIn(call, running));
        // The earliest deciding step wins, not the most steps. With a goal of 3, steps at 10, 20
        // and 50 lose against 30, 35 and 40, because 40 comes before 50. This needs the steps in
        // ascending order.
        var first = RacersOf(call, race.Id)
            .Where(racer => racer.Steps.Count(time => time <= moment) >= goal)
            .MinBy(racer => racer.Steps[goal - 1]);
        if (first is null)
            return false;
        End(call, race, first.Player);
        return true;
    }

    /// <summary>
    /// Step stamps with this moment and Settle compares with it, so both must go by the same clock.
    /// </summary>
    private static long MomentIn(Call call, RunningEvent running) =>
        InTime.MomentOf(call, running.End).ToUnixTimeSeconds();

    /// <summary>
    /// Settle is asked twice. The first time, as the last condition, it lets a partner win who got
    /// there before this move but whose task hasn't run yet, and the move then adds no step. The
    /// second time it sees whether the new step has won.
    /// </summary>
    private static void Step(Call call, MoveStored news)
    {
        if (
            news.Game.Kind.Type is not (GameType.Classic or GameType.FastPlay)
            || Partners.Has(news.Player)
            || EventCalendar.FindForWord(call, ChallengeType.DoziRodoChallenge) is not { } running
            || FindRace(call, news.Player, running) is not { Winner: null } race
            || news.Facts.Score < Tiers(call)[race.Tier].Threshold
            || Settle(call, race)
        )
            return;
        // The trim removes the space that would lead the first step: an empty text becomes '100',
        // and then '100 200'.
        call.Data.Run(
            $"""
            update racers set steps = trim(steps || ' ' || {MomentIn(call, running)})
            where race = {race.Id} and player = {news.Player.Value}
            """
        );
        // If the race is won, End has already told everybody, so this is for a step that doesn't
        // decide.
        if (!Settle(call, race))
            Tell(call, race);
    }

    private static void End(Call call, Race race, HqxId winner)
    {
        // Has to be read before the winner is stored, or this win would count among the earlier
        // ones and the further prize would come one race too soon.
        var lastWins = CountLastWins(call, winner, race.Event);
        call.Data.Run($"update races set winner = {winner.Value} where id = {race.Id}");
        // A partner's win is stored and told like any other, but he gets neither badge nor prize.
        if (!Partners.Has(winner))
        {
            // If the further prize is available after 2, the first two wins of the last tier bring
            // the tier's own prize, and the third, with lastWins at 2, brings the further one.
            var prize =
                race.Tier == Tiers(call).Count - 1
                && FurtherPrize(call) is { } further
                && lastWins >= further.AvailableAfter
                    ? further.Reward
                    : Tiers(call)[race.Tier].Prize;
            Badges.Award(call, winner, Badges.Race);
            call.Feature<Wallet>()
                .AddClaimable(
                    call,
                    winner,
                    prize,
                    $"race {race.Id}",
                    new() { ClaimType = new(ClaimType.DoziRodoChallenge), ChallengeId = (int)race.Event }
                );
        }
        // Comes after the winner is stored, since Describe reads the race afresh and derives from
        // it who has won and who has lost.
        Tell(call, race);
    }

    /// <summary>Everybody sees at once who is where.</summary>
    private static void Tell(Call call, Race race)
    {
        // Describe and Type belong to the instance, which a static method has to fetch.
        var races = call.Feature<Races>();
        if (EventCalendar.FindForWord(call, races.Type) is not { } running)
            return;
        // Each person gets a description of his own, because wins, tier and status differ from one
        // to the next.
        foreach (var racer in RacersOf(call, race.Id).Where(static racer => !Partners.Has(racer.Player)))
            call.Feature<Challenges>()
                .TellProgress(call, racer.Player, races.Describe(call, racer.Player, running), []);
    }

    private ChallengeResponse Describe(Call call, HqxId player, RunningEvent running)
    {
        // The two tiers in the answer can differ: Tier follows from the wins, the leaderboard's
        // from the race found. With 3 tiers, whoever has just won his first race sees tier 1
        // outside and 0 on the leaderboard. Without a race there is no leaderboard at all.
        var (race, wins, tiers) = (FindRace(call, player, running), CountWins(call, player, running.Id), Tiers(call));
        return new ChallengeResponse
        {
            Id = running.Id,
            Name = "dozi_rodo",
            Type = new(Type),
            StartedAtTimestamp = running.StartUnix,
            EndedAtTimestamp = running.EndUnix,
            Progress = [],
            ChallengeConfigData = "{}",
            DoziRodoData = new()
            {
                Tier = Math.Min(wins, tiers.Count - 1),
                RaceTiers =
                [
                    .. tiers.Select(static tier => new DoziRodoTiersData
                    {
                        MoveThreshold = tier.Threshold,
                        DashPointGoal = tier.Goal,
                        Reward = tier.Prize,
                    }),
                ],
                FinalTierWinsCompleted = CountLastWins(call, player, running.Id),
                FinalTierRepeatMaxWinCount = MostLastWins(call),
                FinalTierRepeatWinRewards = FurtherPrize(call),
                Leaderboard = race is null
                    ? null
                    : new()
                    {
                        Id = race.Id,
                        Tier = race.Tier,
                        Status = new(
                            race.Winner is not { } winner ? DoziRodoLeaderboardStatus.Active
                            : winner == player ? DoziRodoLeaderboardStatus.Won
                            : DoziRodoLeaderboardStatus.Lost
                        ),
                        Rankings = Rank(call, race),
                    },
            },
        };
    }

    /// <summary>Between equals who was there first, and at the start people.</summary>
    private static List<DoziRodoLeaderboardRankingData> Rank(Call call, Race race) =>
        [
            .. from racer in RacersOf(call, race.Id)
            let steps = racer.Steps.Where(time => time <= call.Unix).ToList()
            orderby racer.Player == race.Winner descending, steps.Count descending, steps.LastOrDefault(), Partners.Has(
                racer.Player
            )
            select new DoziRodoLeaderboardRankingData { Id = racer.Player, Score = steps.Count },
        ];

    private static int CountWins(Call call, HqxId player, long running) =>
        (int)(call.Data.Number($"select count(*) from races where event = {running} and winner = {player.Value}") ?? 0);

    /// <summary>
    /// Over no rows max gives null, so whoever hasn't raced in this event gets no race.
    /// </summary>
    private static Race? FindRace(Call call, HqxId player, RunningEvent running) =>
        call.Data.Number(
            $"""
            select max(race) from racers join races on id = race where player = {player.Value} and event = {running.Id}
            """
        )
            is { } id
            ? FindRace(call, id)
            : null;

    private static Race? FindRace(Call call, long id) =>
        call
            .Data.All($"select event, tier, winner from races where id = {id}", row => new Race(
                id,
                row.GetInt64(0),
                row.GetInt32(1),
                row.IsDBNull(2) ? null : new HqxId(row.GetInt64(2))
            ))
            .SingleOrDefault();

    /// <summary>
    /// Dropping empty entries matters for a racer without steps: splitting an empty text would
    /// otherwise give one empty piece, on which long.Parse throws.
    /// </summary>
    private static List<Racer> RacersOf(Call call, long race) =>
        call.Data.All($"select player, steps from racers where race = {race}", static row => new Racer(
            new HqxId(row.GetInt64(0)),
            [
                .. row.GetString(1)
                    .Split(' ', StringSplitOptions.RemoveEmptyEntries)
                    .Select(static time => long.Parse(time, CultureInfo.InvariantCulture)),
            ]
        ));

    /// <summary>
    /// Holds what was read. End writes to the table alone, so a Race read before still shows no
    /// winner.
    /// </summary>
    private sealed record Race(long Id, long Event, int Tier, HqxId? Winner);

    /// <param name="Steps">When each was made. Partners know those to come.</param>
    private sealed record Racer(HqxId Player, long[] Steps);
}
