/*
 * Keeps a row in solo_games for each game against an opponent of a ladder, and works out stars,
 * wins and prizes from these rows. Begin inserts the row and schedules a task for the end of the
 * sequence. When the game ends, Count fills in the result, gives prizes, tells the clients and
 * passes on the stars before and after. If the task finds the game still running, it gives up for
 * the player. Sales of moves add to the same rows, and the limits for further sales are read from
 * them.
 */
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Ladders of computer opponents: counts the games against them, and gives what they bring.</summary>
internal sealed class SoloChallenges : IBackendFeature
{
    private const string EndTask = "solo.end";

    /// <summary>
    /// Built from the content by the first call that needs them, and kept as long as this object
    /// lives.
    /// </summary>
    private SoloRules? _rules;

    /// <summary>
    /// While a game runs, its ended is 0: HasRunningGame looks for that value, and SoloAttempts
    /// leaves such rows out of stars and wins. The goal counts from 0 through all ladders of a
    /// sequence, so it is also the index into the theme's opponents.
    /// </summary>
    public IReadOnlyList<string> Schema =>
        [
            """
                create table solo_games (
                    game integer primary key,
                    player integer not null references players on delete cascade,
                    sequence integer not null,
                    goal integer not null,
                    ended integer not null default 0,
                    score integer not null default 0,
                    other_score integer not null default 0,
                    is_won integer not null default 0,
                    stars integer not null default 0
                );
                create index solo_games_of_player on solo_games (player, sequence);
                """,
            "alter table solo_games add scenes integer not null default 0",
        ];

    public void Map(Routes routes)
    {
        routes.GameKinds.Add(new SoloGame(this));
        routes.ChallengeKinds.Add(new SoloLadders(ChallengeType.SoloSeriesSequence));
        routes.ChallengeKinds.Add(new SoloLadders(ChallengeType.SoloSeries));
        routes.On<GameEnded>(Count);
        routes.On<GameDataSent>(TakeBag);
        routes.On<MoveSold>(FollowSale);
        routes.Due(EndTask, EndWithLadder);
    }

    /// <summary>A game may have begun before its ladder had tiles of its own. Clients ask for them.</summary>
    private static Reply? TakeBag(Call call, GameDataSent news)
    {
        // What the client sends only shows that it wants a bag. The rule itself is worked out
        // here, from the sequence's theme and the game's language, and is added only to a running
        // game that has none, so sending again adds no second one.
        if (
            news.Game is { IsOver: false, Kind: SoloGame, Data: { ExtraRules: { } rules } data }
            && HasBag(news.Sent.ExtraRules)
            && !HasBag(rules)
            && SoloCalendar.FindById(call, data.SoloChallengeExtraData?.ChallengeSequenceId) is { } sequence
            && SoloTileBag.RuleOf(call, sequence.Theme.MoreBlanks, data.GameLang.Value) is { } bag
        )
            rules.Add(new() { OverrideTileBagRule = bag });
        return null;

        static bool HasBag(List<GameRuleData>? rules) =>
            rules?.Exists(static rule => rule.OverrideTileBagRule is not null) == true;
    }

    public SoloRules Rules(Call call) => _rules ??= new SoloRules(call.Options.Content);

    /// <summary>Whoever plays for all opponents.</summary>
    public static HqxId OpponentOf(Call call) => new(call.Setting("SoloSeriesBotUserId", 0));

    public static bool HasRunningGame(Call call, HqxId player, int sequence) =>
        call.Data.Number(
            $"select 1 from solo_games where player = {player.Value} and sequence = {sequence} and ended = 0"
        ) != null;

    /// <summary>
    /// Running games are among them, since ended isn't looked at.
    /// </summary>
    public static HashSet<long> GamesOf(Call call, HqxId player) =>
        [.. call.Data.All($"select game from solo_games where player = {player.Value}", static row => row.GetInt64(0))];

    /// <summary>
    /// When the oldest ladder began that still runs, in seconds of Unix time. Opponents there ease up for whoever lost to them.
    /// </summary>
    public static long RunningSince(Call call) =>
        SoloCalendar
            .Find(call, call.Now, call.Now)
            .Select(static sequence => sequence.Start)
            .Append(call.Now)
            .Min()
            .ToUnixTimeSeconds();

    /// <summary>Those of some time. Who plays somebody again and again has the best game counted.</summary>
    public static int CountStars(Call call, HqxId player, long since, long until) =>
        (int?)
            call.Data.Number(
                $"""
                select sum(best) from (
                    select max(stars) as best from solo_games
                    where player = {player.Value} and ended >= {since} and ended < {until} group by sequence, goal
                )
                """
            )
        ?? 0;

    /// <summary>
    /// Counts each win, also repeated ones over the same opponent. Since belongs to the time and
    /// until doesn't. If somebody beats an opponent on day 1 and again on day 3, then for day 3
    /// alone this gives 1 and CountBeaten 0. Over no rows count(*) gives 0 and not null, so no
    /// fallback is needed as for the sum in CountStars.
    /// </summary>
    public static int CountWins(Call call, HqxId player, long since, long until) =>
        (int)
            call.Data.Number(
                $"""
                select count(*) from solo_games
                where player = {player.Value} and is_won and ended >= {since} and ended < {until}
                """
            )!;

