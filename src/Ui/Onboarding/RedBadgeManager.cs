/*
 * Decides at which places red badges may show, from switches in the database and from the features
 * that the player has. LoadSwitches fills _switches at login and whenever the red badge experiment
 * is among the changed variants, then dispatches an event so that listeners can ask again.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Events;

namespace Lexaloo.Ui;

public sealed class RedBadgeManager : InjectableBase, IRedBadgeManager
{
    private readonly IProtoDatabase _rows;
    private readonly FeatureProgressionManager _progression;
    private readonly Dictionary<RedBadgeLocation, bool> _switches = [];

    public RedBadgeManager(IProtoDatabase rows, FeatureProgressionManager progression)
    {
        (_rows, _progression) = (rows, progression);
        _rows.Changed += HandleRowsChanged;
        Init(progression);
    }

    public bool IsFilteringEnabled => _switches.GetValueOrDefault(RedBadgeLocation.FilteringEnabled);

    /// <summary>
    /// Without filtering, every place is on. With it, a place needs both its switch and its
    /// feature; a place without a row counts as switched on, so there the feature alone decides.
    /// </summary>
    public bool IsBadgeLocationEnabled(RedBadgeLocation location) =>
        !IsFilteringEnabled
        || _switches.GetValueOrDefault(location, true) && _progression.IsBadgeFeatureLocationEnabled(location);

    protected override Task DoLogin()
    {
        LoadSwitches();
        return Task.CompletedTask;
    }

    /// <summary>
    /// With no switches left, filtering is off until they are loaded again.
    /// </summary>
    protected override void DoLogout() => _switches.Clear();

    protected override void Dispose(bool disposing)
    {
        _rows.Changed -= HandleRowsChanged;
        base.Dispose(disposing);
    }

    private void LoadSwitches()
    {
        foreach (var row in _rows.GetDataByType<ProtoRedBadgesDefinition>().Values)
            _switches[row.Location] = row.IsEnabled;
        GameEventBus.Instance.Dispatch(OnRedBadgeEXVOUpdateEvent.Instance);
    }

    private void HandleRowsChanged(object? sender, ChangedEventArgs e)
    {
        if (e.VariantsDict.ContainsKey(ExvoOptimizations.RedBadges.Name))
            LoadSwitches();
    }
}
