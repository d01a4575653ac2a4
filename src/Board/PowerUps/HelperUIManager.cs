using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>
/// Explains a helper once: when its time has come, or before the player spends his first. Now and then it offers more of
/// what a helper has shown.
/// </summary>
public abstract class HelperUIManager
    : InjectableBaseWithModel<HelperUIManager.SavedModel>,
        IPopupSource,
        IEventSubscriber<SimulationChangedEvent>
{
    private readonly PowerupType _type;
    private readonly string _popup;
    private readonly PowerupManager _powerups;
    private readonly Func<bool> _isUsable;
    private readonly Func<GameType, int[]?> _schedule;

    /// <param name="popup">As the rows name its hint.</param>
    /// <param name="isUsable">Whether it can do something now.</param>
    /// <param name="schedule">
    /// After how many moves more of it is offered, for the first time, the second and so on; none in games without offers.
    /// </param>
    protected HelperUIManager(
        PowerupType type,
        string popup,
        PowerupManager powerups,
        Func<bool> isUsable,
        Func<GameType, int[]?> schedule
    )
    {
        (_type, _popup, _powerups, _isUsable, _schedule) = (type, popup, powerups, isUsable, schedule);
        Init(powerups);
    }

    public virtual IEnumerable<PopupConfig> Popups => [new(_popup, () => CanShowFtue && _isUsable(), ShowFtueTooltip)];

    public virtual bool CanShowFtue => !Model.HasSeenFtue && HasSomeToTry;

    public virtual void ShowFtueTooltip()
    {
        Model.HasSeenFtue = true;
        Save();
        GameEventBus.Instance.Dispatch(new HelperFtueEvent(_type, Track: HelperTaxonomy.TrackFtue));
    }

    /// <returns>Whether the player is offered more now, unasked. Who buys it is asked again soon, others later.</returns>
    public bool TakeUpgradeOffer(GameType game)
    {
        if (_schedule(game) is not { Length: > 0 } moves)
            return false;
        var count = GetOfferCount(game);
        // The schedule may have been longer.
        var place = Math.Clamp(count.Place, 0, moves.Length - 1);
        if (count.MovesSinceOffer < moves[place])
            return false;
        SetOfferCount(game, new(0, (place + 1) % moves.Length));
        return true;
    }

    /// <summary>The player has taken what he was offered.</summary>
    public void HandleUpgraded(GameType game) =>
        SetOfferCount(game, GetOfferCount(game) with { Place = PlaceAfterUpgrade });

    public void OnEvent(SimulationChangedEvent eventData)
    {
        if (eventData is { SimulationUpdateReason: SimulationUpdateReason.PlayerMadeMove, IsPartialMove: false })
            CountMove(eventData.Simulation.Game.GameType);
    }

    /// <summary>The next offer comes nearer.</summary>
    internal void CountMove(GameType game)
    {
        if (_schedule(game) is null)
            return;
        var count = GetOfferCount(game);
        SetOfferCount(game, count with { MovesSinceOffer = count.MovesSinceOffer + 1 });
    }

    protected virtual OfferCount GetOfferCount(GameType game) =>
        Model.Offers.GetValueOrDefault(GameMode.Of(game).Settings) ?? new(0, 0);

    protected virtual void SetOfferCount(GameType game, OfferCount count)
    {
        Model.Offers[GameMode.Of(game).Settings] = count;
        Save();
    }

    /// <summary>In the schedule.</summary>
    protected virtual int PlaceAfterUpgrade => 0;

    protected virtual bool HasSomeToTry => _powerups.GetRemainingUses(_type) > 0;

    protected override void InitializeAfterHydrate() => Events.Add<SimulationChangedEvent>(this);

    /// <summary>He knows it, could use it now, and has some or can buy one.</summary>
    public bool CanRemind => !CanShowFtue && _isUsable() && CanBeHad;

    private bool CanBeHad => _powerups.GetRemainingUses(_type) > 0 || _powerups.GetPowerupCost(_type) >= 0;

    /// <summary>Reminds the player of the helper when it would help him now.</summary>
    /// <param name="findHint">Says why it would; none while it wouldn't.</param>
    protected PopupConfig Remind(string popup, Func<string?> findHint) =>
        new(
            popup,
            () => CanRemind && findHint() is not null,
            () => GameEventBus.Instance.Dispatch(new HelperFtueEvent(_type, findHint(), HelperTaxonomy.TrackReminder))
        );

    /// <summary>Tells the player for how long it costs nothing.</summary>
    /// <param name="canHelp">Now; it may show already.</param>
    protected PopupConfig TellFree(string popup, Func<bool> canHelp) =>
        new(
            popup,
            () => _powerups.IsTimedPowerupActiveForCurrentGame(_type) && canHelp(),
            () =>
                GameEventBus.Instance.Dispatch(
                    new HelperFtueEvent(_type, "helper_free_for", TimedPowerupTaxonomy.TrackFtue)
                )
        );

    /// <returns>True once for each.</returns>
    public bool TakeHint(string key)
    {
        if (!Model.SeenHints.Add(key))
            return false;
        Save();
        return true;
    }

    public sealed class SavedModel
    {
        public HashSet<string> SeenHints { get; set; } = [];

        [Explained]
        public bool HasSeenFtue { get; set; }

        /// <summary>By group of games.</summary>
        public Dictionary<GameType, OfferCount> Offers { get; set; } = [];
    }
}
