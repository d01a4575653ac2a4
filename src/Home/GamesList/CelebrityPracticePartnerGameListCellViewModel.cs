using Lexaloo.Common.Time;
using Lexaloo.Solo;

namespace Lexaloo.Home;

/// <summary>A game with a guest, in which it's the player's turn.</summary>
public sealed class CelebrityPracticePartnerGameListCellViewModel
    : GamesListGameCellViewModel,
        IEventSubscriber<CelebrityPracticePartnersBotUpdatedEvent>
{
    /// <summary>At first what there is to win, for who hasn't won it on an earlier visit.</summary>
    public override string News =>
        HasProgress || Guests.HasClaimedReward
            ? base.News
            : LocMain.NamedText(Guests.LocKeyForDescription, new() { ["requiredWins"] = RequiredWins });

    public static int WonGames => Guests.WonGames;
    public static int RequiredWins => Guests.RequiredWins;

    /// <summary>Until his last day. There is no room for both.</summary>
    public static bool ShowsWins => HasProgress && ExpiryTimeInSeconds >= TimeUtils.DayInSeconds;

    /// <summary>He plays in the player's own, and his name needs the room.</summary>
    public override bool HasLanguage => false;

    /// <summary>His games go with him.</summary>
    public static long ExpiryTimeInSeconds => Guests.RemainingSeconds;

    private static bool HasProgress => Guests.HasUserStarted;

    private static CelebrityPracticePartnersManager Guests => ModelRoot.CelebrityPracticePartnersManager;

    public void OnEvent(CelebrityPracticePartnersBotUpdatedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<CelebrityPracticePartnersBotUpdatedEvent>(this);
        NotifyEverything();
    }
}
