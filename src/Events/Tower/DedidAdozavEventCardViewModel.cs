/*
 * Gives the tower's card its texts and numbers from the player's goal data, and opens the tower
 * with a note of where the player came from.
 */
namespace Lexaloo.Events;

/// <summary>The tower on the events' tab.</summary>
public sealed class DedidAdozavEventCardViewModel : EventCarouselSectionViewModel
{
    public static int Level => ModelRoot.DedidAdozavManager.UserGoalData?.CurrentLevel ?? 0;

    /// <summary>
    /// 0 stands both for a free entry and for data that hasn't come; NewsKey tells the two apart.
    /// </summary>
    public static int PaidEntryCost => ModelRoot.DedidAdozavManager.UserGoalData?.PaidEntryCost ?? 0;

    /// <summary>
    /// The order counts: at level 3 with an entry cost of 0 the climb wins over the free entry.
    /// Without goal data neither pattern matches, and the plain news remains.
    /// </summary>
    public static string NewsKey =>
        ModelRoot.DedidAdozavManager.UserGoalData switch
        {
            { CurrentLevel: > 0 } => "tower_news_climb",
            { PaidEntryCost: 0 } => "tower_news_free",
            _ => "tower_news",
        };

    public static bool BeginsClimb => ModelRoot.DedidAdozavManager is { IsClimbing: false, IsNextClimbFree: true };

    protected override long EndsAt => ModelRoot.DedidAdozavManager.EventEndsAt;

    protected override void Open() =>
        ModelRoot.DedidAdozavUIManager.AttemptToEnterDedidAdozav(
            IsOnEventsTab ? SurfacingPoint.EventScreen : SurfacingPoint.EventCarousel
        );

    /// <summary>The tower comes from the disk while the player still looks at its card.</summary>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ModelRoot.DialogManager.PreloadDialog<DedidAdozavScreenViewModel>();
    }
}
