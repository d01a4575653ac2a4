using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;

namespace Lexaloo.Tests.News;

public sealed class NewsMarksTest : IDisposable
{
    private readonly TestApp _app = new(table =>
        table
            .AddAllBelowFeatures()
            .AddFeaturesBeside<GameboardViewModel>()
            .AddStore()
            .AddFeaturesBeside<InboxScreenUIManager>()
    );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void What_says_something_else_than_before_is_new_again()
    {
        var inbox = _app.Get<InboxScreenUIManager>();
        _app.Play();
        // In his first hour nothing is new to a player.
        _app.Skip(TimeSpan.FromHours(2));
        Write("One");
        inbox.MarkMessageAsSeen(IdOfCard());
        Assert.True(inbox.HasMessageBeenSeen(IdOfCard()));
        Write("Two");
        Assert.False(inbox.HasMessageBeenSeen(IdOfCard()));

        string IdOfCard() => inbox.IdForFeaturedSection(new(FeatureCarouselSection.CommsChannel, 0, "news"));

        void Write(string title)
        {
            _app.Choose(
                ExvoOptimizations.CommsCenter,
                ("master_on", "true"),
                (
                    "configuration",
                    $$"""[{"feature_id": "news", "title_text": "{{title}}", "show_for_free": true, "end_date": 9999999999}]"""
                )
            );
            GameEventBus.Instance.Dispatch(new ExvoExperimentsFetchedEvent([ExvoOptimizations.CommsCenter.Name]));
        }
    }
}
