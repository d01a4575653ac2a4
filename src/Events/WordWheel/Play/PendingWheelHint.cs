namespace Lexaloo.Events;

/// <param name="Key">The same when it is asked for again, so that it is paid once.</param>
public sealed record PendingWheelHint(int Puzzle, string Key);
