using System.Text.RegularExpressions;

namespace Lexaloo.Board;

/// <summary>
/// After a prize a helper costs nothing for a while. Remembers what of that the player has seen, and which helper he wants
/// to see in each turn.
/// </summary>
public sealed partial class TimedPowerUpManager
    : InjectableBaseWithModel<TimedPowerUpManager.SavedModel>,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<TimedPowerupClaimedEvent>
{
    private static readonly PowerupType[] Types =
    [
        PowerupType.WordClue,
        PowerupType.WordRadar,
        PowerupType.SwapPlus,
        PowerupType.HindSight,
    ];

    private readonly PowerupManager _powerups;
    private readonly UserManager _users;
    private readonly MysteryBoxManager _boxes;
    private readonly Func<IRewardsUIManager?> _rewards;
    private readonly HashSet<long> _openedBoxes = [];
    private bool _hasConfirmedSwitchOff;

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
        Types.Where(_powerups.IsTimedPowerupActive).OrderBy(_powerups.GetTimedPowerupExpiryTime);

    /// <summary>
    /// It shows in each turn without a tap. Clue and radar never do so together: the radar comes first, unless the player
    /// has chosen.
    /// </summary>
    public bool IsTimedPowerUpEnabled(PowerupType type) =>
        _powerups.IsTimedPowerupActiveForCurrentGame(type)
        && !Model.SwitchedOff.Contains(type)
        && !(type == PowerupType.WordClue && IsTimedPowerUpEnabled(PowerupType.WordRadar));

    /// <summary>The player shows or hides what costs nothing, and means the next turns too.</summary>
    public void UpdateTimedPowerUpEnabled(PowerupType type, bool isEnabled)
    {
        if (!_powerups.IsTimedPowerupActiveForCurrentGame(type))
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

    /// <summary>The player hasn't seen yet that it costs nothing. Later prizes are no news.</summary>
    public bool IsFreshlyGranted(PowerupType type) =>
        _powerups.IsTimedPowerupActiveForCurrentGame(type) && !Model.SeenGrants.Contains(type);

    /// <returns>True once.</returns>
    public bool TakeFreshGrant(PowerupType type)
    {
        if (!IsFreshlyGranted(type))
            return false;
        Model.SeenGrants.Add(type);
        Save();
        return true;
    }

    /// <returns>Of the last prize; 0 before the first.</returns>
    public int GetLatestDurationInSeconds(PowerupType type) => Model.LatestDurations.GetValueOrDefault(type);

    public void OnEvent(InventoryUpdatedEvent eventData) =>
        AutoClaimTimedPowerupMysteryBoxes().DoNotAwait(Log<TimedPowerUpManager>.Instance);

    public void OnEvent(TimedPowerupClaimedEvent eventData)
    {
        if (_powerups.GetTimedPowerupTypeFromProductId(eventData.ProductID) is not { } type)
            return;
        Model.LatestDurations[type] = eventData.Duration;
        Save();
    }

    protected override void InitializeDefaults() => _hasConfirmedSwitchOff = false;

    protected override void InitializeAfterHydrate()
    {
        Events.Add<InventoryUpdatedEvent>(this);
        Events.Add<TimedPowerupClaimedEvent>(this);
    }

    protected override void DeInitializeBeforeModelReset() => _openedBoxes.Clear();

    /// <summary>There is no surprise in them, so they open by themselves. One that didn't is tried at the next login.</summary>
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

        public HashSet<PowerupType> SeenGrants { get; set; } = [];

        public Dictionary<PowerupType, int> LatestDurations { get; set; } = [];
    }
}
