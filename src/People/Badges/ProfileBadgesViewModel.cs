/*
 * Shows up to three of a user's latest badges and opens the full case for the same user.
 */
namespace Lexaloo.People;

/// <summary>The latest badges of another player, and the way to all of them.</summary>
public sealed class ProfileBadgesViewModel : ViewModelBase
{
    private const int Latest = 3;

    private UserModel? _user;

    public IEnumerable<BadgeCell> Badges => ModelRoot.BadgeCaseScreenUIManager.GetBadges(_user).Take(Latest);

    public bool HasBadges => Badges.Any();

    /// <summary>
    /// A BadgeCount of 5 gives "+2"; 3 or fewer, or no profile, gives an empty text. The count
    /// comes from the profile and not from the list above.
    /// </summary>
    public string More => _user?.Profile?.BadgeCount is > Latest and var count ? $"+{count - Latest}" : "";

    public void ShowBadgeCase() => ModelRoot.DialogManager.SpawnDialogWithData<BadgeCaseScreenViewModel>(_user);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _user!))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
