using Lexaloo.App;
using Lexaloo.Common.Time;

namespace Lexaloo.Game;

/// <summary>Lets some games against practice partners begin with a word in the player's hand, but not too many.</summary>
public sealed class FavorableStartingHandsManager : InjectableBaseWithModel<FavorableStartingHandsManagerModel>
{
    private readonly ExvoManager _experiments;
    private readonly Random _chance;

    public FavorableStartingHandsManager(ExvoManager experiments, Random chance)
    {
        (_experiments, _chance) = (experiments, chance);
        Init(experiments);
    }

    public bool IsEnabled => Variable("enabled", false);

    private int DailyMaxGames => Variable("daily_maximum", 0);
    private int WeeklyMaxGames => Variable("weekly_maximum", 0);
    private bool IsDayOver =>
        TimeUtils.IsLongAgo(Model.InitialDailyTimestamp, TimeUtils.DayInSeconds, TimeUtils.ServerUnix());
    private bool IsWeekOver =>
        TimeUtils.IsLongAgo(Model.InitialWeeklyTimestamp, TimeUtils.WeekInSeconds, TimeUtils.ServerUnix());

    /// <summary>Whether the next game may begin so.</summary>
    public bool ShouldCreateFavorableStartingHandGame() =>
        IsEnabled
        && (Model.DailyGameCount < DailyMaxGames || IsDayOver)
        && (Model.WeeklyGameCount < WeeklyMaxGames || IsWeekOver);

    public void IncrementFavorableStartingHandsGameCreated()
    {
        if (IsDayOver)
            (Model.InitialDailyTimestamp, Model.DailyGameCount) = (TimeUtils.ServerUnix(), 0);
        if (IsWeekOver)
            (Model.InitialWeeklyTimestamp, Model.WeeklyGameCount) = (TimeUtils.ServerUnix(), 0);
        Model.DailyGameCount++;
        Model.WeeklyGameCount++;
        Save();
    }

    /// <returns>The letters of the player's first rack in the order in which they lie; empty for any.</returns>
    public string GetTileSorting(GameModel game)
    {
        if (!IsEnabled || game.GameData.StartingTileRackWord is not { Length: > 0 } word)
            return "";
        Enum.TryParse<HandSorting>(Variable("hand_sorting", ""), out var sorting);
        return sorting switch
        {
            HandSorting.Ordered => word,
            HandSorting.Typo => SwapTwoLetters(word.ToLowerInvariant(), game),
            _ => "",
        };
    }

    /// <summary>The letter that the first word on the board offers as well stays in its place.</summary>
    private string SwapTwoLetters(string word, GameModel game)
    {
        var played = game.Moves.FirstOrDefault()?.GetMainWord()?.ToLowerInvariant() ?? "";
        var kept = word.LastIndexOfAny(played.ToCharArray());
        int[] places = [.. Enumerable.Range(0, word.Length).Where(place => place != kept)];
        if (places.Length < 2)
            return word;
        _chance.Shuffle(places);
        var letters = word.ToCharArray();
        (letters[places[0]], letters[places[1]]) = (letters[places[1]], letters[places[0]]);
        return new string(letters);
    }

    private T Variable<T>(string key, T missing) =>
        _experiments.GetOptimization(ExvoOptimizations.FavorableHand) is { } experiment
        && experiment.TryGetVariable<T>(key, out var value)
            ? value
            : missing;
}
