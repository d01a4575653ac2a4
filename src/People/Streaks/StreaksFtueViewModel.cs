/*
 * Counts one view of the introduction each time the dialog is initialized, and leaves the rest to
 * its base class.
 */
namespace Lexaloo.People;

/// <summary>Tells once that there are flames.</summary>
public sealed class StreaksFtueViewModel : DialogViewModelBase
{
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        StreaksTaxonomy.TrackStreakFtueViewed();
    }
}
