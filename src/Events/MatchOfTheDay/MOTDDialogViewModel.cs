namespace Lexaloo.Events;

/// <summary>Introduces the day's opponent, and says what there is for playing.</summary>
public sealed class MOTDDialogViewModel : DialogViewModelBase
{
    public UserModel? UserModel { get; private set; }

    public string UserName => UserModel?.DisplayName ?? "";

    public string BodyText => UserModel is null ? "" : ModelRoot.MOTDUIManager.Explain(UserModel);

    public int MovesCount => ModelRoot.MOTDManager.UserFacingNumMovesForReward;

    public IAssetRef<object>? MysteryBoxThumbnail => ModelRoot.MOTDUIManager.BoxIcon;

    /// <summary>It stays until the opponent's card covers it.</summary>
    public async Task StartGame()
    {
        if (UserModel is not null)
            await ModelRoot.MOTDUIManager.StartGame(UserModel, GameCreateType.Motd);
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        UserModel = ModelRoot.MOTDManager.User;
        NotifyEverything();
    }
}
