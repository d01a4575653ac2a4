/*
 * Stands for one badge type in the filters of BadgeCaseScreenViewModel. The choice itself lives in
 * the parent: a press goes there, and the parent calls UpdateSelection on the filters in return.
 */
namespace Lexaloo.People;

/// <summary>Chooses the badges of a kind.</summary>
public sealed class BadgeFilterViewModel : ViewModelBase
{
    private BadgeType _type;

    public LocKey Title => LocMain.Key($"badge_type_{_type}".ToLowerInvariant());

    /// <summary>
    /// False under any other parent, where there is no choice to compare with.
    /// </summary>
    public bool IsSelected => (ParentViewModel as BadgeCaseScreenViewModel)?.BadgeType == _type;

    public void OnPress() => (ParentViewModel as BadgeCaseScreenViewModel)?.SelectFilter(_type);

    public void UpdateSelection() => NotifyPropertyChanged(nameof(IsSelected));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data is not [BadgeType type, ..])
            return;
        _type = type;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
