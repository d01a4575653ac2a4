namespace Lexaloo.Home;

/// <summary>Some kinds of games have a cell of their own.</summary>
public sealed class GameCellResolver : PrefabResolverBase<GameSubType, ViewModelBase>
{
    protected override GameSubType GetSwitchDataFromObject(object? data) =>
        GameListUIUtils.GetGameCellType(data as GameModel);
}
