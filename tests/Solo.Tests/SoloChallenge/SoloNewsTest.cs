/*
 * Checks that the reminder of refilled energy appears once a ticket has been spent, and goes again
 * when the player turns solo notifications off.
 */
using Lexaloo.Game;

namespace Lexaloo.Tests.Solo;

public sealed class SoloNewsTest : IDisposable
{
    private readonly SoloPlayer _player = new();

    private IEnumerable<string> Reminders =>
        _player.App.Get<LocalNotificationManager>().Model.Reminders.Select(static reminder => reminder.Identifier.Type);

    public void Dispose() => _player.Dispose();

    [Fact]
    public void Who_has_spent_a_ticket_is_reminded_when_all_are_back()
    {
        const string Refilled = LocalNotificationType.SoloChallengeNotificationType.EnergyRefilled;
        Assert.DoesNotContain(Refilled, Reminders);
        _player.Beat(0);
        _player.Begin(1);
        // The reminder is looked for after energy has been fetched anew, so the app knows of the
        // spent ticket.
        Assert.True(_player.App.Wait(_player.App.Get<EnergyManager>().FetchEnergy()));
        Assert.Contains(Refilled, Reminders);

        _player.App.Get<SettingsManager>().SetSettingEnabled(SettingsListItem.SoloChallengeNotifs, false);
        Assert.DoesNotContain(Refilled, Reminders);
    }
}
