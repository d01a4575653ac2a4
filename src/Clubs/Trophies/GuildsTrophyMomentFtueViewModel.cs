namespace Lexaloo.Clubs;

/// <summary>Explains the first trophies that have flown: what wins some, and what they are good for.</summary>
public sealed class GuildsTrophyMomentFtueViewModel : DialogViewModelBase
{
    /// <summary>Those of the player's club.</summary>
    public long TrophyTotalScore =>
        Math.Max(TrophyDescriptionScore, ModelRoot.GuildsLeaderboardManager.LatestGuildScore);

    /// <summary>Those that have just flown.</summary>
    public int TrophyDescriptionScore { get; private set; }

    /// <summary>0 says where they come from, 1 where they go.</summary>
    public int PageIndex { get; private set; }

    public LocKey Body =>
        LocMain.Key(PageIndex == 0 ? "guilds_leaderboard_ftue_trophy_won" : "guilds_leaderboard_ftue_trophy_league");

    public LocKey CtaLocKey =>
        LocMain.Key(PageIndex == 0 ? "guilds_leaderboard_ftue_trophy_cta_1" : "guilds_leaderboard_ftue_trophy_cta_2");

    public GuildModel? Guild => ModelRoot.GuildsManager.CurrentGuild;

    public void OnCtaPressed()
    {
        if (PageIndex > 0)
        {
            GuildsLeaderboardTaxonomy.TrackTrophyEarnFtueGoToGameboardClicked();
            Close();
            return;
        }
        PageIndex = 1;
        GuildsLeaderboardTaxonomy.TrackTrophyEarnFtueClicked();
        GuildsLeaderboardTaxonomy.TrackTrophyEarnFtueGoToGameboardViewed();
        NotifyEverything();
    }

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        ModelRoot.GuildsLeaderboardUIManager.MarkGuildLeaderboardTrophyMomentFtueSeen();
        GuildsLeaderboardTaxonomy.TrackTrophyEarnFtueViewed();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        TrophyDescriptionScore = data.FirstOrDefault() as int? ?? 0;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
