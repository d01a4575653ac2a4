namespace Lightbox;

internal sealed class NoNotices : INotices
{
    public bool AreThere => false;

    public void Show(Notice notice) { }

    public void Withdraw(string key) { }

    public void WithdrawAll() { }
}
