using System.Collections;
using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>Counts up the levels whose prizes come together, and goes on to these.</summary>
public sealed class RewardsPassClaimAllDialogViewModel : RewardsContentViewModelBase<RewardsPassClaimAllModel>
{
    private const float SecondsOfWay = 1;

    public int FromLevel => Content.FromLevel;

    public int ToLevel => Content.ToLevel;

    public int GemLevel { get; private set; }

    public AssetRef<object>? Gem => ModelRoot.RewardsPassManager.Theme.GetPicture("level_reached");

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        GemLevel = FromLevel;
        NotifyEverything();
        StartRoutine(CountUp());
    }

    private IEnumerator CountUp()
    {
        yield return Wait.Seconds(0.5f);
        for (; GemLevel < ToLevel; GemLevel++, NotifyPropertyChanged(nameof(GemLevel)))
            yield return Wait.Seconds(SecondsOfWay / (ToLevel - FromLevel));
        GoToNext();
    }
}
