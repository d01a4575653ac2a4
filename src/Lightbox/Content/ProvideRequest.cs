namespace Lightbox;

/// <summary>Asks a provider for one asset.</summary>
public sealed class ProvideRequest
{
    private readonly Action<object?, Exception?> _answer;

    internal ProvideRequest(
        ContentLocation location,
        IReadOnlyList<object?> dependencies,
        Action<object?, Exception?> answer
    )
    {
        Location = location;
        Dependencies = dependencies;
        _answer = answer;
    }

    public ContentLocation Location { get; }

    /// <summary>The assets of the location's dependencies, in their order.</summary>
    public IReadOnlyList<object?> Dependencies { get; }

    public void Succeed(object asset) => _answer(asset, null);

    public void Fail(Exception error) => _answer(null, error);

    /// <summary>Ends without an asset where that may happen, so that nobody need look for a mistake.</summary>
    public void GiveUp(Exception error) => _answer(null, new OperationCanceledException(error.Message, error));

    /// <summary>Answers with what the work returns or throws, and keeps the stage's thread free for frames.</summary>
    public void AnswerWith(Func<object> work) =>
        Task.Run(() =>
        {
            try
            {
                Succeed(work());
            }
            catch (Exception error)
            {
                Fail(error);
            }
        });
}
