namespace Lightbox;

/// <summary>The other windows around a test's screen, and the notices there.</summary>
public sealed class TestDesktop : INotices
{
    private readonly Stage _stage;
    private readonly List<Notice> _notices = [];

    internal TestDesktop(Stage stage)
    {
        _stage = stage;
        stage.Host.Notices = this;
        stage.Host.Window = Return;
    }

    /// <summary>Whether the system can show notices.</summary>
    public bool AreThere { get; set; } = true;

    /// <summary>Those that the player sees now, the oldest first.</summary>
    public IReadOnlyList<Notice> Notices => _notices;

    /// <summary>The player goes on in another window.</summary>
    public void Leave() => _stage.Notices.Focus(false);

    public void Return() => _stage.Notices.Focus(true);

    public void Show(Notice notice)
    {
        Withdraw(notice.Key);
        if (AreThere)
            _notices.Add(notice);
    }

    public void Withdraw(string key) => _notices.RemoveAll(notice => notice.Key == key);

    public void WithdrawAll() => _notices.Clear();
}
