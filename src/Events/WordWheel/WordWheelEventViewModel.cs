/*
 * Feeds the games-list cell from WordWheelManager, reading the values anew at each access. A click
 * is tracked first and then starts the first playable wheel directly, without the event dialog;
 * with none playable, only the tracking happens. There is no subscription here, so the view is
 * notified only on initialization.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.Events;

/// <summary>The next wheel among the games, where events have no place of their own. It opens at once.</summary>
public sealed class WordWheelEventViewModel : ViewModelBase
{
    public static bool IsNew => WordWheel.IsNew;

    public static string News => LocMain.Text("mode_progress", WordWheel.Steps.Done, WordWheel.Steps.Target);

    /// <summary>
    /// Stays at 0 once the event is over, so IsEndingSoon remains true from its last day onwards.
    /// </summary>
    public static long TimeLeft => Math.Max(0, WordWheel.EventEndsAt - TimeUtils.ServerUnix());

    public static bool IsEndingSoon => TimeLeft < TimeUtils.DayInSeconds;

    /// <summary>For who solves them all.</summary>
    public static IAssetRef<object>? BoxIcon => ModelRoot.WordWheelBoxIcon;

    private static WordWheelManager WordWheel => ModelRoot.WordWheelManager;

    public void OnSectionClick()
    {
        WordWheelUITaxonomy.TrackGamesListCell("click");
        if (WordWheel.FirstPlayable is { } next)
            ModelRoot.WordWheelUIManager.PlayGameInDialogAsync(next).DoNotAwait(Log<WordWheelEventViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
        if (!IsInitialized)
            WordWheelUITaxonomy.TrackGamesListCell("view");
    }
}
