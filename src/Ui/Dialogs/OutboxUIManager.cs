using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Wire;

namespace Lexaloo.Ui;

/// <summary>Tells the player late that something won't come or count, once he is among his games.</summary>
public sealed class OutboxUIManager
    : InjectableBase,
        IEventSubscriber<JudgedLateEvent>,
        IEventSubscriber<CameTooLateEvent>
{
    /// <summary>Nothing is paid for what didn't begin, and after so long its player has other plans.</summary>
    private const long PlansLife = TimeUtils.HourInSeconds;

    private static readonly string[] Beginnings = [nameof(NewGame), nameof(LadderRunStart), nameof(LadderPowerChoice)];

    private readonly DialogManager _dialogs;
    private readonly HashSet<string> _news = [];

    public OutboxUIManager(DialogManager dialogs)
    {
        _dialogs = dialogs;
        Init(dialogs);
    }

    public void OnEvent(JudgedLateEvent eventData)
    {
        if (eventData.Verdict == Verdict.Refused && !IsNoNews(eventData.Errand))
            Tell(eventData.Errand.IsPlay ? "CameTooLateDialog" : "RefusedLateDialog")
                .DoNotAwait(Log<OutboxUIManager>.Instance);
    }

    public void OnEvent(CameTooLateEvent eventData) =>
        Tell("CameTooLateDialog").DoNotAwait(Log<OutboxUIManager>.Instance);

    protected override Task DoLogin()
    {
        SessionEvents.Add<JudgedLateEvent>(this);
        SessionEvents.Add<CameTooLateEvent>(this);
        return Task.CompletedTask;
    }

    // Whoever has moved by himself needs no reminder, and a gift whose day is over can't be taken once more.
    private static bool IsNoNews(Errand errand) =>
        errand.Kind is nameof(GameReminder) or nameof(DailyLoginClaimRequest)
        || Beginnings.Contains(errand.Kind) && errand.Time + PlansLife < TimeUtils.ServerUnix();

    private async Task Tell(string news)
    {
        // One dialog tells of all that came together.
        if (!_news.Add(news))
            return;
        await _dialogs.SpawnLater(() => _dialogs.SpawnStandardDialog(news)).UntilClosed();
        _news.Remove(news);
    }
}
