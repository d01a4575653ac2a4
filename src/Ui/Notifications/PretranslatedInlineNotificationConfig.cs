namespace Lexaloo.Ui;

/// <summary>Its texts are in the player's language already. Each counts where there is no key.</summary>
public sealed record PretranslatedInlineNotificationConfig : StandardInlineNotificationConfig
{
    public string? TitleText { get; init; }

    public string? MessageText { get; init; }

    public string? CtaText { get; init; }
}