    /// <summary>Opponents whom the player has beaten for the first time. Behind each a new one waits.</summary>
    public static int CountBeaten(Call call, HqxId player, long since, long until) =>
        (int)
            call.Data.Number(
                $"""
                select count(*) from (
                    select min(ended) as first from solo_games
                    where player = {player.Value} and is_won group by sequence, goal
                ) where first >= {since} and first < {until}
                """
            )!;

    /// <summary>Whom the player hadn't beaten yet when some time began, on ladders that stand all through it.</summary>
    public static int CountUnbeaten(Call call, HqxId player, DateTimeOffset since, DateTimeOffset until) =>
        SoloCalendar
            .Find(call, since, since)
            .Where(sequence => sequence.End >= until)
            .Sum(sequence =>
                sequence.Theme.Opponents.Length
                - (int)
                    call.Data.Number(
                        $"""
                        select count(distinct goal) from solo_games
                        where player = {player.Value} and sequence = {sequence.Id}
                            and is_won and ended < {since.ToUnixTimeSeconds()}
                        """
                    )!
            );

    /// <summary>Whether the player of a game may have another move for a scene, as his client offers it.</summary>
    public bool SellsForScene(Call call, StoredGame game)
    {
        // The absolute index must be the number that the goal column holds, as the scenes and
        // losses below are looked up by it.
        if (
            game is not { Kind: SoloGame, Data.SoloChallengeExtraData: { } about }
            || about is not { ChallengeSequenceId: { } sequence, GoalAbsoluteIndex: { } goal }
            || Rules(call).SceneLimits is not { W2eDesperateBuyFeatureEnabled: true } limits
        )
            return false;
        var player = game.Players[^1];
        var attempts = new SoloAttempts(call, player, sequence);
        // Scenes are summed over all games against this opponent, the running one included, so
        // starting over doesn't reset them. If the limit were 2 scenes and 1 loss were needed,
        // somebody with one loss and one scene could have another, and after that none.
        return attempts.CountScenes(goal) < limits.W2eDesperateBuyLimitPerGoal
            && attempts.CountLost(goal) >= limits.W2eDesperateBuyLostLimitPerGoal
            && ScenesPayFrom(call, player) <= call.Now;
    }

    /// <summary>When scenes pay for moves again: some do each day, and none for a while after coins have.</summary>
    public DateTimeOffset ScenesPayFrom(Call call, HqxId player)
    {
        // Without limits in the content scenes never pay, and this moment never comes.
        if (Rules(call).SceneLimits is not { } limits)
            return DateTimeOffset.MaxValue;
        var sincePaid = MoveOffers.LastPaid(call, player).AddDays(limits.DesperateBuyCoinPurchaseCooldown);
        // Days change at midnight UTC, wherever the player is.
        var tomorrow = new DateTimeOffset(call.Now.UtcDateTime.Date.AddDays(1), TimeSpan.Zero);
        var used = AdRewards.CountUsedToday(call, player, WatchToEarnSurfacingPoint.SoloChallengeDesperateBuy);
        // With scenes left today only the wait after coins counts, and a result in the past means
        // that scenes pay already. With none left it is the later of the two: if the wait ended
        // yesterday, tomorrow's midnight, and if it lasts three more days, its own end.
        return used < limits.W2eDesperateBuyDailyLimit || sincePaid > tomorrow ? sincePaid : tomorrow;
    }

    /// <summary>
    /// Needed once for each solo game. Count only updates, so without this row a result would go
    /// nowhere, and a second call for the same game fails on the primary key.
    /// </summary>
    public void Begin(Call call, StoredGame game, SoloSequence sequence, int goal)
    {
        call.Data.Run(
            $"""
            insert into solo_games (game, player, sequence, goal)
            values ({game.Id}, {game.Players[^1].Value}, {sequence.Id}, {goal})
            """
        );
        call.Later(InTime.LastArrival(sequence.End), EndTask, new { game = game.Id });
    }

    /// <summary>Whoever hasn't finished has given up, once nothing can arrive any more that he did in time.</summary>
    private static void EndWithLadder(Call call)
    {
        // The time is checked only if the sequence can still be found. A running game whose
        // sequence is gone from the calendar passes on and is ended right away.
        if (
            call.Feature<GameStore>().Find(call, (long)call.Question.ReadObject()["game"]!)
                is not { IsOver: false } game
            || SoloCalendar.FindById(call, game.Data.SoloChallengeExtraData?.ChallengeSequenceId) is { } sequence
                && !call.IsTimeFor(EndTask, InTime.LastArrival(sequence.End))
        )
            return;
        // Closing offers can end the game by itself, so IsOver is asked again before giving up.
        call.Feature<MoveOffers>().Close(call, game);
        if (!game.IsOver)
            call.Feature<GameBook>().GiveUp(call, game, game.Players[^1]);
    }

