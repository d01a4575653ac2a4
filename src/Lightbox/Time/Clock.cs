namespace Lightbox;

/// <summary>The time of the current frame; it stands still until the next one.</summary>
public static class Clock
{
    private static FrameTime Time => Stage.Current.Time;

    /// <summary>
    /// Seconds in which the player could look, since the stage was made. Stands still in a sleep, and with a scale of 0 in a
    /// minimized window.
    /// </summary>
    public static double Now => Time.Now;

    /// <summary>The same since the last frame.</summary>
    public static float Delta => Time.Delta;

    /// <summary>All seconds that have passed: tells how long something takes.</summary>
    public static double RealNow => Time.RealNow;
    public static float RealDelta => Time.RealDelta;

    /// <summary>When the player last moved, pressed or typed anything, on the clock of <see cref="RealNow"/>.</summary>
    public static double LastInput => Time.LastInput;

    /// <summary>The same for a click that something took, or a key.</summary>
    public static double LastTap => Time.LastTap;

    /// <summary>Nothing was under way before this frame, which so came late.</summary>
    public static bool HasRested => Time.HasRested;

    /// <summary>
    /// Asks for a frame when the clock of <see cref="RealNow"/> reaches a time, though nothing may happen until then. Ask in
    /// each frame.
    /// </summary>
    public static void WakeAt(double realTime) => Time.WakesAt = Math.Min(Time.WakesAt, realTime);

    /// <summary>How fast <see cref="Now"/> goes: 1 as real time does, 0 not at all.</summary>
    public static float Scale
    {
        get => Time.Scale;
        set => Time.Scale = value;
    }

    /// <summary>The number of the current frame; the first is 1.</summary>
    public static int Frame => Time.Frame;

    /// <summary>Whether a frame comes sooner when work waits for it, for who has many steps that take a frame each.</summary>
    public static bool IsHurried
    {
        get => Time.IsHurried;
        set => Time.IsHurried = value;
    }

    /// <summary>Frames a second that the window aims at.</summary>
    public static int TargetRate
    {
        get => Time.TargetRate;
        set => Time.TargetRate = value;
    }
}
