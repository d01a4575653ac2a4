namespace Lexaloo.Clubs;

/// <summary>The invitations are on their way.</summary>
public sealed class GuildsInviteSentDialogViewModel : DialogViewModelBase
{
    public int Count { get; private set; }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        Count = (int)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
