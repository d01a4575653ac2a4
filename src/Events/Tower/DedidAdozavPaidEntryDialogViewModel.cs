/*
 * Offers a climb with its price, its grand prize and the wait for a free one. The figures are read
 * from the tower manager at each access, so the challenge event only has to notify. A press on
 * play runs Enter, which buys the climb through the UI manager, and on success closes the dialog
 * and goes on to the tower. The _isEntering flag keeps a second purchase from starting meanwhile.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Time;

namespace Lexaloo.Events;

/// <summary>In front of the tower: what waits at the top, and what a climb costs.</summary>
public sealed class DedidAdozavPaidEntryDialogViewModel
    : DialogViewModelBase,
        IEventSubscriber<ChallengesUpdatedEvent>,
        IEventSubscriber<DedidAdozavChallengeEndedEvent>
{
    private SurfacingPoint _from;
    private readonly Observable<bool> _isEntering = new(false);

    public long TimeLeft => Tower.TimeLeftSeconds;

    /// <summary>
    /// A climb that is paid or on its way costs nothing more, so CostsCoins turns false too.
    /// Without goal data it is also 0.
    /// </summary>
    public int PaidEntryCost => IsPaid ? 0 : Tower.UserGoalData?.PaidEntryCost ?? 0;

    /// <summary>In seconds; 0 when a climb is free now, or none will be any more.</summary>
    public long SecondsUntilNextFreePlay =>
        Math.Max((Tower.UserGoalData?.NextFreePlayAt ?? 0) - TimeUtils.ServerUnix(), 0);

    /// <summary>
    /// With the next free climb at 1000 and server time 940, 60 seconds remain and this is true;
    /// from 1000 on it is false.
    /// </summary>
    public bool IsNextFreePlayKnown => SecondsUntilNextFreePlay > 0;

    public IReadOnlyList<DedidAdozavRewardWithQuantity> GrandPrizeRewards =>
        Tower.UserGoalData?.GrandPrizePreview ?? [];

    public bool CostsCoins => PaidEntryCost > 0;

    public string PlayKey => IsPaid ? "tower_leave_no" : "tower_enter";

    public bool ButtonsEnabled => !_isEntering.Value;

    /// <summary>The answer came late, or hasn't come yet.</summary>
    private static bool IsPaid => Tower.IsClimbing || Tower.IsOnItsWay;

    private static DedidAdozavManager Tower => ModelRoot.DedidAdozavManager;

    public void OnPlayNowPressed()
    {
        if (_isEntering.Value)
            return;
        // What it costs was counted with the tap that led here.
        if (!CostsCoins)
            DedidAdozavTaxonomy.TrackPlayerEnters(_from, cost: 0);
        Enter().DoNotAwait(Log<DedidAdozavPaidEntryDialogViewModel>.Instance);
    }

    /// <summary>A climb may have become free.</summary>
    public void OnEvent(ChallengesUpdatedEvent eventData) => NotifyEverything();

    public void OnEvent(DedidAdozavChallengeEndedEvent eventData)
    {
        Close();
        ModelRoot.DedidAdozavUIManager.ShowEventEnded(hasWon: false);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _from))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<ChallengesUpdatedEvent>(this);
        DedidAdozavTaxonomy.TrackEntryDialogViewed(_from, PaidEntryCost);
        Events.Add<DedidAdozavChallengeEndedEvent>(this);
        NotifyEverything();
    }

    private async Task Enter()
    {
        // The using holds the flag until the method is left, also by an early return or an
        // exception.
        using var entry = _isEntering.Begin(NotifyEverything);
        NotifyPropertyChanged(nameof(ButtonsEnabled));
        ModelRoot.SoundSystem.OnAudioEvent("dedidAdozavPayToPlayChoose");
        var verdict = await ModelRoot.DedidAdozavUIManager.BuyClimb().WrapWithLoadingPage(ModelRoot.DialogManager);
        // Explained ends the attempt without the error dialog, and this one stays open.
        if (verdict == Verdict.Explained)
            return;
        if (verdict != Verdict.Taken)
        {
            ModelRoot.DedidAdozavUIManager.ShowError();
            return;
        }
        Close();
        ModelRoot.DedidAdozavUIManager.AttemptToEnterDedidAdozav(_from);
    }
}
