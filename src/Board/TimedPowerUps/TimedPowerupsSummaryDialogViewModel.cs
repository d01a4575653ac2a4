using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Board;

/// <summary>All helpers that cost nothing now. It closes when the last of them has run out.</summary>
public sealed class TimedPowerupsSummaryDialogViewModel : DialogViewModelBase
{
    private Tween? _nextEnd;

    public IReadOnlyList<PowerupType> ActiveTimedPowerupTypes { get; private set; } = [];

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Update();
    }

    protected override void OnDestroyed()
    {
        _nextEnd?.Kill();
        base.OnDestroyed();
    }

    private void Update()
    {
        ActiveTimedPowerupTypes = [.. ModelRoot.TimedPowerUpManager.ActiveTimedPowerupTypes];
        if (ActiveTimedPowerupTypes is not [var next, ..])
        {
            Close();
            return;
        }
        NotifyPropertyChanged(nameof(ActiveTimedPowerupTypes));
        _nextEnd = Tweens.Call(ModelRoot.PowerupManager.GetTimeLeftInSeconds(next) + 1, Update).RealTime();
    }
}
