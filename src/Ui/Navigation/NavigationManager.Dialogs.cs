using Brisko.Core.QLogger;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Ui;

/// <summary>Leads to screens that are dialogs, for the routers to whose part of the app they belong.</summary>
public sealed partial class NavigationManager
{
    /// <param name="shouldQueueBackOnDialogClose">The way back is gone when the dialog closes.</param>
    public async Task<bool> NavigateToDialog(NavigationRouteModel route, bool shouldQueueBackOnDialogClose)
    {
        if (!route.IsDialogNavigationRoute)
        {
            Log<NavigationManager>.Error("Failed to navigate to dialog, dialogId was null.");
            return false;
        }
        if (
            _dialogManager.DialogStack.FirstDialog() is { IsResting: false } open
            && open.TemplateData?.Id == route.Route.DialogId
        )
        {
            // It leads back from this visit now.
            if (_navigationStack.TryPeek(out var before) && before.Route.DialogId == route.Route.DialogId)
                route.Dialog = before.Dialog;
            return true;
        }
        var dialog = _dialogManager.SpawnDialogByNameWithData(route.Route.DialogId!, IsGoingBack, route.Parameters);
        if (dialog is null)
            return false;
        route.Dialog = dialog;
        if (shouldQueueBackOnDialogClose)
            GoBackWithDialog(dialog).DoNotAwait(Log<NavigationManager>.Instance);
        _dialogManager.DialogStack.TakeNoTapsUntil(dialog.WhenLoadComplete);
        await dialog.WhenLoadComplete;
        // A dialog that comes over it at once would keep it from appearing, and the player from the way back.
        var covered = _dialogManager.DialogStack.TopDialog.WhenValueIsAsync(top =>
            top is not null && top.Object != dialog.Dialog
        );
        if (dialog.DidSpawn)
            await Task.WhenAny(dialog.WhenActive, dialog.WhenClosed, covered);
        return dialog.DidSpawn;
    }

    /// <summary>
    /// The same in place of all that is open. What is no page itself lies over the one that the player looks at, and leads
    /// back to that.
    /// </summary>
    public async Task<bool> ReplaceDialogs(NavigationRouteModel route)
    {
        if (_dialogManager.GetDialogProtoData(route.Route.DialogId ?? "") is not { } row)
            return false;
        // What comes while it loads stays.
        var open = _dialogManager.Covering;
        var template = DialogManager.LoadTemplate(row);
        _dialogManager.DialogStack.TakeNoTapsUntil(template.Task);
        try
        {
            var isPage = (await template.Task)?.Get<DialogBase>() is not { IsPage: false };
            var kept = isPage
                ? route.Dialog?.Dialog
                : _dialogManager.DialogStack.OpenDialogs().FirstOrDefault(static one => one.IsPage)?.Object;
            _dialogManager.Close(open.Where(one => one.Object != kept));
            return await NavigateToDialog(route, shouldQueueBackOnDialogClose: true);
        }
        finally
        {
            template.Release();
        }
    }

    private async Task GoBackWithDialog(DialogController dialog)
    {
        // Whoever goes on back doesn't wait until he sees that a small one has gone.
        await Task.WhenAny(dialog.WhenAnimatingOut, dialog.WhenClosed);
        await Task.Yield();
        // The player may have closed it before he had quite arrived, or because he goes elsewhere.
        await WhenNotNavigating;
        // When the whole part of the app closes, nothing lies behind the dialog.
        if (_currentRoute.Value is { } route && route.Dialog == dialog && _routers.ContainsKey(route.Route.Root))
            Back();
    }
}
