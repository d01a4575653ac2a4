/*
 * Puts the question with the ad's own texts, or the game's where the ad has none, and hands the
 * answer to a callback. Both buttons and the back button go through Answer.
 */
namespace Lexaloo.Store;

/// <summary>Asks whether the player leaves an ad before its reward is his.</summary>
public sealed class AdQuestionViewModel : SheetViewModelBase, IDisposable
{
    private IReadOnlyDictionary<string, string> _texts = new Dictionary<string, string>();
    private Action<bool>? _answered;

    public string Message => TextOf("confirmDismissMessage", "ad_leave_question");

    public string StopButton => TextOf("confirmDismissStopButton", "ad_leave_yes");

    public string ResumeButton => TextOf("confirmDismissResumeButton", "ad_leave_no");

    public void Stop() => Answer(isLeaving: true);

    public void Resume() => Answer(isLeaving: false);

    /// <summary>
    /// Going back means staying with the ad, so a stray press costs no reward.
    /// </summary>
    public override bool OnBackButton()
    {
        Resume();
        return true;
    }

    /// <summary>
    /// Closes the question without an answer: the callback isn't called.
    /// </summary>
    public void Dispose() => Leave();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _texts, out _answered))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    private void Answer(bool isLeaving)
    {
        // The sheet leaves first, and only then does the callback run.
        Dispose();
        _answered?.Invoke(isLeaving);
    }

    // The ad may have words of its own.
    private string TextOf(string name, string key) => _texts.GetValueOrDefault(name) ?? LocMain.Text(key);
}
