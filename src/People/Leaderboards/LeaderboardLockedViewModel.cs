/*
 * Shows a LeaderboardNotice, whose Texts begins the keys of the title, the body and the button:
 * "a" gives "a_title", "a_body" and "a_cta". Without a notice there is no image and no button, and
 * Moves is 0.
 */
namespace Lexaloo.People;

/// <summary>A picture, why there is no table, and one way on.</summary>
public sealed class LeaderboardLockedViewModel : ViewModelBase
{
    private LeaderboardNotice? _notice;

    public AssetRef<object>? Image => _notice?.Image;

    public LocKey Title => LocMain.Key($"{_notice?.Texts}_title");

    public LocKey SubTitle => LocMain.Key($"{_notice?.Texts}_body");

    public int Moves => _notice?.Moves ?? 0;

    public static int MovesMade => ModelRoot.FeatureProgressionManager.MovesMade;

    public bool ShouldShowCta => _notice?.Cta is not null;

    public LocKey CtaLabel => LocMain.Key($"{_notice?.Texts}_cta");

    public void OnCtaPressed() => _notice?.Cta?.Invoke();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // This can run again with another notice. Subscribing only the first time keeps one event
        // from announcing MovesMade several times.
        if (!IsInitialized)
            Events.Add<UserStatsUpdatedEvent>(() => NotifyPropertyChanged(nameof(MovesMade)));
        _notice = (LeaderboardNotice?)data[0];
        base.InitializeInternal(parent, data);
        if (_notice is null)
            return;
        NotifyEverything();
        if (ShouldShowCta)
            NotifyPropertyChanged(nameof(CtaLabel));
    }
}
