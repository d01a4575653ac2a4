using Lexaloo.App;
using Lexaloo.Store;

namespace Lexaloo.Tests;

public sealed class PrestitialTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.With(("lxo2_prestitial", "enable_for_free_users", "true")));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_game_starts_with_a_card_once_in_a_while()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        // New players see no cards.
        _game.Backend.Do(call => call.Data.Run($"update players set created = created - {8 * 24 * 3600}"));

        _game.Open();
        _game.Until(() => _game.Stage.HasText("Have a look"));
        _game.Tap("AdScreen/Close");
        _game.Until(() => !_game.Stage.HasText("Have a look"));

        _game.Open();
        _game.UntilHome();
        _game.Until(static () => ModelRoot.Instance!.AdsManager.IsDravSdkInitialized.Value);
        _game.Stage.Run(10);
        Assert.False(_game.Stage.HasText("Have a look"));
    }
}
