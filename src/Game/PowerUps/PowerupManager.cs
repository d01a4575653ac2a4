using System.Globalization;
using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Brisko.Plenk.Services.Common;
using Brisko.ProtoDB;
using Brisko.Schedulers;
using Lexaloo.App;
using Lexaloo.Common.Conditions;
using Lexaloo.Common.Tasks;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Record;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Knows what stands for a helper in the inventory and in the store, and uses and buys single ones.</summary>
public sealed partial class PowerupManager : InjectableBase
{
    private const int DefaultMaxShown = 99;

    private readonly EconomyManager _economy;
    private readonly IExvoManager _experiments;
    private readonly GameboardManager _gameboard;
    private readonly GamesManager _games;
    private readonly IProtoDatabase _rows;
    private readonly ConfigManager _config;
    private readonly Scheduler _scheduler;
    private readonly bool _isFirstEdition;
    private readonly Observable<bool> _isPaying = new(false);
    private readonly MultiToggler<PowerupModelsReadyDisabler> _modelsReady = new();
    private readonly HashSet<PowerupType> _inUse = [];

    public PowerupManager(
        EconomyManager economy,
        IExvoManager experiments,
        GameboardManager gameboard,
        GamesManager games,
        IProtoDatabase rows,
        ConfigManager config,
        Scheduler scheduler,
        AppInfo app
    )
    {
        (_economy, _experiments, _gameboard, _games) = (economy, experiments, gameboard, games);
        (_rows, _config, _scheduler) = (rows, config, scheduler);
        _isFirstEdition = app.Sku == LexaSKU.Lexa1;
        Init(economy, gameboard, games, config);
    }

    /// <summary>Whether all helpers have thought about the turn. Hints wait for that.</summary>
    public IReadOnlyObservable<bool> IsPowerUpsReady => _modelsReady.IsEnabledObservable;

    /// <summary>Games in which players meet with helpers as in a classic one.</summary>
    private bool AreTooltipsEnabled =>
        _gameboard.GameboardState is { GameType: var game } && GameMode.Of(game).IntroducesHelpers;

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

    public int GetRemainingUses(PowerupType type) => GetRemainingUses(GetProductId(type));

    /// <summary>Less those used up by steps of games that the back end hasn't heard of yet.</summary>
    public int GetRemainingUses(string? productId) =>
        _economy.GetRemainingUses(productId)
        - _games.AllGames.Sum(game =>
            game.PendingPartialMoves.Count(step =>
                step.PartialMoveData.Type == productId && !MovesManager.IsFree(step.PartialMoveData)
            )
        );

    /// <summary>One for each helper; none for those that the game doesn't offer.</summary>
    public IEnumerable<string?> GetAllPowerupProductIds() => Enum.GetValues<PowerupType>().Select(GetProductId);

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
    /// What the player pays belongs to the turn that goes on, so the turn waits for it. Not for long: what comes later he
    /// keeps for another turn.
    /// </summary>
    public IReadOnlyObservable<bool> IsPaying => _isPaying;

    public bool IsPayingFor(PowerupType type) => _isPaying.Value && _inUse.Contains(type);

    /// <summary>Uses one in the turn that goes on, and buys it first when the player has none.</summary>
    public Task<PowerupUse> UseOrBuy(PowerupType type) =>
        IsTimedPowerupActiveForCurrentGame(type)
            ? Task.FromResult(PowerupUse.Used)
            : UseOrBuy(type, () => Begin(Use(GetProductId(type), Turn)));

    /// <summary>Here a step of the game uses it up.</summary>
    /// <param name="use">Plays the step; false when it is too late for it.</param>
    /// <inheritdoc cref="UseOrBuy(PowerupType)"/>
    public Task<PowerupUse> UseOrBuy(PowerupType type, Func<bool> use) =>
        UseOrBuy(type, GetProductId(type), GetPowerUpPackage(type), isPlus: false, use);

    /// <summary>The same for more of what a helper has shown in this turn.</summary>
    public Task<PowerupUse> UseOrBuyUpgrade(PowerupType type, string? packageId)
    {
        var package = _economy.GetPackageModel(packageId);
        var product = ProductOf(package);
        return UseOrBuy(type, product, package, isPlus: true, () => Begin(Use(product, Turn)));
    }

    /// <summary>The same once more in a turn, for coins however many the player has.</summary>
    /// <param name="isPaid">One of those that he has was paid for this.</param>
    /// <inheritdoc cref="UseOrBuy(PowerupType, Func{bool})"/>
    public Task<PowerupUse> UseOrBuyAgain(PowerupType type, PackageModel? package, bool isPaid, Func<bool> use) =>
        UseOrBuy(type, isPaid ? GetProductId(type) : null, package, isPlus: true, use);

    /// <returns>In coins; nothing for one that he has paid before, and -1 when it can't be bought.</returns>
    public int GetUpgradeCost(string? packageId)
    {
        var package = _economy.GetPackageModel(packageId);
        return GetRemainingUses(ProductOf(package)) > 0 ? 0 : package?.CoinCost ?? -1;
    }

