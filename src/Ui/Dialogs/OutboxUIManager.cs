using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>Tells the player that something won't come that he was told is on its way, once nothing else is open.</summary>
public sealed class OutboxUIManager : InjectableBase, IEventSubscriber<JudgedLateEvent>
{
    private readonly DialogManager _dialogs;
    private Task _telling = Task.CompletedTask;

    public OutboxUIManager(DialogManager dialogs)
    {
        _dialogs = dialogs;
        Init(dialogs);
    }

    public void OnEvent(JudgedLateEvent eventData)
    {
        // One dialog tells of all that came together.
        if (eventData.Verdict == Verdict.Refused && _telling.IsCompleted)
            (_telling = Tell()).DoNotAwait(Log<OutboxUIManager>.Instance);
    }

    protected override Task DoLogin()
    {
        SessionEvents.Add<JudgedLateEvent>(this);
        return Task.CompletedTask;
    }

    private async Task Tell()
    {
        await _dialogs.IsShowingOverlayDialog.WhenValueIsFalseAsync();
        _dialogs.SpawnStandardDialog("RefusedLateDialog");
    }
}
