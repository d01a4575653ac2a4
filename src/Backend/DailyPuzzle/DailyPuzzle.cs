using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>One hidden word a day, the same for all. Members of clubs win trophies with it.</summary>
internal sealed class DailyPuzzle : IBackendFeature
{
    private const string Path = "guilds_daily_puzzle";
    private const string Foresight = "lxo3_foresight_powerup";
    private const int ForesightLetters = 3;
    private const int MostForesights = 2;

    private PuzzleWords? _words;

    public IReadOnlyList<string> Schema => [PuzzleBook.Schema];

    public void Map(Routes routes)
    {
        routes.Hqx.Get($"{Path}/users/current/game", Show);
        routes.Hqx.Post($"{Path}/games", Open, changes: HubletChangedElsewhereResponse.DailyPuzzle);
        routes.Hqx.Post($"{Path}/games/move", Guess, changes: HubletChangedElsewhereResponse.DailyPuzzle);
        routes.Hqx.Post($"{Path}/games/use_powerup", UseForesight, changes: HubletChangedElsewhereResponse.DailyPuzzle);
        routes.Hqx.Post($"{Path}/games/desperate_buy", BuyRow, changes: HubletChangedElsewhereResponse.DailyPuzzle);
        routes.On<MessageWritten>(DescribeShared);
        routes.On<ClubJoined>(PuzzlePrizes.GiveForFirstClub);
    }

    private static DateTimeOffset Today(Call call) => GameDay.Of(call.Now);

    private static PlayedPuzzle? Find(Call call) => PuzzleBook.Find(call, call.Player, Today(call));

    private PuzzleWords WordsOf(Call call) => _words ??= new(call.Options.Content);

    private string HiddenOn(Call call, DateTimeOffset day) =>
        KeptPuzzles.Keep(call, $"hidden word {day:yyyyMMdd}", day.AddDays(1), WordsOf(call).Of(day));

    private Reply Show(Call call) =>
        WordsOf(call).Count == 0 ? Reply.Refuse(404) : Reply.With(Answer(call, Find(call), withBoard: true));

    private Reply Open(Call call)
    {
        if (Find(call) is { } known)
            return Refuse(call, known);
        var puzzle = new PlayedPuzzle(Today(call), GuildsDailyPuzzleGameState.NotStarted, [], false, 0, false);
        PuzzleBook.Keep(call, call.Player, puzzle);
        return Reply.With(Answer(call, puzzle, withBoard: true));
    }

    /// <summary>The puzzle of a row, which may arrive after its day.</summary>
    /// <param name="endsAt">As the client knows it; none for today's.</param>
    private static PlayedPuzzle? FindFor(Call call, int? endsAt)
    {
        var today = Find(call);
        return endsAt <= Today(call).ToUnixTimeSeconds()
            ? PuzzleBook.FindLate(call, call.Player, DateTimeOffset.FromUnixTimeSeconds(endsAt.Value).AddDays(-1))
            : today;
    }

    /// <summary>Who sends a row again has missed the answer.</summary>
    private Reply Guess(Call call)
    {
        var sent = call.Question.Read<GuildsDailyPuzzleRow>();
        // Who names the day asks until he is refused for good.
        if (FindFor(call, sent.EndsAt) is not { } puzzle)
            return Reply.Refuse(sent.EndsAt is null ? 410 : 404);
        var word = sent.Data ?? "";
        var known = puzzle.Moves.ElementAtOrDefault(sent.Index);
        if (
            known is { Type.Value: GuildsDailyPuzzleMoveType.Move }
            && known.Data == word
            && sent.Index == puzzle.Moves.Count - 1
        )
            return Reply.With(Answer(call, puzzle, withBoard: false));
        if (
            puzzle.IsOver
            || sent.Index != puzzle.Moves.Count
            || word.Length != PuzzleBoard.Letters
            || !WordsOf(call).Has(word)
        )
            return Refuse(call, puzzle);
        puzzle = Play(call, puzzle, word);
        PuzzleBook.Keep(call, call.Player, puzzle);
        if (puzzle.State == GuildsDailyPuzzleGameState.Win)
            call.Tell(new PuzzleSolved(call.Player, InTime.MomentOf(call, puzzle.Day.AddDays(1))));
        return Reply.With(Answer(call, puzzle, withBoard: false));
    }