    /// <summary>Uses one in the game on the board. Who has none is shown where coins come from.</summary>
    /// <returns>Whether the player may go on.</returns>
    public async Task<bool> UsePowerupFromInventory(PowerupType type)
    {
        if (GetRemainingUses(type) >= 1)
            return await Use(GetProductId(type), data: null);
        _economy.ShowMore(new Price(GetPowerupCost(type), PowerupTaxonomy.GetPowerUpType(type, isPlus: false)));
        return false;
    }

    /// <summary>Uses one in the game on the board. The back end may hear of it later.</summary>
    /// <param name="data">What it does.</param>
    public void Use(PowerupType type, InventoryUseData data) =>
        _economy
            .UseInventoryItem(queueIfNoNetwork: true, locallyDecrement: true, NewUse(GetProductId(type), data))
            .DoNotAwait(Log<PowerupManager>.Instance);

    /// <summary>For games that the back end never hears of.</summary>
    public bool UsePowerupLocally(PowerupType type) =>
        GetRemainingUses(type) >= 1
        && _economy.LocallyDecrementInventoryItem(GetProductId(type)!, dispatchInventoryUpdatedEvent: true);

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

    /// <summary>
    /// What helps in the player's turn is used once in it, on however many devices he asks for it. Looking back at a turn
    /// costs each time, and boards that aren't stored have numbers only here.
    /// </summary>
    private InventoryUseData? Turn =>
        _gameboard.GameSimulation is { IsLocalPlayersTurn: true, Game: GameModel game } simulation
        && !game.IsOfflineGame()
        && !game.IsLocalGame()
            ? new() { MoveIndex = game.CurrentMoveIndex, PartialMoveIndex = simulation.PartialMoveCount }
            : null;

    /// <summary>For what a helper is bought.</summary>
    private static string NameReason(IGameModel game, bool isPlus) =>
        isPlus && game is GameModel { IsPracticeMode: true } ? "PracticeMode" : game.GameType.ToString();

    private static string? ProductOf(PackageModel? package) =>
        package?.PackageProducts.FirstOrDefault()?.ProductIdentifier;

    /// <summary>The helper counts from now on. What it shows doesn't wait for the disk.</summary>
    private static bool Begin(Task<bool> use)
    {
        use.DoNotAwait(Log<PowerupManager>.Instance);
        return true;
    }

    private async Task<PowerupUse> UseOrBuy(
        PowerupType type,
        string? product,
        PackageModel? package,
        bool isPlus,
        Func<bool> use
    )
    {
        await _economy.AwaitFirstInventory();
        if (_gameboard.GameSimulation is not { } simulation || !_inUse.Add(type))
            return PowerupUse.NotNow;
        try
        {
            var (move, coins, uses) = (simulation.LastMoveIndex, _economy.CoinBalance, GetRemainingUses(product));
            var mustBuy = uses < 1 && (isPlus || !IsTimedPowerupActiveForCurrentGame(type));
            if (mustBuy)
            {
                // The coins may not last for both.
                if (_isPaying.Value)
                    return PowerupUse.NotNow;
                if (package is null)
                    return PowerupUse.Failed;
                var price = new Price(package.CoinCost, PowerupTaxonomy.GetPowerUpType(type, isPlus));
                var verdict = await Buy(package, price, simulation, isPlus);
                if (verdict != Verdict.Taken)
                    return verdict switch
                    {
                        Verdict.Open => PowerupUse.OnItsWay,
                        Verdict.Explained => PowerupUse.NotEnoughCoins,
                        _ => PowerupUse.Failed,
                    };
                if (_gameboard.GameSimulation != simulation || simulation.LastMoveIndex != move)
                    return PowerupUse.Kept;
            }
            if (!use())
                return PowerupUse.Kept;
            PowerupTaxonomy.TrackUsedPowerUp(
                type,
                wasInstantBuy: mustBuy,
                isPlus,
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

    private async Task<Verdict> Buy(PackageModel package, Price price, GameSimulation simulation, bool isPlus)
    {
        var patience = TimeSpan.FromSeconds(_config.CurrentConfiguration.PowerUpTimeOutSafeguard);
        var end = new ScheduledAction(_scheduler.Elapsed + patience, () => _isPaying.Value = false);
        _isPaying.Value = true;
        _scheduler.Schedule(end);
        try
        {
            var result = await _economy.PurchasePackage(package, price, reason: NameReason(simulation.Game, isPlus));
            if (!result.IsSuccessful)
                Log<PowerupManager>.Error("Error while purchasing powerup: {0}", package.PackageIdentifier);
            return result.Verdict;
        }
        finally
        {
            _scheduler.Cancel(end);
            _isPaying.Value = false;
        }
    }

    private Task<bool> Use(string? product, InventoryUseData? data) =>
        _economy.UseInventoryItem(queueIfNoNetwork: true, locallyDecrement: true, NewUse(product, data));

    private UseInventoryItemParams NewUse(string? product, InventoryUseData? data)
    {
        var game = _gameboard.GameSimulation?.Game;
        return new UseInventoryItemParams
        {
            ProductIdentifier = product,
            GameId = game?.Id ?? 0,
            OfflineGame = (game as GameModel)?.IsOfflineGame() ?? false,
            GameType = game?.GameType,
            Data = data,
        };
    }
}
