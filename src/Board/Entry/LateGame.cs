namespace Lexaloo.Board;

/// <summary>A new game that the player was told is on its way.</summary>
/// <param name="previous">The one that is over, if this is its rematch.</param>
internal sealed class LateGame(NewGame wish, GameModel? previous)
{
    private readonly TaskCompletionSource<GameModel> _coming = new();

    public NewGame Wish => wish;

    public GameModel? Previous => previous;

    /// <summary>None until it has come.</summary>
    public GameModel? Game => WhenCome.IsCompleted ? WhenCome.Result : null;

    public Task<GameModel> WhenCome => _coming.Task;

    public void Come(GameModel game) => _coming.TrySetResult(game);
}
