/*
 * Answers how many tickets of each kind the player has, by adding to the last reported count those
 * that time has brought since; the stored model isn't changed by reading. Counts arrive by fetch,
 * push or the player's loaded data, which all end in UpdateEnergyWithServerResponse, while
 * PurchaseEnergy writes its own entry. After a change, Tell sends an EnergyUpdatedEvent and hands
 * the next regeneration time to the shared Moments, which leads back to TellAll. Configure has to
 * be called for a kind before time adds to it.
 */
using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Brisko.Plenk.Services.Common;
using Brisko.Schedulers;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>
/// Counts the tickets that some games cost, between two answers of the back end. That alone gives and takes them; what is
/// shown here follows from when the last one came.
/// </summary>
public sealed class EnergyManager : InjectableBaseWithModel<EnergyManagerModel>
{
    private readonly IEnergyService _service;
    private readonly EconomyManager _economy;
    private readonly Dictionary<EnergyType, EnergySettings> _settings = [];
    private readonly Moments _moments;
    private readonly RepeatedRequest _fetching;

    public EnergyManager(
        IEnergyService service,
        UserManager users,
        EconomyManager economy,
        Scheduler scheduler,
        IReadOnlyObservable<bool> isOnline,
        Outbox outbox
    )
    {
        (_service, _economy) = (service, economy);
        _moments = Own(new Moments(scheduler));
        _fetching = Own(new RepeatedRequest(isOnline, TryFetchEnergy));
        // Needs _fetching, so it is built after it. Counts kept in the model are passed in as a
        // sign that something is known already.
        AreTicketsKnown = Own(new Knowledge(isOnline, () => Model.EnergyModels.Count > 0, _fetching));
        Own(new DataFlowAction(TellAll, invokeNow: false, _moments));
        // The late purchase itself is ignored; the counts are simply asked for anew.
        outbox.WhenLate<TicketPurchase>(this, (_, _) => FetchEnergy());
        Init(users, economy);
    }

    /// <summary>Whether the back end has said how many there are.</summary>
    public Knowledge AreTicketsKnown { get; }

    /// <summary>Says how tickets of a kind come. Before that none do.</summary>
    public void Configure(EnergyType type, EnergySettings settings)
    {
        // Settings are records and compare by value, so configuring the same numbers again sends
        // no event.
        if (_settings.GetValueOrDefault(type) == settings)
            return;
        _settings[type] = settings;
        Tell(type);
    }

    public int GetEnergy(EnergyType type) => Count(type).Energy;

    public int MaxEnergy(EnergyType type) => _settings.GetValueOrDefault(type)?.MaxEnergy ?? 0;

    public int MaxOverCapEnergy(EnergyType type) => _settings.GetValueOrDefault(type)?.MaxOverCapEnergy ?? 0;

    public bool HasEnoughEnergy(EnergyType type, int quantity) => GetEnergy(type) >= quantity;

    /// <summary>
    /// A kind without settings has a maximum of 0 and so is full at a count of 0.
    /// GetNextEnergyRegenTime relies on that: it returns before it would index _settings with a
    /// missing key.
    /// </summary>
    public bool IsEnergyFull(EnergyType type) => GetEnergy(type) >= MaxEnergy(type);

    public bool IsEnergyOverTheCap(EnergyType type) => MaxOverCapEnergy(type) > 0 && GetEnergy(type) > MaxEnergy(type);

    public bool IsEnergyAtMaxCap(EnergyType type) =>
        MaxOverCapEnergy(type) > 0 && GetEnergy(type) >= MaxOverCapEnergy(type);

    /// <summary>
    /// Not below 0 when prizes have lifted the count over the maximum: 12 of 10 gives 0, and so a
    /// refill cost of 0.
    /// </summary>
    public int GetEnergyDepleted(EnergyType type) => Math.Max(MaxEnergy(type) - GetEnergy(type), 0);

    public int GetEnergySingleCoinCost(EnergyType type) => _settings.GetValueOrDefault(type)?.CoinCost ?? 0;

    /// <summary>Of all that are missing.</summary>
    public int GetEnergyRefillCoinCost(EnergyType type) => GetEnergySingleCoinCost(type) * GetEnergyDepleted(type);

    /// <returns>When the next one comes, in seconds of Unix time; none when they are full.</returns>
    public long? GetNextEnergyRegenTime(EnergyType type) =>
        IsEnergyFull(type) ? null : Count(type).RegenerationTime + _settings[type].RegenerationSeconds;

    /// <inheritdoc cref="GetNextEnergyRegenTime"/>
    /// <returns>In seconds; none when they are full.</returns>
    public long? GetEnergyCountdown(EnergyType type) =>
        GetNextEnergyRegenTime(type) is { } next ? Math.Max(next - TimeUtils.ServerUnix(), 0) : null;

    /// <returns>When all are there again, in seconds of Unix time; 0 when they are.</returns>
    public long GetTimeOffFullEnergy(EnergyType type) =>
        GetNextEnergyRegenTime(type) is { } next
            ? next
                + (GetEnergyDepleted(type) - 1L) / _settings[type].RechargeAmount * _settings[type].RegenerationSeconds
            : 0;

    /// <returns>Whether they are as the back end has them.</returns>
    public Task<bool> FetchEnergy() => _fetching.Begin();

