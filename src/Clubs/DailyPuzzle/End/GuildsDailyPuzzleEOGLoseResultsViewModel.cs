using Lexaloo.Common.Time;

namespace Lexaloo.Clubs;

/// <summary>Says for a moment that the rows or the time are over, and which word it was if nothing else tells it.</summary>
public sealed class GuildsDailyPuzzleEOGLoseResultsViewModel : DialogViewModelBase, IShow
{
    private const float Seconds = 1.8f;
    private const float SecondsToReadWord = 3.5f;

    private GuildsDailyPuzzleGameModel? _game;
    private bool _tellsWord;

    public LocKey BannerTextLocKey =>
        LocMain.Key(_game?.EndsAt > TimeUtils.ServerUnix() ? "puzzle_out_of_rows" : "puzzle_time_up");

    public bool ShouldShowWinningWord => Letters.Count > 0;

    /// <summary>None as long as another row may find them, or where the result shows them.</summary>
    public IReadOnlyList<string> Letters =>
        _tellsWord && _game is { } game ? [.. game.Word.Select(static letter => $"{letter}")] : [];

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _game, out _tellsWord))
            return;
        base.InitializeInternal(parent, data);
        ModelRoot.SoundSystem.OnAudioEvent("gameLost");
        NotifyEverything();
        CloseAfterSeconds(ShouldShowWinningWord ? SecondsToReadWord : Seconds);
    }
}
