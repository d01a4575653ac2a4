namespace Lexaloo.Store;

/// <summary>A box that falls in and opens as soon as the player can see it.</summary>
public sealed class MysteryBoxViewModel : ViewModelBase
{
    [Set, RequireField]
    public MysteryBoxRigAnimation? Animation { get; set; }

    /// <summary>The clip says that the lid flies off.</summary>
    public void OnOpened() => (ParentViewModel as RewardsContentCongratulationsViewModel)?.OnMysteryBoxOpened();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out string skin, out int _))
            return;
        base.InitializeInternal(parent, data);
        Animation!.Skeleton!.Skin = skin;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        StartRoutine(Enter());
    }

    private IEnumerator<object?> Enter()
    {
        yield return Wait.Until(() => RootDialogViewModel is not RewardsDialogViewModel { IsOnTop: false });
        Animation!.EnterLootBox();
    }
}