    private PlayedPuzzle Play(Call call, PlayedPuzzle puzzle, string word)
    {
        var played = Add(call, puzzle, word, GuildsDailyPuzzleMoveType.Move);
        var isWon = word == HiddenOn(call, puzzle.Day);
        if (!isWon && played.Guesses.Count() < puzzle.Rows)
            return played;
        return played with
        {
            State = isWon ? GuildsDailyPuzzleGameState.Win : GuildsDailyPuzzleGameState.Loss,
            Finished = InTime.MomentOf(call, puzzle.Day.AddDays(1)).ToUnixTimeSeconds(),
            WasMember = Clubs.FindOf(call, call.Player) is not null,
        };
    }

    private static PlayedPuzzle Add(Call call, PlayedPuzzle puzzle, string text, GuildsDailyPuzzleMoveType type) =>
        puzzle with
        {
            State = GuildsDailyPuzzleGameState.InProgress,
            Moves =
            [
                .. puzzle.Moves,
                new()
                {
                    Index = puzzle.Moves.Count,
                    Data = text,
                    Type = type.WrapStringEnum(),
                    Timestamp = call.Unix,
                },
            ],
        };

    /// <summary>Names letters that are neither in the word nor in a row.</summary>
    private Reply UseForesight(Call call)
    {
        if (Find(call) is not { } puzzle)
            return Reply.Refuse(410);
        var used = puzzle.Moves.Count(static move => move.Type.Value == GuildsDailyPuzzleMoveType.Foresight);
        var known = string.Concat(puzzle.Moves.Select(static move => move.Data)) + HiddenOn(call, puzzle.Day);
        var letters = Enumerable.Range('A', 26).Select(static letter => (char)letter).Except(known).ToArray();
        if (
            puzzle.IsOver
            || used >= MostForesights
            || letters.Length == 0
            || !call.Feature<Wallet>()
                .Take(call, call.Player, Foresight, 1, $"daily puzzle {puzzle.Day:yyyyMMdd} foresight {used}")
        )
            return Refuse(call, puzzle);
        call.Chance.Shuffle(letters);
        puzzle = Add(
            call,
            puzzle,
            string.Concat(letters.Take(ForesightLetters).Order()),
            GuildsDailyPuzzleMoveType.Foresight
        );
        PuzzleBook.Keep(call, call.Player, puzzle);
        return Reply.With(new GuildsDailyPuzzleMoveResponse { Data = puzzle.Moves[^1] });
    }

    private Reply BuyRow(Call call)
    {
        if (Find(call) is not { } puzzle)
            return Reply.Refuse(410);
        // Bought before: the answer was lost.
        if (puzzle is { HasBoughtRow: true, IsOver: false })
            return Reply.With(Answer(call, puzzle, withBoard: true));
        if (
            puzzle is not { State: GuildsDailyPuzzleGameState.Loss, HasBoughtRow: false }
            || !call.Feature<Wallet>()
                .Take(call, call.Player, Wallet.Coins, PriceOfRow(call), $"daily puzzle {puzzle.Day:yyyyMMdd} row")
        )
            return Refuse(call, puzzle);
        puzzle = puzzle with { State = GuildsDailyPuzzleGameState.InProgress, HasBoughtRow = true, Finished = 0 };
        PuzzleBook.Keep(call, call.Player, puzzle);
        return Reply.With(Answer(call, puzzle, withBoard: true));
    }

    private static int PriceOfRow(Call call) =>
        int.Parse(
            call.Options.Content.Experiments["lxo3_guilds_daily_puzzles"].Variables["desperate_buy_coin_amount"],
            null
        );

