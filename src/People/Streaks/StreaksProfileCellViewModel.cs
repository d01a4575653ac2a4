namespace Lexaloo.People;

/// <summary>Somebody with whom the player has a streak, and the way to go on with it.</summary>
public sealed class StreaksProfileCellViewModel : ViewModelBase
{
    public UserModel? OpponentModel { get; private set; }

    public string DisplayName => OpponentModel?.DisplayName ?? "";

    public bool IsPlayersTurn => ActiveGame is not null;

    /// <summary>Of the games that wait for the player, the one with the least time left.</summary>
    private GameModel? ActiveGame =>
        OpponentModel is not { } user
            ? null
            : ModelRoot
                .GamesManager.WaitingGames.Where(game => game.Opponent?.HqxId == user.HqxId)
                .Order(Comparer<GameModel>.Create(GameModelComparers.CompareMoveExpirationTime))
                .FirstOrDefault();

    public void OnPress()
    {
        if (ActiveGame is { } game)
            ModelRoot.Find<IGameUIManager>()?.EnterGame(game, "games_list");
        else if (OpponentModel is { } user)
            ModelRoot.Find<IPlayerScreens>()?.ShowCreateGameDialog(user, GameCreateType.StreaksLocalProfileSection);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        OpponentModel = data[0] as UserModel;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
