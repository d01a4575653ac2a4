namespace Lexaloo.Clubs;

/// <summary>Chooses the cell of each entry of a league.</summary>
public sealed class GuildsLeaderboardCellResolver : PrefabResolverBase<GuildsLeaderboardCellType, ViewModelBase>
{
    protected override GuildsLeaderboardCellType GetSwitchDataFromObject(object? data) =>
        (data as GuildsLeaderboardEntry)?.Type ?? GuildsLeaderboardCellType.None;
}
