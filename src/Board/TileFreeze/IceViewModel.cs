/*
 * Shows the frozen squares of the TileFreezeManager with two graphics, of which at most one has
 * squares at a time. Board state changes and TileFreezeUsedEvent both lead to Follow, which
 * compares the manager's squares with the remembered ones, picks the sound and the fade, and then
 * remembers the new state. Preview draws over that and leaves the remembered squares alone, so an
 * empty preview can bring them back.
 */
using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>The ice on the board. It is thicker while the opponent thinks, cracks in its last turn, and melts.</summary>
public sealed class IceViewModel : BoardPartViewModel, IEventSubscriber<TileFreezeUsedEvent>
{
    private const float FadeSeconds = 0.6f;
    private const float ThickAlpha = 0.7f;
    private const float ThinAlpha = 0.5f;

    private HashSet<Coord> _frozen = [];
    private bool _isCracked;
    private bool _isPreviewed;
    private Tween? _fade;

    [Set, RequireField]
    public MeldedTextureGraphic? Whole { get; set; }

    [Set, RequireField]
    public MeldedTextureGraphic? Cracked { get; set; }

    /// <summary>Whole and cracked ice, to fade.</summary>
    [Set, RequireField]
    public Group? Both { get; set; }

    private static TileFreezeManager Manager => ModelRoot.TileFreezeManager;

    /// <summary>Squares that would freeze; none shows those that are frozen.</summary>
    public void Preview(IReadOnlyCollection<Coord> squares)
    {
        // A melt still running would go on lowering the alpha and at its end clear the squares
        // drawn here.
        _fade?.Kill();
        Both!.Alpha = ThickAlpha;
        _isPreviewed = squares.Count > 0;
        Draw(squares.Count > 0 ? squares : _frozen, isCracked: false);
    }

    public void OnEvent(TileFreezeUsedEvent eventData) => Follow(isOpponentsTurn: false);

    protected override void TakeState(GameboardUIStateChangedEvent change)
    {
        // Rest counts as the player's side and Thinking as the opponent's; other states leave the
        // ice as it is.
        if (change.IsAtRest || change.NextState == GameboardUIState.Thinking)
            Follow(isOpponentsTurn: !change.IsAtRest);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        if (Simulation is not { } simulation)
            return;
        Events.Add<TileFreezeUsedEvent>(this);
        foreach (var graphic in (MeldedTextureGraphic[])[Whole!, Cracked!])
            graphic.SetSize(simulation.Height, simulation.Width);
        _frozen = [.. Manager.FrozenSquares];
        _isCracked = Manager.TurnsLeft == 1;
        Both!.Alpha = ThinAlpha;
        Draw(_frozen, _isCracked);
    }

    protected override void OnDestroyed()
    {
        _fade?.Kill();
        base.OnDestroyed();
    }

    private void Follow(bool isOpponentsTurn)
    {
        HashSet<Coord> frozen = [.. Manager.FrozenSquares];
        var wasFrozen = _frozen.Count > 0;
        // While the opponent thinks, cracks are kept but not begun: whole ice with one turn left
        // stays whole until Follow runs for the player's side.
        var isCracked = Manager.TurnsLeft == 1 && (!isOpponentsTurn || wasFrozen && _isCracked);
        // Returns before the kill below, so a melt that is under way can finish.
        if (!wasFrozen && frozen.Count == 0)
            return;
        _fade?.Kill();
        var sequence = new Sequence();
        if (frozen.Count == 0)
        {
            Play("tileFreezeExit");
            sequence.Append(Both!.FadeTo(0, FadeSeconds)).Call(() => Draw([], isCracked: false));
        }
        else
        {
            if (!wasFrozen)
            {
                Play("tileFreezeEnter");
                // Previewed ice is visible already, so it brightens from there; other new ice
                // rises from nothing.
                if (!_isPreviewed)
                    Both!.Alpha = 0;
                sequence.Append(Both!.FadeTo(1, FadeSeconds));
            }
            else if (isCracked && !_isCracked)
                Play("tileFreezeBreak");
            Draw(frozen, isCracked);
            // New ice first goes to 1 and then settles here, 1.2 seconds in all.
            sequence.Append(Both!.FadeTo(isOpponentsTurn ? ThickAlpha : ThinAlpha, FadeSeconds));
        }
        (_fade, _frozen, _isCracked, _isPreviewed) = (sequence, frozen, isCracked, false);
    }

    private static void Play(string sound) => ModelRoot.Find<ISoundSystem>()?.OnAudioEvent(sound);

    private void Draw(IReadOnlyCollection<Coord> squares, bool isCracked)
    {
        Whole!.SetCoordinates(isCracked ? [] : squares);
        Cracked!.SetCoordinates(isCracked ? squares : []);
    }
}
