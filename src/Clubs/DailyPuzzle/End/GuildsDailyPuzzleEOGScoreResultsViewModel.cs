namespace Lexaloo.Clubs;

/// <summary>Counts what the found word has brought, with its bonus and stars, and goes by itself.</summary>
public sealed class GuildsDailyPuzzleEOGScoreResultsViewModel : DialogViewModelBase, IShow
{
    private const float SecondsBeforeCount = 0.35f;
    private const float SecondsToCount = 0.9f;
    private const float SecondsToAddBonus = 0.35f;
    private const float SecondsBetweenStars = 0.25f;
    private const float SecondsToLook = 1.4f;

    private GuildsDailyPuzzleGameModel? _game;
    private int _points;
    private int _pointsWithBonus;
    private int _stars;

    /// <summary>The points so far.</summary>
    public long ScoreValue { get; private set; }

    public bool ShouldShowBonus => Bonus != GuildsDailyPuzzleBonusWordTile.None;

    public GuildsDailyPuzzleBonusWordTile Bonus =>
        _game?.WordBonus(_game.CurrentActiveRowIndex) ?? GuildsDailyPuzzleBonusWordTile.None;

    /// <summary>It has gone into the points.</summary>
    public bool IsBonusAdded { get; private set; }

    /// <summary>Those that shine already.</summary>
    public IReadOnlyList<bool> Stars => [.. Enumerable.Range(0, _game?.MaxStars ?? 0).Select(star => star < _stars)];

    /// <summary>How full the bar is, by the stars that shine.</summary>
    public float ProgressEndValue => _game is null ? 0 : _stars / (float)_game.MaxStars;

    /// <summary>What the word brings in the last row that wins all stars.</summary>
    public int DisplayedMaxStarScore { get; private set; }

    /// <summary>Stars go by the row: the points of another one are a goal only for whoever had fewer of both.</summary>
    public bool HasMoreToReach => _game?.StarsEarned < _game?.MaxStars && _pointsWithBonus < DisplayedMaxStarScore;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out GuildsDailyPuzzleGameModel game))
            return;
        // Another puzzle may come while this one is shown.
        var (puzzle, row) = (ModelRoot.GuildsDailyPuzzleManager, game.CurrentActiveRowIndex);
        _game = game;
        _points = puzzle.GetScoreForWordOnRowWithoutBonus(game.Word, row, game);
        _pointsWithBonus = puzzle.GetScoreForWordOnRow(game.Word, row, game);
        DisplayedMaxStarScore = puzzle.GetScoreForWordOnRow(
            game.Word,
            game.Board?.StarGuessThresholds?.FirstOrDefault() ?? 0,
            game
        );
        base.InitializeInternal(parent, data);
        ModelRoot.SoundSystem.OnAudioEvent("banner_great_job");
        NotifyEverything();
    }

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        StartRoutine(Count());
    }

    private IEnumerator<object?> Count()
    {
        yield return Wait.Seconds(SecondsBeforeCount);
        ScoreValue = _points;
        Show(nameof(ScoreValue), "score_count_up_base");
        yield return Wait.Seconds(SecondsToCount);
        if (ShouldShowBonus)
        {
            IsBonusAdded = true;
            Show(nameof(IsBonusAdded), "score_bonus_added");
            yield return Wait.Seconds(SecondsToAddBonus);
            ScoreValue = _pointsWithBonus;
            NotifyPropertyChanged(nameof(ScoreValue));
            yield return Wait.Seconds(SecondsToCount);
        }
        while (_stars < _game!.StarsEarned)
        {
            _stars++;
            Show(nameof(Stars), $"star{_stars}");
            NotifyPropertyChanged(nameof(ProgressEndValue));
            yield return Wait.Seconds(SecondsBetweenStars);
        }
        yield return Wait.Seconds(SecondsToLook);
        Close();
    }

    private void Show(string property, string sound)
    {
        NotifyPropertyChanged(property);
        ModelRoot.SoundSystem.OnAudioEvent(sound);
    }
}
