using Lexaloo.App;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

/// <summary>A player taps on something, and goes on to something else before he knows what became of it.</summary>
public sealed class LateResultTest : DialogTest
{
    private const string Menu = """
        <Template size="300 300" model="MenuViewModel">
          <Object name="Ask" at="top" size="100 100"><Picture/><UIPointerEventBinder onPointerClick="Ask"/></Object>
          <Object name="GoOn" at="bottom" size="100 100"><Picture/><UIPointerEventBinder onPointerClick="GoOn"/></Object>
        </Template>
        """;

    public LateResultTest()
    {
        Add<ResultViewModel>();
        Add<AskingViewModel>();
    }

    [Theory]
    [InlineData(false, new[] { "ResultViewModel" }, new[] { "ResultViewModel" })]
    [InlineData(true, new[] { "FirstViewModel" }, new[] { "ResultViewModel" })]
    public void The_result_never_opens_over_what_he_has_turned_to(bool goesOn, string[] shown, string[] after)
    {
        var menu = Show<MenuViewModel>(Menu);
        Stage.Tap("Ask");
        Stage.Run(1);
        if (goesOn)
            Stage.Tap("GoOn");
        Stage.Run(1);
        menu.Answer.SetResult();
        Stage.Run(2);
        Assert.Equal(shown, Names);
        Dialogs.DialogStack.GetDialog<FirstViewModel>()?.Close();
        Stage.Run(2);
        Assert.Equal(after, Names);
    }

    [Fact]
    public void Nor_does_what_a_dialog_has_asked_for_as_it_appeared()
    {
        var menu = Show<MenuViewModel>(Menu);
        menu.AsksInDialog = true;
        Stage.Tap("Ask");
        Stage.Run(1);
        Dialogs.DialogStack.GetDialog<AskingViewModel>()!.Close();
        Stage.Run(1);
        Stage.Tap("GoOn");
        Stage.Run(1);
        menu.Answer.SetResult();
        Stage.Run(2);
        Assert.Equal(["FirstViewModel"], Names);
    }

    [Fact]
    public void A_page_that_closes_meanwhile_doesnt_wait_for_what_is_put_off()
    {
        Add<SecondViewModel>("canSeeThrough='false'");
        var menu = Show<MenuViewModel>(Menu);
        Stage.Tap("Ask");
        Stage.Run(1);
        Stage.Tap("GoOn");
        Stage.Run(1);
        var page = Open<SecondViewModel>();
        page.Close();
        menu.Answer.SetResult();
        Stage.Run(2);
        Assert.Equal(["FirstViewModel"], Names);
    }

    private string[] Names => [.. Shown.Select(static dialog => dialog!.Get<DialogViewModelBase>()!.GetType().Name)];

    private sealed class ResultViewModel : NotedViewModel;

    private sealed class AskingViewModel : NotedViewModel
    {
        private MenuViewModel? _menu;

        public override void TweenInComplete() => _menu!.ShowResult();

        protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
        {
            _menu = (MenuViewModel)data[0]!;
            base.InitializeInternal(parent, data);
        }
    }

    private sealed class MenuViewModel : ViewModelBase
    {
        public TaskCompletionSource Answer { get; } = new();

        public bool AsksInDialog { get; set; }

        public void Ask()
        {
            if (AsksInDialog)
                ModelRoot.DialogManager.SpawnDialogWithData<AskingViewModel>(this);
            else
                ShowResult();
        }

        public async void ShowResult()
        {
            await Answer.Task;
            ModelRoot.DialogManager.SpawnDialogWithData<ResultViewModel>();
        }

        public void GoOn() => ModelRoot.DialogManager.SpawnDialogWithData<FirstViewModel>();
    }
}
