namespace Lexaloo.ContentTool;

public static class Alphabets
{
    public static void Make(SourceFolder source, MadeFolder made)
    {
        foreach (var file in source.Files("alphabets", "alphabet_*.json"))
            made.Copy($"alphabets/{Path.GetFileName(file)}", file);
    }
}
