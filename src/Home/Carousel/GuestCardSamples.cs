using System.Numerics;
using Lexaloo.Solo;

namespace Lexaloo.Home;

internal static class GuestCardSamples
{
    /// <summary>Above the games, and his game among them.</summary>
    [Sample]
    public static async Task Cards(ModelRoot root)
    {
        var game = await GuestSamples.Welcome(root);
        var card = PanelScreen.Show(Content.Load<SceneObject>("home/GuestCard").WaitInPlace()!);
        card.Get<CelebrityPracticePartnerFeatureCarouselSectionViewModel>()!
            .Initialize(new FeatureCarouselSectionData(FeatureCarouselSection.Celebribot, 0));
        var cell = Content.Load<SceneObject>("home/GuestGameCell").WaitInPlace()!.Clone(card.Parent);
        cell.Place.LocalPosition -= new Vector3(0, 120, 0);
        cell.Get<CelebrityPracticePartnerGameListCellViewModel>()!
            .Initialize(game, 0, new GamesListGamesSectionModel(GamesListSectionType.YourTurn, [game]));
    }
}
