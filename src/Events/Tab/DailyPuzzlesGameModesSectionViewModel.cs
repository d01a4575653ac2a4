/*
 * Lays out the daily game modes as a grid of cards that fills the width, and tells the scroll pool
 * how tall the section will be. CardsIn decides how many cards go in a line and CardFor widens
 * them to use up what is left. GetExpectedSize and OnBoxChanged both rely on CardFor, so the
 * reserved height fits the drawn cells as long as both get the same width.
 */
using System.Numerics;

namespace Lexaloo.Events;

/// <summary>What there is each day, as many cards in a line as there is room for. Together they fill it.</summary>
public sealed class DailyPuzzlesGameModesSectionViewModel
    : ViewModelBase,
        IScrollPoolElementSizeProvider,
        IEventSubscriber<GameModeSectionNeedsNotifyEvent>
{
    private const float TextHeightWithBuffer = 32;

    [Set, RequireField]
    public Grid Cards { get; set; } = null!;

    /// <summary>The template of the cards, at their smallest. With the width grows its scene, in the same shape.</summary>
    [Set, RequireField]
    public SceneObject Card { get; set; } = null!;

    public static IReadOnlyList<GameModeCardData> DailyPuzzleGameModeSections => ModelRoot.GameModeManager.Sections;

    /// <summary>Until all of it begins anew.</summary>
    public static long TimeLeft =>
        ModelRoot.ChallengesManager.GetEarliestActiveChallenge(ChallengeType.DailyChallenge)?.TimeLeftSeconds ?? 0;

    public static bool HasTimeLeft => TimeLeft > 0;

    private Vector2 SmallestCard => Card.Box!.Area.Size;

    public void OnEvent(GameModeSectionNeedsNotifyEvent eventData) => NotifyEverything();

    public Vector2 GetExpectedSize(ScrollPoolDriver scrollPoolDriver, Vector2 expectedSize, int index)
    {
        var width = scrollPoolDriver.ItemParent!.Area.Width - 2 * scrollPoolDriver.SidePadding;
        var inLine = CardsIn(width);
        // Rounds up: five cards at two in a line give (5 + 2 - 1) / 2 = 3 lines. CardsIn is at
        // least 1, so the division can't fail.
        var lines = (DailyPuzzleGameModeSections.Count + inLine - 1) / inLine;
        // Each line is counted with a spacing below it, and the one after the last line is taken
        // off again.
        return new(width, TextHeightWithBuffer + lines * (CardFor(width).Y + Cards.Spacing.Y) - Cards.Spacing.Y);
    }

    protected override void OnBoxChanged()
    {
        base.OnBoxChanged();
        Cards.CellSize = CardFor(Box!.Area.Width);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GameModeSectionNeedsNotifyEvent>(this);
        InGameEventsTaxonomy.TrackGameModeSectionViewed(
            DailyPuzzleGameModeSections.Where(static card => !card.IsAwaited)
        );
        NotifyEverything();
    }

    private int CardsIn(float width) =>
        ModelRoot.GameModeManager.IsOneColumn
            ? 1
            : Math.Max(1, (int)((width + Cards.Spacing.X) / (SmallestCard.X + Cards.Spacing.X)));

    private Vector2 CardFor(float width)
    {
        // What each card gains over the smallest. With cards of 100, a spacing of 10 and a width
        // of 350, CardsIn gives 360 / 110 = 3 and each card gains 360 / 3 - 10 - 100 = 10, so 3 *
        // 110 + 2 * 10 fills the 350. Where not even one smallest card fits, the gain is negative
        // and the card shrinks.
        var wider = (width + Cards.Spacing.X) / CardsIn(width) - Cards.Spacing.X - SmallestCard.X;
        var scene = Card.Find("Scene")!.Box!.Area.Size;
        return SmallestCard + new Vector2(wider, wider * scene.Y / scene.X);
    }
}
