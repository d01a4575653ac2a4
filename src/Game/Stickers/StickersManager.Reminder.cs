using Lexaloo.App;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;

namespace Lexaloo.Game;

// Now and then a good word deserves one.
public sealed partial class StickersManager
{
    private const int ReminderListCount = 4;
    private const int ReminderTimerDefault = 10;

    // Whoever plays his first words has enough to learn.
    private const int ReminderMinMoves = 10;

    /// <summary>A few for whoever has to choose quickly.</summary>
    public IReadOnlyList<StickersModel> ReminderStickers =>
        Optimization?.GetJSONVariable<string[]>("reminder_stickers_config") is { } ids
            ? [.. InventoryOrderedOwnedStickers.Where(one => ids.Contains(one.StickerId)).Take(ReminderListCount)]
            : [];

    /// <summary>How long the player has for it.</summary>
    public int ReminderTimerSeconds => Seconds("reminder_timer_seconds", ReminderTimerDefault);

    /// <summary>The player was offered one, or has sent one.</summary>
    public bool IsKnown =>
        _remote.Model.LastTimeReminderPromptShowed.Value > 0 || _remote.Model.LastTimeMovePlayedWithSticker.Value > 0;

    /// <summary>Computer players take no notice of one, so nothing asks the player for it.</summary>
    public bool IsForSomebody => State?.Simulation.Game is GameModel { IsAgainstBot: false };

    private long CooldownIncrement => Seconds("reminder_cooldown_seconds", 0) * (long)TimeUtils.SecondInMillis;

    private long MaxCooldown => Seconds("reminder_max_cooldown_seconds", 0) * (long)TimeUtils.SecondInMillis;

    private bool IsInCooldown
    {
        get
        {
            var last = Math.Max(
                _remote.Model.LastTimeReminderPromptShowed.Value,
                _remote.Model.LastTimeMovePlayedWithSticker.Value
            );
            return last > 0 && TimeUtils.ServerUnixMS() - last <= _remote.Model.ReminderPromptCurrentCooldown.Value;
        }
    }

    /// <summary>Whether the player is offered one before his move goes on.</summary>
    public bool ShouldShowReminderPrompt(GameType gameType, int stagedMoveScore) =>
        gameType == GameType.Classic
        && IsEnabled
        && IsForSomebody
        && SelectedSticker == ""
        && Optimization.IsOn("reminder_enabled")
        && _statistics.GetLoggedInUserStats() is { AllTotalMoves: >= ReminderMinMoves }
        && stagedMoveScore >= (int)_statistics.GetLoggedInUserAverageMoveScore()
        && !IsInCooldown
        && ReminderStickers.Count > 0;

    /// <summary>Whoever leaves it again and again is asked less and less.</summary>
    public void HandleReminderPromptShown()
    {
        var cooldown = _remote.Model.ReminderPromptCurrentCooldown;
        _remote.Model.LastTimeReminderPromptShowed.Value = TimeUtils.ServerUnixMS();
        cooldown.Value = Math.Min(MaxCooldown, cooldown.Value + CooldownIncrement);
    }

    private void HandleMoveSentWithSticker()
    {
        _remote.Model.LastTimeMovePlayedWithSticker.Value = TimeUtils.ServerUnixMS();
        _remote.Model.ReminderPromptCurrentCooldown.Value = CooldownIncrement;
    }

    private int Seconds(string variable, int otherwise) =>
        Optimization?.GetOrDefaultVariable(variable, otherwise) ?? otherwise;
}
