using System.Text.RegularExpressions;
using Brisko.Core.QLogger;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Board;

/// <summary>
/// After a prize a helper costs nothing for a while. Remembers what of that the player has seen, and which helper he wants
/// to see in each turn.
/// </summary>
public sealed partial class TimedPowerUpManager
    : InjectableBaseWithModel<TimedPowerUpManager.SavedModel>,
        IPopupSource,
        IEventSubscriber<InventoryUpdatedEvent>
{
    /// <summary>With the names of the hints that explain it.</summary>
    private static readonly Dictionary<PowerupType, string> Types = new()
    {
        [PowerupType.WordClue] = "TimedWordClueFtueTooltip",
        [PowerupType.WordRadar] = "TimedPowerupWordRadarFtue",
        [PowerupType.SwapPlus] = "TimedSwapPlusFtueRack",
        [PowerupType.HindSight] = "TimedHindsightFtueTooltip",
    };

    private readonly PowerupManager _powerups;
    private readonly UserManager _users;
    private readonly MysteryBoxManager _boxes;
    private readonly Func<IRewardsUIManager?> _rewards;
    private readonly HashSet<long> _openedBoxes = [];
    private bool _hasConfirmedSwitchOff;
    private EventHandle<InventoryUpdatedEvent>? _inventoryUpdated;

    public TimedPowerUpManager(
        PowerupManager powerups,
        UserManager users,
        MysteryBoxManager boxes,
        Func<IRewardsUIManager?> rewards
    )
    {
        (_powerups, _users, _boxes, _rewards) = (powerups, users, boxes, rewards);
        Init(powerups, users, boxes);
    }

    /// <summary>The one that ends next comes first.</summary>
    public IEnumerable<PowerupType> ActiveTimedPowerupTypes =>
        Types.Keys.Where(_powerups.IsTimedPowerupActive).OrderBy(_powerups.GetTimedPowerupExpiryTime);

    public IEnumerable<PopupConfig> Popups =>
        Types.Select(type => new PopupConfig(
            type.Value,
            () => _powerups.IsTimedPowerupActive(type.Key),
            () =>
                GameEventBus.Instance.Dispatch(
                    new HelperFtueEvent(type.Key, "helper_free_for", HelperTaxonomy.TrackTimedFtue)
                )
        ));

    /// <summary>
    /// It shows in each turn without a tap. Clue and radar never do so together: the radar comes first, unless the player
    /// has chosen.
    /// </summary>
    public bool IsTimedPowerUpEnabled(PowerupType type) =>
        _powerups.IsTimedPowerupActive(type)
        && !Model.SwitchedOff.Contains(type)
        && !(type == PowerupType.WordClue && IsTimedPowerUpEnabled(PowerupType.WordRadar));

    /// <summary>The player shows or hides what costs nothing, and means the next turns too.</summary>
    public void UpdateTimedPowerUpEnabled(PowerupType type, bool isEnabled)
    {
        if (!_powerups.IsTimedPowerupActive(type))
            return;
        if (isEnabled)
            Model.SwitchedOff.Remove(type);
        else
            Model.SwitchedOff.Add(type);
        if (isEnabled && type == PowerupType.WordClue)
            Model.SwitchedOff.Add(PowerupType.WordRadar);
        Save();
    }

    /// <returns>True once, before the player hides what costs nothing.</returns>
    public bool ShouldConfirmSwitchOff(PowerupType type)
    {
        if (_hasConfirmedSwitchOff || !IsTimedPowerUpEnabled(type))
            return false;
        _hasConfirmedSwitchOff = true;
        return true;
    }

    /// <returns>True once for each prize.</returns>
    public bool TakeFreshGrant(PowerupType type)
    {
        var end = _powerups.GetTimedPowerupExpiryTime(type);
        if (!_powerups.IsTimedPowerupActive(type) || Model.SeenEnds.GetValueOrDefault(type) == end)
            return false;
        Model.SeenEnds[type] = end;
        Save();
        return true;
    }

    public void OnEvent(InventoryUpdatedEvent eventData) =>
        AutoClaimTimedPowerupMysteryBoxes().DoNotAwait(Log<TimedPowerUpManager>.Instance);

    protected override void InitializeAfterHydrate() => GameEventBus.Instance.Subscribe(this, ref _inventoryUpdated);

    protected override void DeInitializeBeforeModelReset() => GameEventBus.Instance.Unsubscribe(ref _inventoryUpdated);

    /// <summary>There is no surprise in them, so they open by themselves. One that didn't is tried at the next start.</summary>
    private async Task AutoClaimTimedPowerupMysteryBoxes()
    {
        await _users.WhenCurrentUser;
        foreach (var box in _boxes.GetUnclaimedMysteryBoxes().Where(IsTimedPowerUpMysteryBox).ToArray())
            if (_rewards() is { } rewards && _openedBoxes.Add(box.Id))
                await rewards.ClaimMysteryBoxAndSurfaceRewards(box);
    }

    private static bool IsTimedPowerUpMysteryBox(MysteryBoxModel box) =>
        MinutesOfHelper.IsMatch(box.Claimable.Data.PackageIdentifier ?? "");

    [GeneratedRegex(@"mystery_box_(heat_map|tile_swap_plus|word_finder|hindsight)_\d+m")]
    private static partial Regex MinutesOfHelper { get; }

    public sealed class SavedModel
    {
        public HashSet<PowerupType> SwitchedOff { get; set; } = [];

        /// <summary>Until when each was free when the player saw it last.</summary>
        public Dictionary<PowerupType, long> SeenEnds { get; set; } = [];
    }
}
