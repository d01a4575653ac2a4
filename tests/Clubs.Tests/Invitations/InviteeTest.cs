/*
 * Shows the row of a player who can be invited, filled from a user with five languages, and reads
 * back the texts it displays.
 */
using Lexaloo.Clubs;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Clubs;

public sealed class InviteeTest : IDisposable
{
    private readonly TestApp _app = new(static table => table.AddAllBelowFeatures().AddClubs());

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Three_languages_show_at_most_and_the_main_one_first()
    {
        _app.Play();
        var row = PanelScreen.Show(Content.Load<SceneObject>("clubs/ClubInvitee").WaitInPlace()!);
        LocaleCode[] languages = [LocaleCode.EN, LocaleCode.GB, LocaleCode.DE, LocaleCode.FR, LocaleCode.PT];
        row.Get<ViewModelBase>()!
            .Initialize(
                new UserModel
                {
                    Locale = LocaleCode.FR.WrapStringEnum(),
                    EnabledLocales = [.. languages.Select(static language => language.WrapStringEnum())],
                }
            );
        _app.Run(0.1);
        // FR moves from fourth place to the front as the user's own locale. EN and DE follow in
        // the order of the list, GB is not shown, and PT finds no place among the three.
        Assert.Equal(
            ["FR", "EN", "DE"],
            row.Find("Languages")!.Below<TextGraphic>().Select(static language => language.Text)
        );
    }
}
