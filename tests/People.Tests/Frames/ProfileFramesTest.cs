/*
 * Puts frames on the player's portrait and follows them from the choice to the saved profile. The
 * constructor logs in, gives the castle frame on the server and waits until the app owns it.
 * ProfileFramesManager.ProfileFrameId changes at once, while KeptFrame reads the user's profile;
 * the tests compare the two where a save is refused, repeated or loses its answer.
 */
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;

namespace Lexaloo.Tests.People;

public sealed class ProfileFramesTest : IDisposable
{
    private readonly TestApp _app = new(static table => table.AddProfilesAndBelow());

    public ProfileFramesTest()
    {
        _ = _app.Get<ExternalAssetManager>();
        _ = _app.Get<MyProfileUIManager>();
        _app.Play();
        var player = _app.Get<UserManager>().CurrentUserId;
        _app.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "profile_frame_castle", "gift"));
        _app.Get<EconomyManager>().FetchCurrentUserInventory();
        // The gift makes two: one entry is in the list without it.
        _app.Until(() => _app.Get<ProfileFramesManager>().OwnedProfileFrames.Count == 2);
    }

    private string? KeptFrame => _app.Get<UserManager>().CurrentUser!.Profile!.ProfileFrameId;

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_frame_can_be_put_on_and_shows_on_the_player()
    {
        Open();
        Assert.Equal("No frame", _app.Stage.Text("SelectedName"));
        _app.Stage.Tap(text: "Castle");
        _app.Run(0.1);
        Assert.True(_app.Stage.Has("PutOn"));
        _app.Stage.Tap("PutOn");
        _app.Run(0.1);
        // The cell shows the frame as worn before the wait below for the profile.
        Assert.Equal((false, true), (_app.Stage.Has("PutOn"), _app.Stage.Has("ProfileFrameCell_02/Worn")));
        _app.Until(() => KeptFrame == "profile_frame_castle");

        _app.Stage.Tap("ProfileFrames/Screen/Sheet/Panel/Bar/Back");
        _app.Run(1);
        Assert.Equal(0, _app.Get<ProfileFramesManager>().UnseenProfileFrames);
        _app.Get<DialogManager>().SpawnDialogWithData<MyProfileViewModel>();
        _app.Until(() => _app.Stage.Has("Portrait/Frame"));
    }

    [Fact]
    public void Of_two_quick_choices_the_last_remains()
    {
        // Neither call is awaited, so the second starts while the first may still be under way.
        _ = _app.Get<ProfileFramesManager>().EquipProfileFrameAsync("profile_frame_castle");
        _ = _app.Get<ProfileFramesManager>().EquipProfileFrameAsync(ProfileFramesManager.NoFrame);
        _app.Run(1);
        Assert.Equal(ProfileFramesManager.NoFrame, KeptFrame);
    }

    [Fact]
    public void A_frame_that_the_player_does_not_own_comes_off_again()
    {
        _ = _app.Get<ProfileFramesManager>().EquipProfileFrameAsync("profile_frame_midnight");
        // Nothing has run since the call: the frame is put on first, and the refusal then takes it
        // off with a dialog.
        Assert.Equal("profile_frame_midnight", _app.Get<ProfileFramesManager>().ProfileFrameId);
        _app.Until(() => _app.Get<DialogManager>().HasDialogs);
        Assert.Equal(ProfileFramesManager.NoFrame, _app.Get<ProfileFramesManager>().ProfileFrameId);
    }

    [Fact]
    public void A_frame_stays_on_when_only_the_answer_was_lost()
    {
        using var expected = new RecordedLog();
        // The save itself gets through and its answer is lost; other requests are left alone. The
        // app therefore can't take the missing answer for a refusal.
        _app.Answers.Lost = static request => request.RequestId == "put_profiles" ? Loss.Answer : Loss.Nothing;
        var saving = _app.Get<ProfileFramesManager>().EquipProfileFrameAsync("profile_frame_castle");
        _app.Until(() => saving.IsCompleted);
        Assert.Equal(("profile_frame_castle", false), (KeptFrame, _app.Get<DialogManager>().HasDialogs));
    }

    private void Open()
    {
        _app.Get<DialogManager>().SpawnDialogWithData<ProfileFramesViewModel>();
        _app.Run(1);
    }
}
