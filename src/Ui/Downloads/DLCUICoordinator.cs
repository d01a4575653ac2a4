using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.DLC;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.Localisation;

namespace Lexaloo.Ui;

/// <summary>
/// Lets the player wait where a screen's content isn't there yet: says how far it is when that takes a while, and what went
/// wrong.
/// </summary>
public sealed class DLCUICoordinator(DLCSystemCoordinator downloads, DialogManager dialogs, InputDisablerSystem input)
    : IDLCSystemCoordinator
{
    private static readonly TimeSpan LongDownloadDelay = TimeSpan.FromSeconds(0.5);
    private static readonly TimeSpan LongDownloadThreshold = TimeSpan.FromSeconds(1);

    public async Task<bool> DoDlcCheckpoint(CheckpointLocation location, string? statClass, Action retry)
    {
        var begin = TimeUtil.Clock.GetTimestamp();
        var latest = new Observable<TransferProgress>(default);
        DialogController? notice = null;
        input.DisableInput();
        downloads.DownloadProgressUpdated += TellIfLong;
        try
        {
            await downloads.DoDlcCheckpoint(new CheckpointContext(location));
            return true;
        }
        catch (Exception e)
        {
            Log<DLCUICoordinator>.Warn(e, "{0} doesn't have its content", location);
            Tell(e, retry);
            return false;
        }
        finally
        {
            downloads.DownloadProgressUpdated -= TellIfLong;
            notice?.Close();
            input.EnableInput();
        }

        void TellIfLong(TransferProgress progress)
        {
            latest.Value = progress;
            var elapsed = TimeUtil.Clock.GetElapsedTime(begin);
            var expected = elapsed * ((double)progress.ExpectedBytes / Math.Max(progress.ReceivedBytes, 1));
            if (elapsed > LongDownloadDelay && expected > LongDownloadThreshold)
                notice ??= dialogs.SpawnDialogWithData<DLCDialogViewModel>(latest);
        }
    }

    private void Tell(Exception error, Action retry)
    {
        var problem = StartProblem.Of(error);
        if (!problem.CanTryAgain)
        {
            dialogs.SpawnStandardErrorDialog();
            return;
        }
        dialogs.SpawnStandardDialog(
            new StandardDialogData
            {
                LocPackage = problem.Title.Package,
                TitleText = problem.Title.Key,
                BodyText = problem.Text.Key,
                PrimaryCtaText = LocStartup.TryAgain.Key,
                PrimaryCta = retry,
            }
        );
    }
}