    /// <summary>No other device must offer a scene that pays for nothing.</summary>
    private static void FollowSale(Call call, MoveSold news)
    {
        if (news.IsForScene)
            call.Data.Run($"update solo_games set scenes = scenes + 1 where game = {news.Game.Id}");
        // Sales for coins are told as well, since they put off when scenes pay again. All
        // sequences that run now are told, not just that of the game, because the daily limit and
        // the wait hold for the player as a whole.
        var player = news.Game.Players[^1];
        foreach (var sequence in SoloCalendar.Find(call, call.Now, call.Now))
            call.Feature<Challenges>().TellElsewhere(call, SoloShown.SequenceOf(call, player, sequence));
    }

    private static void Count(Call call, GameEnded news)
    {
        if (news.Game.Kind is not SoloGame)
            return;
        var (game, player) = (news.Game, news.Game.Players[^1]);
        var sequence = SoloCalendar.FindById(call, game.Data.SoloChallengeExtraData?.ChallengeSequenceId);
        if (sequence?.FindGoal(game.Data.ChallengeId, game.Data.GoalIndex) is not { } goal)
            return;
        // Scores stand in the order of the players: the opponent first, the player last. Any
        // outcome without him as the winner counts as not won.
        var (isWon, score) = (news.Winner == player, news.Scores[^1]);
        var stars = sequence.Theme.Opponents[goal].StarsFor(score, isWon);
        // The player may have won it without a connection, and the ladder be over.
        var time = InTime.MomentOf(call, sequence.End);
        // Must be read before the update, while this game's ended is still 0 and SoloAttempts
        // passes over it. If he had 4 stars in all, 1 of them from this opponent, and now gets 3,
        // the news says 4 and 6. Had he got 1 again, it would say 4 twice.
        var starsBefore = new SoloAttempts(call, player, sequence.Id).Stars;
        call.Data.Run(
            $"""
            update solo_games set ended = {time.ToUnixTimeSeconds()}, score = {score}, other_score = {news.Scores[0]},
                is_won = {isWon}, stars = {stars}
            where game = {game.Id}
            """
        );
        Give(call, player, sequence);
        Tell(call, player, sequence, goal, isWon);
        call.Tell(
            new SoloGameCounted(player, sequence, starsBefore, new SoloAttempts(call, player, sequence.Id).Stars, time)
        );
    }

    /// <summary>What waits already doesn't come twice.</summary>
    private static void Give(Call call, HqxId player, SoloSequence sequence)
    {
        var attempts = new SoloAttempts(call, player, sequence.Id);
        // A ladder is done when its last opponent is beaten. If ladders had 5 opponents, those
        // would be goals 4 and 9.
        for (var ladder = 0; ladder < sequence.Ladders.Count; ladder++)
            if (attempts.HasBeaten((ladder + 1) * SoloTheme.LadderLength - 1))
                Add(sequence.Theme.LadderPrize, $"ladder {ladder}", ClaimType.DefeatSoloSeriesBotGoal);
        // Goes through all that has been reached so far, not just what this game added: with 7
        // stars, prizes at 3 and 6 are added and one at 9 isn't.
        foreach (var (stars, package) in sequence.Theme.Prizes.Where(prize => attempts.Stars >= prize.Stars))
            Add(package, $"stars {stars}", ClaimType.SoloSeriesSequenceChallenge);
        if (sequence.HasBadge && attempts.HasBeaten(sequence.Theme.Opponents.Length - 1))
            Badges.Award(call, player, Badges.SoloOpponents);
        if (attempts.Stars == sequence.Stars)
            Badges.Award(call, player, Badges.SoloStars);

        // The text made of the sequence and of what was reached names the prize. It has to come
        // out the same after each game, or a prize that waits already would look like a new one.
        void Add(string package, string what, ClaimType type) =>
            call.Feature<Wallet>()
                .AddClaimable(
                    call,
                    player,
                    package,
                    $"solo {sequence.Id} {what}",
                    new ClaimableInventoryItemData { ClaimType = new(type), ChallengeId = sequence.Id }
                );
    }

    private static void Tell(Call call, HqxId player, SoloSequence sequence, int goal, bool isWon)
    {
        // The goal splits into ladder and place on it: if ladders had 5 opponents, goal 7 would be
        // place 2 on ladder 1, both from 0. Only a win reports that place as reached.
        var ladder = SoloShown.LadderOf(call, player, sequence, goal / SoloTheme.LadderLength);
        ChallengeProgress[] reached = isWon ? [ladder.Progress![goal % SoloTheme.LadderLength]] : [];
        var challenges = call.Feature<Challenges>();
        // The board goes on as soon as the ladder's goal has come, and shows what the sequence tells.
        challenges.TellProgress(call, player, SoloShown.SequenceOf(call, player, sequence), []);
        challenges.TellProgress(call, player, ladder, reached);
    }
}
