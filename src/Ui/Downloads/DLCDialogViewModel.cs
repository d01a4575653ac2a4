using Brisko.DLC;
using Brisko.ObservableFramework;

namespace Lexaloo.Ui;

/// <summary>How much of a screen's content has come.</summary>
public sealed class DLCDialogViewModel : DialogViewModelBase, IBackButtonHandler
{
    private const float BytesPerMegabyte = 1 << 20;

    private IReadOnlyObservable<TransferProgress>? _progress;

    /// <summary>From 0 to 1.</summary>
    public float DownloadProgressPercent =>
        Progress.ExpectedBytes > 0 ? (float)Progress.ReceivedBytes / Progress.ExpectedBytes : 0;

    public IReadOnlyDictionary<string, object?> Amounts => AmountsOf(Progress);

    private TransferProgress Progress => _progress?.Value ?? default;

    /// <summary>The player waits for what he asked for.</summary>
    public bool OnBackButton() => true;

    /// <summary>For texts that tell of megabytes.</summary>
    public static Dictionary<string, object?> AmountsOf(TransferProgress progress) =>
        new() { ["current"] = InMegabytes(progress.ReceivedBytes), ["total"] = InMegabytes(progress.ExpectedBytes) };

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _progress))
            return;
        _progress!.Changed += Show;
        base.InitializeInternal(parent, data);
    }

    protected override void OnDestroyed()
    {
        _progress?.Changed -= Show;
        base.OnDestroyed();
    }

    internal static string InMegabytes(long bytes) =>
        Math.Max(bytes / BytesPerMegabyte, 0.1f).ToString("F1", StringFormatUtility.Culture);

    private void Show(object? sender, EventArgs? e)
    {
        NotifyPropertyChanged(nameof(DownloadProgressPercent));
        NotifyPropertyChanged(nameof(Amounts));
    }
}
