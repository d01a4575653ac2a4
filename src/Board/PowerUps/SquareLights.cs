using System.Collections;
using Lexaloo.Common.Collections;

namespace Lexaloo.Board;

/// <summary>Has squares light up one after the other, in any order.</summary>
/// <typeparam name="TEvent">Says which.</typeparam>
public abstract class SquareLights<TEvent> : Component, IEventSubscriber<TEvent>
    where TEvent : class, IEvent
{
    // What only looks different needs no surprise from run to run.
    private readonly Random _random = new(1);
    private EventHandle<TEvent>? _told;
    private Routine? _lighting;

    [Set, RequireField]
    public BoardViewModel? Board { get; set; }

    /// <summary>Until the last one is lit.</summary>
    [Set]
    public float Seconds { get; set; } = 0.5f;

    public abstract void OnEvent(TEvent eventData);

    protected override void OnCreated()
    {
        base.OnCreated();
        GameEventBus.Instance.Subscribe(this, ref _told);
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _told);
        base.OnDestroyed();
    }

    protected void Show(IEnumerable<(int Index, TileColorStatus Status)> squares)
    {
        Hide();
        List<(int, TileColorStatus)> order = [.. squares];
        order.Shuffle(_random);
        _lighting = StartRoutine(Light(order));
    }

    protected void Hide()
    {
        StopRoutine(_lighting);
        _lighting = null;
        foreach (var square in Board!.BoardTileViewModels)
            SetStatus(square, TileColorStatus.None);
    }

    protected abstract void SetStatus(BoardTileViewModel square, TileColorStatus status);

    private IEnumerator Light(List<(int Index, TileColorStatus Status)> squares)
    {
        var start = Clock.Now;
        for (var lit = 0; lit < squares.Count; )
        {
            // The first one answers the player's tap at once.
            var due = 1 + (int)((Clock.Now - start) / Seconds * squares.Count);
            for (; lit < Math.Min(due, squares.Count); lit++)
                SetStatus(Board!.BoardTileViewModels[squares[lit].Index], squares[lit].Status);
            yield return Wait.Frame;
        }
    }
}
