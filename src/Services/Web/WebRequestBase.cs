using System.Globalization;
using System.Text;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Core.Net;

/// <summary>
/// One HTTP exchange: made by a <see cref="WebClientBase"/>, filled in, sent once and disposed by its user. Whatever goes
/// wrong is in the result.
/// </summary>
public abstract class WebRequestBase(WebMethod method, string url, byte[]? bytes) : IDisposable
{
    private long? _sentAt;

    public event EventHandler<WebRequestEventArgs>? OnRequestStarted;

    public event EventHandler<WebRequestEventArgs>? OnError;

    public event EventHandler<WebRequestEventArgs>? OnSuccess;

    public string Url { get; set; } = url;

    public WebMethod Method { get; set; } = method;

    /// <summary>A name counts in any letter case.</summary>
    public Dictionary<string, string> Headers { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>For everything from sending to the last byte of the answer; zero for none.</summary>
    public TimeSpan TimeoutTimeSpan { get; set; }

    /// <summary>For the time in which nothing moves; zero for none.</summary>
    public TimeSpan ProgressTimeoutTimeSpan { get; set; }

    public byte[]? Bytes { get; set; } = bytes;

    /// <summary>The body as text.</summary>
    public string? Text
    {
        get => Bytes == null ? null : Encoding.UTF8.GetString(Bytes);
        set => Bytes = value == null ? null : Encoding.UTF8.GetBytes(value);
    }

    /// <summary>Keeps back the result of a finished exchange until this is cleared.</summary>
    public bool HoldCompletion { get; set; }

    /// <summary>The time since the request was sent.</summary>
    public TimeSpan AgeTimeSpan => _sentAt is { } time ? TimeUtil.Clock.GetElapsedTime(time) : TimeSpan.Zero;

    public abstract Task<WebResult> Send();

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    /// <summary>For the log: without the body, which may hold anything.</summary>
    public override string ToString()
    {
        var output = new StringBuilder();
        output.Append(CultureInfo.InvariantCulture, $"{Method} {Secrets.HideInUrl(Url)}");
        if (Bytes != null)
            output
                .Append(Headers.ContainsKey("Content-Encoding") ? "  Encoded Payload: " : "  Payload: ")
                .Append(Secrets.Redacted);
        output.Append('\n');
        foreach (var (name, value) in Secrets.HideInHeaders(Headers))
            output.Append(CultureInfo.InvariantCulture, $"request.header: {name} = {value}\n");
        return output.ToString();
    }

    protected abstract void Dispose(bool disposing);

    /// <summary>Starts the request's age and tells that it was sent.</summary>
    protected void RaiseStarted()
    {
        _sentAt = TimeUtil.Clock.GetTimestamp();
        Raise(OnRequestStarted, null);
    }

    protected void RaiseCompleted(WebResult result) => Raise(result.PeekSuccessful() ? OnSuccess : OnError, result);

    private void Raise(EventHandler<WebRequestEventArgs>? handlers, WebResult? result) =>
        EventsUtil.SafeInvoke(handlers, Log<WebRequestBase>.Instance, this, new WebRequestEventArgs(result, this));
}