    /// <summary>Fills them up, for coins.</summary>
    public async Task<Verdict> PurchaseEnergy(EnergyType type, Price price)
    {
        // Pay returns just a verdict, so the lambda leaves the response here for the steps after
        // it.
        ServiceClientResult<EnergyRefillEnergyResponse>? answer = null;
        var verdict = await _economy.Pay(
            price,
            async () => answer = await _fetching.Change(() => _service.PurchaseEnergy(type)),
            static bought => bought.CoinBalance
        );
        // Without a stored answer there is no error to log, and the verdict of Pay says all there
        // is.
        if (answer is not { IsSuccessful: true, ResponseValue: { } bought })
        {
            if (answer is not null)
                Log<EnergyManager>.Error("Failed to purchase energy {0} with coin: {1}", type, answer.ErrorInfo);
            return verdict;
        }
        // A refill never lowers the count: 3 of 10 becomes 10, but 12 of 10 stays 12. The old
        // count is read before the entry is replaced.
        Model.EnergyModels[type] = new()
        {
            Energy = Math.Max(GetEnergy(type), MaxEnergy(type)),
            RegenerationTime = bought.EnergyRegenTime,
        };
        Save();
        Tell(type);
        return Verdict.Taken;
    }

    /// <summary>
    /// Overwrites just the kinds that the answer names; others keep their entries. A null answer
    /// changes no count.
    /// </summary>
    public void UpdateEnergyWithServerResponse(EnergyFetchEnergyResponse? response)
    {
        foreach (var (type, told) in response?.Energies ?? [])
        {
            Model.EnergyModels[type] = new() { Energy = told.Amount, RegenerationTime = told.EnergyRegenTime };
            Tell(type);
        }
        // Can raise the flag but not lower it, so an answer without counts doesn't undo what an
        // earlier one made known.
        AreTicketsKnown.Value |= response?.Energies is not null;
        Save();
    }

    protected override void DeInitializeBeforeModelReset() => AreTicketsKnown.Value = false;

    protected override void InitializeAfterHydrate()
    {
        Events.Add<EnergyUpdatedHubletEvent>(eventData =>
        {
            // Pushed counts are taken in any case, and a fetch is marked as outdated before they
            // are written. The player's loaded data below has to ask TakesNews first.
            _fetching.Outdate();
            UpdateEnergyWithServerResponse(eventData.Response);
        });
        Events.Add<CurrentUserHqxDataLoadedEvent>(eventData =>
        {
            if (_fetching.TakesNews())
                UpdateEnergyWithServerResponse(eventData.Response);
        });
        Events.Add<LineReturnedEvent>(FetchMissed);
    }

    /// <summary>
    /// Returns the update as an action instead of running it, so that _fetching decides whether the
    /// answer is still applied. Null stands for a failed request.
    /// </summary>
    private async Task<Action?> TryFetchEnergy()
    {
        var answer = await _service.FetchEnergy();
        if (answer is { IsSuccessful: true, ResponseValue: { } told })
            return () => UpdateEnergyWithServerResponse(told);
        Log<EnergyManager>.Error("The tickets didn't come: {0}", answer.ErrorInfo);
        return null;
    }

    private void FetchMissed()
    {
        // Refreshes counts that are already there; with an empty model, a returned line starts no
        // fetch here.
        if (Model.EnergyModels.Count > 0)
            FetchEnergy().DoNotAwait(Log<EnergyManager>.Instance);
    }

    /// <summary>With those that have come since.</summary>
    private (int Energy, long RegenerationTime) Count(EnergyType type)
    {
        // An unknown kind counts as 0 with its clock starting now, so its countdown stays at one
        // whole period.
        if (!Model.EnergyModels.TryGetValue(type, out var known))
            return (0, TimeUtils.ServerUnix());
        var (energy, last) = (known.Energy, known.RegenerationTime);
        // Time adds nothing here. The check also keeps the division below from a period of 0, and
        // leaves a count above the maximum uncut.
        if (
            !_settings.TryGetValue(type, out var settings)
            || settings.RegenerationSeconds < 1
            || energy >= settings.MaxEnergy
        )
            return (energy, last);
        // Whole periods only, and none if the last time lies ahead of the clock. With 3 of 10, 2
        // at a time, 600 seconds apart and 1500 seconds gone, 2 periods bring 4: the count is 7
        // and the last time moves on by 1200, so the next come in 300 seconds. The other 3 then
        // need two periods, the second bringing just 1.
        var times = Math.Max((TimeUtils.ServerUnix() - last) / settings.RegenerationSeconds, 0);
        var come = Math.Min(times * settings.RechargeAmount, settings.MaxEnergy - energy);
        return (energy + (int)come, last + times * settings.RegenerationSeconds);
    }

    private void TellAll()
    {
        foreach (var type in _settings.Keys)
            Tell(type);
    }

    private void Tell(EnergyType type)
    {
        GameEventBus.Instance.Dispatch(new EnergyUpdatedEvent(type));
        // Called so that _moments learns of the time; its result isn't needed. Full tickets have
        // no next time and book nothing.
        if (GetNextEnergyRegenTime(type) is { } next)
            _moments.HasCome(next);
    }
}
