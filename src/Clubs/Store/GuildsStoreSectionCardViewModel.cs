namespace Lexaloo.Clubs;

/// <summary>What a league adds to the clubs' store.</summary>
public sealed class GuildsStoreSectionCardViewModel : ViewModelBase
{
    public string League { get; private set; } = "";

    /// <summary>The one in which the player's club stands.</summary>
    public bool IsCurrentLeague => League == ModelRoot.GuildsLeaderboardManager.CurrentLeague;

    public IReadOnlyList<GuildsStoreItemData> Items => ModelRoot.GuildsStoreUIManager.GetItemDataForLeague(League);

    public bool IsLocked => !ModelRoot.GuildsLeaderboardManager.HasUnlockedLeague(League);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        League = (string)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
