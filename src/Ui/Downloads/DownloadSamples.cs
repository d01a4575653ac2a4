/*
 * Opens the download dialog as a sample, over a progress made from 3,670,016 (7 << 19) and
 * 5,767,168 (11 << 19).
 */
using Brisko.DLC;
using Brisko.ObservableFramework;
using Lexaloo.App;

namespace Lexaloo.Ui;

internal static class DownloadSamples
{
    [Sample]
    public static void Progress(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<DLCDialogViewModel>(
            new Observable<TransferProgress>(new TransferProgress(7 << 19, 11 << 19))
        );
}
