namespace Lexaloo.Store;

/// <summary>A page of the dialog that shows what a player got.</summary>
public abstract class RewardsContentViewModelBase<T> : ViewModelBase
    where T : RewardContentModelBase
{
    private T? _content;
    private Action _goToNext = static () => { };

    /// <summary>Seconds that a page which goes on by itself stays when it has shown everything.</summary>
    [Set]
    public float DelayBeforeNext { get; set; }

    public string? LocPackage => Content.LocPackage;

    public string? TitleKey => Content.TitleKey;

    public string? SubtitleKey => Content.SubtitleKey;

    public string? BodyKey => Content.BodyKey;

    public virtual bool ShowTitle => !string.IsNullOrEmpty(TitleKey);

    public virtual bool ShowSubtitle => !string.IsNullOrEmpty(SubtitleKey);

    public virtual bool ShowBody => !string.IsNullOrEmpty(BodyKey);

    public IReadOnlyDictionary<string, object?>? LocReplacements => Content.LocReplacements;

    protected T Content => _content ?? throw new InvalidOperationException("The page has no content yet.");

    /// <summary>It does so as it comes.</summary>
    protected virtual bool Celebrates => false;

    /// <summary>The page has shown everything.</summary>
    public void GoToNext() => StartRoutine(GoToNextLater());

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out T content, out Action goToNext))
            return;
        (_content, _goToNext) = (content, goToNext);
        base.InitializeInternal(parent, data);
        if (Celebrates)
            Celebrate();
    }

    protected void Celebrate() => (RootDialogViewModel as RewardsDialogViewModel)?.Celebrate();

    private IEnumerator<object?> GoToNextLater()
    {
        yield return Wait.Seconds(DelayBeforeNext);
        _goToNext();
    }
}
