/*
 * Shows the title of the FriendsSectionModel passed as the first datum, or an empty text if it has
 * none; the datum itself is required.
 */
namespace Lexaloo.People;

/// <summary>The initial of those below it.</summary>
public sealed class AllFriendsCellHeaderViewModel : ViewModelBase
{
    public string SectionTitle { get; private set; } = "";

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        SectionTitle = ((FriendsSectionModel)data[0]!).Title ?? "";
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(SectionTitle));
    }
}
