namespace Lexaloo.Ui;

/// <summary>
/// Has a button in the bar above the games. A ProtoHomeBarButton row says how it looks and where it stands. Dispatch a
/// HomeBarNeedsUpdateEvent when it comes or goes, and when its badge changes.
/// </summary>
public interface IHomeBarFeature
{
    /// <summary>Of its row.</summary>
    string HomeBarButtonId { get; }

    bool ShowsHomeBarButton => true;

    NotificationBadgeModel HomeBarBadge { get; }

    void OpenFromHomeBar();
}
