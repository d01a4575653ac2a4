/*
 * Fills a dialog with a button for each supported letter of the alphabet and hands the tapped one
 * to the caller, or null when the dialog is dismissed. The dialog closes before the caller hears
 * of it.
 */
using Lexaloo.Simulation.Words;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>Asks which letter a blank stands for.</summary>
internal static class LetterDialog
{
    private const float Margin = 20;

    /// <param name="choose">Hears of the letter, or of none.</param>
    public static void Open(PhoneScreen phone, LocLanguage alphabet, Action<LocLetter?> choose)
    {
        var dialog = phone.Open("table/Letters");
        dialog.OnDismissed(() => choose(null));
        var letters = dialog.Panel.Find("Letters")!;
        for (var i = 0; i < alphabet.GetNumLetters(); i++)
        {
            var letter = alphabet.GetLetterByAlphabeticalOrder(i);
            if (letter.IsBlankTile || !letter.IsSupported())
                continue;
            var item = Assets.Make("table/Letter", letters);
            item.Name = $"Letter {letter.Text}";
            item.TextOf("Letter").Text = letter.Text;
            dialog.CloseWith(item.Get<BasicButton>()!, () => choose(letter));
        }
        // Alphabets have more lines or fewer.
        var title = -letters.Box!.OffsetMax.Y;
        // The space above the letters, the height their grid wants, and the margin below: 60 + 200
        // + 20 would make a panel 280 high.
        dialog.Panel.Box!.SetSize(1, title + letters.Get<Grid>()!.Measure(1).Preferred!.Value + Margin);
    }
}
