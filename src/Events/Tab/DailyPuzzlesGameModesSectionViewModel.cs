using System.Numerics;

namespace Lexaloo.Events;

/// <summary>What there is each day, as many cards in a line as there is room for.</summary>
public sealed class DailyPuzzlesGameModesSectionViewModel
    : ViewModelBase,
        IScrollPoolElementSizeProvider,
        IEventSubscriber<GameModeSectionNeedsNotifyEvent>
{
    private const float TextHeightWithBuffer = 32;

    [Set, RequireField]
    public Grid Cards { get; set; } = null!;

    public static IReadOnlyList<GameModeCardData> DailyPuzzleGameModeSections => ModelRoot.GameModeManager.Sections;

    /// <summary>Until all of it begins anew.</summary>
    public static long TimeLeft =>
        ModelRoot.ChallengesManager.GetEarliestActiveChallenge(ChallengeType.DailyChallenge)?.TimeLeftSeconds ?? 0;

    public static bool HasTimeLeft => TimeLeft > 0;

    public void OnEvent(GameModeSectionNeedsNotifyEvent eventData) => NotifyEverything();

    public Vector2 GetExpectedSize(ScrollPoolDriver scrollPoolDriver, Vector2 expectedSize, int index)
    {
        var width = scrollPoolDriver.ItemParent!.Area.Width - 2 * scrollPoolDriver.SidePadding;
        var (card, gap) = (Cards.CellSize, Cards.Spacing);
        var inLine = Math.Max(1, (int)((width + gap.X) / (card.X + gap.X)));
        var lines = (DailyPuzzleGameModeSections.Count + inLine - 1) / inLine;
        return new(width, TextHeightWithBuffer + lines * (card.Y + gap.Y) - gap.Y);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GameModeSectionNeedsNotifyEvent>(this);
        NotifyEverything();
    }
}
