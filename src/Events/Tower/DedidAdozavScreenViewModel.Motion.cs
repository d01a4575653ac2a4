namespace Lexaloo.Events;

// How the cards come and go, and prizes get to the others.
public sealed partial class DedidAdozavScreenViewModel
{
    private const float ClimbSeconds = 0.6f;
    private const float FlightSeconds = 0.6f;

    /// <summary>As far as their part of the screen shows them.</summary>
    private const float WayOfCards = 124;

    /// <summary>From one floor to the next.</summary>
    private const float FloorStep = 42;

    /// <summary>From one prize to the next.</summary>
    private const float RackStep = 58;

    [Set, RequireField]
    public SceneObject FloorColumn { get; set; } = null!;

    [Set, RequireField]
    public Box CardRow { get; set; } = null!;

    [Set, RequireField]
    public Box Rack { get; set; } = null!;

    private Group CardGroup => CardRow.Object.Get<Group>()!;

    /// <summary>Hidden but for its way.</summary>
    [Set, RequireField]
    public DedidAdozavRewardCellViewModel Flying { get; set; } = null!;

    /// <summary>The cards of this level make room.</summary>
    private Task Sink()
    {
        var rest = CardRow.AnchoredPosition;
        return End(
            new Sequence()
                .Insert(0, CardRow.SlideTo(rest with { Y = rest.Y - WayOfCards }, ClimbSeconds).Ease(Ease.InBack))
                .Insert(0, CardGroup.FadeTo(0, ClimbSeconds).Ease(Ease.InQuad)),
            () => CardRow.AnchoredPosition = rest
        );
    }

    /// <summary>The cards of the next floor come from above.</summary>
    private Task Rise() =>
        End(
            new Sequence()
                .Insert(
                    0,
                    CardRow
                        .SlideTo(Axis.Y, CardRow.AnchoredPosition.Y + WayOfCards, ClimbSeconds)
                        .From()
                        .Ease(Ease.OutBack)
                )
                .Insert(0, CardGroup.FadeTo(1, ClimbSeconds / 2)),
            static () => { }
        );

    /// <summary>The player climbs, and so the tower sinks, once he has come too high for its lowest floor to be in sight.</summary>
    /// <param name="lowest">The floor that was the lowest in sight before.</param>
    private void SinkFloors(int lowest)
    {
        if (Floors[^1].Level == lowest)
            return;
        // The new one is uncovered by those that make room for it.
        foreach (
            var floor in FloorColumn.Below<DedidAdozavLevelCellViewModel>().Where(static one => one.IsLevel).Skip(1)
        )
            floor.Face!.SlideTo(Axis.Y, FloorStep, ClimbSeconds).From().Ease(Ease.OutCubic);
    }

    /// <summary>The prize flies to the others of its kind, or to its place among them.</summary>
    private async Task Collect(int card, DedidAdozavUserGoalData answer)
    {
        var (won, before) = (answer.Cards[card], AccumulatedRewards.Count);
        ShowRack(answer);
        var place = AccumulatedRewards.ToList().FindIndex(reward => reward.Id == won.Id);
        var chosen = CardRow.Object.Below<DedidAdozavCardViewModel>().FirstOrDefault(one => one.Index == card);
        if (chosen is not null)
        {
            Flying.Initialize(this, [won, 0]);
            var icon = Flying.Place;
            icon.Object.Active = true;
            icon.Position = chosen.Place.Position;
            icon.LocalScale = new(1.4f);
            Play("dooberWhoosh01");
            // With many kinds they stand closer.
            var step = Math.Min(RackStep, Rack.Area.Width / AccumulatedRewards.Count);
            var target = Rack.ToWorld(
                new(Rack.Area.X + step * (Math.Min(place, before) + 0.5f), Rack.Area.Center.Y, 0)
            );
            await End(
                new Sequence()
                    .Insert(0, icon.MoveTo(target, FlightSeconds).Ease(Ease.InOutQuad))
                    .Insert(0, icon.ScaleTo(1, FlightSeconds).Ease(Ease.OutSine)),
                () => icon.Object.Active = false
            );
        }
        Play("dedidAdozavRewardCount");
        NotifyEverything();
    }

    /// <returns>Ends with the motion, or never when the screen closes before.</returns>
    private Task End(Sequence motion, Action then)
    {
        var over = new TaskCompletionSource();
        motion
            .On(this)
            .WhenComplete(() =>
            {
                then();
                over.SetResult();
            });
        return over.Task;
    }
}
