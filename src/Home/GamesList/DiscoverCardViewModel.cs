using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Home;

/// <summary>A suggested opponent, and why.</summary>
public sealed class DiscoverCardViewModel : ViewModelBase
{
    public UserModel? UserModel { get; private set; }

    public string PlayerName => UserModel?.DisplayName ?? "";

    public string Subtitle => UserModel is null ? "" : DiscoverTexts.GetSubtitle(UserModel, ModelRoot.PresenceManager);

    public void HandleClicked()
    {
        if (UserModel is { } user)
            ModelRoot.DialogManager.SpawnDialogWithData<CreateGameDialogViewModel>(
                user,
                DiscoverManager.GetDiscoverBaseCreateType(user.SourceSet.Value)
            );
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        UserModel = (UserModel)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(UserModel));
        NotifyPropertyChanged(nameof(PlayerName));
        NotifyPropertyChanged(nameof(Subtitle));
    }
}
