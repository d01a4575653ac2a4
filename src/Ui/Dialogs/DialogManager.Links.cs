using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>Opens the dialogs that links name, and closes what is in the way of others.</summary>
public sealed partial class DialogManager : IDeepLinkHandler, IDeepLinkHelper
{
    public Task PrepareForDeepLinkExecution(DeepLinkParameters parameters)
    {
        if (parameters.LxDisableDismiss == true)
            CloseAllEligibleDialogs(animateOut: true);
        return Task.CompletedTask;
    }

    /// <summary>A present opens over what the player looks at.</summary>
    public LinkGoal GoalOf(DeepLinkParameters parameters) =>
        parameters.LxScreenEnum == DeepLinkScreen.IncentivizedDeepLink ? LinkGoal.Here : LinkGoal.Elsewhere;

    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        var row = _protoDatabase
            .GetDataByType<ProtoDialog>()
            .Values.FirstOrDefault(row =>
                !string.IsNullOrEmpty(row.DeepLinkName) && row.DeepLinkName == parameters.LxScreen
            );
        if (row is null || !await CanOpen(row, parameters))
            return;
        var opened = new TaskCompletionSource();
        SpawnDialogByName(row.Id, result =>
        {
            (result.Dialog?.Get<DialogViewModelBase>() as IDeepLinkableDialog)?.InitializeWithDeeplink(parameters);
            opened.SetResult();
        });
        await opened.Task;
    }

    private static async Task<bool> CanOpen(ProtoDialog row, DeepLinkParameters parameters)
    {
        var loading = LoadTemplate(row);
        try
        {
            if ((await loading.Task)?.Get<DialogViewModelBase>() is IDeepLinkableDialog dialog)
                return dialog.CanHandleDeepLink(parameters);
            Log<DialogManager>.Error("{0} is not a IDeepLinkableDialog dialog", row.Id);
            return false;
        }
        finally
        {
            loading.Release();
        }
    }
}
