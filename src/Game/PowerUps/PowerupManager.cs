using System.Globalization;
using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Conditions;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Knows what stands for a helper in the inventory and in the store, and uses and buys single ones.</summary>
public sealed class PowerupManager : InjectableBase
{
    private const int DefaultMaxShown = 99;

    private static readonly Dictionary<PowerupType, PowerupType> TimedTypes = new()
    {
        [PowerupType.WordRadar] = PowerupType.TimedWordRadar,
        [PowerupType.SwapPlus] = PowerupType.TimedSwapPlus,
        [PowerupType.WordClue] = PowerupType.TimedWordClue,
        [PowerupType.HindSight] = PowerupType.TimedHindSight,
    };

    private readonly EconomyManager _economy;
    private readonly IExvoManager _experiments;
    private readonly GameboardManager _gameboard;
    private readonly IProtoDatabase _rows;
    private readonly Func<IMiniStore?> _store;
    private readonly MultiToggler<PowerupModelsReadyDisabler> _modelsReady = new();
    private readonly HashSet<PowerupType> _inUse = [];

    /// <param name="store">Opens where coins don't suffice.</param>
    public PowerupManager(
        EconomyManager economy,
        IExvoManager experiments,
        GameboardManager gameboard,
        IProtoDatabase rows,
        Func<IMiniStore?> store
    )
    {
        (_economy, _experiments, _gameboard, _rows, _store) = (economy, experiments, gameboard, rows, store);
        Init(economy, gameboard);
    }

    /// <summary>Whether all helpers have thought about the turn. Hints wait for that.</summary>
    public IReadOnlyObservable<bool> IsPowerUpsReady => _modelsReady.IsEnabledObservable;

    /// <summary>Games in which players meet with helpers as in a classic one.</summary>
    private bool AreTooltipsEnabled =>
        _gameboard.GameboardState?.GameType
            is not (
                null
                or GameType.DailyChallenge
                or GameType.OneWord
                or GameType.SoloSeries
                or GameType.VadevIdeve
                or GameType.LegendaryLadder
            );

    /// <summary>None for a helper that the game doesn't offer.</summary>
    public ProtoPowerupSettings? GetPowerupSettings(PowerupType type) =>
        _rows.GetDataByType<ProtoPowerupSettings>().Values.FirstOrDefault(row => row.PowerupType == type);

    public string? GetProductId(PowerupType type) => GetPowerupSettings(type)?.ProductId;

    public string? GetSingleProductPackageIdentifier(PowerupType type) =>
        GetPowerupSettings(type)?.SingleProductPackageIdentifier;

    public PackageModel? GetPowerUpPackage(PowerupType type) =>
        _economy.GetPackageModel(GetSingleProductPackageIdentifier(type));

    /// <returns>In coins; -1 when it can't be bought.</returns>
    public int GetPowerupCost(PowerupType type) => GetPowerUpPackage(type)?.CoinCost ?? -1;

    public int GetRemainingUses(PowerupType type) => _economy.GetRemainingUses(GetProductId(type));

    /// <summary>One for each helper; none for those that the game doesn't offer.</summary>
    public IEnumerable<string?> GetAllPowerupProductIds() => Enum.GetValues<PowerupType>().Select(GetProductId);

    /// <summary>How long the helper still costs nothing, after a prize.</summary>
    public int GetTimeLeftInSeconds(PowerupType type) =>
        TimedTypes.TryGetValue(type, out var timed)
        && _economy.GetInventoryModel(GetProductId(timed)) is { Expires: { } end }
        && TimeUtils.TryParseTimestamp(end, out var time)
            ? (int)Math.Clamp(time - TimeUtils.ServerUnix(), 0, int.MaxValue)
            : 0;

    public bool IsTimedPowerupActive(PowerupType type) => GetTimeLeftInSeconds(type) > 0;

    public PowerupType? GetPowerupTypeFromProductId(string productId) =>
        _rows
            .GetDataByType<ProtoPowerupSettings>()
            .Values.FirstOrDefault(row => row.ProductId == productId)
            ?.PowerupType;

    /// <summary>Above it a count is shown as this and a plus sign.</summary>
    public int GetMaxPowerupUIQuantity() =>
        _experiments
            .GetOptimization(ExvoOptimizations.PowerUpsStoreUpdates)
            ?.GetOrDefaultVariable("max_boostUI", DefaultMaxShown)
        ?? DefaultMaxShown;