    /// <summary>Nothing is given on the way to a refusal, since nothing of it would stay.</summary>
    private Reply Refuse(Call call, PlayedPuzzle puzzle) =>
        puzzle.Day == Today(call)
            ? Reply.Refuse(400, Answer(call, puzzle, withBoard: true, gives: false))
            : Reply.Refuse(404);

    /// <param name="puzzle">None before the player has opened it.</param>
    /// <param name="withBoard">Rows in the answer to a row would turn the whole board again.</param>
    private GuildsDailyPuzzleGameDataResponse Answer(Call call, PlayedPuzzle? puzzle, bool withBoard, bool gives = true)
    {
        var day = puzzle?.Day ?? Today(call);
        var isWon = puzzle is { State: GuildsDailyPuzzleGameState.Win };
        var streaks = PuzzlePrizes.ShowStreaks(call, day, gives && isWon && !withBoard);
        var last = PuzzleBook.FindLastFinished(call, call.Player);
        return new()
        {
            Data = new()
            {
                Board = withBoard && puzzle is not null ? PuzzleBoard.Of(day, HiddenOn(call, day), puzzle.Rows) : null,
                Moves = withBoard ? puzzle?.Moves : null,
                State = (puzzle?.State ?? GuildsDailyPuzzleGameState.NotStarted).WrapStringEnum(),
                EndsAt = (int)day.AddDays(1).ToUnixTimeSeconds(),
                Streak = AtStake(call, puzzle, streaks),
                RewardsConfig = PuzzlePrizes.Show(call),
                PowerUps = new() { Foresight = new(ForesightLetters, MostForesights) },
                Rewards = gives && isWon && !withBoard ? PuzzlePrizes.GiveForStars(call, puzzle!) : null,
                HasUsedDesperateBuy = puzzle?.HasBoughtRow ?? false,
            },
            StreakData = streaks,
            LastPuzzleCompletionTimestamp = last?.Finished,
            WasClubMemberForLastPuzzleCompletion = last?.WasMember,
        };
    }

    /// <summary>A loss names what it has cost, because the offer of another row does.</summary>
    private static int? AtStake(Call call, PlayedPuzzle? puzzle, GuildsDailyPuzzleUserStreakData streaks) =>
        puzzle is { State: GuildsDailyPuzzleGameState.Loss }
            ? PuzzleBook.StreakOf(call, call.Player, puzzle.Day.AddDays(-1), DateTimeOffset.UnixEpoch)
            : streaks.LongTermStreak;

    /// <summary>Nobody shares a result that isn't his, nor the word.</summary>
    private Reply? DescribeShared(Call call, MessageWritten news)
    {
        if (news.Message.Meta?.Type.Value != MessageType.GuildDailyPuzzleResult)
            return null;
        // The result may have been on its way while the next puzzle began.
        if (
            GuildTalk.GuildOf(news.Talk) is null
            || PuzzleBook.FindLastFinished(call, call.Player) is not { } puzzle
            || !InTime.Counts(call, puzzle.Finished, puzzle.Day.AddDays(1))
        )
            return Reply.Refuse(400);
        var word = HiddenOn(call, puzzle.Day);
        var isWon = puzzle.State == GuildsDailyPuzzleGameState.Win;
        news.Message.Text = $"{(isWon ? $"{puzzle.Guesses.Count()}" : "–")}/{puzzle.Rows}";
        news.Message.Meta.DailyPuzzleMeta = new()
        {
            Stars = puzzle.Stars,
            MaxStars = PuzzleBoard.StarsFor(0),
            Streak = PuzzleBook.StreakOf(call, call.Player, puzzle.Day, DateTimeOffset.UnixEpoch),
            IsWin = isWon,
            Rows =
            [
                .. puzzle.Guesses.Select(guess =>
                    string.Concat(PuzzleRules.Judge(guess, word).Select(static state => (int)state - 1))
                ),
            ],
        };
        return null;
    }
}
