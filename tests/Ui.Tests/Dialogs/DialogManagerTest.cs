using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class DialogManagerTest : DialogTest
{
    [Fact]
    public void A_dialog_comes_takes_its_data_and_goes()
    {
        var first = Open<FirstViewModel>("data", 3);
        var notes = first.Dialog!.Get<FirstViewModel>()!.Notes;
        Assert.Equal(["data 3", "is there"], notes);

        first.Close();
        first.Close();
        Assert.Equal(DialogLifecycle.AnimatingOut, first.DialogState);
        Stage.RunUntil(() => first.IsClosed);
        Assert.Equal(["data 3", "is there", "closes"], notes);
        Assert.Null(first.Dialog);
    }

    [Fact]
    public void Dialogs_come_in_the_order_in_which_they_were_asked_for()
    {
        var first = Dialogs.SpawnDialogWithData<FirstViewModel>()!;
        Assert.Null(Dialogs.SpawnDialogWithData<FirstViewModel>());
        var cancelled = Dialogs.SpawnDialogWithData<SecondViewModel>()!;
        var second = Dialogs.SpawnDialogWithData<SecondViewModel>()!;
        cancelled.Close();
        Assert.True(cancelled is { IsClosed: true, DidFailToSpawn: true });

        Stage.RunUntil(() => second.DialogState == DialogLifecycle.Active);
        Assert.Equal([second.Dialog, first.Dialog], Shown);
        Assert.Null(cancelled.Dialog);
    }

    [Fact]
    public void Who_waits_for_a_dialog_waits_no_longer_because_another_one_covers_it()
    {
        var covered = Dialogs.SpawnDialogWithData<FirstViewModel>()!;
        Stage.RunUntil(() => covered.DialogState == DialogLifecycle.AnimatingIn);
        Open<SecondViewModel>();
        Assert.Equal(DialogLifecycle.Active, covered.DialogState);
    }

    [Fact]
    public void Whatever_fails_on_the_way_the_next_dialog_comes()
    {
        Add<BrokenViewModel>();
        Add<MissingViewModel>(change: row => row.PrefabPath = "nowhere");
        var missing = Dialogs.SpawnDialogWithData<MissingViewModel>()!;
        var broken = Dialogs.SpawnDialogWithData<BrokenViewModel>()!;
        var first = Open<FirstViewModel>();
        Assert.Equal(DialogSpawnStatus.Failed, missing.SpawnStatus);
        Assert.True(missing.IsClosed);

        broken.Close();
        Stage.RunUntil(() => broken.IsClosed);
        Assert.Equal([first.Dialog], Shown);
        Assert.NotEmpty(Stage.TakeErrors());
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void A_dialog_may_say_that_there_is_nothing_to_show()
    {
        Add<ChoosyViewModel>(change: row => row.ShouldShowFunction = nameof(ChoosyViewModel.ShouldShow));
        Assert.Null(Dialogs.SpawnDialogWithData<ChoosyViewModel>());
        Assert.Null(Dialogs.SpawnDialogByName("Choosy"));
    }

    [Fact]
    public void The_back_key_closes_one_dialog_after_the_other()
    {
        Open<FirstViewModel>();
        var second = Open<SecondViewModel>();
        var back = App.Get<BackButtonManager>().BackButtonStack;
        second.Dialog!.Get<SecondViewModel>()!.KeepsOpen = true;
        Stage.Run(0.5f);
        back.OnBackButton();
        Assert.Equal(DialogLifecycle.Active, second.DialogState);

        second.Dialog.Get<SecondViewModel>()!.KeepsOpen = false;
        back.OnBackButton();
        Stage.RunUntil(() => second.IsClosed);
        Assert.Single(Shown);
        back.OnBackButton();
        Stage.RunUntil(() => Shown.Length == 0);
    }

    [Fact]
    public void A_hint_below_a_dialog_waits_until_that_has_gone()
    {
        _ = App.Get<ActiveTooltipManager>();
        Content.Load<SceneObject>("ui/TooltipVeil").WaitInPlace()!.Clone(null);
        Open<FirstViewModel>();
        var template = Content.Load<SceneObject>("ui/Tooltip").WaitInPlace()!;
        var hint = template.Clone(Stage.Find("FirstViewModelPanel")).Get<TooltipViewModel>()!;
        hint.Initialize();
        hint.SetViewProperties(new() { DismissOnTapOutside = true }, new(), new());
        hint.StartShowAnimation(BlockerVariant.Transparent);
        Stage.Run(1);
        var above = Open<SecondViewModel>();
        Stage.Run(0.5f);
        Stage.Tap("SecondViewModelPanel");
        var back = App.Get<BackButtonManager>().BackButtonStack;
        back.OnBackButton();
        Stage.RunUntil(() => above.IsClosed);
        Assert.True(hint.IsEnabled);
        back.OnBackButton();
        Assert.False(hint.IsEnabled);
        Assert.Single(Shown);
    }

    [Fact]
    public void One_that_has_just_come_is_not_closed_by_keys_meant_for_what_was_there_before()
    {
        var dialog = Open<FirstViewModel>();
        var back = App.Get<BackButtonManager>().BackButtonStack;
        for (var presses = 0; presses < 3; presses++)
        {
            back.OnBackButton();
            Stage.Run(0.4f);
        }
        Assert.Equal(DialogLifecycle.Active, dialog.DialogState);
        Stage.Run(0.2f);
        back.OnBackButton();
        Stage.RunUntil(() => dialog.IsClosed);
    }

    [Fact]
    public void Who_taps_twice_on_what_closes_a_dialog_gets_it_once()
    {
        Add<TakingViewModel>();
        Views.Template(
            nameof(TakingViewModel),
            """
            <Template box="false" model="TakingViewModel">
              <DialogSimple canSeeThrough="true"/>
              <Object name="Camera" box="false"><Camera/></Object>
              <Object name="Screen">
                <Canvas mode="Camera" camera="#Camera"/><CanvasRaycaster/>
                <Object name="Take" at="center" size="200 100">
                  <Picture/><SimpleDialogTweenController/>
                  <BasicButton/><UIPointerEventBinder onPointerClick="Take"/>
                </Object>
              </Object>
            </Template>
            """
        );
        var dialog = Open<TakingViewModel>();
        var model = dialog.Dialog!.Get<TakingViewModel>()!;
        Stage.DoubleTap("Take");
        Assert.False(dialog.IsClosed);
        Assert.False(Stage.CanTap("Take"));
        Assert.Equal(1, model.Taken);
    }

    [Fact]
    public void Some_dialogs_close_by_themselves_and_others_wait_for_the_player()
    {
        Add<FirstViewModel>(change: row => row.EligibleToBeAutomaticallyClosed = true);
        Open<FirstViewModel>();
        var stays = Open<SecondViewModel>();
        var coming = Dialogs.SpawnDialogWithData<FirstViewModel>()!;
        Assert.False(Dialogs.CanCloseAllOpenDialogs());
        Dialogs.CloseAllEligibleDialogs(animateOut: true);
        Stage.Run(1);
        Assert.True(coming.IsClosed);
        Assert.Equal([stays.Dialog], Shown);
    }

    [Fact]
    public void Another_scene_brings_another_place_for_dialogs()
    {
        Open<FirstViewModel>();
        Stage.Stage.Find("DialogRoot")!.Destroy();
        var root = new SceneObject("DialogRoot", box: false);
        var second = Open<SecondViewModel>();
        Assert.Equal(root, second.Dialog!.Parent);
        Assert.Equal([second.Dialog], Shown);
    }

    [Fact]
    public void Nothing_of_a_closed_dialog_is_left()
    {
        for (var i = 0; i < 3; i++)
            CloseAll(Open<FirstViewModel>(), Open<SecondViewModel>());
        var objects = Stage.Stage.Roots.Sum(root => root.Below<Placement>(inactive: true).Count());
        for (var i = 0; i < 20; i++)
            CloseAll(Open<FirstViewModel>(), Open<SecondViewModel>());
        Assert.Equal(objects, Stage.Stage.Roots.Sum(root => root.Below<Placement>(inactive: true).Count()));
        Assert.Empty(Camera.All);
    }

    private void CloseAll(params DialogController[] dialogs)
    {
        Dialogs.ForceCloseAllDialogs();
        Stage.RunUntil(() => dialogs.All(dialog => dialog.IsClosed));
    }

    private sealed class TakingViewModel : DialogViewModelBase
    {
        public int Taken { get; private set; }

        public void Take()
        {
            Taken++;
            Close();
        }
    }

    private sealed class MissingViewModel : NotedViewModel;

    private sealed class BrokenViewModel : DialogViewModelBase
    {
        public override void WillClose() => throw new InvalidOperationException("closing fails");

        protected override void InitializeInternal(ViewModelBase? parent, object?[] data) =>
            throw new InvalidOperationException("beginning fails");
    }

    private sealed class ChoosyViewModel : NotedViewModel
    {
        public static bool ShouldShow() => false;
    }
}
