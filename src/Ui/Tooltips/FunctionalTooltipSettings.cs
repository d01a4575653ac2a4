using Lightbox;

namespace Lexaloo.Ui;

/// <summary>What a hint does.</summary>
public sealed record FunctionalTooltipSettings
{
    public bool DismissOnTapOutside { get; init; }

    /// <summary>Else it can be shown again.</summary>
    public bool DestroyTooltipOnHide { get; init; }

    /// <summary>Without it, the hint stays until somebody closes it.</summary>
    public int? AutoDismissSeconds { get; init; }

    public Action? HideCallback { get; init; }

    /// <summary>Where the hand points.</summary>
    public Placement? HighlightItem { get; init; }

    /// <summary>Who asked for it, for the log.</summary>
    public string TooltipSourceViewModel { get; init; } = "";
}
