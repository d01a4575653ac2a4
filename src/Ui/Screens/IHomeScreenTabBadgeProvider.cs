/*
 * Supplies the badge model for a tab of the home screen.
 */
namespace Lexaloo.Ui;

public interface IHomeScreenTabBadgeProvider
{
    NotificationBadgeModel NotificationBadgeModel { get; }
}
