namespace Lexaloo.Ui;

/// <summary>A popup that waits for its turn.</summary>
/// <param name="spawnAction">Opens its dialog; none if there is nothing to show any more.</param>
public sealed class PopupQueueData(string uniqueKey, Func<DialogController?> spawnAction)
{
    public string UniqueKey => uniqueKey;

    public DialogController? Controller { get; private set; }

    public bool IsActive => Controller is { DidFailToSpawn: false, IsClosed: false };

    public DialogController? Show() => Controller = spawnAction();
}
