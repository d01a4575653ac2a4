/*
 * Checks how a spawn binder turns a template named in its settings, or one given by the view
 * model's state, into a child object. The constructor registers two templates, Show builds a page
 * with an empty Nest, and Spawned lists what was added. Templates loaded by name need some frames
 * before they appear, so those tests advance the stage first.
 */
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class SpawnBinderTest : ViewTest
{
    public SpawnBinderTest()
    {
        Views.Template("Leaf", "<Template model='PictureViewModel' size='20 20'/>");
        Views.Template("Stone", "<Template model='PictureViewModel' size='20 20'/>");
    }

    private SpawningViewModel Show(string settings, object? wanted = null) =>
        Show<SpawningViewModel>(
            $"""
            <Template model="SpawningViewModel" size="300 40"><UIPrefabSpawnBinder bindEvents="Start" {settings}/>
              <Object name="Nest"/>
            </Template>
            """,
            wanted
        );

    /// <summary>
    /// Except also removes duplicates, so two spawned children of the same name would be listed
    /// once.
    /// </summary>
    private string[] Spawned(string below = "Page") =>
        [.. Stage.Find(below).Children.Select(child => child.Name).Except(["Nest"])];

    [Fact]
    public void A_template_of_the_page_shows_at_once_with_its_data()
    {
        var page = Show(
            "prefabToSpawn='@Leaf' spawnAnchor='#Nest' viewModelBindProperties='Text' callAfterPrefabSpawned='Take'"
        );
        Assert.Equal(["Leaf"], Spawned("Nest"));
        // The binder passes the value of Text as data, and PictureViewModel keeps the first entry
        // as its Picture.
        Assert.Equal("data", page.Taken!.Get<PictureViewModel>()!.Picture);
    }

    [Fact]
    public void Another_one_is_loaded_when_it_is_needed_also_if_the_page_is_hidden_meanwhile()
    {
        var page = Show("prefabName='Leaf' viewModelBindProperties='Text'");
        page.Object.Active = false;
        Stage.Frame(3);
        // Nothing may appear while the page is hidden, yet the request must survive until it is
        // shown again.
        Assert.Null(page.Object.Find("Leaf"));
        page.Object.Active = true;
        Stage.Frame(3);
        Assert.Equal(["Leaf"], Spawned());
    }

    [Fact]
    public void The_state_may_say_what_to_spawn()
    {
        var page = Show(
            "stateProperty='Wanted' allowStatePropertyToOverridePrefab='true' allowMultipleSpawns='true' viewModelBindProperties='Text'",
            "Leaf"
        );
        // Only the last one is spawned.
        page.Want(new AssetRef<SceneObject>("Stone"));
        // "Leaf" was wanted from the start, but "Stone" replaced it before any frame had passed.
        Stage.Frame(3);
        Assert.Equal(["Stone"], Spawned());
        page.Want(new ProtoPrefab { PrefabPath = "Leaf" });
        Stage.Frame(3);
        // With multiple spawns allowed, the new object joins the earlier one.
        Assert.Equal(["Stone", "Leaf"], Spawned());
        page.Want("Gone");
        Stage.Frame(3);
        Assert.Equal("/Screen/Page has no template Gone to spawn", Assert.Single(TakeErrors()));
        Assert.Single(Stage.TakeErrors());
    }
}
