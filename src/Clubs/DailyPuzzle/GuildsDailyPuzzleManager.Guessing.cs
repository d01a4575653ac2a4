using Brisko.Plenk.Services.Common;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Clubs;

// What a player does in the puzzle.
public sealed partial class GuildsDailyPuzzleManager
{
    private const string ForesightProduct = EconomyManager.StoreForesightPowerupProductId;

    private GuildsDailyPuzzleGameModel? _judged;
    private Task<PuzzleAnswer>? _judging;

    /// <summary>Whether the back end still has to judge what is written. It stays there until then.</summary>
    public bool IsGuessOnItsWay => _judging is { IsCompleted: false } && _judged == CurrentGame;

    public bool IsGuessComplete => CurrentGame.CurrentGuess.Length == CurrentGame.Board?.Letters;

    /// <summary>A word of the right length.</summary>
    public bool IsCurrentGuessValid
    {
        get
        {
            if (!IsGuessComplete || _words is null)
                return false;
            var word = new LocWord(_words.GetLocLanguage());
            word.InitFromText(CurrentGame.CurrentGuess);
            return word.Indexes is not null && _words.HasIndexedWord(word);
        }
    }

    public int ForesightsLeft => _economy.GetRemainingUses(ForesightProduct);

    public int DesperateBuyCoinCost => Setting("desperate_buy_coin_amount", -1);

    /// <summary>One more row for a puzzle that was lost, until the player has given it up.</summary>
    public bool ShouldOfferDesperateBuy =>
        Setting("desperate_buy_enabled", false)
        && DesperateBuyCoinCost >= 0
        && CurrentGame is { State: GuildsDailyPuzzleGameState.Loss, HasUsedDesperateBuy: false }
        && Model.PuzzleGivenUp != CurrentGame.EndsAt
        && !HasPuzzleExpired;

    public void AddLetterToGuess(string letter)
    {
        if (
            CurrentGame is not { IsComplete: false, Board: { } board } game
            || game.CurrentGuess.Length >= board.Letters
        )
            return;
        SetGuess(game.CurrentGuess + letter);
    }

    public void RemoveLetterFromGuess()
    {
        if (CurrentGame.CurrentGuess is { Length: > 0 } guess)
            SetGuess(guess[..^1]);
    }

    public int GetScoreForLetter(char letter) => _words?.GetLocLanguage().GetLetterByText(letter)?.Points ?? 0;

    /// <param name="game">Without it, the one that is played.</param>
    public int GetScoreForWordOnRow(string word, int row, GuildsDailyPuzzleGameModel? game = null) =>
        GetScoreForWordOnRowWithoutBonus(word, row, game) * (game ?? CurrentGame).WordMultiplier(row);

    /// <summary>Without what counts for the whole word.</summary>
    public int GetScoreForWordOnRowWithoutBonus(string word, int row, GuildsDailyPuzzleGameModel? game = null) =>
        word.Select((letter, place) => GetScoreForLetter(letter) * (game ?? CurrentGame).LetterMultiplier(row, place))
            .Sum();

    /// <summary>A row shows once the back end has judged it. Whoever asks meanwhile gets the same answer.</summary>
    public Task<PuzzleAnswer> SubmitCurrentGuess()
    {
        if (!IsGuessOnItsWay)
            (_judged, _judging) = (CurrentGame, Judge(CurrentGame));
        return _judging!;
    }

    public async Task<PuzzleAnswer> UseForesightPowerup()
    {
        var game = CurrentGame;
        CrashReporter.LeaveBreadcrumb($"Daily Puzzle UseForesightPowerup {game.Moves.Count}");
        // Who uses it again at the same place has missed the answer, and gets that one.
        var answer = await _fetching.Change(() =>
            _economy.Change(() =>
                _service.UseDailyPuzzlePowerup(
                    GuildsDailyPuzzleMoveType.Foresight,
                    $"foresight {game.EndsAt} {game.Moves.Count}"
                )
            )
        );
        if (answer.ResponseValue is not { Data: { } move })
            return await HandleError(answer, game);
        if (game == CurrentGame && game.Moves.Count == move.Index)
            game.Moves.Add(move);
        _economy.TakeUsed(ForesightProduct);
        Save();
        Tell();
        return PuzzleAnswer.Done;
    }

    /// <returns>Whether it is the player's first extra row.</returns>
    public bool MarkDesperateBuySeen()
    {
        if (Model.HasUserEverUsedDesperateBuy)
            return false;
        Model.HasUserEverUsedDesperateBuy = true;
        Save();
        return true;
    }

    /// <summary>The player wants no other row, and may learn the word.</summary>
    public void GiveUp()
    {
        Model.PuzzleGivenUp = CurrentGame.EndsAt;
        Save();
    }

