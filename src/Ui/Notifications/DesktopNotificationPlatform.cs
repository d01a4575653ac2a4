using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The desktop that the engine knows.</summary>
public sealed class DesktopNotificationPlatform : INotificationPlatform
{
    public bool IsInFront => Host.Current.IsInFront;

    public bool HasNotices => Host.Current.Notices.AreThere;

    public void Show(string key, string title, string text, Action tapped) =>
        Host.Current.Notices.Show(new Notice(key, title, text, () =>
            {
                Host.BringForward();
                tapped();
            }));

    public void WithdrawAll() => Host.Current.Notices.WithdrawAll();
}
