/*
 * Offers the opponent's club at the end of a game. InitializeInternal takes the opponent and the
 * game's id, and the club is then looked up at each read, so news of the player-to-club map only
 * has to notify. A change of the player's own club id closes the root dialog.
 */
namespace Lexaloo.Clubs;

/// <summary>After a game, the club of the opponent is open to a player who has none.</summary>
public sealed class GuildOneClickJoinEogCellViewModel
    : ViewModelBase,
        IEventSubscriber<GuildPlayerGuildMapUpdatedEvent>,
        IEventSubscriber<GuildsIdChangedEvent>
{
    private UserModel? _opponent;
    private long? _game;

    /// <summary>
    /// Null without an opponent, and as long as the manager has no club for him; the texts are then
    /// empty and nothing is offered.
    /// </summary>
    public GuildModel? Guild =>
        _opponent is null ? null : ModelRoot.GuildsManager.GetPlayerGuild(_opponent.BriskoAccountId);

    public string GuildName => Guild?.Name ?? "";

    public string Description =>
        Guild is { } guild ? GuildTexts.OfferOf(guild, ModelRoot.GuildsManager, known: _opponent) : "";

    public string OpponentName => _opponent?.DisplayName ?? "";

    /// <summary>
    /// All must hold at once: the surface is on, the player has no club and may use clubs, and the
    /// opponent's club is open or closed by invite status, not full and not in a cooldown.
    /// </summary>
    public bool IsOffered =>
        ModelRoot.GuildsUIManager.IsEogSurfacingEnabled
        && ModelRoot.GuildsManager is { IsInGuild: false, IsEnabledAndFeatureUnlocked: true } guilds
        && Guild is { InviteStatus: GuildInviteStatus.Open or GuildInviteStatus.Closed } guild
        && !guilds.IsGuildFull(guild)
        && !guilds.IsInCooldown(guild);

    public void OnEvent(GuildPlayerGuildMapUpdatedEvent eventData) => NotifyEverything();

    /// <summary>The player is on his way into it.</summary>
    public void OnEvent(GuildsIdChangedEvent eventData)
    {
        // The click is counted when the membership has changed to this very club, not at the
        // press. Any other change of club closes the dialog uncounted.
        if (Guild is { } guild && eventData.NewGuildId == guild.GuildId)
            GuildsTaxonomy.TrackEogQuickJoin("click", guild, _game);
        RootDialogViewModel?.Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        (_opponent, _game) = ((UserModel?)data[0], (long?)data[1]);
        base.InitializeInternal(parent, data);
        Events.Add<GuildPlayerGuildMapUpdatedEvent>(this);
        Events.Add<GuildsIdChangedEvent>(this);
        NotifyEverything();
        // IsOffered is true only with a club, which is why Guild can be taken as not null here.
        if (IsOffered)
            GuildsTaxonomy.TrackEogQuickJoin("view", Guild!, _game);
    }
}
