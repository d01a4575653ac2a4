namespace Lexaloo.Board;

/// <summary>
/// Lets an opponent move while the player is elsewhere: one game after the other, and each as often as it is his turn. The
/// one on the board has its own time.
/// </summary>
public sealed class BotTurns(
    BotOpponent opponent,
    GamesManager games,
    GameboardManager gameboard,
    IReadOnlyObservable<bool> isOnline
) : IEventSubscriber<DidNavigateEvent>
{
    private readonly EventSubscriptions _events = new();
    private bool _isPlaying;

    public void Begin()
    {
        _events.Add<GamesUpdatedEvent>(Play);
        _events.Add<DidNavigateEvent>(this);
        isOnline.Changed += OnConnectionChanged;
    }

    public void End()
    {
        _events.End();
        isOnline.Changed -= OnConnectionChanged;
    }

    public void OnEvent(DidNavigateEvent eventData)
    {
        if (eventData.FromRoute?.Route.Root == NavigationRoot.Gameboard)
            Play();
    }

    private void OnConnectionChanged(object? sender, EventArgs? e) => Play();

    private void Play() => PlayAll().DoNotAwait(Log<BotTurns>.Instance);

    private async Task PlayAll()
    {
        if (_isPlaying)
            return;
        _isPlaying = true;
        // One that can't go on holds up no other.
        var stuck = new HashSet<GameModel>();
        try
        {
            while (
                isOnline.Value
                && games.Games.FirstOrDefault(game => !stuck.Contains(game) && IsWaiting(game)) is { } game
            )
                if (!await opponent.PlayTurn(game))
                    stuck.Add(game);
        }
        finally
        {
            _isPlaying = false;
        }
    }

    private bool IsWaiting(GameModel game) =>
        opponent.IsToMove(game) && games.IsGameSupported(game) && gameboard.GameSimulation?.Game != game;
}
