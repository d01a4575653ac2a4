/*
 * Runs the climb from the paid start to the boxes, with its state in ladder_runs and
 * ladder_levels, which LadderRun reads back. Start opens a run with level 0, Select stores the
 * picked ability, and LadderGame ties a game to the level through Begin. When that game ends,
 * Count adds the next level or closes the run; the task from Start closes what is still open after
 * the event. LadderRun objects are snapshots, so code that writes a row reads the run again before
 * it judges the result.
 */
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// A ladder of opponents every second week. Players pay for runs, gather abilities on the way up, and win boxes at the top.
/// </summary>
internal sealed class LadderRuns : ChallengeKind, IBackendFeature
{
    /// <summary>
    /// Start schedules under this name, Map binds it to EndWithEvent, and IsTimeFor is asked with
    /// it, so the three must agree.
    /// </summary>
    private const string EndTask = "ladder.end";

    public override ChallengeType Type => ChallengeType.LegendaryLadderChallenge;

    /// <summary>
    /// Defaults stand for what hasn't happened yet: game is 0 before a level's game begins, and
    /// chosen and bonus are empty until there is an ability. LadderRun.Abilities skips the empty
    /// ones.
    /// </summary>
    public IReadOnlyList<string> Schema =>
        [
            """
                create table ladder_runs (
                    id integer primary key autoincrement,
                    player integer not null references players on delete cascade,
                    event integer not null,
                    is_over integer not null default 0,
                    word text not null default '',
                    word_score integer not null default 0
                );
                create index ladder_runs_of_player on ladder_runs (player, event);
                create table ladder_levels (
                    run integer not null references ladder_runs on delete cascade,
                    level integer not null,
                    offered text not null,
                    chosen text not null default '',
                    bonus text not null default '',
                    game integer not null default 0,
                    has_ended integer not null default 0,
                    is_reached integer not null default 0,
                    score integer not null default 0,
                    other_score integer not null default 0,
                    moves_bought integer not null default 0,
                    primary key (run, level)
                ) without rowid;
                create index ladder_levels_by_game on ladder_levels (game);
                """,
            """
                create table ladder_players (
                    player integer not null references players on delete cascade,
                    event integer not null,
                    moves integer not null,
                    points integer not null,
                    primary key (player, event)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.ChallengeKinds.Add(this);
        routes.GameKinds.Add(new LadderGame());
        routes.Hqx.Post("legendary_ladder/start_run", Start);
        routes.Hqx.Patch("legendary_ladder/select_ability", Select);
        routes.Hqx.Put("legendary_ladder/complete_run", Complete);
        // Does for a game that is sent what Select does for a stored one, so that a game without
        // moves carries the abilities the run has now.
        routes.On<GameDataSent>(
            static (call, news) =>
            {
                AddAbilities(call, news.Game);
                return null;
            }
        );
        routes.On<MoveSold>(CountMove);
        routes.On<MoveStored>(KeepWord);
        routes.On<GameEnded>(Count);
        routes.Due(EndTask, EndWithEvent);
    }

    public override IEnumerable<ChallengeResponse> Find(
        Call call,
        HqxId player,
        DateTimeOffset since,
        DateTimeOffset until
    ) => EventCalendar.Find(call, Type, since, until).Select(running => LadderShown.Describe(call, player, running));

    /// <summary>
    /// Paid runs count as well: with 2 free runs and 3 started, the difference is -1 and the result
    /// 0.
    /// </summary>
    public static int CountFreeRuns(Call call, HqxId player, int running) =>
        (int)
            Math.Max(
                LadderShown.Rules(call).FreeRuns
                    - call.Data.Number(
                        $"select count(*) from ladder_runs where player = {player.Value} and event = {running}"
                    )!.Value,
                0
            );

    /// <summary>
    /// Sums over all the player's runs in the event, not just the current one. The sum over no rows
    /// is null, hence the fallback to 0.
    /// </summary>
    public static int CountFreeMoves(Call call, HqxId player, int running) =>
        (int)
            Math.Max(
                LadderShown.Rules(call).FreeMoves
                    - (
                        call.Data.Number(
                            $"""
                            select sum(moves_bought) from ladder_levels join ladder_runs on id = run
                            where player = {player.Value} and event = {running}
                            """
                        ) ?? 0
                    ),
                0
            );

    /// <summary>The player has to pick one before he can play on.</summary>
    public static bool IsWaitingForPower(Call call, LadderRun run) =>
        run is { IsOver: false, Last: { Chosen: "", Game: var game } } && !HasMoves(call, game);

    /// <returns>In coins, what the player has paid for a run and gets back if the event ends now.</returns>
    public static int CountCoinsBack(Call call, LadderRun run) =>
        run.Levels.Count == 1 && IsWaitingForPower(call, run)
            ? call.Feature<Wallet>().PriceOf(call, run.Player, PriceSourceOf(run.Id))
            : 0;

    /// <returns>Those that were won in the event, opened or not.</returns>
    public static IEnumerable<string> BoxesOf(Call call, HqxId player, int running) =>
        BoxSources(call, running)
            .Where(box => call.Feature<Wallet>().HasClaimable(call, player, box.Source))
            .Select(static box => box.Package);

    /// <summary>
    /// Levels are numbered from 0 without gaps, so the count less one is the current level.
    /// FindRunOf finds the run by the game id stored here.
    /// </summary>
    public static void Begin(Call call, LadderRun run, StoredGame game) =>
        call.Data.Run(
            $"update ladder_levels set game = {game.Id} where run = {run.Id} and level = {run.Levels.Count - 1}"
        );

    /// <summary>Whoever has a run goes on with it.</summary>
    private Reply Start(Call call)
    {
        // A question without challenge_id is taken to mean the running event.
        if (
            EventCalendar.FindNow(call, Type) is not { } running
            // The run may have been asked for on an earlier ladder.
            || call.Question.QueryNumber("challenge_id") is { } asked && asked != running.Id
        )
            return Reply.Refuse(409);
        var (player, wallet) = (call.Player, call.Feature<Wallet>());
        // An open run skips the block, so asking again costs nothing and shows the same stored
        // offer.
        if (LadderRun.FindLast(call, player, running.Id) is not { IsOver: false } run)
        {
            // Has to be read before the insert, because the new row counts as a used run: with one
            // free run, the count would already be 0 afterwards.
            var isFree = CountFreeRuns(call, player, running.Id) > 0;
            // Another device may have used the free one.
            if (!isFree && call.Question.QueryNumber("cost") < LadderShown.Rules(call).RunCost)
                return Reply.Refuse(409);
            // Comes before the payment because the run's id is part of the price's source, by
            // which the coins can be given back.
            var id = call.Data.Insert($"insert into ladder_runs (player, event) values ({player.Value}, {running.Id})");
            if (!isFree && !wallet.Take(call, player, Wallet.Coins, LadderShown.Rules(call).RunCost, PriceSourceOf(id)))
                return Reply.Refuse(402, "The player has too few coins.");
            // LadderRun.Last needs at least one level, so the first is added before the run is
            // read. Nothing is held yet, so nothing is left out of the offer.
            AddLevel(call, id, 0, held: []);
            // EndWithEvent reads the id under the name "run", so the two must match.
            call.Later(running.End, EndTask, new { run = id });
            run = LadderRun.Find(call, id)!;
            Tell(call, player, running);
        }
        var answer = new ProtoLegendaryLadderStartRunResponse
        {
            CoinBalance = wallet.Count(call, player, Wallet.Coins),
            FreeEntriesLeft = CountFreeRuns(call, player, running.Id),
        };
        // Shows the offer of level 0 even if an open run has climbed further.
        answer.FirstLevelAbilities.AddRange(
            LadderAbilities
                .Show(call, run.Levels[0].Offered)
                .Select(static ability => new ProtoAbilityItem
                {
                    Id = ability.Id,
                    Type = ability.Type.BackingValue ?? "",
                    Rarity = ability.Rarity.BackingValue ?? "",
                    Length = ability.Length,
                    PointMod = ability.Points,
                    Letter = ability.Letter ?? "",
                })
        );
        return Reply.With(answer);
    }

    /// <summary>What was picked stays picked.</summary>
    private Reply Select(Call call)
    {
        if (FindOpenRun(call) is not { } run)
            return Reply.Refuse(409);
        var (ability, level) = (call.Question.Query("selected_ability") ?? "", run.Last);
        // The power may have been picked for an earlier game.
        if (call.Question.QueryNumber("game_id") is { } game && game != level.Game)
            return Reply.Refuse(409);
        // If a power is stored already, the answer is the normal one and the stored pick doesn't
        // change, whatever was sent.
        if (level.Chosen.Length == 0)
        {
            // Once a move is made, the pick is refused, since AddAbilities changes the rules of
            // games without moves and no others.
            if (!level.Offered.Contains(ability) || HasMoves(call, level.Game))
                return Reply.Refuse(422);
            // Stored before the game is touched, because AddAbilities reads the run from the
            // tables again. If the level has no game yet, LadderGame.Begin takes the pick from
            // there.
            call.Data.Run(
                $"update ladder_levels set chosen = {ability} where run = {run.Id} and level = {run.Levels.Count - 1}"
            );
            // The player may not come back to ask for it.
            if (call.Feature<GameStore>().Find(call, level.Game) is { } stored)
            {
                AddAbilities(call, stored);
                call.Feature<GameStore>().Save(call, stored);
            }
            call.Feature<Challenges>().TellElsewhere(call, LadderShown.Describe(call, call.Player, EventOf(call, run)));
        }
        return Reply.With(new ProtoLegendaryLadderSelectAbilityResponse());
    }

    /// <summary>A game gets the ability that was picked for it, before its first move.</summary>
    private static void AddAbilities(Call call, StoredGame game)
    {
        if (
            game is not { Kind: LadderGame, Moves.Count: 0, Data.ExtraRules: { } rules }
            || FindRunOf(call, game) is not { } run
        )
            return;
        // Replaces instead of adding, so that a repeated call doesn't double the abilities. From
        // moves, A, target, with A and B held, come moves, A, B, target. Index 1 keeps the rule
        // for the number of moves first, as LadderGame.Begin has it.
        rules.RemoveAll(IsAbility);
        rules.InsertRange(1, LadderAbilities.RulesOf(call, run.Abilities));
    }

    /// <summary>
    /// Has to cover each kind that LadderAbilities.RuleOf can make. One left out would survive the
    /// removal in AddAbilities and then stand there twice.
    /// </summary>
    public static bool IsAbility(GameRuleData rule) =>
        rule
            is { MultiWordComboRule: not null }
                or { UpgradeLetterRule: not null }
                or { WordLengthBonusRule: not null }
                or { BlankCheckRule: not null }
                or { SimmerRule: not null }
                or { BotAttackRule: not null }
                or { LittleHelpRule: not null };

    private Reply Complete(Call call)
    {
        // The run has to be over, so the player asks after Count or EndWithEvent has closed it.
        // Close has given the boxes by then; GiveBoxes is called again for their ids.
        if (
            EventCalendar.FindNow(call, Type) is not { } running
            || LadderRun.FindLast(call, call.Player, running.Id) is not { IsOver: true } run
        )
            return Reply.Refuse(409);
        var answer = new ProtoLegendaryLadderCompleteRunResponse
        {
            TargetScoreReached = run.Reached,
            WordMastersDefeated = run.Beaten,
            HighestScoringWordWord = run.Word,
            HighestScoringWordScore = run.WordScore,
        };
        answer.MysteryBoxClaimableIds.AddRange(GiveBoxes(call, run));
        return Reply.With(answer);
    }

    private void CountMove(Call call, MoveSold news)
    {
        if (news.Game.Kind is not LadderGame)
            return;
        // Counts free and paid moves alike, which is what CountFreeMoves subtracts. The counter in
        // the game's data rises for paid ones only, because it picks the next price.
        call.Data.Run($"update ladder_levels set moves_bought = moves_bought + 1 where game = {news.Game.Id}");
        if (news.Price > 0)
            news.Game.Data.LegendaryLadderChallengeExtraData!.PaidDesperateBuysUsed++;
    }

    /// <summary>
    /// The update compares inside the database and strictly, so of two words with 30 points the
    /// earlier one stays. The score starts at 0, so a word without points isn't kept.
    /// </summary>
    private static void KeepWord(Call call, MoveStored news)
    {
        if (
            news.Game.Kind is LadderGame
            && !Partners.Has(news.Player)
            && news.Facts.MainWordMade is { Length: > 0 } word
        )
            call.Data.Run(
                $"""
                update ladder_runs set word = {word}, word_score = {news.Facts.Score}
                where id = (select run from ladder_levels where game = {news.Game.Id}) and word_score < {news.Facts.Score}
                """
            );
    }

    private void Count(Call call, GameEnded news)
    {
        if (news.Game.Kind is not LadderGame || FindRunOf(call, news.Game) is not { IsOver: false } run)
            return;
        // Scores follow the order of Players: the opponent first, the player last.
        var (player, score, other) = (run.Player, news.Scores[^1], news.Scores[0]);
        var running = EventOf(call, run);
        // Decides what giving up means. With 120 points and a target of 100, giving up during the
        // event misses the target, but a game given up after its end has reached it.
        var isRunning = call.Now < running.End;
        // Whom the event's end has kept from going on hasn't given up.
        var isReached = score >= TargetOf(news.Game) && !(news.IsGivenUp && isRunning);
        // The run has a row for the level just played, so 5 rows in a theme of 5 levels mean the
        // top.
        var isTop = run.Levels.Count == CountLevels(call, run);
        // A draw brings no bonus, in line with Level.IsBeaten, which also asks for more points
        // than the opponent.
        var bonus = isReached && !isTop && score > other ? LadderAbilities.DrawBonus(call, run.Abilities) : "";
        // Must come before Close, which reads the run again and counts reached and beaten levels
        // from these rows.
        call.Data.Run(
            $"""
            update ladder_levels set has_ended = 1, is_reached = {isReached}, score = {score}, other_score = {other},
                bonus = {bonus}
            where game = {news.Game.Id}
            """
        );
        // The run was read before the update, so its abilities lack the new bonus, which is added
        // by hand. Its level count is the number of the next level.
        if (isReached && !isTop && isRunning)
            AddLevel(call, run.Id, run.Levels.Count, held: [.. run.Abilities, bonus]);
        else
            Close(call, run.Id);
        // Still the old snapshot, so the count less one is the level just ended, even if AddLevel
        // has added another.
        Tell(call, player, running, isReached ? run.Levels.Count - 1 : null);
    }

    /// <summary>
    /// The offer is drawn once and stored with the level, so asking again can't bring other
    /// abilities.
    /// </summary>
    private static void AddLevel(Call call, long run, int level, string[] held) =>
        call.Data.Run(
            $"""
            insert into ladder_levels (run, level, offered)
            values ({run}, {level}, {LadderAbilities.Offer(call, held)})
            """
        );

    /// <summary>What was won stays.</summary>
    private static void Close(Call call, long id)
    {
        // The run is read after the update, so that GiveBoxes and the badge see the last game's
        // result.
        call.Data.Run($"update ladder_runs set is_over = 1 where id = {id}");
        var run = LadderRun.Find(call, id)!;
        GiveBoxes(call, run);
        if (run.Beaten == CountLevels(call, run))
            Badges.Award(call, run.Player, Badges.Ladder);
    }

    /// <summary>Each once in an event.</summary>
    /// <returns>Their ids.</returns>
    private static List<long> GiveBoxes(Call call, LadderRun run)
    {
        // The normal box asks for all targets, the bonus box for all opponents. With 5 levels, 5
        // reached and 4 beaten, the player gets the normal box alone.
        var levels = CountLevels(call, run);
        return
        [
            .. BoxSources(call, run.Event)
                .Where(box => (box.Type == ClaimType.LegendaryLadderNormal ? run.Reached : run.Beaten) == levels)
                .Select(box =>
                    call.Feature<Wallet>()
                        .AddClaimable(
                            call,
                            run.Player,
                            box.Package,
                            box.Source,
                            new() { ClaimType = new(box.Type), ChallengeId = run.Event }
                        )
                ),
        ];
    }

    /// <summary>
    /// The source names the event, not the run, which makes a box one per event however many runs
    /// reach the top. BoxesOf looks boxes up by the same text, so changing it would hide those
    /// already won.
    /// </summary>
    private static IEnumerable<(ClaimType Type, string Package, string Source)> BoxSources(Call call, int running) =>
        [
            (ClaimType.LegendaryLadderNormal, LadderShown.Rules(call).NormalBox, $"ladder {running} targets"),
            (ClaimType.LegendaryLadderBonus, LadderShown.Rules(call).BonusBox, $"ladder {running} opponents"),
        ];

    /// <summary>
    /// The way up ends with the event. Its last game waits on for what the player did in time, and counts with its score.
    /// Without a power there was no move that could arrive.
    /// </summary>
    private void EndWithEvent(Call call)
    {
        if (LadderRun.Find(call, (long)call.Question.ReadObject()["run"]!) is not { IsOver: false } run)
            return;
        var end = EventOf(call, run).End;
        if (!call.IsTimeFor(EndTask, end))
            return;
        var game = call.Feature<GameStore>().Find(call, run.Last.Game);
        // A level with an open game and its power picked stays open until the last arrival time
        // has passed. What the stored moves have reached so far is kept at once.
        if (
            game is { IsOver: false }
            && !IsWaitingForPower(call, run)
            && !call.IsTimeFor(EndTask, InTime.LastArrival(end))
        )
        {
            KeepReached(call, run, game);
            return;
        }
        // Gives the price back if the player is on the first level and hasn't moved. A missing
        // game counts as not moved, since null isn't true.
        if (run.Levels.Count == 1 && game?.HasMoved(run.Player) != true)
            call.Feature<Wallet>().GiveBack(call, run.Player, PriceSourceOf(run.Id));
        if (game is { IsOver: false })
        {
            // Closing the offers can end the game by itself, hence the second look at IsOver
            // before giving up.
            call.Feature<MoveOffers>().Close(call, game);
            if (!game.IsOver)
                call.Feature<GameBook>().GiveUp(call, game, run.Player);
        }
        // Read again because the game's end may have closed the run through Count. A run whose
        // level had no open game is closed here.
        if (LadderRun.Find(call, run.Id) is { IsOver: false })
            Close(call, run.Id);
    }

    /// <summary>
    /// A level that hasn't begun has game 0, for which there are no moves, so a power can be picked
    /// before the game exists.
    /// </summary>
    private static bool HasMoves(Call call, long game) =>
        call.Data.Number($"select 1 from moves where game = {game} limit 1") != null;

    /// <summary>Nobody waits for a box that he has won already.</summary>
    private static void KeepReached(Call call, LadderRun run, StoredGame game)
    {
        // Replays the stored moves to get a score while the game is open. Index 1 is the player
        // and 0 the opponent, as in Players.
        var simulation = Referee.Of(call.Options.Content, game, run.Player).Simulation;
        var (score, other) = (simulation.GetScoreForPlayer(1), simulation.GetScoreForPlayer(0));
        if (score < TargetOf(game))
            return;
        // Leaves has_ended and bonus alone, because the game isn't over; Count writes the final
        // result over this one.
        call.Data.Run(
            $"update ladder_levels set is_reached = 1, score = {score}, other_score = {other} where game = {game.Id}"
        );
        GiveBoxes(call, LadderRun.Find(call, run.Id)!);
    }

    /// <summary>
    /// Fixed when the game began, so the level is judged by the target that the player was shown.
    /// </summary>
    private static int TargetOf(StoredGame game) => game.Data.LegendaryLadderChallengeExtraData!.TargetScore;

    /// <summary>
    /// Payment, refund and CountCoinsBack find each other by this text, so they all have to build
    /// it here.
    /// </summary>
    private static string PriceSourceOf(long run) => $"ladder run {run}";

    /// <summary>
    /// The level's number is used as an index into Progress: level 2 reports the third entry.
    /// Without one the list is empty, and the challenge alone is told.
    /// </summary>
    private void Tell(Call call, HqxId player, RunningEvent running, int? reached = null)
    {
        var challenge = LadderShown.Describe(call, player, running);
        call.Feature<Challenges>()
            .TellProgress(call, player, challenge, reached is { } level ? [challenge.Progress![level]] : []);
    }

    /// <summary>
    /// Null if no event is running, the player has no run in it, or his last run is over.
    /// </summary>
    private LadderRun? FindOpenRun(Call call) =>
        EventCalendar.FindNow(call, Type) is { } running
        && LadderRun.FindLast(call, call.Player, running.Id) is { IsOver: false } run
            ? run
            : null;

    /// <summary>
    /// Null for a game that no level refers to.
    /// </summary>
    private static LadderRun? FindRunOf(Call call, StoredGame game) =>
        call.Data.Number($"select run from ladder_levels where game = {game.Id}") is { } run
            ? LadderRun.Find(call, run)
            : null;

    /// <summary>
    /// Counts the theme's levels, not the run's rows, which grow as the player climbs.
    /// </summary>
    private static int CountLevels(Call call, LadderRun run) =>
        LadderShown.ThemeOf(call, EventOf(call, run)).Levels.Length;

    /// <summary>
    /// The calendar must still know an event after its end, because Count and EndWithEvent ask for
    /// it then.
    /// </summary>
    private static RunningEvent EventOf(Call call, LadderRun run) => EventCalendar.FindById(call, run.Event)!;
}
