/*
 * Shows one suggested opponent and passes taps on to the start dialog, which keeps the list of the
 * chosen ones.
 */
namespace Lexaloo.Events;

/// <summary>A suggested opponent, who is in until the player taps on him.</summary>
public sealed class VadevIdeveStartGameCellViewModel : ViewModelBase
{
    public UserModel? UserModel { get; private set; }

    public string DisplayName => UserModel?.DisplayName ?? "";

    public string SubTitle => UserModel is { } user ? ModelRoot.DiscoverManager.GetSubtitleForDiscoverCard(user) : "";

    /// <summary>
    /// Starts as true because the dialog begins with its suggestions chosen.
    /// </summary>
    public bool Selected { get; private set; } = true;

    public void OnCellClicked()
    {
        // Cell and dialog each flip their own state, so they agree only while each tap reaches
        // both.
        Selected = !Selected;
        NotifyPropertyChanged(nameof(Selected));
        (ParentViewModel as VadevIdeveStartGameDialogViewModel)?.SetSelected(UserModel!);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // The second argument must be an int, but isn't kept.
        if (!ValidateArguments(data, out UserModel user, out int _))
            return;
        UserModel = user;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
