/*
 * Decides whether the events' badge may show; without a manager it may.
 */
namespace Lexaloo.Ui;

public interface IInGameEventsUIManager
{
    bool ShouldShowRedBadges();
}
