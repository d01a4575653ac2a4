/*
 * Turns a running ladder event into the ChallengeResponse that a client gets, with one goal for
 * each level of the theme. Describe is the way in: it looks up the player's last run, the theme
 * and the stored moves and points, then hands them to LevelOf for the levels and to DataOf for
 * costs, abilities and scores. GameOf fits the target and the opponent's strength of a level to
 * the player's average move. PlayedBefore keeps the numbers behind that average in ladder_players
 * once the event has started, so merely describing an event can write to the database.
 */
using System.Globalization;
using System.Text;
using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>The ladder as clients get it, with how far the player has got.</summary>
internal static class LadderShown
{
    /// <summary>Fewer say little about a player.</summary>
    private const int EnoughMoves = 20;

    /// <summary>
    /// Content must hold at least one row of rules: the first one counts, and an empty list throws
    /// here.
    /// </summary>
    public static LadderRules Rules(Call call) => call.Options.Content.Rows<LadderRules>()[0];

    /// <summary>Who plays for all opponents.</summary>
    public static HqxId OpponentOf(Call call) => new(long.Parse(Rules(call).Opponent, CultureInfo.InvariantCulture));

    /// <summary>Themes take turns.</summary>
    public static LadderTheme ThemeOf(Call call, RunningEvent running)
    {
        // The start in seconds is cut to whole spans of 14 days (1,209,600 seconds), and the
        // remainder by the number of themes picks one. A start 3.5 spans after 1970 gives 3, so
        // with two themes 3 % 2 = 1, the second. Adding or reordering themes can therefore change
        // the theme of an event that already runs.
        var themes = call.Options.Content.Rows<LadderTheme>();
        return themes[(int)(running.Start.ToUnixTimeSeconds() / TimeSpan.FromDays(14).TotalSeconds) % themes.Count];
    }

    /// <summary>What a level takes. The moves that somebody lacks count as those of who is asked the least.</summary>
    public static LegendaryLadderGameConfigData GameOf((int Moves, int Points) played, LadderLevel level)
    {
        // Take 5 moves with 200 points, so 15 are lacking. With a TargetBase of 100, a TargetMin
        // of 300 and 10 TargetMoves, each of those counts (300 - 100) / 10 = 20 points, so 300 are
        // added and the average is 500 / 20 = 25. The target becomes 100 + 25 * 10 = 350, while
        // somebody without moves would land on TargetMin. The divisor is at least 20, so it can't
        // be zero.
        var lacking = Math.Max(EnoughMoves - played.Moves, 0);
        var missing = lacking * (level.TargetMin - level.TargetBase) / level.TargetMoves;
        return GameOf(level, (played.Points + missing) / (played.Moves + lacking));
    }

    /// <param name="average">The points of the player's average move.</param>
    public static LegendaryLadderGameConfigData GameOf(LadderLevel level, float average) =>
        new()
        {
            ClientAuthoritative = true,
            ServerBot = true,
            Moves = level.Moves,
            // Clients may know another average, and that of a new player is one of few moves.
            TargetScoreBase = (int)(level.TargetBase + average * level.TargetMoves),
            TargetScoreMin = level.TargetMin,
            TargetScoreMax = level.TargetMax,
            PlaybackBase = (int)Math.Max(average * level.Strength, level.StrengthMin),
            // A hand may have only small words, or none.
            PlaybackMin = 1,
            AllowSwap = true,
            PlaybackMax = level.StrengthMax,
            PlaybackRangeMinus = level.RangeMinus,
            PlaybackRangePlus = level.RangePlus,
        };

    /// <summary>
    /// How the player had moved elsewhere when he first saw the event: on the ladder abilities add to it. It holds for all
    /// levels until the event ends, as nobody understands a target that changes.
    /// </summary>
    public static (int Moves, int Points) PlayedBefore(Call call, HqxId player, RunningEvent running)
    {
        // Nothing is stored before the start, so until then the query below may find no row, and
        // FirstOrDefault yields (0, 0), a player without moves. The select has aggregates but no
        // grouping, so it gives one row even when there are no plays; sum is null then, hence
        // ifnull.
        if (running.Start <= call.Now)
            call.Data.Run(
                $"""
                insert or ignore into ladder_players
                select {player.Value}, {running.Id}, count(*), ifnull(sum(points), 0) from plays
                where player = {player.Value} and opponent <> {OpponentOf(call).Value}
                """
            );
        return call
            .Data.All(
                $"select moves, points from ladder_players where player = {player.Value} and event = {running.Id}",
                row => (row.GetInt32(0), row.GetInt32(1))
            )
            .FirstOrDefault();
    }

    /// <summary>
    /// Single throws unless exactly one board has the id that the level names.
    /// </summary>
    public static int[][] BoardOf(Call call, LadderLevel level) =>
        call.Options.Content.Rows<SoloBoard>().Single(board => board.Id == level.Board).ToLayout();

