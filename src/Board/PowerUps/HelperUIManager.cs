using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Ui;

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
    private readonly Func<ValuesByMode<int[]>?> _offers;
    private EventHandle<SimulationChangedEvent>? _simulationChanged;

    /// <param name="popup">As the rows name its hint.</param>
    /// <param name="isUsable">Whether it can do something now.</param>
    /// <param name="offers">After how many moves more of it is offered, for the first time, the second and so on.</param>
    protected HelperUIManager(
        PowerupType type,
        string popup,
        PowerupManager powerups,
        Func<bool> isUsable,
        Func<ValuesByMode<int[]>?> offers
    )
    {
        (_type, _popup, _powerups, _isUsable, _offers) = (type, popup, powerups, isUsable, offers);
        Init(powerups);
    }

    public virtual IEnumerable<PopupConfig> Popups => [new(_popup, () => CanShowFtue && _isUsable(), ShowFtueTooltip)];

    public virtual bool CanShowFtue => !Model.HasSeenFtue && _powerups.GetRemainingUses(_type) > 0;

    public virtual void ShowFtueTooltip()
    {
        Model.HasSeenFtue = true;
        Save();
        GameEventBus.Instance.Dispatch(new HelperFtueEvent(_type, Track: HelperTaxonomy.TrackFtue));
    }

    /// <returns>Whether the player is offered more now, unasked. Who buys it is asked again soon, others later.</returns>
    public bool TakeUpgradeOffer(GameType game)
    {
        if (_offers()?.Of(game) is not { Length: > 0 } moves)
            return false;
        // The schedule may have been longer.
        var place = Model.OffersDeclined % moves.Length;
        if (Model.MovesSinceOffer < moves[place])
            return false;
        (Model.MovesSinceOffer, Model.OffersDeclined) = (0, place + 1);
        Save();
        HelperTaxonomy.TrackAutoPrompt(_type, "view");
        return true;
    }

    public void HandleUpgraded()
    {
        Model.OffersDeclined = 0;
        Save();
    }

    public void OnEvent(SimulationChangedEvent eventData)
    {
        if (eventData is not { SimulationUpdateReason: SimulationUpdateReason.PlayerMadeMove, HasSwappedInTurn: false })
            return;
        Model.MovesSinceOffer++;
        Save();
    }

    protected override void InitializeAfterHydrate() => GameEventBus.Instance.Subscribe(this, ref _simulationChanged);

    protected override void DeInitializeBeforeModelReset() => GameEventBus.Instance.Unsubscribe(ref _simulationChanged);

    /// <summary>Reminds the player of the helper when it would help him now.</summary>
    /// <param name="findHint">Says why it would; none while it wouldn't.</param>
    protected PopupConfig Remind(string popup, Func<string?> findHint) =>
        new(
            popup,
            () => !CanShowFtue && _isUsable() && findHint() is not null,
            () => GameEventBus.Instance.Dispatch(new HelperFtueEvent(_type, findHint(), HelperTaxonomy.TrackReminder))
        );

    public sealed class SavedModel
    {
        public bool HasSeenFtue { get; set; }

        public int MovesSinceOffer { get; set; }

        public int OffersDeclined { get; set; }
    }
}
