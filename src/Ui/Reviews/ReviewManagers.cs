/*
 * Adds a RateMeManager, built from the root's managers and the app's build version, to the manager
 * table. Without reviews it is still added, but never finds the question due.
 */
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Ui;

public static class ReviewManagers
{
    /// <param name="reviews">None where no store takes reviews.</param>
    public static ManagerTable AddReviews(this ManagerTable table, RequestReviewBase? reviews = null) =>
        table.Add(root => new RateMeManager(
            root.IsOnline,
            root.GamesManager,
            root.UserManager,
            root.ExvoManager,
            root.DialogManager,
            root.Plenk.Get<AppInfo>().BuildVersion,
            reviews
        ));
}
