namespace Lexaloo.Clubs;

/// <summary>What a league adds to the clubs' store.</summary>
public sealed class GuildsStoreSectionCardViewModel : ViewModelBase
{
    private string _league = "";

    public string LeagueTitle => GuildsLeaderboardUtils.GetLocalizedLeague(_league);

    public IReadOnlyList<GuildsStoreItemData> Items => ModelRoot.GuildsStoreUIManager.GetItemDataForLeague(_league);

    public bool IsLocked => !ModelRoot.GuildsLeaderboardManager.HasUnlockedLeague(_league);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _league = (string)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
