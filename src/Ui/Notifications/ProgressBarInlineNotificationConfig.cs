using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Tells how far the player has come. Its texts are in his language already.</summary>
public sealed record ProgressBarInlineNotificationConfig : StandardInlineNotificationConfig
{
    public static Color DefaultProgressBarColor { get; } = new(30, 112, 195);

    public static Color DefaultProgressBarTextColor { get; } = new(15, 56, 97);

    public int Progress { get; init; }

    public int Goal { get; init; }

    public Color ProgressBarColor { get; init; } = DefaultProgressBarColor;

    public Color ProgressBarTextColor { get; init; } = DefaultProgressBarTextColor;

    public string? Title { get; init; }

    public string? Message { get; init; }
}
