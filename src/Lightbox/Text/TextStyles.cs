namespace Lightbox;

/// <summary>
/// The named styles of rich text: each name stands for the tags that open it. Those in the file "text-styles.txt" are
/// there from the beginning, a name and its tags in each line.
/// </summary>
public static class TextStyles
{
    public static void Set(string name, string openingTags) => Stage.Current.Texts.Styles.Set(name, openingTags);
}
