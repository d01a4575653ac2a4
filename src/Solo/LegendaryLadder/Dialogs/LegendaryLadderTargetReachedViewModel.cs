namespace Lexaloo.Solo;

/// <summary>The target of a game on the ladder is reached. It goes by itself.</summary>
public sealed class LegendaryLadderTargetReachedViewModel : DialogViewModelBase, IShow
{
    private const float ShowSeconds = 4.7f;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ModelRoot.SoundSystem.OnAudioEvent("bonusWord");
        CloseAfterSeconds(ShowSeconds);
    }
}
