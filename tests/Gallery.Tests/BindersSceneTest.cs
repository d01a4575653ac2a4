using Lexaloo.Client.Gallery;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Gallery;

public class BindersSceneTest
{
    [Fact]
    public void Binders_follow_their_view_model_and_the_season()
    {
        using var stage = new TestStage(Device.Phone375);
        using var app = new SampleApp(theme: "autumn");
        var scene = stage.Show("gallery/Binders");
        stage.RunUntil(() =>
            scene.Find("Rows/Theme/Shown/Season")!.Get<Picture>()!.Sprite?.Name == "autumn/pictures/season"
        );

        var seconds = 0;
        scene.Get<TestViewModel>()!.PropertyChanged += (_, name) =>
            seconds += name == nameof(TestViewModel.GetTestTimer) ? 1 : 0;
        stage.RunUntil(() => seconds == 2);

        stage.Tap("Click");
        stage.RunUntil(() => stage.Text("Rows/Clicks/Shown") == "1");
    }
}
