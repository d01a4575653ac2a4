namespace Lexaloo.Game;

/// <summary>How a feature reminds the player.</summary>
public sealed record LocalNotificationConfig
{
    public required LocalNotificationText Info { get; init; }

    /// <summary>On the banner's button.</summary>
    public string? CtaText { get; init; }

    /// <summary>The address of the banner's picture.</summary>
    public string? SmallIcon { get; init; }

    /// <summary>Where a tap leads.</summary>
    public Action<LocalNotificationIdentifier>? Action { get; init; }

    /// <summary>Only who is in the game hears of it.</summary>
    public bool ShowOnlyInlineNotif { get; init; }

    /// <summary>Only who isn't in the game hears of it.</summary>
    public bool DisableInlineNotif { get; init; }

    /// <summary>A banner has told the player.</summary>
    public Action? OnShowInline { get; init; }

    /// <summary>Tells the player in the place of a banner.</summary>
    public Action<LocalNotificationIdentifier, LocalNotificationText>? ShowCustomInline { get; init; }
}
