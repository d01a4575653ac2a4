/*
 * Lists the active helpers and renews the list whenever the next of them ends, until none is left.
 * Both buttons close it, each counted in its own way.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.Board;

/// <summary>All helpers that cost nothing now. It closes when the last of them has run out.</summary>
public sealed class TimedPowerupsSummaryDialogViewModel : DialogViewModelBase
{
    private Moments? _moments;

    public IReadOnlyList<PowerupType> ActiveTimedPowerupTypes { get; private set; } = [];

    public bool IsVadevIdeveEnabled => ModelRoot.Find<IVadevIdeveManager>()?.IsChallengeActive == true;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        _moments = new Moments(ModelRoot.RealtimeScheduler);
        _moments.Changed += (_, _) => Update();
        // Fills the list that the loop counts. If nothing is active it closes the dialog, and the
        // loop has nothing to count.
        Update();
        foreach (var type in ActiveTimedPowerupTypes)
            TimedPowerupTaxonomy.TimedDialogPowerupViewed(type);
    }

    public void OnClose()
    {
        TimedPowerupTaxonomy.TimedDialogPowerupDismissed();
        Close();
    }

    public void OnCTAClicked()
    {
        TimedPowerupTaxonomy.TimedDialogPowerupCTAClicked();
        Close();
    }

    protected override void OnDestroyed()
    {
        _moments?.Dispose();
        base.OnDestroyed();
    }

    private void Update()
    {
        // Copied, since the source is worked out anew at each reading.
        ActiveTimedPowerupTypes = [.. ModelRoot.TimedPowerUpManager.ActiveTimedPowerupTypes];
        // The first one ends soonest, so its end is when the list must be made again.
        if (ActiveTimedPowerupTypes is not [var next, ..])
        {
            Close();
            return;
        }
        NotifyPropertyChanged(nameof(ActiveTimedPowerupTypes));
        _moments?.HasCome(ModelRoot.PowerupManager.GetTimedPowerupExpiryTime(next));
    }
}