    public static ChallengeResponse Describe(Call call, HqxId player, RunningEvent running)
    {
        // The run is null when the player has none in this event; LevelOf and DataOf then show
        // nothing as reached.
        var (run, theme) = (LadderRun.FindLast(call, player, running.Id), ThemeOf(call, running));
        var played = PlayedBefore(call, player, running);
        return new ChallengeResponse
        {
            Id = running.Id,
            Name = "legendary_ladder",
            Type = new(ChallengeType.LegendaryLadderChallenge),
            StartedAtTimestamp = running.StartUnix,
            EndedAtTimestamp = running.EndUnix,
            Progress = [.. theme.Levels.Select((level, place) => LevelOf(call, played, run, level, place))],
            ChallengeConfigData = ToText(
                new LegendaryLadderChallengeConfigData
                {
                    Config = new() { BotId = (int)OpponentOf(call).Value, ThemeKey = $"ladder_{theme.Id}" },
                }
            ),
            LegendaryLadderData = DataOf(call, player, running, run, theme),
        };
    }

    private static ChallengeProgress LevelOf(
        Call call,
        (int Moves, int Points) played,
        LadderRun? run,
        LadderLevel level,
        int place
    )
    {
        // Levels of the run match those of the theme by place, counted from 0. A run with two
        // levels in a theme of five leaves places 2 to 4 without a match, and ElementAtOrDefault
        // makes them not reached instead of throwing.
        var isReached = run?.Levels.ElementAtOrDefault(place)?.IsReached == true;
        return new()
        {
            Index = place,
            Type = new(ChallengeGoalType.CompleteLegendaryLadderLevel),
            GoalValue = 1,
            Progress = isReached ? 1 : 0,
            Completed = isReached,
            GoalConfigData = ToText(
                new LegendaryLadderChallengeGoalConfigData
                {
                    DisplayedDifficulty = place + 1,
                    BoardLayout = BoardOf(call, level),
                    GameboardId = level.Board,
                    Config = GameOf(played, level),
                }
            ),
        };
    }

    private static LegendaryLadderUserGoalData DataOf(
        Call call,
        HqxId player,
        RunningEvent running,
        LadderRun? run,
        LadderTheme theme
    )
    {
        var rules = Rules(call);
        var language = call.Feature<Players>().LanguageOf(call, player);
        // Guards the uses of run further down: its last level and the abilities offered there are
        // read only if a run exists and waits for a choice.
        var offered = run is not null && LadderRuns.IsWaitingForPower(call, run);
        // For a theme of five levels the normal upgrades are 0 to 4 and the excluded bonus level
        // is 5. Three MoveCosts mean two extra buys, as the first is not extra. If no level has a
        // bonus, LastOrDefault yields place 0 with a null level; the pattern on Bonus rejects
        // that, so no bonus for level 1 appears by mistake. Levels that haven't ended stay out of
        // CurrentRunScores.
        return new()
        {
            EntryCost = rules.RunCost,
            FreeEntriesRemaining = LadderRuns.CountFreeRuns(call, player, running.Id),
            CoinsBack = run is null ? 0 : LadderRuns.CountCoinsBack(call, run),
            FreeDesperateBuysRemaining = LadderRuns.CountFreeMoves(call, player, running.Id),
            DesperateBuyCoinCosts = [.. rules.MoveCosts],
            ExtraDesperateBuyEnabled = rules.MoveCosts.Length > 1,
            ExtraDesperateBuysPerGame = rules.MoveCosts.Length - 1,
            NormalUpgradeLevels = [.. Enumerable.Range(0, theme.Levels.Length)],
            BonusUpgradeExcludedLevels = [theme.Levels.Length],
            RunIsComplete = run?.IsOver == true,
            TileBag = SoloTileBag.Of(call, theme.MoreBlanks, language) is { } bag
                ? new() { [language.GetEnumStringValue()] = bag }
                : [],
            TopScoringWord = run is { Word.Length: > 0 } ? new() { Word = run.Word, Score = run.WordScore } : null,
            TargetScoresReached = run?.Reached ?? 0,
            BotsDefeated = run?.Beaten ?? 0,
            NormalAbilityChoices = offered
                ? new() { Level = run!.Levels.Count, Abilities = LadderAbilities.Show(call, run.Last.Offered) }
                : null,
            BonusAbility = run?.Levels.Index().LastOrDefault(static level => level.Item.Bonus.Length > 0)
                is (var place, { Bonus: var bonus })
                ? new() { Level = place + 1, Ability = LadderAbilities.Show(call, [bonus]).FirstOrDefault() }
                : null,
            AccumulatedAbilities = LadderAbilities.Show(call, run?.Abilities ?? []),
            CurrentRunScores =
            [
                .. (run?.Levels ?? [])
                    .Where(static level => level.HasEnded)
                    .Select(level => new LegendaryLadderCurrentRunScores
                    {
                        GameId = level.Game,
                        Scores = new() { [$"{player}"] = level.Score, [$"{OpponentOf(call)}"] = level.OtherScore },
                    }),
            ],
            MysteryBoxesGranted = [.. LadderRuns.BoxesOf(call, player, running.Id)],
            MysteryBoxNormalId = rules.NormalBox,
            MysteryBoxBonusId = rules.BonusBox,
        };
    }

    /// <summary>
    /// Configs travel as text within the answer, so each is serialised on its own first.
    /// </summary>
    private static string ToText(object record) => Encoding.UTF8.GetString(BackendJson.Write(record));
}
