using Brisko.EventBus;
using Lexaloo.Client;
using Lexaloo.Common.Events;
using Lightbox;
using SDL;

namespace Lexaloo.Tests;

public sealed class StartTroubleTest
{
    [Theory]
    [InlineData(28, "No room left")]
    [InlineData(30, "The game isn’t allowed to save", "/home/ann/Ann's games")]
    public void What_the_player_can_mend_stands_on_the_screen_and_he_may_try_again(
        int code,
        string title,
        string folder = ""
    )
    {
        using var stage = new TestStage(Device.Phone375);
        var isTriedAgain = false;
        StartTrouble.Tell(new IOException($"Nothing can be written : '{folder}'", code), () => isTriedAgain = true);
        stage.Run(3);
        Assert.True(stage.HasText(title));
        Assert.Contains("icons/hard-drives", stage.Describe(), StringComparison.Ordinal);
        Assert.Contains(folder, stage.Describe(), StringComparison.Ordinal);
        stage.Tap(text: "Try again");
        stage.Run(1);
        Assert.True(isTriedAgain);
        stage.TakeErrors();
    }

    [Fact]
    public void Where_the_game_has_to_be_opened_again_no_button_says_otherwise()
    {
        using var stage = new TestStage(Device.Phone375);
        StartTrouble.Tell(new IOException("Anything"), static () => { });
        stage.Run(3);
        Assert.True(stage.HasText("Something went wrong"));
        Assert.False(stage.HasText("Try again"));
        stage.TakeErrors();
    }

    [Fact]
    public void Its_window_leaves_room_for_the_game()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "dummy");
        SDL3.SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        var quit = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT };
        unsafe
        {
            SDL3.SDL_PushEvent(&quit);
        }
        Assert.False(StartTrouble.Show(CommandLine.Parse([]), new IOException("Anything")));
        GameEventBus.Instance = new ConcurrentEventBus();
        SDL3.SDL_Quit();
    }
}