    public async Task<PuzzleAnswer> ApplyDesperateBuyAsync()
    {
        var (game, result) = (CurrentGame, PuzzleAnswer.Unpaid);
        var price = new Price(DesperateBuyCoinCost, "club_daily_puzzle") { LeadsToStore = false };
        var verdict = await _economy.Pay(price, async () =>
        {
            var answer = await _fetching.Change(_service.UseDesperateBuyWithCoins);
            if (answer.ResponseValue is { } told)
                TakeWhole(told);
            result = answer.ResponseValue is null ? await HandleError(answer, game) : PuzzleAnswer.Done;
            // The puzzle may be over or have gone on. Else only the coins are missing.
            return result == PuzzleAnswer.Refused && ShouldOfferDesperateBuy ? Verdict.Refused
                : result == PuzzleAnswer.Lost ? Verdict.Open
                : Verdict.Taken;
        });
        return verdict == Verdict.Explained ? PuzzleAnswer.Unpaid : result;
    }

    /// <summary>The player sees at once how it went. Others read it as the back end knows it.</summary>
    public void SendShareResultsMessage()
    {
        var game = CurrentGame;
        if (_guilds.CurrentGuild is not { } guild || !game.IsComplete)
            return;
        var isWon = game.State == GuildsDailyPuzzleGameState.Win;
        _talks.SendNewMessage(
            GuildTalk.IdOf(guild.GuildId)!,
            $"{(isWon ? $"{game.Guesses.Count}" : "–")}/{game.Board?.Guesses}",
            MessageType.GuildDailyPuzzleResult,
            puzzle: new()
            {
                Stars = game.StarsEarned,
                MaxStars = game.MaxStars,
                Streak = isWon ? game.Streak : 0,
                IsWin = isWon,
                Rows = [.. game.Guesses.Select(guess => PuzzleSquares.Of(guess, game.Word))],
            }
        );
    }

    private async Task<PuzzleAnswer> Judge(GuildsDailyPuzzleGameModel game)
    {
        if (!IsCurrentGuessValid)
            return PuzzleAnswer.Refused;
        var move = new GuildsDailyPuzzleMoveData
        {
            Index = game.Moves.Count,
            Data = game.CurrentGuess,
            Type = new(GuildsDailyPuzzleMoveType.Move),
        };
        CrashReporter.LeaveBreadcrumb($"Daily Puzzle SubmitCurrentGuess {move.Index}: {move.Data}");
        var player = _users.CurrentUser;
        var answer = await _fetching.Change(() => _service.SendDailyPuzzleMove(move, game.EndsAt));
        if (answer is { ResponseValue: null, Response: null or { Status: 0 } } && game.EndsAt <= TimeUtils.ServerUnix())
        {
            // What is fetched now is the next puzzle, and says nothing of the last row of this one.
            await _isOnline.WhenValueIsTrueAsync();
            if (!_isLoggedIn || player != _users.CurrentUser)
                return PuzzleAnswer.Lost;
            answer = await _service.SendDailyPuzzleMove(move, game.EndsAt);
        }
        if (answer.Verdict == Verdict.Open)
            await _outbox.SendNow();
        if (answer.ResponseValue is not { } told)
            return await HandleError(answer, game);
        // Another device may have gone on meanwhile.
        var isOfToday = game.EndsAt == CurrentGame.EndsAt;
        if (game.Moves.Count != move.Index || isOfToday && game != CurrentGame)
            return PuzzleAnswer.Refused;
        game.Moves.Add(move);
        game.CurrentGuess = "";
        // The day's last row counts, though the next puzzle may have come before its answer.
        if (isOfToday)
            Take(told);
        else if (told.Data is { } data)
            game.Update(data);
        if (game.IsComplete)
            _economy.FetchCurrentUserInventory().DoNotAwait(Log<GuildsDailyPuzzleManager>.Instance);
        return PuzzleAnswer.Done;
    }

    /// <summary>Without a verdict nobody knows what has counted, so the puzzle is fetched anew and says it.</summary>
    /// <param name="game">As it was before.</param>
    private async Task<PuzzleAnswer> HandleError<T>(ServiceClientResult<T> answer, GuildsDailyPuzzleGameModel game)
    {
        var status = answer.Response?.Status;
        if (
            status == 400
            && ServiceClientUtils.ReadRefusal<GuildsDailyPuzzleGameDataResponse>(answer.Response)
                is { Data: not null } told
        )
        {
            TakeWhole(told);
            return PuzzleAnswer.Refused;
        }
        Log<GuildsDailyPuzzleManager>.Warn("The puzzle didn't go on: {0}", answer.ErrorInfo);
        await FetchAnew();
        // The puzzle is asked for again soon, and a line that was down for a moment is no reason for a wrong answer.
        await _patience.Await(PuzzleFetched.WhenValueIsTrueAsync());
        if (status is 404 or 410)
            return PuzzleAnswer.Expired;
        if (CurrentGame.Moves.Count <= game.Moves.Count && CurrentGame.HasUsedDesperateBuy == game.HasUsedDesperateBuy)
            return PuzzleAnswer.Lost;
        _economy.FetchCurrentUserInventory().DoNotAwait(Log<GuildsDailyPuzzleManager>.Instance);
        return PuzzleAnswer.Refused;
    }

    private bool IsShown(PuzzleRow row) => row.EndsAt == CurrentGame.EndsAt && row.Index < CurrentGame.Moves.Count;

    private void SetGuess(string guess)
    {
        CurrentGame.CurrentGuess = guess;
        Save();
        GameEventBus.Instance.Dispatch(GuildsDailyPuzzleCurrentGuessChangedEvent.Instance);
    }
}
