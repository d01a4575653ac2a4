using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Home;

/// <summary>A suggested opponent, and why; or somebody whom the game picks.</summary>
public sealed class DiscoverCardViewModel : ViewModelBase
{
    public UserModel? UserModel { get; private set; }

    public bool IsPickMyMatch => UserModel is null;

    public string PlayerName => UserModel?.DisplayName ?? TextOf("pick_my_match_name");

    public string Subtitle =>
        UserModel is null
            ? TextOf("pick_my_match_why")
            : DiscoverTexts.GetSubtitle(UserModel, ModelRoot.PresenceManager);

    public void HandleClicked()
    {
        if ((UserModel ?? ModelRoot.PickMyMatchUIManager.Pick()) is { } user)
            ModelRoot.DialogManager.SpawnDialogWithData<CreateGameDialogViewModel>(
                user,
                IsPickMyMatch
                    ? GameCreateType.CreateGameSmartMatchButton
                    : DiscoverManager.GetDiscoverBaseCreateType(user.SourceSet.Value)
            );
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        UserModel = ((DiscoverCandidate)data[0]!).UserModel;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(UserModel));
        NotifyPropertyChanged(nameof(IsPickMyMatch));
        NotifyPropertyChanged(nameof(PlayerName));
        NotifyPropertyChanged(nameof(Subtitle));
    }

    private static string TextOf(string key) => LocUtils.Packages?.Translator.T(LocMain.Key(key)) ?? "";
}
