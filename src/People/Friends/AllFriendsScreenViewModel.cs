/*
 * Lists all friends grouped by first letter, below the Facebook section if FriendsScreenManager
 * has one. ShowFriends makes the list anew at opening and whenever that manager raises
 * SectionsChanged, until OnDestroyed detaches it.
 */
namespace Lexaloo.People;

/// <summary>All friends, under their initials.</summary>
public sealed class AllFriendsScreenViewModel : DialogViewModelBase
{
    /// <summary>
    /// By its text alone this key would sort before A. GetSortedFriends therefore orders by whether
    /// the key is this one first, and false comes before true.
    /// </summary>
    private const string Others = "#";

    private FriendsScreenManager? _friends;

    public IReadOnlyList<FriendsSectionModel> Sections { get; private set; } = [];

    public static int TotalFriendsCount => ModelRoot.UserManager.Friends.Count();

    /// <returns>From A to Z. Whose name begins with none of these letters comes last.</returns>
    public static IReadOnlyList<FriendsSectionModel> GetSortedFriends(IEnumerable<UserModel> friends) =>
        [
            .. from friend in friends
            orderby friend.DisplayName
            group friend by InitialOf(friend) into section
            orderby section.Key == Others, section.Key
            select new FriendsSectionModel(FriendsSections.AllFriends, section.Key, [.. section]),
        ];

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        _friends = ModelRoot.FriendsScreenManager;
        _friends.SectionsChanged += ShowFriends;
        ShowFriends();
        SocialTaxonomy.TrackAllFriendsViewed(TotalFriendsCount);
    }

    protected override void OnDestroyed()
    {
        // The manager would otherwise hold on to the destroyed dialog and go on calling it.
        _friends?.SectionsChanged -= ShowFriends;
        base.OnDestroyed();
    }

    /// <summary>
    /// Only ASCII letters count: "maya" goes under M, while "Émile", "Дарья" and an empty name go
    /// under the last heading.
    /// </summary>
    private static string InitialOf(UserModel friend) =>
        friend.DisplayName is [var first, ..] && char.IsAsciiLetter(first) ? $"{char.ToUpperInvariant(first)}" : Others;

    private void ShowFriends()
    {
        Sections =
        [
            .. _friends!.Sections.Where(static section => section.CellType == FriendsSections.FacebookConnect),
            .. GetSortedFriends(ModelRoot.UserManager.Friends),
        ];
        NotifyPropertyChanged(nameof(Sections));
        NotifyPropertyChanged(nameof(TotalFriendsCount));
    }
}
