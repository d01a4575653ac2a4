/*
 * One candidate in the dialog that picks the next leader. The row keeps just its user; selection
 * and score are read from the dialog's side at each call, and a tap goes back to the dialog, which
 * decides who is selected.
 */
namespace Lexaloo.Clubs;

/// <summary>Somebody who could lead the club next.</summary>
public sealed class GuildsLeaderSelectionCellViewModel : ChoiceCellViewModel<GuildsLeaderSelectionViewModel>
{
    public UserModel? UserModel { get; private set; }

    public string DisplayName => UserModel?.DisplayName ?? "";

    public long Trophies => UserModel is { } user ? GuildsLeaderSelectionViewModel.TrophiesOf(user) : 0;

    public bool HasTrophies => Trophies > 0;

    public bool IsSelected => UserModel is not null && ChoiceDialog?.SelectedUser == UserModel;

    public void OnCellPressed() => ChoiceDialog?.OnUserPressed(UserModel!);

    protected override string ChoiceProperty => nameof(IsSelected);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Stored before the base class initializes, so that the user is there from then on.
        UserModel = (UserModel)data[0]!;
        base.InitializeInternal(parent, data);
    }
}