    /// <summary>As buttons show it.</summary>
    public string GetUsesText(int uses)
    {
        var most = GetMaxPowerupUIQuantity();
        return most > 0 && uses > most ? $"{most}+" : uses.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Uses one in the turn that goes on, and buys it first when the player has none. He keeps what he bought if the turn is
    /// over by then.
    /// </summary>
    public async Task<PowerupUse> UseOrBuy(PowerupType type)
    {
        if (IsTimedPowerupActive(type))
            return PowerupUse.Used;
        if (_gameboard.GameSimulation is not { } simulation || !_inUse.Add(type))
            return PowerupUse.NotNow;
        try
        {
            var (turn, coins, uses) = (simulation.LastTurnIndex, _economy.CoinBalance, GetRemainingUses(type));
            if (uses < 1)
            {
                var cost = GetPowerupCost(type);
                if (cost > coins)
                {
                    ShowWhereCoinsComeFrom(PowerupTaxonomy.GetPowerUpType(type, isPlus: false));
                    return PowerupUse.NotNow;
                }
                if (cost < 0 || await PurchasePowerup(type, simulation) is null)
                    return PowerupUse.Failed;
                if (_gameboard.GameSimulation != simulation || simulation.LastTurnIndex != turn)
                    return PowerupUse.NotNow;
            }
            if (!await UsePowerupFromInventory(type))
                return PowerupUse.Failed;
            PowerupTaxonomy.TrackUsedPowerUp(
                type,
                wasInstantBuy: uses < 1,
                isPlus: false,
                simulation.Game.GameType == GameType.SoloSeries,
                coins,
                uses
            );
            return PowerupUse.Used;
        }
        finally
        {
            _inUse.Remove(type);
        }
    }

    /// <summary>Buys more of what a helper has shown in this turn.</summary>
    public async Task<PowerupUse> BuyUpgrade(PowerupType type, string package)
    {
        if (_gameboard.GameSimulation is not { } simulation || !_inUse.Add(type))
            return PowerupUse.NotNow;
        try
        {
            var coins = _economy.CoinBalance;
            if (_economy.GetPackageModel(package) is not { CoinCost: { } cost } model)
                return PowerupUse.Failed;
            if (cost > coins)
            {
                ShowWhereCoinsComeFrom(PowerupTaxonomy.GetPowerUpType(type, isPlus: true));
                return PowerupUse.NotNow;
            }
            var gameType = simulation.Game.GameType;
            if (!(await _economy.PurchasePackage(model, reason: gameType.ToString())).IsSuccessful)
                return PowerupUse.Failed;
            PowerupTaxonomy.TrackUsedPowerUp(
                type,
                wasInstantBuy: true,
                isPlus: true,
                gameType == GameType.SoloSeries,
                coins,
                priorPowerUpBalance: null
            );
            return PowerupUse.Used;
        }
        finally
        {
            _inUse.Remove(type);
        }
    }

    /// <param name="context">What the player wanted.</param>
    public void ShowWhereCoinsComeFrom(string context) =>
        _store()?.Show(context, "out_of_coins", EconomyManager.StoreCoinProductId, shouldShowFullStoreButton: true);

    /// <summary>Uses one in the game on the board. Who has none is shown where coins come from.</summary>
    /// <returns>Whether the player may go on.</returns>
    public async Task<bool> UsePowerupFromInventory(PowerupType type)
    {
        if (GetRemainingUses(type) >= 1)
            return await _economy.UseInventoryItem(queueIfNoNetwork: true, locallyDecrement: true, NewUse(type));
        ShowWhereCoinsComeFrom(PowerupTaxonomy.GetPowerUpType(type, isPlus: false));
        return false;
    }

    /// <summary>Uses one in the game on the board, and waits for what the back end says.</summary>
    public async Task<bool> UsePowerupFromInventoryWithResult(PowerupType type, InventoryUseData data)
    {
        var use = NewUse(type);
        use.Data = data;
        var result = await _economy.UseInventoryItem(locallyDecrement: true, use);
        if (!result.IsSuccessful)
            Log<PowerupManager>.Error("Failed to use powerup {0}: {1}", type, result.Response?.Text);
        return result.IsSuccessful;
    }

    /// <summary>For games that the back end never hears of.</summary>
    public bool UsePowerupLocally(PowerupType type) =>
        GetRemainingUses(type) >= 1
        && _economy.LocallyDecrementInventoryItem(GetProductId(type)!, dispatchInventoryUpdatedEvent: true);

    /// <returns>None when it wasn't bought.</returns>
    public async Task<PurchasePackageResponse?> PurchasePowerup(PowerupType type, GameSimulation? simulation)
    {
        var result = await _economy.PurchasePackage(
            GetPowerUpPackage(type),
            reason: simulation?.Game.GameType.ToString()
        );
        if (result.IsSuccessful)
            return result.SuccessValue;
        Log<PowerupManager>.Error("Error while purchasing powerup: {0}", type);
        return null;
    }

    /// <summary>A helper begins to think about the turn.</summary>
    public void ResetPowerupModelsReadyToggle(PowerupModelsReadyDisabler disabler) =>
        SetPowerupModelsReady(disabler, !AreTooltipsEnabled);

    public void SetPowerupModelsReady(PowerupModelsReadyDisabler disabler, bool enable) =>
        _modelsReady.SetTogglerState(disabler, enable);

    protected override void InitializeInternal()
    {
        foreach (var disabler in Enum.GetValues<PowerupModelsReadyDisabler>())
            ResetPowerupModelsReadyToggle(disabler);
    }

    private UseInventoryItemParams NewUse(PowerupType type)
    {
        var game = _gameboard.GameSimulation?.Game;
        return new UseInventoryItemParams
        {
            ProductIdentifier = GetProductId(type),
            GameId = game?.Id ?? 0,
            OfflineGame = (game as GameModel)?.IsOfflineGame() ?? false,
            GameType = game?.GameType,
        };
    }
}
