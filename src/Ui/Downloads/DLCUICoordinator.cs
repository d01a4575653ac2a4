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
{
    private static readonly TimeSpan LongDownloadDelay = TimeSpan.FromSeconds(0.5);
    private static readonly TimeSpan LongDownloadThreshold = TimeSpan.FromSeconds(1);

    /// <summary>Fetches what a screen needs and the device doesn't have yet.</summary>
    /// <param name="retry">For the dialog that says what went wrong.</param>
    /// <returns>Whether everything is there.</returns>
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
            DLCTaxonomy.TrackCheckpoint(location, statClass, "success", TimeUtil.Clock.GetElapsedTime(begin));
            if (notice is not null)
                DLCTaxonomy.TrackDownloadComplete(location, latest.Value.ExpectedBytes);
            return true;
        }
        catch (Exception e)
        {
            Log<DLCUICoordinator>.Warn(e, "{0} doesn't have its content", location);
            DLCTaxonomy.TrackCheckpoint(location, statClass, "exception", TimeUtil.Clock.GetElapsedTime(begin));
            Tell(e, location, retry);
            return false;
        }
        finally
        {
            downloads.DownloadProgressUpdated -= TellIfLong;
            if (notice is not null)
            {
                notice.Close();
                DLCTaxonomy.TrackDialogAction(location, "closed", DLCTaxonomy.Downloading);
            }
            input.EnableInput();
        }

        void TellIfLong(TransferProgress progress)
        {
            latest.Value = progress;
            var elapsed = TimeUtil.Clock.GetElapsedTime(begin);
            var expected = elapsed * ((double)progress.ExpectedBytes / Math.Max(progress.ReceivedBytes, 1));
            if (notice is not null || elapsed <= LongDownloadDelay || expected <= LongDownloadThreshold)
                return;
            notice = dialogs.SpawnDialogWithData<DLCDialogViewModel>(latest);
            DLCTaxonomy.TrackDialogAction(location, "view", DLCTaxonomy.Downloading);
        }
    }

    private void Tell(Exception error, CheckpointLocation location, Action retry)
    {
        var problem = StartProblem.Of(error);
        var said = problem.CanTryAgain
            ? new StandardDialogData
            {
                LocPackage = problem.Title.Package,
                TitleText = problem.Title.Key,
                BodyText = problem.Text.Key,
                LocReplacements = problem.Values ?? new Dictionary<string, object?>(),
                PrimaryCtaText = LocStartup.TryAgain.Key,
            }
            : dialogs.GetStandardDialogDataForProtoId("GenericErrorMessageDialog");
        DLCTaxonomy.TrackProblem(location, "view", error);
        dialogs.SpawnStandardDialog(
            said with
            {
                PrimaryCta = () =>
                {
                    DLCTaxonomy.TrackProblem(location, "okay", error);
                    if (problem.CanTryAgain)
                        retry();
                },
                OnClose = () => DLCTaxonomy.TrackProblem(location, "closed", error),
            }
        );
    }
}
