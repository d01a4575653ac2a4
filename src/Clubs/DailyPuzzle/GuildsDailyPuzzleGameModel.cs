namespace Lexaloo.Clubs;

/// <summary>The puzzle of the day as this device knows it. The back end has the last word.</summary>
public sealed class GuildsDailyPuzzleGameModel
{
    /// <summary>None before the player has opened it.</summary>
    public GuildsDailyPuzzleBoardData? Board { get; set; }

    public List<GuildsDailyPuzzleMoveData> Moves { get; set; } = [];

    public GuildsDailyPuzzleGameState State { get; set; }

    /// <summary>In seconds of Unix time.</summary>
    public long EndsAt { get; set; }

    /// <summary>What a loss costs, or a win has made.</summary>
    public int Streak { get; set; }

    public Dictionary<string, Dictionary<string, GuildsDailyPuzzleRewardCoinProductData>> RewardsConfig { get; set; } =
    [];

    public GuildsDailyPuzzlePowerUpsData.ForesightData? Foresight { get; set; }

    public bool HasUsedDesperateBuy { get; set; }

    /// <summary>What the player is writing. It waits for him, also after another start.</summary>
    public string CurrentGuess { get; set; } = "";

    public bool IsComplete => State is GuildsDailyPuzzleGameState.Win or GuildsDailyPuzzleGameState.Loss;

    public IReadOnlyList<string> Guesses =>
        [
            .. Moves
                .Where(static move => move.Type.Value == GuildsDailyPuzzleMoveType.Move)
                .Select(static move => move.Data ?? ""),
        ];

    public int NumForesightPowerupMoves =>
        Moves.Count(static move => move.Type.Value == GuildsDailyPuzzleMoveType.Foresight);

    /// <summary>Of each letter the player knows whether it is in the word.</summary>
    public bool AreAllLettersRevealed =>
        !Enumerable
            .Range('A', 26)
            .Select(static letter => (char)letter)
            .Except(Moves.SelectMany(static move => move.Data ?? "").Concat(Word))
            .Any();

    /// <summary>The one that is written next, or that has solved the puzzle.</summary>
    public int CurrentActiveRowIndex =>
        Math.Clamp(Guesses.Count(guess => guess != Board?.WinningWord), 0, Math.Max(0, (Board?.Guesses ?? 1) - 1));

    public int MaxStars => (Board?.StarGuessThresholds?.Count ?? 0) + 1;

    /// <summary>Those that the word brings in this row.</summary>
    public int StarsFor(int row) => (Board?.StarGuessThresholds?.Count(threshold => row <= threshold) ?? 0) + 1;

    public int StarsEarned => State == GuildsDailyPuzzleGameState.Win ? StarsFor(CurrentActiveRowIndex) : 0;

    public string Word => Board?.WinningWord ?? "";

    /// <summary>For members of clubs.</summary>
    /// <param name="reason">The stars, or what else has a line in the table of prizes.</param>
    public int PrizeFor(string reason, string product) =>
        RewardsConfig.GetValueOrDefault(reason)?.GetValueOrDefault(product)?.Quantity ?? 0;

    /// <summary>Known before the puzzle has been opened.</summary>
    public int MaxRewardedStars => RewardsConfig.Keys.Count(static reason => int.TryParse(reason, out _));

    public int BestPrize(string product) => PrizeFor($"{MaxRewardedStars}", product);

    /// <summary>What is missing in an answer stays.</summary>
    public void Update(GuildsDailyPuzzleGameData data)
    {
        Board = data.Board ?? Board;
        Moves = data.Moves ?? Moves;
        State = data.State.Value;
        EndsAt = data.EndsAt == 0 ? EndsAt : data.EndsAt;
        Streak = data.Streak ?? Streak;
        RewardsConfig = data.RewardsConfig ?? RewardsConfig;
        Foresight = data.PowerUps?.Foresight ?? Foresight;
        HasUsedDesperateBuy = data.HasUsedDesperateBuy ?? HasUsedDesperateBuy;
    }

    public int LetterMultiplier(int row, int place) =>
        Board?.BonusLetterTiles?.ElementAtOrDefault(row)?.ElementAtOrDefault(place).Value switch
        {
            GuildsDailyPuzzleBonusTile.DL => 2,
            GuildsDailyPuzzleBonusTile.TL => 3,
            _ => 1,
        };

    public GuildsDailyPuzzleBonusWordTile WordBonus(int row) =>
        Board?.BonusWordTiles?.ElementAtOrDefault(row).Value ?? GuildsDailyPuzzleBonusWordTile.None;

    public int WordMultiplier(int row) =>
        WordBonus(row) switch
        {
            GuildsDailyPuzzleBonusWordTile.DW => 2,
            GuildsDailyPuzzleBonusWordTile.TW => 3,
            _ => 1,
        };

    /// <summary>The most that the rows until this one tell of a letter.</summary>
    public GuildsDailyPuzzleMoveLetterState StateOf(char letter, int rows)
    {
        var states = Guesses
            .Take(rows)
            .SelectMany(guess => guess.Zip(PuzzleRules.Judge(guess, Board?.WinningWord ?? "")))
            .Where(one => one.First == letter)
            .Select(static one => one.Second);
        var isRuledOut = Moves.Any(move =>
            move.Type.Value == GuildsDailyPuzzleMoveType.Foresight && move.Data?.Contains(letter) == true
        );
        return states
            .Append(
                isRuledOut ? GuildsDailyPuzzleMoveLetterState.NotFound : GuildsDailyPuzzleMoveLetterState.CurrentGuess
            )
            .Max();
    }
}
