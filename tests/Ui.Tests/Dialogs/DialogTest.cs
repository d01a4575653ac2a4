using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

/// <summary>An app with places for dialogs, and small dialogs to open there.</summary>
public abstract class DialogTest : ViewTest
{
    private const string Template = """
        <Template box="false" model="{0}">
          <DialogSimple {1}/>
          <Object name="Camera" box="false"><Camera/></Object>
          <Object name="Screen">
            <Canvas mode="Camera" camera="#Camera"/>
            <CanvasRaycaster/>
            <Object name="{0}Panel" at="{2}" size="200 100">
              <Picture/>
              <SimpleDialogTweenController/>
            </Object>
          </Object>
        </Template>
        """;

    protected DialogTest()
    {
        Add<FirstViewModel>();
        Add<SecondViewModel>();
    }

    protected DialogManager Dialogs => App.Get<DialogManager>();

    protected SceneObject?[] Shown => [.. Dialogs.DialogStack.AllDialogs.Select(dialog => dialog.Object)];

    protected override void AddManagers(ManagerTable table) => table.AddAllBelowFeatures();

    /// <summary>Runs until it is there.</summary>
    protected DialogController Open<T>(params object?[] data)
        where T : ViewModelBase
    {
        var dialog = Dialogs.SpawnDialogWithData<T>(data)!;
        Stage.RunUntil(() => dialog.DialogState == DialogLifecycle.Active);
        return dialog;
    }

    protected void Add<T>(
        string settings = "canSeeThrough='true'",
        Action<ProtoDialog>? change = null,
        string at = "center"
    )
    {
        var name = typeof(T).Name;
        var row = new ProtoDialog
        {
            Id = name.Replace("ViewModel", ""),
            TypeName = name,
            PrefabPath = name,
        };
        change?.Invoke(row);
        App.AddRows(row);
        Views.Template(name, string.Format(Template, name, settings, at));
    }

    protected sealed class FirstViewModel : NotedViewModel;

    protected sealed class SecondViewModel : NotedViewModel;

    /// <summary>Writes down what happens to it.</summary>
    protected abstract class NotedViewModel : DialogViewModelBase, IBackButtonHandler
    {
        public List<string> Notes { get; } = [];

        public bool KeepsOpen { get; set; }

        public override void WillClose() => Notes.Add("closes");

        public override void TweenInComplete() => Notes.Add("is there");

        public bool OnBackButton() => KeepsOpen;

        protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
        {
            Notes.Add(string.Join(' ', data));
            base.InitializeInternal(parent, data);
        }
    }
}
