namespace Lightbox;

/// <summary>The fingers on the screen; a mouse counts as one while its button is down.</summary>
public static class Touches
{
    /// <summary>Some people take so many seconds for a double click: a press that comes sooner may be its second half.</summary>
    public const double Pause = 0.5;

    /// <summary>The finger that taps what a key stands for.</summary>
    internal const int OfKeys = 100;

    private static List<Touch> All => Stage.Current.Pointers.Touches;

    /// <summary>With those lifted in this frame, of which one may be down again already.</summary>
    public static int Count => All.Count;

    /// <summary>Without them: how many fingers the player has on the glass.</summary>
    public static int Down => All.Count(static touch => !touch.IsLifted);

    /// <summary>
    /// What the player presses comes to nothing, and so do the back key and Enter, until no class wants that any more.
    /// </summary>
    public static void Ignore<T>(bool isIgnored) => Stage.Current.Pointers.Ignore(typeof(T), isIgnored);

    public static Touch Get(int index) => All[index];

    /// <summary>A finger, or the mouse, presses something on the object and hasn't begun to drag what lies below that.</summary>
    public static bool Hold(SceneObject item) => Stage.Current.Pointers.Hold(item);

    /// <summary>Ends what the player drags, as if he had never begun.</summary>
    /// <returns>False when he drags nothing.</returns>
    public static bool CancelDrags() => Stage.Current.Pointers.CancelDrags();

    /// <summary>Whether the middle of an object lies on the screen.</summary>
    public static bool IsOnScreen(SceneObject item) => StageTouch.IsOnScreen(Stage.Current, StageTouch.CenterOf(item));

    /// <summary>Taps the middle of an object for a key, as a finger would.</summary>
    /// <returns>False when a finger couldn't reach it there.</returns>
    public static bool TryTap(SceneObject item)
    {
        var stage = Stage.Current;
        if (StageTouch.WhatCovers(stage, item, isKey: true) is not null)
            return false;
        var point = StageTouch.CenterOf(item);
        stage.Pointers.Add(new(PointerAction.Press, point, OfKeys));
        stage.Pointers.Add(new(PointerAction.Release, point, OfKeys));
        return true;
    }
}
