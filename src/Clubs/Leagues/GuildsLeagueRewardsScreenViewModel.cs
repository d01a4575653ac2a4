namespace Lexaloo.Clubs;

/// <summary>Which leagues there are, and what their places win.</summary>
public sealed class GuildsLeagueRewardsScreenViewModel : DialogViewModelBase
{
    /// <summary>The highest first.</summary>
    public IReadOnlyList<string> LeagueItems => ModelRoot.GuildsLeaderboardManager.Leagues;

    /// <summary>Where the player's club is.</summary>
    public int ScrollIndex => LeagueItems.ToList().IndexOf(ModelRoot.GuildsLeaderboardManager.CurrentLeague ?? "");

    public void OnInfoButtonPressed()
    {
        GuildsLeaderboardTaxonomy.TrackLeagueInfoButtonClicked();
        ModelRoot.GuildsLeaderboardUIManager.ShowIntroduction();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        GuildsLeaderboardTaxonomy.TrackLeagueScreenViewed();
        NotifyEverything();
    }
}
