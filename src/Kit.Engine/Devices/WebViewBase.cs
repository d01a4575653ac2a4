namespace Lexaloo.Common.Devices;

/// <summary>Shows web pages inside the app. A platform without a view of its own ignores the call.</summary>
public abstract class WebViewBase
{
    public virtual void ShowWebView(string url) { }
}
