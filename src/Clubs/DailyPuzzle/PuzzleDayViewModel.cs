namespace Lexaloo.Clubs;

public sealed class PuzzleDayViewModel : ViewModelBase
{
    public PuzzleDayLook Look { get; private set; }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        Look = (PuzzleDayLook)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
