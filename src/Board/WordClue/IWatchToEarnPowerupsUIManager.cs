namespace Lexaloo.Board;

/// <summary>Offers a word clue for a scene at the start of a game. Without it there are no scenes.</summary>
public interface IWatchToEarnPowerupsUIManager
{
    /// <summary>The button gives one for a scene, in place of the player's own.</summary>
    IReadOnlyObservable<bool> PowerupButtonShouldShowBadge { get; }

    /// <summary>Says so beside the button.</summary>
    IReadOnlyObservable<TooltipData> WordClueTooltip { get; }

    void OnWordCluePressed();

    /// <summary>The player has closed what was said, and gets his own clues back.</summary>
    void MarkDismissal();
}
