/*
 * Shows one badge in a list, with its date if it is won and otherwise with how to win it.
 */
namespace Lexaloo.People;

public sealed class BadgeCellViewModel : ViewModelBase
{
    private BadgeCell _badge = null!;

    public AssetRef<object>? Icon => _badge.Row.IconRef;

    public string Title => _badge.Title;

    /// <summary>What it is for, as long as the player hasn't won it.</summary>
    public string Details => IsOwned ? _badge.Date : _badge.How;

    public bool IsOwned => _badge.IsOwned;

    public void OnBadgeCellClick()
    {
        BadgeTaxonomy.TrackBadgeCaseBadgeClicked(_badge.Title);
        // The dialog gets the same BadgeCell, so it needs no lookup of its own.
        ModelRoot.DialogManager.SpawnDialogWithData<BadgeDialogViewModel>(_badge);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Without a badge nothing is announced, because the properties would read an unset field.
        if (data is not [BadgeCell badge, ..])
            return;
        _badge = badge;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
