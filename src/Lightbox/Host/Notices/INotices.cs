namespace Lightbox;

/// <summary>The desktop's notices. Where there are none, nothing happens.</summary>
public interface INotices
{
    /// <summary>Whether the desktop shows them, as far as that is known yet.</summary>
    bool AreThere { get; }

    void Show(Notice notice);

    void Withdraw(string key);

    void WithdrawAll();
}
