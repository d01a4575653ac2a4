namespace Lightbox;

/// <summary>The fingers on the screen; a mouse counts as one while its button is down.</summary>
public static class Touches
{
    private static List<Touch> All => Stage.Current.Pointers.Touches;

    public static int Count => All.Count;

    public static Touch Get(int index) => All[index];
}
