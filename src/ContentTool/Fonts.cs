/*
 * Copies the game's fonts out of their packages under shorter names, and writes a list of which
 * font is bold for another and which ones fill in for it. The names in that list are the last
 * names in the table, without the ending of the file. Nothing here compares the two, so a font
 * that is added or renamed must be changed in both.
 */
namespace Lexaloo.ContentTool;

public static class Fonts
{
    /// <summary>
    /// The second row takes 700Bold/Fredoka_700Bold.ttf from the package fredoka and makes
    /// fonts/Fredoka-700.ttf. Each Name must be there once, as MadeFolder refuses to make a file
    /// twice.
    /// </summary>
    private static readonly (string Package, string Folder, string File, string Name)[] All =
    [
        ("fredoka", "600SemiBold", "Fredoka_600SemiBold", "Fredoka-600"),
        ("fredoka", "700Bold", "Fredoka_700Bold", "Fredoka-700"),
        ("nunito", "600SemiBold", "Nunito_600SemiBold", "Nunito-600"),
        ("nunito", "700Bold", "Nunito_700Bold", "Nunito-700"),
        ("nunito", "800ExtraBold", "Nunito_800ExtraBold", "Nunito-800"),
        ("m-plus-rounded-1c", "700Bold", "MPLUSRounded1c_700Bold", "MPlusRounded-700"),
        ("noto-sans-arabic", "700Bold", "NotoSansArabic_700Bold", "NotoSansArabic-700"),
        ("noto-sans-thai", "700Bold", "NotoSansThai_700Bold", "NotoSansThai-700"),
        // For players' names.
        ("jua", "400Regular", "Jua_400Regular", "Jua-400"),
        ("baloo-2", "700Bold", "Baloo2_700Bold", "Baloo2-700"),
        ("zcool-kuaile", "400Regular", "ZCOOLKuaiLe_400Regular", "ZcoolKuaiLe-400"),
    ];

    /// <summary>
    /// For each font of the game's texts the one for bold text, and those that stand in for missing characters, in
    /// their order. Texts that name no font have the first.
    /// </summary>
    private const string List = """
        Nunito-700 Nunito-800 MPlusRounded-700 NotoSansThai-700 NotoSansArabic-700 Jua-400 Baloo2-700 ZcoolKuaiLe-400
        Nunito-600 Nunito-800 MPlusRounded-700 NotoSansThai-700 NotoSansArabic-700 Jua-400 Baloo2-700 ZcoolKuaiLe-400
        Nunito-800 Nunito-800 MPlusRounded-700 NotoSansThai-700 NotoSansArabic-700 Jua-400 Baloo2-700 ZcoolKuaiLe-400
        Fredoka-600 Fredoka-700 Nunito-800 MPlusRounded-700 NotoSansThai-700 NotoSansArabic-700 Jua-400 Baloo2-700 ZcoolKuaiLe-400
        Fredoka-700 Fredoka-700 Nunito-800 MPlusRounded-700 NotoSansThai-700 NotoSansArabic-700 Jua-400 Baloo2-700 ZcoolKuaiLe-400

        """;

    public static void Make(SourceFolder source, MadeFolder made)
    {
        made.Write("fonts/list.txt", List);
        foreach (var (package, folder, file, name) in All)
            made.Copy($"fonts/{name}.ttf", source.PackageFile($"@expo-google-fonts/{package}", $"{folder}/{file}.ttf"));
    }
}
