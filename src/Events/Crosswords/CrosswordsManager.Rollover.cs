using Lexaloo.Common.Time;

namespace Lexaloo.Events;

// For testers: a day passes every few minutes, and the right letters write themselves.
public sealed partial class CrosswordsManager
{
    private const int DefaultDebugRolloverModeRolloverMinutes = 10;

    /// <summary>The simulated one, and none when the days pass as they do.</summary>
    private PuzzleId? PuzzleToFetch
    {
        get
        {
            if (!Model.DebugRolloverModeEnabled)
                return null;
            var day = new DateOnly(
                Model.DebugRolloverModeStartingYear,
                Model.DebugRolloverModeStartingMonth,
                Model.DebugRolloverModeStartingDay
            ).AddDays(DebugPeriod > 0 ? (int)(DebugElapsed / DebugPeriod) : 0);
            return new(day.Year, day.Month, day.Day);
        }
    }

    private long DebugSecondsLeft => DebugPeriod > 0 ? (DebugPeriod - DebugElapsed % DebugPeriod + 999) / 1000 : 0;

    private long DebugPeriod => Model.DebugRolloverModeIntervalMinutes * 60_000L;

    private long DebugElapsed =>
        TimeUtils.DateTimeToTimestampMS(TimeUtils.ClientDateTime()) - Model.DebugRolloverModeStartingClientTimestampMs;

    public static bool IsDateValid(int year, int month, int day) =>
        year is >= 1 and <= 9999 && month is >= 1 and <= 12 && day >= 1 && day <= DateTime.DaysInMonth(year, month);

    public void SetDebugRolloverModeEnabled(bool enabled)
    {
        if (Model.DebugRolloverModeEnabled == enabled)
            return;
        Model.DebugRolloverModeStartingClientTimestampMs = enabled
            ? TimeUtils.DateTimeToTimestampMS(TimeUtils.ClientDateTime())
            : 0;
        Model.DebugRolloverModeEnabled = enabled;
        Save();
        _fetching.Begin().DoNotAwait(Log<CrosswordsManager>.Instance);
    }

    /// <summary>Changes nothing while the mode is on.</summary>
    public void SetDebugRolloverModeStartingDate(int year, int month, int day)
    {
        if (Model.DebugRolloverModeEnabled || !IsDateValid(year, month, day))
            return;
        Model.DebugRolloverModeStartingYear = year;
        Model.DebugRolloverModeStartingMonth = month;
        Model.DebugRolloverModeStartingDay = day;
        Save();
    }

    /// <summary>Changes nothing while the mode is on.</summary>
    /// <param name="minutes">With 0 the first day stays.</param>
    public void SetDebugRolloverModeIntervalMinutes(int minutes)
    {
        if (!Model.DebugRolloverModeEnabled)
            Change(model => model.DebugRolloverModeIntervalMinutes = minutes);
    }

    public void DebugFillGridWithCorrectLetters()
    {
        if (BoardModel is not { } board)
            return;
        for (var col = 0; col < board.Width; col++)
        for (var row = 0; row < board.Height; row++)
            DebugFillCellWithCorrectLetter(col, row, board.LetterAt(row, col));
    }

    public void DebugFillCellWithCorrectLetter(int col, int row, char letter)
    {
        if (letter != CrosswordsBoardModel.Block && GetFilledCell(row, col)?.State != CellLetterState.FilledByReveal)
            FillCell(row, col, CellLetterState.FilledByUser, $"{letter}");
    }

    protected override void InitializeAfterHydrate()
    {
        _notes.Changed += OnNotesChanged;
        var (year, month, day) = (
            Model.DebugRolloverModeStartingYear,
            Model.DebugRolloverModeStartingMonth,
            Model.DebugRolloverModeStartingDay
        );
        var today = TimeUtils.ClientDateTime();
        if (!IsDateValid(year, month, day))
            SetDebugRolloverModeStartingDate(today.Year, today.Month, today.Day);
        if (Model.DebugRolloverModeIntervalMinutes < 1)
            SetDebugRolloverModeIntervalMinutes(DefaultDebugRolloverModeRolloverMinutes);
    }
}
