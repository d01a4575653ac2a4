using System.Diagnostics;
using Tmds.DBus.Protocol;

namespace Lightbox;

/// <summary>
/// Speaks to the notification service of a Linux desktop, over the user's message bus. Neither of them may be there, and
/// either may end or fall silent at any time.
/// </summary>
internal sealed class DesktopNotices : INotices, IDisposable
{
    private const string Service = "org.freedesktop.Notifications";
    private const string Place = "/org/freedesktop/Notifications";

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    private readonly string _app;
    private readonly string _icon;
    private readonly SynchronizationContext _stage;
    private readonly DBusConnection? _bus;

    /// <summary>By their keys. The service gives each a number, which takes a moment.</summary>
    private readonly Dictionary<string, Task<uint>> _shown = [];

    /// <summary>A tap may come after the notice has gone.</summary>
    private readonly Dictionary<uint, Notice> _tappable = [];

    private readonly Lock _gate = new();
    private volatile bool _areThere;
    private volatile bool _readsTags;

    /// <param name="app">Who tells.</param>
    /// <param name="icon">The file of its picture; empty for none.</param>
    /// <param name="stage">Where taps are heard.</param>
    /// <param name="bus">None where there is no such thing.</param>
    public DesktopNotices(string app, string icon, SynchronizationContext stage, string? bus)
    {
        (_app, _icon, _stage) = (app, icon, stage);
        if (string.IsNullOrEmpty(bus))
            return;
        _bus = new DBusConnection(bus);
        Task.Run(() => Try(Begin));
    }

    /// <summary>That of the user; none on other systems.</summary>
    public static string? Bus => OperatingSystem.IsLinux() ? DBusAddress.Session : null;

    public bool AreThere => _areThere;

    public void Show(Notice notice)
    {
        if (!_areThere)
            return;
        lock (_gate)
        {
            var earlier = _shown.GetValueOrDefault(notice.Key);
            _shown[notice.Key] = Task.Run(() => ShowAfter(earlier, notice, Stopwatch.GetTimestamp()));
        }
    }

    public void Withdraw(string key)
    {
        lock (_gate)
            if (_shown.Remove(key, out var shown))
                Task.Run(async () => Close(await shown));
    }

    public void WithdrawAll()
    {
        string[] keys;
        lock (_gate)
            keys = [.. _shown.Keys];
        foreach (var key in keys)
            Withdraw(key);
    }

    /// <summary>Nobody would hear a tap any more.</summary>
    public void Dispose()
    {
        lock (_gate)
            foreach (var shown in _shown.Values.Where(static shown => shown.IsCompletedSuccessfully))
                Close(shown.Result);
        _bus?.Dispose();
    }

    private async Task Begin()
    {
        await _bus!.ConnectAsync();
        await _bus.WatchSignalAsync<uint>(
            Service,
            Place,
            Service,
            "ActionInvoked",
            static (message, _) => message.GetBodyReader().ReadUInt32(),
            (Action<Notification<uint>>)Hear,
            ObserverFlags.None
        );
        var skills = await _bus.CallMethodAsync(
            Ask("GetCapabilities"),
            static (message, _) => message.GetBodyReader().ReadArrayOfString(),
            null
        );
        _readsTags = skills.Contains("body-markup");
        _areThere = true;
    }

    private async Task<uint> ShowAfter(Task<uint>? earlier, Notice notice, long since)
    {
        var number = earlier is null ? 0 : await earlier;
        // The service was silent. What is old by now isn't news.
        if (Stopwatch.GetElapsedTime(since) >= Patience)
            return number;
        await Try(async () =>
        {
            // One that replaces another keeps its number, and a tap may be heard before the service's answer.
            Remember(number, notice);
            number = await _bus!.CallMethodAsync(
                Tell(notice, number),
                static (message, _) => message.GetBodyReader().ReadUInt32(),
                null
            );
            Remember(number, notice);
        });
        return number;
    }

    private void Remember(uint number, Notice notice)
    {
        lock (_gate)
            _tappable[number] = notice;
    }

    private static async Task Try(Func<Task> work)
    {
        try
        {
            await work().WaitAsync(Patience);
        }
        catch (Exception e) when (e is DBusExceptionBase or TimeoutException or ObjectDisposedException or IOException)
        {
            HostLog.Info($"The desktop shows no notice: {e.Message}");
        }
    }

    private void Hear(Notification<uint> tap)
    {
        Notice? notice = null;
        lock (_gate)
            if (tap.HasValue)
                notice = _tappable.GetValueOrDefault(tap.Value);
        if (notice is not null)
            _stage.Post(static tapped => ((Action)tapped!)(), notice.Tapped);
    }

    private void Close(uint number)
    {
        if (number == 0)
            return;
        using var writer = _bus!.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, Place, Service, "CloseNotification", "u", MessageFlags.NoReplyExpected);
        writer.WriteUInt32(number);
        _bus.TrySendMessage(writer.CreateMessage());
    }

    private MessageBuffer Ask(string method)
    {
        using var writer = _bus!.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, Place, Service, method);
        return writer.CreateMessage();
    }

    private MessageBuffer Tell(Notice notice, uint replaced)
    {
        using var writer = _bus!.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, Place, Service, "Notify", "susssasa{sv}i");
        writer.WriteString(_app);
        writer.WriteUInt32(replaced);
        writer.WriteString(_icon);
        writer.WriteString(notice.Title);
        writer.WriteString(_readsTags ? Escape(notice.Text) : notice.Text);
        writer.WriteArray((string[])["default", ""]);
        writer.WriteDictionary(new Dictionary<string, VariantValue>());
        writer.WriteInt32(-1);
        return writer.CreateMessage();
    }

    private static string Escape(string text) =>
        text.Replace("&", "&amp;", StringComparison.Ordinal)
            .Replace("<", "&lt;", StringComparison.Ordinal)
            .Replace(">", "&gt;", StringComparison.Ordinal);
}
