using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>How a hint looks.</summary>
public sealed record CosmeticTooltipSettings
{
    public TooltipVerticalPosition VerticalPosition { get; init; }

    /// <summary>To the right, and away from what it is about.</summary>
    public Vector2 SpawnOffset { get; init; }

    public bool HasNewFeatureBadge { get; init; }

    /// <summary>What its button does; without it, there is none.</summary>
    public Action? CtaMethod { get; init; }

    public Sprite? IconImage { get; init; }

    /// <summary>A hand shows where to tap.</summary>
    public bool ShowPointer { get; init; }

    /// <summary>The hand comes from the left.</summary>
    public bool FlipPointer { get; init; }

    public float PointerStartDelay { get; init; } = 1;

    /// <summary>-1 for ever.</summary>
    public int PointerLoopCount { get; init; } = -1;

    public Vector2 HandPointerOffset { get; init; }
}
