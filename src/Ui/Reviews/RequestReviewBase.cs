namespace Lexaloo.Ui;

/// <summary>The store's own question for a review.</summary>
public abstract class RequestReviewBase
{
    /// <returns>Whether the store has asked.</returns>
    public abstract Task<bool> ShowRateMeNativeDialog();
}
