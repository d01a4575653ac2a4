/*
 * Fetches achievement progress, which feature progression awaits before it allows the unlock
 * dialog.
 */
namespace Lexaloo.Ui;

public interface IAchievementsManager
{
    Task FetchAchievementProgress();
}
